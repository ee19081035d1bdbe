using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Points in and on circles. Circles in space lie flat, at the height of their centre.</summary>
public static class CircleUtils
{
    /// <inheritdoc cref="GeometricUtils.PointOfRandomInCircle"/>
    public static Vector2 PointOfRandomInCircle(Vector2 center, float radius) => GeometricUtils.PointOfRandomInCircle(center, radius);

    /// <inheritdoc cref="GeometricUtils.PointOfRandomOnCircle"/>
    public static Vector2 PointOfRandomOnCircle(Vector2 center, float radius) => GeometricUtils.PointOfRandomOnCircle(center, radius);

    public static bool isInRegion(float x_off, float y_off, float distance) => GeometricUtils.isInRegion(x_off, y_off, distance);

    /// <summary>Where the line y = kx + b crosses a circle; twice (0, 0) when it doesn't.</summary>
    public static Vector2[] GetOnCirclePoint(float k, float b, float r, Vector2 center)
    {
        var p = k * b - center.X - center.Y * k;
        var q = k * k + 1;
        var d = 4 * p * p - 4 * q * (center.X * center.X + (b - center.Y) * (b - center.Y) - r * r);
        if (d <= 0) return new Vector2[2];
        var root = MathF.Sqrt(d);
        var (x0, x1) = ((-2 * p + root) / (2 * q), (-2 * p - root) / (2 * q));
        return [new(x0, k * x0 + b), new(x1, k * x1 + b)];
    }

    /// <summary>Points at even angles, the first one <paramref name="originOffset"/> degrees from the x axis toward z.</summary>
    public static Vector3[] GetAverageAnglePoints(Vector3 center, int count, float radius, float originOffset)
    {
        var points = new Vector3[count];
        var angle = originOffset;
        for (var i = 0; i < count; i++)
        {
            points[i] = At(center, angle, radius);
            angle += 360f / count;
        }
        return points;
    }

    /// <summary>A random point between two distances and two angles.</summary>
    public static Vector3 GetRangeRadiousAnglePoint(Vector3 center, float minRadius, float maxRadius, float start, float end)
    {
        var angle = Randoms.Range(start, end);
        return At(center, angle, Randoms.Range(minRadius, maxRadius));
    }

    static Vector3 At(Vector3 center, float degrees, float distance)
    {
        var (sin, cos) = MathF.SinCos(degrees * Maths.ToRadians);
        return center + new Vector3(cos, 0, sin) * distance;
    }
}
