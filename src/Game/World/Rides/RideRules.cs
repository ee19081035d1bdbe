using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

public static class RideRules
{
    /// <summary>The board's speeds, in metres a second.</summary>
    public const float highSpeed = 20, normalSpeed = 13, lowSpeed = 6;

    const float SteepDegrees = 20;

    /// <param name="pitch">From 0 to 360; the nose dips as it grows from 0.</param>
    public static float BoardSpeed(float pitch) => Maths.DeltaAngle(0, pitch) switch
    {
        > SteepDegrees => highSpeed,
        < -SteepDegrees => lowSpeed,
        _ => normalSpeed,
    };

    /// <summary>One rides the way one faces.</summary>
    public static bool GoesBackward(Vector3 facing, Vector3 pathDirection) => Vector3.Dot(facing, pathDirection) <= 0;

    public static void StandUpright(Transform rider) => rider.Euler = new Vector3(0, rider.Euler.Y, 0);
}
