using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Makes the triangles of a terrain, from every corner or from every so many.</summary>
public readonly struct TerrainMesher(Terrain terrain, int stride, MeshJoiner mesh)
{
    /// <summary>Beyond it a triangle is too far off for two colours.</summary>
    const int LongestStrideWithBorders = 2;
    /// <summary>How much neighbours differ in lightness, so that level ground is not one flat colour.</summary>
    const float Speckle = 0.045f;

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
        if (stride > LongestStrideWithBorders)
        {
            mesh.Triangle(At(a), At(b), At(c), ColorAt((sum.X / 3, sum.Z / 3), light));
            return;
        }
        if (PaintAt(a) == PaintAt(b) && PaintAt(b) == PaintAt(c)) mesh.Triangle(At(a), At(b), At(c), ColorAt(a, light));
        else if (PaintAt(a) == PaintAt(b)) AddSplit(c, a, b, light);
        else if (PaintAt(a) == PaintAt(c)) AddSplit(b, c, a, light);
        else if (PaintAt(b) == PaintAt(c) || PaintAt(a) < Math.Min(PaintAt(b), PaintAt(c))) AddSplit(a, b, c, light);
        else if (PaintAt(b) < PaintAt(c)) AddSplit(b, c, a, light);
        else AddSplit(c, a, b, light);
    }

    /// <summary>A triangle whose first corner has another colour than both others. Of three colours it has the uppermost, whose outline stays straight.</summary>
    void AddSplit((int X, int Z) a, (int X, int Z) b, (int X, int Z) c, float light)
    {
        var ab = Border(a, b);
        var ca = Border(c, a);
        mesh.Triangle(At(a), ab, ca, ColorAt(a, light));
        if (PaintAt(b) == PaintAt(c))
        {
            mesh.Quad(ab, At(b), At(c), ca, ColorAt(b, light));
            return;
        }
        var bc = Border(b, c);
        mesh.Quad(ab, At(b), bc, ca, ColorAt(b, light));
        mesh.Triangle(bc, At(c), ca, ColorAt(c, light));
    }

    /// <summary>Where the colour changes on an edge.</summary>
    Vector3 Border((int X, int Z) from, (int X, int Z) to)
    {
        // Edges are stored running east or north.
        if (to.Z < from.Z || (to.Z == from.Z && to.X < from.X)) (from, to) = (to, from);
        var step = (X: Math.Sign(to.X - from.X), Z: Math.Sign(to.Z - from.Z));
        var edge = step.Z == 0 ? 0 : step.X == 0 ? 1 : 2;
        var passed = 0;
        while (PaintAt((from.X + (passed + 1) * step.X, from.Z + (passed + 1) * step.Z)) == PaintAt(from)) passed++;
        var owner = terrain.IndexOf(from.X + passed * step.X - TerrainPaint.Edges[edge].From.X, from.Z + passed * step.Z);
        return Vector3.Lerp(At(from), At(to), (passed + paint.Borders[owner * 3 + edge] / 255f) / stride);
    }

    Vector3 At((int X, int Z) corner) => terrain.Corner(corner.X, corner.Z);

    byte PaintAt((int X, int Z) corner) => paint.Corners[terrain.IndexOf(corner.X, corner.Z)];

    uint ColorAt((int X, int Z) corner, float light)
    {
        var color = paint.Colors[PaintAt(corner)];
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
