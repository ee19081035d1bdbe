using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Numbers the linked cells of each area and tile, so that a search knows beforehand whether it can succeed, and where along.</summary>
static class NavigationRegions
{
    /// <summary>Sets the region of each cell, and gives the regions by their numbers.</summary>
    public static NavigationRegion[] Number(int width, NavigationCell[] cells, byte[] areas, byte noArea)
    {
        var regions = new List<(int Area, int Middle, SortedSet<int> Neighbours)> { (0, 0, []) };
        var members = new List<int>();
        for (var first = 0; first < cells.Length; first++)
        {
            // A spot that leads nowhere is no place to put anybody.
            if (areas[first] == noArea || cells[first].Region != 0 || cells[first].Links == 0) continue;
            var region = checked((ushort)regions.Count);
            var neighbours = new SortedSet<int>();
            cells[first].Region = region;
            members.Clear();
            members.Add(first);
            for (var i = 0; i < members.Count; i++)
            {
                for (var step = 0; step < NavigationGrid.Steps.Length; step++)
                {
                    if ((cells[members[i]].Links >> step & 1) == 0) continue;
                    var next = members[i] + NavigationGrid.Steps[step].Z * width + NavigationGrid.Steps[step].X;
                    var other = cells[next].Region;
                    if (other == 0 && areas[next] == areas[first] && TileOf(next) == TileOf(first))
                    {
                        cells[next].Region = region;
                        members.Add(next);
                    }
                    else if (other != 0 && other != region && neighbours.Add(other))
                    {
                        regions[other].Neighbours.Add(region);
                    }
                }
            }
            var centre = members.Select(PlaceOf).Aggregate(Vector2.Add) / members.Count;
            regions.Add((areas[first], members.MinBy(cell => Vector2.DistanceSquared(PlaceOf(cell), centre)), neighbours));
        }
        return [.. regions.Select(static region => new NavigationRegion(region.Area, region.Middle, [.. region.Neighbours]))];

        Vector2 PlaceOf(int cell) => new(cell % width, cell / width);

        (int X, int Z) TileOf(int cell) => (cell % width / NavigationRegion.TileCells, cell / width / NavigationRegion.TileCells);
    }
}
