using System.Numerics;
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

    static readonly float tanOffset = MathF.Tan(defaultOffset * Maths.ToRadians);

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
