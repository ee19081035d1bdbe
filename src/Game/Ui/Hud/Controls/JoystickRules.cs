using System.Numerics;

namespace Tavrin.Ui;

/// <summary>What a finger's offset from where it went down means. Lengths are pixels.</summary>
public static class JoystickRules
{
    /// <summary>The offset in radii, shortened to the unit square.</summary>
    public static Vector2 Deflection(Vector2 offset, float radius)
    {
        var output = offset / radius;
        return output / MathF.Max(1, LongerSide(output));
    }

    /// <summary>The same direction on the edge of the unit square; zero stays zero.</summary>
    public static Vector2 Stretch(Vector2 output) => output == Vector2.Zero ? output : output / LongerSide(output);

    public static bool IsForward(Vector2 direction, float coneDegrees) =>
        direction != Vector2.Zero && float.RadiansToDegrees(MathF.Atan2(MathF.Abs(direction.X), direction.Y)) <= coneDegrees;

    public static bool IsRun(Vector2 offset, float radius, float coneDegrees) => offset.Length() >= radius && IsForward(offset, coneDegrees);

    /// <summary>Above the stick, where the lock is offered.</summary>
    public static bool IsInSprintZone(Vector2 offset, float radius) => offset.Y >= radius && MathF.Abs(offset.X) <= radius / 2;

    public static float LongerSide(Vector2 vector) => MathF.Max(MathF.Abs(vector.X), MathF.Abs(vector.Y));
}
