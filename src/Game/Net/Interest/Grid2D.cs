using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Tavrin.Net;

/// <summary>
/// Finds what lies near what: square cells of the ground plane, each with a set of values. It keeps no places; callers
/// remember in which cell they put a value. Queries add to the result that they are given.
/// </summary>
public sealed class Grid2D<T>
{
    readonly Dictionary<GridCell, HashSet<T>> grid = [];
    readonly GridCell[] neighbourOffsets =
        [new(0, 1), new(-1, 1), new(1, 1), new(-1, 0), new(0, 0), new(1, 0), new(0, -1), new(-1, -1), new(1, -1)];
    readonly GridCell[] neighbourOffsets25;

    public Grid2D() => neighbourOffsets25 =
    [
        .. neighbourOffsets, new(0, 2), new(-1, 2), new(-2, 1), new(-2, 2), new(1, 2), new(2, 1), new(2, 2), new(-2, 0), new(2, 0),
        new(0, -2), new(-1, -2), new(-2, -1), new(-2, -2), new(1, -2), new(2, -1), new(2, -2),
    ];

    /// <summary>The values of an occupied cell; any other cell is an error.</summary>
    public HashSet<T> this[GridCell cell] => grid[cell];

    /// <summary>The cell around which a place lies. Its height doesn't matter.</summary>
    public GridCell ProjectToGrid(Vector3 position, int resolution) => ProjectToGrid(position, (float)resolution);

    /// <inheritdoc cref="ProjectToGrid(Vector3, int)"/>
    public GridCell ProjectToGrid(Vector3 position, float resolution) =>
        new((int)MathF.Round(position.X / resolution), (int)MathF.Round(position.Z / resolution));

    public void Add(GridCell cell, T value)
    {
        if (!grid.TryGetValue(cell, out var values)) grid[cell] = values = [];
        values.Add(value);
    }

    /// <summary>Takes a value out of its cell; a cell without values goes.</summary>
    public void Remove(GridCell cell, T value)
    {
        if (!grid.TryGetValue(cell, out var values)) return;
        values.Remove(value);
        if (values.Count == 0) grid.Remove(cell);
    }

    /// <summary>Takes a value out of every cell. Cells that this empties stay.</summary>
    public void Remove(T value)
    {
        foreach (var values in grid.Values) values.Remove(value);
    }

    /// <summary>Drops a cell and the eight around it, with all that they hold.</summary>
    public void RemoveNeighbours(GridCell cell)
    {
        foreach (var offset in neighbourOffsets) grid.Remove(cell + offset);
    }

    public void Clear() => grid.Clear();

    public bool TryGet(GridCell cell, [NotNullWhen(true)] out HashSet<T>? values) => grid.TryGetValue(cell, out values);

    public void GetAt(GridCell cell, ICollection<T> result)
    {
        if (!grid.TryGetValue(cell, out var values)) return;
        foreach (var value in values) result.Add(value);
    }

    /// <summary>The values of a cell and the eight around it.</summary>
    public void GetWithNeighbours(GridCell cell, HashSet<T> result)
    {
        foreach (var offset in neighbourOffsets) GetAt(cell + offset, result);
    }

    /// <summary>The values of the five by five cells around a cell.</summary>
    public void GetWithNeighbours25(GridCell cell, HashSet<T> result)
    {
        foreach (var offset in neighbourOffsets25) GetAt(cell + offset, result);
    }

    /// <summary>From −range to range − 1 on both axes.</summary>
    public void GetWithNeighbours(GridCell cell, ICollection<T> result, int range) => GetRing(cell, result, 0, range, range - 1);

    /// <summary>From −maxRange to maxRange − 1 on both axes, without the same block of minRange.</summary>
    public void GetWithNeighbours(GridCell cell, HashSet<T> result, int minRange, int maxRange) => GetRing(cell, result, minRange, maxRange, maxRange - 1);

    /// <summary>From −maxRange to maxRange on both axes, without the block from −minRange to minRange − 1.</summary>
    public void GetWithNeighbours(GridCell cell, List<T> result, int minRange, int maxRange) => GetRing(cell, result, minRange, maxRange, maxRange);

    public bool IsNeighbours(GridCell a, GridCell b) => Math.Abs(b.x - a.x) <= 1 && Math.Abs(b.y - a.y) <= 1;

    void GetRing(GridCell cell, ICollection<T> result, int minRange, int maxRange, int last)
    {
        for (var i = -maxRange; i <= last; i++)
            for (var j = -maxRange; j <= last; j++)
                if (i < -minRange || i >= minRange || j < -minRange || j >= minRange) GetAt(new GridCell(cell.x + i, cell.y + j), result);
    }
}
