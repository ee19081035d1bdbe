using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

// The marker over the thing that a hint points at. A drum or a tree only wants to be looked at.
public sealed partial class GuidanceManager
{
    /// <summary>The marker's height above each thing.</summary>
    const float BoxMetres = 2, MateMetres = 4, DrumMetres = 4, TreeMetres = 13;
    const float LookAtDegrees = 3;
    const int LookAtMilliseconds = 2000;

    /// <summary>The player has looked at it, and its hint is about to end.</summary>
    bool bananaComplete, oildrumComplete;

    /// <summary>The view has made a marker. It is placed at once too, or it would stand at the world's origin for a frame.</summary>
    public void OnGuideVFXHandler(GuideType type)
    {
        if (FindPlacer(type) is not { } place) return;
        place();
        if (type == GuideType.KilledBox) TimerManager.instance.FrameOnce(1, place, coverBefore: true);
        else TimerManager.instance.FrameLoop(1, place, coverBefore: true);
    }

    public void BoxLookAtTarget() => PlaceMarker(GuideType.KilledBox, BoxMetres);

    public void RescueLookAtTarget() => PlaceMarker(GuideType.Rescue, MateMetres);

    public void OilDrumLookAtTarget()
    {
        if (PlaceMarker(GuideType.OilDrum, DrumMetres) is not { } drum || oildrumComplete || !LooksAt(drum)) return;
        oildrumComplete = true;
        TimerManager.instance.Once(LookAtMilliseconds, OnOilDrumHandler);
    }

    public void BananaTreeLookAtTarget()
    {
        if (PlaceMarker(GuideType.BananaTree, TreeMetres) is not { } tree || bananaComplete || !LooksAt(tree)) return;
        bananaComplete = true;
        TimerManager.instance.Once(LookAtMilliseconds, OnBananaTreeHandler);
    }

    CallBack? FindPlacer(GuideType type) => type switch
    {
        GuideType.KilledBox => BoxLookAtTarget,
        GuideType.Rescue => RescueLookAtTarget,
        GuideType.OilDrum => OilDrumLookAtTarget,
        GuideType.BananaTree => BananaTreeLookAtTarget,
        _ => null,
    };

    void StopMarker(GuideType type)
    {
        if (FindPlacer(type) is { } place) TimerManager.instance.ClearTimer(place);
        if (type == GuideType.OilDrum) TimerManager.instance.ClearTimer(OnOilDrumHandler);
        if (type == GuideType.BananaTree) TimerManager.instance.ClearTimer(OnBananaTreeHandler);
    }

    /// <summary>Gives the thing's place. Once it is gone that is null, and the marker stays where it was.</summary>
    Vector3? PlaceMarker(GuideType type, float metresAbove)
    {
        if (m_GuidanceDic.GetValueOrDefault(type)?.GetNetworkIdentity() is not { } thing || m_GuideView.GetCurVFX() is not { } marker) return null;
        marker.Transform.Position = thing.Transform.Position + Vector3.UnitY * metresAbove;
        return thing.Transform.Position;
    }

    bool LooksAt(Vector3 place) =>
        target.playerController?.m_FpCamera is { } camera
        && Maths.Angle((place - target.Transform.Position) with { Y = 0 }, camera.Transform.Forward with { Y = 0 }) < LookAtDegrees;
}
