using System.Numerics;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

public class GridTests
{
    [Theory]
    [InlineData(15, 0)]
    [InlineData(16, 1)]
    [InlineData(45, 2)]
    [InlineData(-16, -1)]
    public void A_place_lies_in_the_nearest_cell(float x, int cell) =>
        Assert.Equal(new GridCell(cell, cell), new Grid2D<int>().ProjectToGrid(new Vector3(x, 1000, x), 30));

    [Fact]
    public void Removing_from_a_cell_drops_it_when_it_is_empty()
    {
        var grid = new Grid2D<string>();
        var cell = new GridCell(1, 2);
        grid.Add(cell, "a");
        grid.Remove("a");
        Assert.True(grid.TryGet(cell, out var left));
        Assert.Empty(left);
        grid.Remove(cell, "a");
        Assert.False(grid.TryGet(cell, out _));
        Assert.Throws<KeyNotFoundException>(() => grid[cell]);
    }

    [Fact]
    public void Queries_visit_their_cells()
    {
        var grid = new Grid2D<(int X, int Y)>();
        for (var x = -4; x <= 4; x++)
            for (var y = -4; y <= 4; y++) grid.Add(new GridCell(x, y), (x, y));
        var middle = new GridCell(0, 0);

        Assert.Equal(9, Count(r => grid.GetWithNeighbours(middle, r)));
        Assert.Equal(25, Count(r => grid.GetWithNeighbours25(middle, r)));
        Assert.Equal(12, Count(r => grid.GetWithNeighbours(middle, r, 1, 2)));
        var range = new List<(int, int)>();
        grid.GetWithNeighbours(middle, range, 1);
        Assert.Equal([(-1, -1), (-1, 0), (0, -1), (0, 0)], range);
        var ring = new List<(int, int)>();
        grid.GetWithNeighbours(middle, ring, 1, 2);
        Assert.Equal(21, ring.Count);
        Assert.Equal([(-2, -2), (-2, -1), (-2, 0), (-2, 1), (-2, 2), (-1, -2), (-1, 1), (-1, 2), (0, -2)], ring[..9]);

        grid.RemoveNeighbours(middle);
        Assert.Equal(16, Count(r => grid.GetWithNeighbours25(middle, r)));
        Assert.True(grid.IsNeighbours(middle, new GridCell(-1, 1)));
        Assert.False(grid.IsNeighbours(middle, new GridCell(0, 2)));

        static int Count(Action<HashSet<(int, int)>> query)
        {
            var result = new HashSet<(int, int)>();
            query(result);
            return result.Count;
        }
    }
}
