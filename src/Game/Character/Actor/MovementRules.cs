using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>The arithmetic of walking.</summary>
public static class MovementRules
{
    /// <summary>A way this near to straight left or right counts as sideways.</summary>
    const float FlankDegrees = 22.5f;

    /// <summary>The angle of a stick from straight ahead; positive to the right.</summary>
    public static float Yaw(Vector2 stick) => MathF.Atan2(stick.X, stick.Y) * Maths.ToDegrees;

    public static MoveDirection Direction(Vector2 stick)
    {
        var fromSide = MathF.Abs(90 - MathF.Abs(Yaw(stick)));
        if (stick == Vector2.Zero || fromSide < FlankDegrees) return MoveDirection.Flank;
        return stick.Y > 0 ? MoveDirection.Forward : MoveDirection.Back;
    }

    /// <summary>Lets a speed fall for a while, and gives the way covered. The way is the same however the time is cut into frames.</summary>
    public static float Fall(ref float speed, float acceleration, float fastestFall, float seconds)
    {
        var before = speed;
        speed = MathF.Max(speed + acceleration * seconds, -fastestFall);
        return (before + speed) / 2 * seconds;
    }
}
