namespace Tavrin.Engine;

/// <summary>A* over one grid. It keeps its memory between searches, and has it only for where it has been.</summary>
sealed class PathSearch(NavigationGrid grid)
{
    /// <summary>Ways come out a little longer at worst, and are found a hundred times sooner.</summary>
    const float EstimateWeight = 1.2f;
    /// <summary>A long way is searched in legs, each to the middle of the region that lies so many further on its course.</summary>
    const int LegRegions = 3;
    const float Diagonal = 1.4142135f;
    const int PageShift = 5;
    const int PageMask = (1 << PageShift) - 1;

    struct Visit
    {
        public float Cost;
        public ushort Search;
        public byte Step;
        public bool IsDone;
    }

    readonly int pagesWide = (grid.Width >> PageShift) + 1;
    readonly Visit[]?[] pages = new Visit[((grid.Width >> PageShift) + 1) * ((grid.Depth >> PageShift) + 1)][];
    readonly PriorityQueue<int, float> open = new();
    readonly List<int> cells = [];
    readonly RegionSearch regions = new(grid);
    ushort search;

    /// <summary>The cells in which the last way bends, without its ends.</summary>
    public List<int> Bends { get; } = [];

    public bool Find(int start, int goal, int areas)
    {
        Bends.Clear();
        // Asking the regions first keeps a far detour, or a goal that cannot be reached, from flooding the whole map.
        if (!regions.Find(grid.Cells[start].Region, grid.Cells[goal].Region, areas)) return false;
        cells.Clear();
        cells.Add(start);
        var course = regions.Course;
        for (var passed = LegRegions; passed + LegRegions < course.Count; passed += LegRegions)
        {
            if (!WalkLeg(grid.Regions[course[passed]].Middle, areas)) return false;
        }
        if (!WalkLeg(goal, areas)) return false;
        Straighten(areas);
        return true;
    }

    /// <summary>Lengthens the way from its last cell to another.</summary>
    bool WalkLeg(int to, int areas)
    {
        var from = cells[^1];
        if (!Spread(from, to, areas)) return false;
        var first = cells.Count;
        for (var cell = to; cell != from;)
        {
            cells.Add(cell);
            var (x, z) = NavigationGrid.Steps[VisitAt(cell % grid.Width, cell / grid.Width).Step];
            cell -= z * grid.Width + x;
        }
        cells.Reverse(first, cells.Count - first);
        return true;
    }

    bool Spread(int start, int goal, int areas)
    {
        if (++search == 0)
        {
            Array.Clear(pages);
            search = 1;
        }
        var (goalZ, goalX) = Math.DivRem(goal, grid.Width);
        open.Clear();
        open.Enqueue(start, 0);
        VisitAt(start % grid.Width, start / grid.Width) = new Visit { Search = search };
        while (open.TryDequeue(out var cell, out _))
        {
            if (cell == goal) return true;
            var (z, x) = Math.DivRem(cell, grid.Width);
            ref var here = ref VisitAt(x, z);
            if (here.IsDone) continue;
            here.IsDone = true;
            for (byte step = 0; step < NavigationGrid.Steps.Length; step++)
            {
                var (toX, toZ) = NavigationGrid.Steps[step];
                var next = cell + toZ * grid.Width + toX;
                if ((grid.Cells[cell].Links >> step & 1) == 0 || !grid.Allows(next, areas)) continue;
                var cost = here.Cost + (step % 2 == 0 ? 1 : Diagonal);
                ref var there = ref VisitAt(x + toX, z + toZ);
                if (there.Search == search && (there.IsDone || there.Cost <= cost)) continue;
                there = new Visit { Cost = cost, Search = search, Step = step };
                open.Enqueue(next, cost + EstimateWeight * Estimate(goalX - x - toX, goalZ - z - toZ));
            }
        }
        return false;
    }

    static float Estimate(int x, int z) => Math.Max(Math.Abs(x), Math.Abs(z)) + (Diagonal - 1) * Math.Min(Math.Abs(x), Math.Abs(z));

    /// <summary>From each bend goes as far as a straight line reaches, in strides that double and then halve.</summary>
    void Straighten(int areas)
    {
        var last = cells.Count - 1;
        for (var from = 0; from < last;)
        {
            var reached = from + 1;
            var isGrowing = true;
            for (var stride = 1; stride > 0 && reached < last; stride = isGrowing ? stride * 2 : stride / 2)
            {
                var tried = Math.Min(last, reached + stride);
                if (grid.IsStraightWalk(cells[from], cells[tried], areas)) reached = tried;
                else isGrowing = false;
            }
            if (reached < last) Bends.Add(cells[reached]);
            from = reached;
        }
    }

    ref Visit VisitAt(int x, int z)
    {
        var page = pages[(z >> PageShift) * pagesWide + (x >> PageShift)] ??= new Visit[1 << 2 * PageShift];
        return ref page[(z & PageMask) << PageShift | (x & PageMask)];
    }
}
