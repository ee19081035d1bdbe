using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Numbers the linked cells of each area, so that a search knows beforehand whether it can succeed.</summary>
static class NavigationRegions
{
    /// <summary>Sets the region of each cell, and gives the regions by their numbers.</summary>
    public static NavigationRegion[] Number(int width, NavigationCell[] cells, byte[] areas, byte noArea)
    {
        var regions = new List<(int Area, SortedSet<int> Neighbours)> { (0, []) };
        var open = new Queue<int>();
        for (var first = 0; first < cells.Length; first++)
        {
            // A spot that leads nowhere is no place to put anybody.
            if (areas[first] == noArea || cells[first].Region != 0 || cells[first].Links == 0) continue;
            var region = checked((ushort)regions.Count);
            regions.Add((areas[first], []));
            cells[first].Region = region;
            open.Enqueue(first);
            while (open.TryDequeue(out var cell))
            {
                for (var step = 0; step < NavigationGrid.Steps.Length; step++)
                {
                    if ((cells[cell].Links >> step & 1) == 0) continue;
                    var next = cell + NavigationGrid.Steps[step].Z * width + NavigationGrid.Steps[step].X;
                    var other = cells[next].Region;
                    if (other == 0 && areas[next] == areas[first])
                    {
                        cells[next].Region = region;
                        open.Enqueue(next);
                    }
                    else if (other != 0 && other != region)
                    {
                        regions[region].Neighbours.Add(other);
                        regions[other].Neighbours.Add(region);
                    }
                }
            }
        }
        return [.. regions.Select(static region => new NavigationRegion(region.Area, [.. region.Neighbours]))];
    }
}
