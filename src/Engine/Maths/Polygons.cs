using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Flat polygons whose edges do not cross.</summary>
public static class Polygons
{
    /// <summary>The same points, in the order that has the inside on the left.</summary>
    public static Vector2[] Anticlockwise(ReadOnlySpan<Vector2> points)
    {
        var area = 0f;
        for (var i = 0; i < points.Length; i++) area += Cross(points[i], points[(i + 1) % points.Length]);
        var ordered = points.ToArray();
        if (area < 0) Array.Reverse(ordered);
        return ordered;
    }

    /// <summary>An anticlockwise polygon with each edge moved inward. Sharp points give way by twice the distance at most.</summary>
    public static Vector2[] Inset(Vector2[] points, float distance)
    {
        var moved = new Vector2[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var before = Inward(points[(i + points.Length - 1) % points.Length], points[i]);
            var middle = Maths.Normalize(before + Inward(points[i], points[(i + 1) % points.Length]));
            moved[i] = points[i] + middle * distance / MathF.Max(0.5f, Vector2.Dot(middle, before));
        }
        return moved;
    }

    /// <summary>Cuts an anticlockwise polygon into anticlockwise triangles, as indices of its points.</summary>
    /// <exception cref="ArgumentException">Its edges cross.</exception>
    public static List<(int A, int B, int C)> Triangulate(Vector2[] points)
    {
        var left = Enumerable.Range(0, points.Length).ToList();
        var triangles = new List<(int, int, int)>();
        while (left.Count >= 3)
        {
            var ear = Enumerable.Range(0, left.Count).FirstOrDefault(IsEar, -1);
            if (ear < 0) throw new ArgumentException("The edges of the polygon cross.");
            triangles.Add(Corner(ear));
            left.RemoveAt(ear);
        }
        return triangles;

        (int, int, int) Corner(int at) => (left[(at + left.Count - 1) % left.Count], left[at], left[(at + 1) % left.Count]);

        bool IsEar(int at)
        {
            const float tolerance = 1e-7f;
            var (first, second, third) = Corner(at);
            var (a, b, c) = (points[first], points[second], points[third]);
            bool Covers(Vector2 p) => p != a && p != b && p != c && Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
            var turn = Cross(b - a, c - b);
            return turn >= -tolerance && (turn <= tolerance || !left.Exists(i => Covers(points[i])));
        }
    }

    static Vector2 Inward(Vector2 from, Vector2 to) => Maths.Normalize(new Vector2(from.Y - to.Y, to.X - from.X));

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
