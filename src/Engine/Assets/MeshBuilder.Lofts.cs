using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The shapes that are drawn as lines: lofts, outlines and walls.</summary>
public sealed partial class MeshBuilder
{
    /// <summary>Joins rectangular rings along y. <paramref name="round"/> cuts their corners: 0 leaves four, 1 meets in the middle of the sides.</summary>
    public MeshBuilder Loft(ReadOnlySpan<LoftRing> rings, float round, bool closesFirst = true, bool closesLast = true)
    {
        var rises = rings[^1].Y >= rings[0].Y;
        for (var i = 1; i < rings.Length; i++)
        {
            Color = rings[i - 1].Color;
            var (from, to) = (Corners(rings[i - 1], round), Corners(rings[i], round));
            var (low, high) = rises ? (Add(from), Add(to)) : (Add(to), Add(from));
            Band(low, high, from.Length);
            if (i == 1 && closesFirst) Fan(rises ? low : high, from.Length, looksUp: !rises);
            if (i == rings.Length - 1 && closesLast) Fan(rises ? high : low, from.Length, looksUp: rises);
        }
        return this;
    }

    /// <summary>
    /// A polygon of (x, z) points, pulled to a thickness along y, with its edges cut by a bevel. Without thickness it
    /// is one face that looks up.
    /// </summary>
    public MeshBuilder Outline(ReadOnlySpan<Vector2> points, float thickness, float bevel = 0)
    {
        var outer = Polygons.Anticlockwise(points);
        var inner = bevel > 0 ? Polygons.Inset(outer, bevel) : outer;
        var half = thickness / 2;
        var top = Add(Level(inner, half));
        var cap = Polygons.Triangulate(outer);
        foreach (var (a, b, c) in cap) Face(top, a, c, b);
        if (thickness == 0) return this;

        var bottom = Add(Level(inner, -half));
        foreach (var (a, b, c) in cap) Face(bottom, a, b, c);
        var rim = MathF.Max(0, half - bevel);
        int[] levels = bevel > 0 ? [bottom, Add(Level(outer, -rim)), Add(Level(outer, rim)), top] : [bottom, top];
        for (var i = 1; i < levels.Length; i++) Band(levels[i - 1], levels[i], outer.Length);
        return this;
    }

    /// <summary>Pulls a polygon of (x, y) points from one place to the next, each of which faces ahead. Its ends stay open.</summary>
    /// <param name="stripe">The colour of every second stretch.</param>
    public MeshBuilder Sweep(ReadOnlySpan<Vector2> section, ReadOnlySpan<Matrix4x4> places, Color stripe)
    {
        var (outer, color) = (Place, Color);
        var ring = Level(Polygons.Anticlockwise(section), 0);
        var swapYZ = new Matrix4x4(1, 0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 1);
        for (var i = 1; i < places.Length; i++)
        {
            Color = i % 2 == 0 ? stripe : color;
            Place = swapYZ * places[i - 1] * outer;
            var from = Add(ring);
            Place = swapYZ * places[i] * outer;
            Band(from, Add(ring), ring.Length);
        }
        (Place, Color) = (outer, color);
        return this;
    }

    /// <summary>A wall along x that stands on the origin, with holes through it.</summary>
    public MeshBuilder Wall(Vector3 size, IReadOnlyList<Rect> openings)
    {
        var half = size / 2;
        var edges = openings.SelectMany(static o => new[] { o.X, o.X + o.Width }).Append(-half.X).Append(half.X).Distinct().Order().ToArray();
        for (var i = 1; i < edges.Length; i++)
        {
            var (left, right) = (edges[i - 1], edges[i]);
            var middle = (left + right) / 2;
            var floor = 0f;
            foreach (var opening in openings.Where(o => o.X < middle && middle < o.X + o.Width).OrderBy(static o => o.Y))
            {
                Slab(left, right, floor, opening.Y, half.Z);
                floor = opening.Y + opening.Height;
            }
            Slab(left, right, floor, size.Y, half.Z);
        }
        Jamb(half.X, 0, size.Y, half.Z);
        Jamb(-half.X, size.Y, 0, half.Z);
        foreach (var opening in openings)
        {
            Jamb(opening.X, opening.Y, opening.Y + opening.Height, half.Z);
            Jamb(opening.X + opening.Width, opening.Y + opening.Height, opening.Y, half.Z);
        }
        return this;
    }

    /// <summary>A piece of a wall without its two ends, which its neighbours hide.</summary>
    void Slab(float left, float right, float bottom, float top, float z)
    {
        if (top <= bottom) return;
        var first = Add([new(left, bottom, -z), new(left, top, -z), new(left, top, z), new(left, bottom, z)]);
        Band(first, Add([new(right, bottom, -z), new(right, top, -z), new(right, top, z), new(right, bottom, z)]), 4, isInsideOut: true);
    }

    /// <summary>An upright face across a wall. It looks along +x when it is given from below.</summary>
    void Jamb(float x, float from, float to, float z) => Face(Add([new(x, from, -z), new(x, to, -z), new(x, to, z), new(x, from, z)]), 0, 1, 2, 3);

    static Vector3[] Level(Vector2[] points, float y) => Array.ConvertAll(points, p => new Vector3(p.X, y, p.Y));

    static Vector3[] Corners(LoftRing ring, float round)
    {
        var (x, z) = (ring.Width / 2, ring.Depth / 2);
        var (u, w) = (x * (1 - round), z * (1 - round));
        Vector2[] points = round == 0
            ? [new(x, z), new(-x, z), new(-x, -z), new(x, -z)]
            : [new(x, w), new(u, z), new(-u, z), new(-x, w), new(-x, -w), new(-u, -z), new(u, -z), new(x, -w)];
        return Array.ConvertAll(points, p => new Vector3(ring.X + p.X, ring.Y, ring.Z + p.Y));
    }

    void Band(int low, int high, int corners, bool isInsideOut = false)
    {
        if (isInsideOut) (low, high) = (high, low);
        for (var corner = 0; corner < corners; corner++)
        {
            var next = (corner + 1) % corners;
            Face(0, low + corner, high + corner, high + next, low + next);
        }
    }

    void Fan(int first, int corners, bool looksUp)
    {
        for (var corner = 2; corner < corners; corner++) Face(first, 0, looksUp ? corner : corner - 1, looksUp ? corner - 1 : corner);
    }
}
