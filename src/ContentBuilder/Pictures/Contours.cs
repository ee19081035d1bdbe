using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Pictures;

/// <summary>Flat shapes as the anticlockwise polygons that a <see cref="Raster"/> fills.</summary>
public static class Contours
{
    const float DegreesPerEdge = 4;

    /// <summary>Points on a circle between two angles, which count anticlockwise from the right.</summary>
    public static Vector2[] Arc(Vector2 middle, float radius, float from, float to)
    {
        var edges = Math.Max(1, (int)MathF.Ceiling(MathF.Abs(to - from) / DegreesPerEdge));
        var points = new Vector2[edges + 1];
        for (var i = 0; i <= edges; i++)
        {
            var (sin, cos) = float.SinCosPi((from + (to - from) * i / edges) / 180);
            points[i] = middle + new Vector2(cos, sin) * radius;
        }
        return points;
    }

    public static Vector2[] Disc(Vector2 middle, float radius) => Arc(middle, radius, 0, 360);

    public static Vector2[] Box(Rect area, float corner)
    {
        var (left, bottom, right, top) = (area.X + corner, area.Y + corner, area.X + area.Width - corner, area.Y + area.Height - corner);
        if (corner <= 0) return [new(left, bottom), new(right, bottom), new(right, top), new(left, top)];
        return
        [
            .. Arc(new(right, top), corner, 0, 90), .. Arc(new(left, top), corner, 90, 180),
            .. Arc(new(left, bottom), corner, 180, 270), .. Arc(new(right, bottom), corner, 270, 360),
        ];
    }

    /// <summary>A stroke through points, round at its ends and bends: one contour for each stretch.</summary>
    public static List<Vector2[]> Line(IReadOnlyList<Vector2> points, float width)
    {
        var contours = new List<Vector2[]>();
        for (var i = 1; i < points.Count; i++)
        {
            var way = points[i] - points[i - 1];
            var angle = MathF.Atan2(way.Y, way.X) * Maths.ToDegrees;
            contours.Add([.. Arc(points[i], width / 2, angle - 90, angle + 90), .. Arc(points[i - 1], width / 2, angle + 90, angle + 270)]);
        }
        return contours;
    }
}
