using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>One side's watch over a flying thing. It has landed just above the ground, or when it has come to rest anywhere.</summary>
struct LandingWatch
{
    const float GroundMetres = 0.5f;
    const float RestMilliseconds = 1000;
    /// <summary>What has fallen off the world never meets ground.</summary>
    const float LongestFlightMilliseconds = 10_000;

    Vector3 lastPosition;
    float restMilliseconds, flightMilliseconds;

    /// <param name="ground">The ground below it; without any, its own place.</param>
    public bool HasLanded(Vector3 position, float milliseconds, out Vector3 ground)
    {
        flightMilliseconds += milliseconds;
        restMilliseconds = Maths.Approximately(position, lastPosition) ? restMilliseconds + milliseconds : 0;
        lastPosition = position;
        var isOnGround = Physics.Raycast(position, -Vector3.UnitY, out var hit, GroundMetres, LayerHelper.GetGoodsGroundLayerMask());
        ground = isOnGround ? hit.Point : position;
        return isOnGround || restMilliseconds > RestMilliseconds || flightMilliseconds > LongestFlightMilliseconds;
    }
}
