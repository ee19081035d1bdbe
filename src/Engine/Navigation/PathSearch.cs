namespace Tavrin.Engine;

/// <summary>A* over one grid. It keeps its memory between searches, and has it only for where it has been.</summary>
sealed class PathSearch(NavigationGrid grid)
{
    /// <summary>Ways come out a little longer at worst, and are found a hundred times sooner.</summary>
    const float EstimateWeight = 1.2f;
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
    readonly bool[] isRegionMet = new bool[grid.Regions.Length];
    readonly Stack<int> openRegions = [];
    ushort search;

    /// <summary>The cells in which the last way bends, without its ends.</summary>
    public List<int> Bends { get; } = [];

    public bool Find(int start, int goal, int areas)
    {
        Bends.Clear();
        // Without this question, a goal that cannot be reached would make the search flood the whole map.
        if (!AreConnected(grid.Cells[start].Region, grid.Cells[goal].Region, areas) || !Spread(start, goal, areas)) return false;
        TraceBack(start, goal);
        Straighten(areas);
        return true;
    }

    bool AreConnected(int from, int to, int areas)
    {
        if (from == to) return true;
        Array.Clear(isRegionMet);
        openRegions.Clear();
        openRegions.Push(from);
        while (openRegions.TryPop(out var region))
        {
            foreach (var next in grid.Regions[region].Neighbours)
            {
                if (next == to) return true;
                if (!isRegionMet[next] && (areas >> grid.Regions[next].Area & 1) != 0) openRegions.Push(next);
                isRegionMet[next] = true;
            }
        }
        return false;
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

    void TraceBack(int start, int goal)
    {
        cells.Clear();
        cells.Add(goal);
        for (var cell = goal; cell != start;)
        {
            var (x, z) = NavigationGrid.Steps[VisitAt(cell % grid.Width, cell / grid.Width).Step];
            cell -= z * grid.Width + x;
            cells.Add(cell);
        }
        cells.Reverse();
    }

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
