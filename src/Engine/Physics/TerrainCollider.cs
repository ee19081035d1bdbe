/*
 * Answers raycasts and gathers solids for a landscape by walking its grid, not by testing each
 * triangle. PlaceShape stores the matrices between world and grid, with which both queries carry
 * their way into the grid. Walk goes over blocks, calls itself for the cells of those that the way
 * meets, and hands a visitor the two triangles of each cell met. The visitor keeps the nearest hit
 * or lists solids in world space.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The ground of a landscape, met from above. Queries walk its grid and skip the blocks that they pass over.</summary>
public sealed class TerrainCollider : Collider
{
    /// <summary>Rounding must never hide the cell on the other side of an edge.</summary>
    const float Slack = 0.01f;

    Matrix4x4 toWorld;
    Matrix4x4 toGrid;

    [Saved]
    public Terrain? Terrain
    {
        get;
        set { field = value; Change(); }
    }

    private protected override Bounds PlaceShape()
    {
        // Both matrices are set only here, so queries see the transform as of the last placing.
        toWorld = Transform.LocalToWorld;
        Matrix4x4.Invert(toWorld, out toGrid);
        return (Terrain?.Bounds ?? default).Transform(toWorld);
    }

    internal override bool Raycast(Vector3 origin, Vector3 direction, float max, out float distance, out Vector3 normal)
    {
        distance = max;
        normal = default;
        if (Terrain is not { } terrain) return false;
        var way = new BoxPath(origin, Vector3.Zero, direction, max).Transform(toGrid);
        var visitor = new NearestInGrid(terrain, new NearestTriangle([], way.Center, way.Direction));
        Walk(terrain, way, ref distance, ref visitor);
        if (visitor.Found < 0) return false;
        var (a, b, c) = InWorld(visitor.Found);
        normal = Maths.Normalize(Vector3.Cross(b - a, c - a));
        return true;
    }

    internal override void AddSolids(in BoxPath way, List<Solid> solids)
    {
        if (Terrain is not { } terrain) return;
        // TriangleList leaves max as it is, so nothing cuts this walk short.
        var max = way.Length;
        var visitor = new TriangleList(this, solids);
        Walk(terrain, way.Transform(toGrid), ref max, ref visitor);
    }

    static void Walk<T>(Terrain terrain, BoxPath way, ref float max, ref T visitor) where T : struct, IRayVisitor
    {
        // Widened before Ray is taken from it, so that the test against bounds has the slack too.
        way = way with { HalfExtents = way.HalfExtents + new Vector3(Slack) };
        Walk(terrain, way, way.Ray, (0, 0), terrain.Cells, ref max, ref visitor);
    }

    /// <summary>Visits the blocks of the whole grid, or the cells of one block: row by row along the way, each once.</summary>
    static void Walk<T>(Terrain terrain, in BoxPath way, in BoxRay ray, (int X, int Z) first, int cells, ref float max, ref T visitor)
        where T : struct, IRayVisitor
    {
        var stride = cells > Terrain.BlockCells ? Terrain.BlockCells : 1;
        var side = stride * terrain.CellSize;
        var start = new Vector2(way.Center.X, way.Center.Z) - terrain.Origin - new Vector2(first.X, first.Z) * terrain.CellSize;
        // Rounded up for a last, partial block: 100 cells in blocks of 16 give (100 + 15) / 16 =
        // 7, and the seventh has min(16, 100 − 96) = 4 columns.
        var columns = (Math.Min(cells, terrain.Cells - first.X) + stride - 1) / stride;
        var rows = (Math.Min(cells, terrain.Cells - first.Z) + stride - 1) / stride;
        // An infinite max times a direction of 0 would be NaN below.
        var length = MathF.Min(max, 1e7f);
        var perZ = BoxRay.Invert(way.Direction.Z);
        var (firstRow, lastRow, rowStep) = Cover(start.Y, start.Y + way.Direction.Z * length, way.HalfExtents.Z, side, rows);
        for (var row = firstRow; (lastRow - row) * rowStep >= 0; row += rowStep)
        {
            // Where the box begins and ends to touch the row: with side 10, half extent 1, start 0
            // and direction 0.5, row 2 gives 19 / 0.5 = 38 and 31 / 0.5 = 62. Against the axis the
            // two swap, hence min and max.
            var south = (row * side - way.HalfExtents.Z - start.Y) * perZ;
            var north = ((row + 1) * side + way.HalfExtents.Z - start.Y) * perZ;
            var enter = MathF.Max(0, MathF.Min(south, north));
            var exit = MathF.Min(length, MathF.Max(south, north));
            // Rows come in the order of the way, so once a hit has lowered max below one, the rest
            // lie farther still.
            if (enter > max) return;
            var (firstColumn, lastColumn, step) = Cover(start.X + way.Direction.X * enter, start.X + way.Direction.X * exit, way.HalfExtents.X, side, columns);
            for (var column = firstColumn; (lastColumn - column) * step >= 0; column += step)
            {
                var corner = (X: first.X + column * stride, Z: first.Z + row * stride);
                if (!ray.Meets(terrain.BoundsOf(corner.X, corner.Z, stride), max, out _)) continue;
                if (stride > 1)
                {
                    Walk(terrain, way, ray, corner, stride, ref max, ref visitor);
                    continue;
                }
                // Triangle undoes this: with 100 cells a side, column 3 of row 2 has 406 and 407,
                // and 406 / 2 = 203 splits into 2 and 3.
                var triangle = (corner.Z * terrain.Cells + corner.X) * 2;
                visitor.Meet(triangle, ref max);
                visitor.Meet(triangle + 1, ref max);
            }
        }
    }

    /// <summary>The strips that something passes on one axis, in its order. The last lies before the first when there are none.</summary>
    static (int First, int Last, int Step) Cover(float from, float to, float half, float side, int count)
    {
        // The clamps differ so that a miss leaves low above high: of 4 strips of 10, a way from 50
        // to 60 gets low 4 and high 3, and the caller's loop does not run.
        var low = (int)Math.Clamp(MathF.Floor((MathF.Min(from, to) - half) / side), 0, count);
        var high = (int)Math.Clamp(MathF.Floor((MathF.Max(from, to) + half) / side), -1, count - 1);
        return to < from ? (high, low, -1) : (low, high, 1);
    }

    static (Vector3 A, Vector3 B, Vector3 C) Triangle(Terrain terrain, int index)
    {
        var (z, x) = Math.DivRem(index / 2, terrain.Cells);
        // Both halves wind the same way, so that their normals point up.
        return index % 2 == 0
            ? (terrain.Corner(x, z), terrain.Corner(x, z + 1), terrain.Corner(x + 1, z))
            : (terrain.Corner(x + 1, z), terrain.Corner(x, z + 1), terrain.Corner(x + 1, z + 1));
    }

    (Vector3 A, Vector3 B, Vector3 C) InWorld(int index)
    {
        var (a, b, c) = Triangle(Terrain!, index);
        return (Vector3.Transform(a, toWorld), Vector3.Transform(b, toWorld), Vector3.Transform(c, toWorld));
    }

    struct NearestInGrid(Terrain terrain, NearestTriangle ray) : IRayVisitor
    {
        public int Found { get; private set; } = -1;

        public void Meet(int item, ref float max)
        {
            var (a, b, c) = Triangle(terrain, item);
            // No distances are compared here: Enters decides by max, and the last triangle it
            // accepts stays.
            if (ray.Enters(a, b, c, ref max)) Found = item;
        }
    }

    struct TriangleList(TerrainCollider collider, List<Solid> solids) : IRayVisitor
    {
        public readonly void Meet(int item, ref float max)
        {
            var (a, b, c) = collider.InWorld(item);
            solids.Add(Solid.Triangle(a, b, c, collider));
        }
    }
}
