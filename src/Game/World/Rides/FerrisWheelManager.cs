using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Puts up the ferris wheel, where the map has a place for one.</summary>
public sealed class FerrisWheelManager : NetBehaviourSingleBase
{
    static Transform? ferrisWheelTransform;

    static FerrisWheelManager() => Statics.OnReset(() => ferrisWheelTransform = null);

    public static void RegisterFerrisWheelPosition(Transform marker) => ferrisWheelTransform = marker;

    public static void UnRegisterFerrisWheelPosition(Transform marker)
    {
        if (ferrisWheelTransform == marker) ferrisWheelTransform = null;
    }

    public override void onServerInit() => SpawnFerrisWheel();

    static void SpawnFerrisWheel()
    {
        if (!ferrisWheelTransform.IsAlive() || BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_FERRISWHEEL) is not { } template) return;
        NetworkServer.Spawn(template.Instantiate(ferrisWheelTransform.Position, ferrisWheelTransform.Rotation));
    }
}
