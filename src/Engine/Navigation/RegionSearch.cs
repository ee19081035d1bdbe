/*
 * Searches the graph of regions for the shortest course between two of them, where a step costs
 * the distance between their middles in cells. Find lets Spread fill costs and cameFrom, then
 * follows cameFrom back from the goal and turns the list round. The arrays, the queue and Course
 * are reused, so each search overwrites the last result.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A* over the regions of a grid: whether there is a way at all, and its rough course.</summary>
sealed class RegionSearch(NavigationGrid grid)
{
    readonly Vector2[] middles = Array.ConvertAll(grid.Regions, region => new Vector2(region.Middle % grid.Width, region.Middle / grid.Width));
    readonly float[] costs = new float[grid.Regions.Length];
    /// <summary>
    /// Not cleared between searches, so it holds good only along a way that Spread has just found.
    /// </summary>
    readonly int[] cameFrom = new int[grid.Regions.Length];
    readonly bool[] isDone = new bool[grid.Regions.Length];
    readonly PriorityQueue<int, float> open = new();

    /// <summary>The regions of the last way, both ends included.</summary>
    public List<int> Course { get; } = [];

    public bool Find(int start, int goal, int areas)
    {
        Course.Clear();
        if (!Spread(start, goal, areas)) return false;
        for (var region = goal; region != start; region = cameFrom[region]) Course.Add(region);
        Course.Add(start);
        Course.Reverse();
        return true;
    }

    bool Spread(int start, int goal, int areas)
    {
        Array.Fill(costs, float.MaxValue);
        Array.Clear(isDone);
        costs[start] = 0;
        open.Clear();
        open.Enqueue(start, 0);
        while (open.TryDequeue(out var region, out _))
        {
            if (region == goal) return true;
            // A region is queued again when a cheaper way to it turns up; its dearer entries end
            // here.
            if (isDone[region]) continue;
            isDone[region] = true;
            foreach (var next in grid.Regions[region].Neighbours)
            {
                var cost = costs[region] + Vector2.Distance(middles[region], middles[next]);
                // The areas are bits: 5 opens areas 0 and 2. The area of the start is not asked.
                if (isDone[next] || cost >= costs[next] || (areas >> grid.Regions[next].Area & 1) == 0) continue;
                costs[next] = cost;
                cameFrom[next] = region;
                open.Enqueue(next, cost + Vector2.Distance(middles[next], middles[goal]));
            }
        }
        return false;
    }
}
