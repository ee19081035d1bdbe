using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Follows the way to a place. It succeeds there, at one of its limits, and at once where there is no way.</summary>
public sealed class AIAction_MoveTo : AIActionBase
{
    /// <summary>Who gets no farther in a frame is stuck, and tries the next corner.</summary>
    const float StuckMetres = 0.001f;
    const float FeelerMetres = 1;

    public SharedVector3 TargetPosition = new();
    /// <summary>What is steeper, in degrees, is jumped at.</summary>
    public SharedFloat jumpSlope = new(40);
    /// <summary>Without it the bot keeps its facing, and walks sideways or backward where it must.</summary>
    public SharedBool ChangeDirection = new(true);
    public bool LimitDistance;
    public float MaxDistance;
    public bool LimitTime;
    public float MaxMoveTime;
    /// <summary>Degrees a second; 0 turns at once.</summary>
    public float TurnSpeed;

    readonly List<Vector3> path = [];
    int corner;
    float walked;
    float elapsed;
    Vector3 lastPosition;
    /// <summary>The stick was pushed toward this corner. Frames come more often than steps, and before one the bot is not stuck.</summary>
    bool hasSteered;

    bool IsDone => corner >= path.Count || (LimitTime && elapsed >= MaxMoveTime) || (LimitDistance && walked >= MaxDistance);

    protected override void OnStart()
    {
        base.OnStart();
        controller.CalculatePath(TargetPosition.Value, path);
        corner = 1;
        walked = 0;
        elapsed = 0;
        lastPosition = Transform.Position;
        hasSteered = false;
    }

    protected override ETaskStatus OnUpdate() => RunningUntil(IsDone);

    protected override void OnFixedStep()
    {
        if (IsDone) return;
        var toCorner = Maths.Normalize((path[corner] - Transform.Position) with { Y = 0 });
        var way = controller.Detour.Steer(actor, toCorner);
        if (!actor.IsJumping && MeetsSlope(way)) actor.Jump();
        if (ChangeDirection.Value) controller.TurnToward(way, TurnSpeed);
        var ahead = Vector3.Dot(way, Transform.Forward);
        controller.Move(Vector3.Dot(way, Transform.Right), ahead, isRun: ChangeDirection.Value || ahead > 0);
        hasSteered = true;
    }

    protected override void OnLateFrame()
    {
        if (IsDone) return;
        var position = Transform.Position;
        var moved = Maths.LevelDistance(position, lastPosition);
        lastPosition = position;
        walked += moved;
        elapsed += Time.Delta;
        if (!hasSteered || (moved >= StuckMetres && !BotRules.HasPassed(position, path[corner - 1], path[corner]))) return;
        corner++;
        hasSteered = false;
    }

    protected override void OnEnd() => controller.StopMove();

    bool MeetsSlope(Vector3 way)
    {
        var knee = Transform.Position + Vector3.UnitY * (actor.m_Controller?.Radius ?? 0);
        return Physics.Raycast(knee, way, out var hit, FeelerMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false)
            && BotRules.NeedsJump(way, hit.Normal, jumpSlope.Value);
    }
}
