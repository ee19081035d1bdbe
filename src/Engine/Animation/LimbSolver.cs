using System.Numerics;

namespace Tavrin.Engine;

readonly record struct LimbGoal(Vector3 Position, Quaternion Rotation, float PositionWeight, float RotationWeight);

/// <summary>Bends an arm or leg of two bones so that its end reaches a goal.</summary>
static class LimbSolver
{
    public static void Solve(Transform upper, Transform lower, Transform end, in LimbGoal goal)
    {
        var endRotation = Quaternion.Slerp(end.Rotation, goal.Rotation, goal.RotationWeight);
        var target = Vector3.Lerp(end.Position, goal.Position, goal.PositionWeight);

        var upperLength = Vector3.Distance(upper.Position, lower.Position);
        var lowerLength = Vector3.Distance(lower.Position, end.Position);
        var reach = Math.Clamp(Vector3.Distance(upper.Position, target), MathF.Abs(upperLength - lowerLength) + 1e-4f, upperLength + lowerLength - 1e-4f);

        // First the joint gets the angle that makes the limb as long as the way to the target, then all of it turns there.
        var toUpper = upper.Position - lower.Position;
        var toEnd = end.Position - lower.Position;
        var cosine = (upperLength * upperLength + lowerLength * lowerLength - reach * reach) / (2 * upperLength * lowerLength);
        var wanted = MathF.Acos(Math.Clamp(cosine, -1, 1)) * Maths.ToDegrees;
        var axis = Vector3.Cross(toUpper, toEnd);
        if (axis.LengthSquared() < 1e-8f) axis = upper.Right;
        lower.Rotation = Maths.AngleAxis(wanted - Maths.Angle(toUpper, toEnd), axis) * lower.Rotation;
        upper.Rotation = Maths.FromTo(end.Position - upper.Position, target - upper.Position) * upper.Rotation;
        end.Rotation = endRotation;
    }
}
