using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>Where a throw goes.</summary>
public static class ThrowRules
{
    /// <summary>A throw goes this many degrees above where the camera looks, and this many to the right of the body.</summary>
    const float defaultAngle = 30;
    const float defaultOffset = 5;
    const float LowestDegrees = -30;
    const float HighestDegrees = 89;
    const float HandRadius = 0.1f;
    /// <summary>Whoever lies and looks down has his hand in the ground.</summary>
    const float LeastHeight = 0.2f;

    static readonly float tanOffset = MathF.Tan(defaultOffset * Maths.ToRadians);

    /// <summary>A throw starts from the hand. Whoever lies before a wall has that in the wall, and throws from above his middle.</summary>
    public static Vector3 Origin(Vector3 thrower, Vector3 hand)
    {
        hand.Y = MathF.Max(hand.Y, thrower.Y + LeastHeight);
        var middle = thrower with { Y = hand.Y };
        var way = hand - middle;
        return Physics.SphereCast(middle, HandRadius, way, out _, way.Length(), LayerHelper.GetEnviromentLayerMask(), triggers: false) ? middle : hand;
    }

    /// <summary>The way of a throw; it is longer than 1.</summary>
    /// <param name="cameraAngle">Degrees above the horizon, give or take a full turn.</param>
    public static Vector3 Direction(Vector3 forward, Vector3 right, float cameraAngle)
    {
        var pitch = Math.Clamp(Maths.DeltaAngle(0, cameraAngle) + defaultAngle, LowestDegrees, HighestDegrees);
        return Maths.Normalize(forward + right * tanOffset) + Vector3.UnitY * MathF.Tan(pitch * Maths.ToRadians);
    }

    public static Vector3 PositionAfter(float seconds, Vector3 origin, Vector3 velocity, float gravity) =>
        origin + velocity * seconds - Vector3.UnitY * (gravity * seconds * seconds / 2);
}
