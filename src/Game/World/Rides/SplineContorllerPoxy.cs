using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Hangs a vehicle on a cable's path, and tells when it has come to the end.</summary>
public sealed class SplineContorllerPoxy
{
    /// <summary>A ride never begins at the very end.</summary>
    const float EndShare = 0.01f;
    /// <summary>So near to an end one rides away from it, whichever way one faces.</summary>
    const float StationMetres = 15;

    readonly SplineFollower splineController;

    public SplineContorllerPoxy(SplineFollower follower, Action OnReached)
    {
        splineController = follower;
        follower.EndReached += OnReached;
    }

    /// <summary>Above the rider, and bound for the end that he faces, unless he stands at it.</summary>
    public void ResetSpline(Spline path, Transform rider)
    {
        splineController.Path = path;
        var goesBackward = RideRules.GoesBackward(rider.Forward, path.TangentAt(0));
        var isAtEnd = Vector3.Distance(rider.Position, path.PointAt(goesBackward ? 0 : 1)) < StationMetres;
        splineController.GoesBackward = goesBackward != isAtEnd;
        splineController.Share = Math.Clamp(path.Nearest(rider.Position), EndShare, 1 - EndShare);
    }
}
