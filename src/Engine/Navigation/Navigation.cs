using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Places to stand on and ways between them. A mask of areas has a bit for each kind of ground that may be used.</summary>
public static class Navigation
{
    public const int AllAreas = -1;

    /// <summary>How far the ends of a path may lie off the grid: in a jump, on a crate, or on the floor above.</summary>
    const float SnapMetres = 5;

    static readonly List<PlacedGrid> grids = [];

    static Navigation() => Statics.OnReset(grids.Clear);

    public static PlacedGrid Add(NavigationGrid grid, Vector3 position, Quaternion rotation)
    {
        grids.Add(new PlacedGrid(grid, position, rotation));
        return grids[^1];
    }

    public static void Remove(PlacedGrid grid) => grids.Remove(grid);

    /// <summary>The nearest place to stand on within a distance; the point itself and false when there is none.</summary>
    public static bool SamplePosition(Vector3 point, out Vector3 nearest, float distance, int areas = AllAreas) =>
        FindNearest(point, distance, areas, out _, out nearest) != null;

    /// <summary>Fills the list with the corners of a way, both ends included. False, with an empty list, when there is no way.</summary>
    public static bool CalculatePath(Vector3 from, Vector3 to, int areas, List<Vector3> corners)
    {
        corners.Clear();
        if (FindNearest(from, SnapMetres, areas, out var startCell, out var start) is not { } placed) return false;
        var goalCell = placed.Grid.FindNearest(placed.ToGrid(to), SnapMetres, areas, out var goal);
        if (goalCell < 0 || !placed.Search.Find(startCell, goalCell, areas)) return false;
        corners.Add(start);
        foreach (var cell in placed.Search.Bends) corners.Add(placed.ToWorld(placed.Grid.SpotOf(cell)));
        corners.Add(placed.ToWorld(goal));
        return true;
    }

    static PlacedGrid? FindNearest(Vector3 point, float distance, int areas, out int cell, out Vector3 nearest)
    {
        PlacedGrid? found = null;
        cell = -1;
        nearest = point;
        foreach (var placed in grids)
        {
            var candidate = placed.Grid.FindNearest(placed.ToGrid(point), distance, areas, out var local);
            if (candidate < 0) continue;
            found = placed;
            cell = candidate;
            nearest = placed.ToWorld(local);
            distance = Vector3.Distance(nearest, point);
        }
        return found;
    }
}
