using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Sets a board on the coaster's path.</summary>
public sealed class RollerCoasterSplineManager(SplineFollower splineController)
{
    /// <summary>Under the rider, and going the way that he faces. False if there is no path.</summary>
    public bool SetPosition(Transform rider)
    {
        if (LoadSpline() is not { } pathSpline) return false;
        splineController.Path = pathSpline;
        splineController.Share = pathSpline.Nearest(rider.Position);
        splineController.GoesBackward = RideRules.GoesBackward(rider.Forward, pathSpline.TangentAt(splineController.Share));
        return true;
    }

    Spline? LoadSpline() => splineController.SceneObject.GetOrAdd<SplineCache>().Load(BATTLE_RES_NAME.RES_ROLLERCOASTER_SPLINE);
}
