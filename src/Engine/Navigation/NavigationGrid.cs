using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Where a figure can walk: one level of cells of a metre, from the origin toward +x and +z.</summary>
public sealed class NavigationGrid(int width, int depth, NavigationCell[] cells, NavigationRegion[] regions) : Asset
{
    /// <summary>The ways to a cell's neighbours. Four places on lies the way back.</summary>
    public static readonly (int X, int Z)[] Steps = [(1, 0), (1, 1), (0, 1), (-1, 1), (-1, 0), (-1, -1), (0, -1), (1, -1)];

    public int Width { get; } = width;
    public int Depth { get; } = depth;
    /// <summary>Row by row from the south. No link leads out of the grid.</summary>
    public NavigationCell[] Cells { get; } = cells;
    /// <summary>By number; the first stands for no ground.</summary>
    public NavigationRegion[] Regions { get; } = regions;

    /// <summary>Where one stands in a cell.</summary>
    public Vector3 SpotOf(int cell) => new Vector3(cell % Width, 0, cell / Width) + Cells[cell].Spot;

    /// <summary>One can stand in the cell, and its area is in the mask.</summary>
    public bool Allows(int cell, int areas) => Cells[cell].Region is > 0 and var region && (areas >> Regions[region].Area & 1) != 0;

    /// <summary>The cell with the nearest place to stand on, and that place; −1 when none is within the distance.</summary>
    public int FindNearest(Vector3 point, float distance, int areas, out Vector3 nearest)
    {
        var found = -1;
        var place = point;
        var best = distance;
        var centerX = (int)MathF.Floor(point.X);
        var centerZ = (int)MathF.Floor(point.Z);
        for (var ring = 0; ring - 1 <= best && ring <= Width + Depth; ring++)
        {
            for (var z = Math.Max(0, centerZ - ring); z <= Math.Min(Depth - 1, centerZ + ring); z++)
            {
                var stride = Math.Abs(z - centerZ) == ring ? 1 : 2 * ring;
                for (var x = centerX - ring; x <= centerX + ring; x += stride) Consider(x, z, isBelowPoint: ring == 0);
            }
        }
        nearest = place;
        return found;

        void Consider(int x, int z, bool isBelowPoint)
        {
            var cell = z * Width + x;
            if ((uint)x >= Width || !Allows(cell, areas)) return;
            var spot = SpotOf(cell);
            if (isBelowPoint && Cells[cell].IsOpen) spot = point with { Y = spot.Y };
            var away = Vector3.Distance(spot, point);
            if (away > best) return;
            best = away;
            found = cell;
            place = spot;
        }
    }

    /// <summary>A straight walk between two cells' spots crosses only open ground of the mask.</summary>
    internal bool IsStraightWalk(int from, int to, int areas)
    {
        var start = SpotOf(from);
        var way = SpotOf(to) - start;
        var stepX = way.X < 0 ? -1 : 1;
        var stepZ = way.Z < 0 ? -Width : Width;
        var linkX = way.X < 0 ? 1 << 4 : 1 << 0;
        var linkZ = way.Z < 0 ? 1 << 6 : 1 << 2;
        // Shares of the way from one border of cells to the next, and to the first.
        var perX = 1 / MathF.Abs(way.X);
        var perZ = 1 / MathF.Abs(way.Z);
        var spot = Cells[from].Spot;
        var nextX = (way.X < 0 ? spot.X : 1 - spot.X) * perX;
        var nextZ = (way.Z < 0 ? spot.Z : 1 - spot.Z) * perZ;
        for (var cell = from; cell != to;)
        {
            var isAlongX = nextX < nextZ;
            if (!Cells[cell].IsOpen || (Cells[cell].Links & (isAlongX ? linkX : linkZ)) == 0) return false;
            cell += isAlongX ? stepX : stepZ;
            if (!Allows(cell, areas)) return false;
            if (isAlongX) nextX += perX;
            else nextZ += perZ;
        }
        return Cells[to].IsOpen;
    }
}
