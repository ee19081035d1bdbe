using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Points and lines in a plane.</summary>
public static class GeometricUtils
{
    /// <summary>Even the smallest circle with a whole point in it is found out long before.</summary>
    const int MostDraws = 1000;

    /// <summary>Left, up, right, down.</summary>
    static readonly Vector2[] dirs = [new(-1, 0), new(0, 1), new(1, 0), new(0, -1)];

    /// <summary>A random point with whole coordinates inside a circle; the centre when there is none. The highest coordinates never come.</summary>
    public static Vector2 PointOfRandomInCircle(Vector2 center, float radius)
    {
        if (radius <= 0) return center;
        for (var i = 0; i < MostDraws; i++)
        {
            var point = PointOfRandomInRect(center, radius);
            if (isInRegion(point.X - center.X, point.Y - center.Y, radius)) return point;
        }
        EngineLog.Error($"There is no whole point within {radius} of {center}.");
        return center;
    }

    /// <summary>The same in the square around that circle.</summary>
    public static Vector2 PointOfRandomInRect(Vector2 center, float radius) => radius <= 0 ? center : new Vector2(
        Randoms.Range((int)(center.X - radius), (int)(center.X + radius)),
        Randoms.Range((int)(center.Y - radius), (int)(center.Y + radius)));

    /// <summary>A random point on a circle, a whole number to the side of its centre.</summary>
    public static Vector2 PointOfRandomOnCircle(Vector2 center, float radius)
    {
        var x = Randoms.Range((int)-radius, (int)radius + 1);
        var y = MathF.Sqrt(radius * radius - x * x);
        var offset = new Vector2(x, RandomExtention.Random01() ? -y : y);
        EngineLog.Info($"PointOfRandomOnCircle:{offset}");
        return center + offset;
    }

    public static bool isInRegion(float x_off, float y_off, float distance) => x_off * x_off + y_off * y_off <= distance * distance;

    /// <summary>k and b of the line y = kx + b through two points, which must not stand above each other.</summary>
    public static float[] binaryEquationGetKB(float x1, float y1, float x2, float y2) =>
        [(y1 - y2) / (x1 - x2), (x1 * y2 - y1 * x2) / (x1 - x2)];

    /// <summary>The real roots of ax² + bx + c = 0, the one with +√ first. a is not 0.</summary>
    public static List<float> quadEquationGetX(float a, float b, float c)
    {
        var d = b * b - 4 * a * c;
        if (d < 0) return [];
        if (d == 0) return [b / (-2 * a)];
        var root = MathF.Sqrt(d);
        return [(root - b) / (2 * a), (-b - root) / (2 * a)];
    }

    /// <summary>Where the line through two points, which must not stand above each other, meets the circle around (m, n).</summary>
    public static List<Vector2> getInsertPointBetweenCircleAndLine(float x1, float y1, float x2, float y2, float m, float n, float r)
    {
        var line = binaryEquationGetKB(x1, y1, x2, y2);
        var (k, b) = (line[0], line[1]);
        return quadEquationGetX(k * k + 1, 2 * k * (b - n) - 2 * m, m * m + (b - n) * (b - n) - r * r)
            .ConvertAll(x => new Vector2(x, k * x + b));
    }

    /// <summary>A random point on the border of a square that begins at (0, 0). Odd sizes lie half a unit off.</summary>
    public static Vector2 GetOnRectPoint(int rectSize)
    {
        var direction = dirs[Randoms.Range(0, dirs.Length)];
        var along = Randoms.Range(0, rectSize + 1);
        var side = direction * rectSize / 2;
        var half = rectSize / 2;
        return direction.X != 0 ? new Vector2(side.X + half, along) : new Vector2(along, side.Y + half);
    }
}
