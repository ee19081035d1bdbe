using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

// The marker over the thing that a hint points at. A drum or a tree only wants to be looked at.
public sealed partial class GuidanceManager
{
    const float LookAtDegrees = 3;
    const int LookAtMilliseconds = 2000;

    bool isMarking, wasLookedAt;

    static float MarkerMetres(GuideType type) => type switch
    {
        GuideType.KilledBox => 2,
        GuideType.BananaTree => 13,
        _ => 4,
    };

    void OnGuideVFXHandler(GuideType type)
    {
        isMarking = true;
        wasLookedAt = false;
        TimerManager.instance.FrameLoop(1, PlaceMarker, coverBefore: true);
        PlaceMarker();
    }

    void StopMarker()
    {
        if (!isMarking) return;
        isMarking = false;
        TimerManager.instance.ClearTimer(PlaceMarker);
        TimerManager.instance.ClearTimer(CompleteLookAt);
    }

    void PlaceMarker()
    {
        if (Current is not { } hint || hint.GetNetworkIdentity() == null || m_GuideView.GetCurVFX() is not { } marker) return;
        var place = hint.GetItemWorldPos();
        marker.Transform.Position = place + Vector3.UnitY * MarkerMetres(hint.GuideType);
        if (wasLookedAt || hint.GuideType is not (GuideType.OilDrum or GuideType.BananaTree) || !LooksAt(place)) return;
        wasLookedAt = true;
        TimerManager.instance.Once(LookAtMilliseconds, CompleteLookAt);
    }

    bool LooksAt(Vector3 place) =>
        target.playerController?.m_FpCamera is { } camera
        && Maths.Angle((place - target.Transform.Position) with { Y = 0 }, camera.Transform.Forward with { Y = 0 }) < LookAtDegrees;

    void CompleteLookAt() => Current?.OnSuccess();
}
