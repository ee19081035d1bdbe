using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle;

public static partial class CommonTool
{
    const float SightAngle = 40;

    /// <summary>Whether a camera that looks about toward an item has a free line to it.</summary>
    /// <param name="upOffset">From the item to the point that must be seen.</param>
    public static bool InSight(Transform camera, Transform item, Vector3 upOffset)
    {
        var way = item.Position - camera.Position;
        if (Maths.Angle(way with { Y = 0 }, camera.Forward with { Y = 0 }) >= SightAngle) return false;
        return !Physics.LineTest(camera.Position, item.Position + upOffset, out var hit) || hit.Collider.Transform.IsBelow(item);
    }

    /// <summary>Throws a networked item to where its data says.</summary>
    public static void AddMotionParabola(BoxData data, CallBack<SceneObject>? callBack, bool flag)
    {
        if (BattleHelper.GetNetWorkIdentity(data.ItemNetId) is not { } item) return;
        var motion = item.Add<MotionParabola>();
        motion.Origin = item.Transform.Position;
        motion.Destination = data.DropPosition;
        motion.onComplete = callBack;
        motion.FixedPoint = flag;
        motion.Initilize();
    }

    /// <summary>A random point of a flat disc.</summary>
    public static Vector3 GetRandomPoint(Vector3 center, float radius) => center + (Randoms.InsideCircle() * radius).ToVector3(0);

    /// <summary>Sets the layer of an object and everything below it.</summary>
    public static void Recursive(SceneObject obj, int layer) => obj.SetLayerOfAll((ELayer)layer);

    /// <summary>Whether a weapon may be given out: no −2 stands in its list before the first −1.</summary>
    public static bool IsOpenEnv(int[]? closeEnv) => Array.Find(closeEnv ?? [], static env => env is -1 or -2) != -2;

    /// <summary>The action that a character's sub-state stands for.</summary>
    public static AgentActionFactory.AgentState GetAgentState(ESubStateType state) => state switch
    {
        ESubStateType.Rescue => AgentActionFactory.AgentState.Rescue,
        ESubStateType.Reload => AgentActionFactory.AgentState.Reload,
        ESubStateType.ManualReload => AgentActionFactory.AgentState.ManualReload,
        ESubStateType.UseItem => AgentActionFactory.AgentState.UseItem,
        ESubStateType.Draw => AgentActionFactory.AgentState.Draw,
        ESubStateType.Display => AgentActionFactory.AgentState.Display,
        ESubStateType.Charge => AgentActionFactory.AgentState.Charge,
        _ => AgentActionFactory.AgentState.Idle,
    };
}
