using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Hangs a vehicle on a cable's path, and tells when it has come to the end.</summary>
public sealed class SplineContorllerPoxy
{
    /// <summary>A ride never begins at the very end.</summary>
    const float EndShare = 0.01f;

    readonly SplineFollower splineController;

    public SplineContorllerPoxy(SplineFollower follower, Action OnReached)
    {
        splineController = follower;
        follower.EndReached += OnReached;
    }

    /// <summary>Above the rider, and bound for the end that he faces.</summary>
    public void ResetSpline(Spline path, Transform rider)
    {
        splineController.Path = path;
        splineController.GoesBackward = RideRules.GoesBackward(rider.Forward, path.TangentAt(0));
        splineController.Share = Math.Clamp(path.Nearest(rider.Position), EndShare, 1 - EndShare);
    }
}
