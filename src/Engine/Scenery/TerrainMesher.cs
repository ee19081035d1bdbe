using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Makes the triangles of a terrain, from every corner or from every so many.</summary>
public readonly struct TerrainMesher(Terrain terrain, int stride, MeshJoiner mesh)
{
    /// <summary>Beyond it a triangle is too far off for two colours.</summary>
    const int LongestStrideWithBorders = 2;
    /// <summary>How much neighbours differ in lightness, so that level ground is not one flat colour.</summary>
    const float Speckle = 0.045f;

    /// <summary>A corner of the grid, and where it lies on the triangle that is drawn.</summary>
    readonly record struct Spot(int X, int Z, byte Paint, Vector3 Place);

    readonly TerrainPaint paint = terrain.Paint ?? throw new ArgumentException("Ground without paint cannot be drawn.", nameof(terrain));

    /// <summary>A square of cells from its south-west corner.</summary>
    public void AddGround(int fromX, int fromZ, int cells)
    {
        for (var z = fromZ; z < fromZ + cells; z += stride)
        {
            for (var x = fromX; x < fromX + cells; x += stride)
            {
                AddTriangle((x, z), (x, z + stride), (x + stride, z));
                AddTriangle((x + stride, z + stride), (x + stride, z), (x, z + stride));
            }
        }
    }

    /// <summary>A rim that hangs down around a square, and closes the cracks to coarser and finer neighbours.</summary>
    public void AddSkirt(int x, int z, int cells)
    {
        var bottom = terrain.BoundsOf(x, z, cells).Min.Y - stride * terrain.CellSize;
        AddSkirt((x, z), (stride, 0), cells / stride, bottom);
        AddSkirt((x + cells, z), (0, stride), cells / stride, bottom);
        AddSkirt((x + cells, z + cells), (-stride, 0), cells / stride, bottom);
        AddSkirt((x, z + cells), (0, -stride), cells / stride, bottom);
    }

    /// <summary>One side, as two fans from its lower corners.</summary>
    void AddSkirt((int X, int Z) first, (int X, int Z) step, int steps, float bottom)
    {
        (int X, int Z) Top(int i) => (first.X + i * step.X, first.Z + i * step.Z);
        var left = At(first) with { Y = bottom };
        var right = At(Top(steps)) with { Y = bottom };
        for (var i = 0; i < steps; i++) mesh.Triangle(At(Top(i)), At(Top(i + 1)), i < steps / 2 ? left : right, paint.Colors[PaintAt(Top(i))]);
        mesh.Triangle(At(Top(steps / 2)), right, left, paint.Colors[PaintAt(Top(steps / 2))]);
    }

    void AddTriangle((int X, int Z) a, (int X, int Z) b, (int X, int Z) c)
    {
        var sum = (X: a.X + b.X + c.X, Z: a.Z + b.Z + c.Z);
        var light = 1 + Speckle * (Scramble(sum.X, sum.Z) - 0.5f);
        if (stride > LongestStrideWithBorders) mesh.Triangle(At(a), At(b), At(c), ColorAt(sum.X / 3, sum.Z / 3, light));
        else AddColored(SpotAt(a), SpotAt(b), SpotAt(c), light);
    }

    /// <summary>Level ground in the colours that its corners have. Where a road or the like crosses it between them, in four parts, or the road would be broken.</summary>
    void AddColored(Spot a, Spot b, Spot c, float light)
    {
        if (HidesColor(a, b) || HidesColor(b, c) || HidesColor(c, a))
        {
            var (ab, bc, ca) = (Middle(a, b), Middle(b, c), Middle(c, a));
            AddColored(a, ab, ca, light);
            AddColored(ab, b, bc, light);
            AddColored(ca, bc, c, light);
            AddColored(bc, ca, ab, light);
        }
        else if (a.Paint == b.Paint && b.Paint == c.Paint) mesh.Triangle(a.Place, b.Place, c.Place, ColorAt(a.X, a.Z, light));
        else if (a.Paint == b.Paint) AddSplit(c, a, b, light);
        else if (a.Paint == c.Paint) AddSplit(b, c, a, light);
        else if (b.Paint == c.Paint || a.Paint < Math.Min(b.Paint, c.Paint)) AddSplit(a, b, c, light);
        else if (b.Paint < c.Paint) AddSplit(b, c, a, light);
        else AddSplit(c, a, b, light);
    }

    /// <summary>A triangle whose first corner has another colour than both others. Of three colours it has the uppermost, whose outline stays straight.</summary>
    void AddSplit(Spot a, Spot b, Spot c, float light)
    {
        var ab = Border(a, b);
        var ca = Border(c, a);
        mesh.Triangle(a.Place, ab, ca, ColorAt(a.X, a.Z, light));
        if (b.Paint == c.Paint)
        {
            mesh.Quad(ab, b.Place, c.Place, ca, ColorAt(b.X, b.Z, light));
            return;
        }
        var bc = Border(b, c);
        mesh.Quad(ab, b.Place, bc, ca, ColorAt(b.X, b.Z, light));
        mesh.Triangle(bc, c.Place, ca, ColorAt(c.X, c.Z, light));
    }

    /// <summary>The colour changes more often on an edge than its ends tell.</summary>
    bool HidesColor(Spot from, Spot to)
    {
        var (steps, stepX, stepZ) = StepsOf(from, to);
        var changes = 0;
        var last = from.Paint;
        for (var i = 1; i <= steps; i++)
        {
            var next = PaintAt((from.X + i * stepX, from.Z + i * stepZ));
            if (next != last) changes++;
            last = next;
        }
        return changes > (from.Paint == to.Paint ? 0 : 1);
    }

    /// <summary>Where the colour changes on an edge.</summary>
    Vector3 Border(Spot from, Spot to)
    {
        // Edges are stored running east or north.
        if (to.Z < from.Z || (to.Z == from.Z && to.X < from.X)) (from, to) = (to, from);
        var (steps, stepX, stepZ) = StepsOf(from, to);
        var edge = stepZ == 0 ? 0 : stepX == 0 ? 1 : 2;
        var passed = 0;
        while (PaintAt((from.X + (passed + 1) * stepX, from.Z + (passed + 1) * stepZ)) == from.Paint) passed++;
        var owner = terrain.IndexOf(from.X + passed * stepX - TerrainPaint.Edges[edge].From.X, from.Z + passed * stepZ);
        return Vector3.Lerp(from.Place, to.Place, (passed + paint.Borders[owner * 3 + edge] / 255f) / steps);
    }

    /// <summary>An edge runs along the grid or a cell's diagonal.</summary>
    static (int Steps, int X, int Z) StepsOf(Spot from, Spot to) =>
        (Math.Max(Math.Abs(to.X - from.X), Math.Abs(to.Z - from.Z)), Math.Sign(to.X - from.X), Math.Sign(to.Z - from.Z));

    Spot SpotAt((int X, int Z) corner) => new(corner.X, corner.Z, PaintAt(corner), At(corner));

    Spot Middle(Spot a, Spot b)
    {
        var (x, z) = ((a.X + b.X) / 2, (a.Z + b.Z) / 2);
        return new Spot(x, z, PaintAt((x, z)), (a.Place + b.Place) / 2);
    }

    Vector3 At((int X, int Z) corner) => terrain.Corner(corner.X, corner.Z);

    byte PaintAt((int X, int Z) corner) => paint.Corners[terrain.IndexOf(corner.X, corner.Z)];

    uint ColorAt(int x, int z, float light)
    {
        var color = paint.Colors[PaintAt((x, z))];
        var lit = color & 0xFF000000;
        for (var shift = 0; shift < 24; shift += 8) lit |= (uint)MathF.Min(255, (color >> shift & 0xFF) * light) << shift;
        return lit;
    }

    /// <summary>From 0 to 1, always the same for a place.</summary>
    static float Scramble(int x, int z)
    {
        var hash = (uint)(x * 374761393 + z * 668265263);
        hash = (hash ^ hash >> 13) * 1274126177;
        return (hash >> 16) / 65535f;
    }
}
