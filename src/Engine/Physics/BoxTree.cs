using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Tavrin.Engine;

/// <summary>Finds the items on a ray or the way of a box, in flat arrays that are built once.</summary>
sealed class BoxTree
{
    const int Bins = 16;
    /// <summary>Below this depth nodes are halved by count, which bounds the depth of the tree.</summary>
    const int EvenDepth = 20;
    const int StackSize = 128;
    const int CountBits = 3;

    /// <summary>The place of each item in the order of the tree: <c>Order[i]</c> is the index that the builder gave.</summary>
    public readonly int[] Order;
    readonly int leafSize;
    /// <summary>The boxes of the children of each node.</summary>
    readonly List<FourBoxes> boxes = [];
    /// <summary>Four a node: the number of a child node, or the complement of the first item and the number of items.</summary>
    readonly List<int> links = [];

    /// <param name="leafSize">The most items, up to 7, that share a box: more for cheap ones.</param>
    public BoxTree(ReadOnlySpan<Bounds> items, int leafSize)
    {
        this.leafSize = leafSize;
        Order = new int[items.Length];
        for (var i = 0; i < Order.Length; i++) Order[i] = i;
        if (items.Length == 0) return;
        Bounds = Around(items, 0, items.Length);
        Build(items, 0, items.Length, 0);
    }

    public Bounds Bounds { get; }

    /// <summary>Shows the visitor each item that the ray may meet, near ones first.</summary>
    [SkipLocalsInit]
    public void Cast<T>(in BoxRay ray, ref float max, ref T visitor) where T : struct, IRayVisitor, allows ref struct
    {
        if (Order.Length == 0) return;
        var boxes = CollectionsMarshal.AsSpan(this.boxes);
        var links = CollectionsMarshal.AsSpan(this.links);
        Span<(int Link, float Enter)> stack = stackalloc (int, float)[StackSize];
        stack[0] = (0, 0);
        var top = 1;
        while (top > 0)
        {
            var (link, enter) = stack[--top];
            if (enter > max) continue;
            if (link < 0)
            {
                var first = ~link >> CountBits;
                var end = first + (~link & (1 << CountBits) - 1);
                for (var i = first; i < end; i++) visitor.Meet(i, ref max);
                continue;
            }
            var met = ray.Meets(boxes[link], max, out var enters);
            var bottom = top;
            for (; met != 0; met &= met - 1)
            {
                var child = BitOperations.TrailingZeroCount(met);
                var entry = (links[link * 4 + child], enters.GetElement(child));
                // The nearest one comes to the top.
                var place = top++;
                for (; place > bottom && stack[place - 1].Enter < entry.Item2; place--) stack[place] = stack[place - 1];
                stack[place] = entry;
            }
        }
    }

    int Build(ReadOnlySpan<Bounds> items, int from, int to, int depth)
    {
        var node = boxes.Count;
        boxes.Add(FourBoxes.Empty);
        links.AddRange([0, 0, 0, 0]);
        var middle = Split(items, from, to, depth);
        ReadOnlySpan<int> cuts = [from, Split(items, from, middle, depth), middle, Split(items, middle, to, depth), to];
        for (var i = 0; i < 4; i++)
        {
            var count = cuts[i + 1] - cuts[i];
            if (count == 0) continue;
            CollectionsMarshal.AsSpan(boxes)[node].Set(i, Around(items, cuts[i], cuts[i + 1]));
            links[node * 4 + i] = count <= leafSize ? ~(cuts[i] << CountBits | count) : Build(items, cuts[i], cuts[i + 1], depth + 1);
        }
        return node;
    }

    /// <summary>Sorts the items to both sides of the cut that makes the cheapest two boxes, and returns the place of the cut.</summary>
    int Split(ReadOnlySpan<Bounds> items, int from, int to, int depth)
    {
        if (to - from <= leafSize) return to;
        if (depth >= EvenDepth) return (from + to) / 2;
        var centers = new Bounds(items[Order[from]].Center, items[Order[from]].Center);
        for (var i = from + 1; i < to; i++) centers = centers.With(items[Order[i]].Center);
        var size = centers.Size;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var start = centers.Min[axis];
        var scale = Bins / size[axis];
        if (!float.IsFinite(scale)) return (from + to) / 2;

        Span<Bounds> bins = stackalloc Bounds[Bins];
        Span<int> counts = stackalloc int[Bins];
        for (var i = from; i < to; i++)
        {
            ref readonly var item = ref items[Order[i]];
            var bin = BinOf(item);
            bins[bin] = counts[bin]++ == 0 ? item : bins[bin].With(item);
        }
        var best = FindCut(bins, counts);

        var middle = from;
        for (var i = from; i < to; i++)
        {
            if (BinOf(items[Order[i]]) >= best) continue;
            (Order[i], Order[middle]) = (Order[middle], Order[i]);
            middle++;
        }
        return middle > from && middle < to ? middle : (from + to) / 2;

        int BinOf(in Bounds item) => Math.Clamp((int)((item.Center[axis] - start) * scale), 0, Bins - 1);
    }

    /// <summary>The bin before which to cut: the surface of both sides, each times its items, is smallest there.</summary>
    static int FindCut(ReadOnlySpan<Bounds> bins, ReadOnlySpan<int> counts)
    {
        Span<float> costs = stackalloc float[Bins];
        costs.Clear();
        AddSide(bins, counts, costs, forward: true);
        AddSide(bins, counts, costs, forward: false);
        var best = 1;
        for (var i = 2; i < Bins; i++)
            if (costs[i] < costs[best]) best = i;
        return best;

        static void AddSide(ReadOnlySpan<Bounds> bins, ReadOnlySpan<int> counts, Span<float> costs, bool forward)
        {
            var sum = 0;
            var side = default(Bounds);
            for (var n = 0; n < Bins - 1; n++)
            {
                var bin = forward ? n : Bins - 1 - n;
                if (counts[bin] > 0) side = sum == 0 ? bins[bin] : side.With(bins[bin]);
                sum += counts[bin];
                var size = side.Size;
                costs[forward ? bin + 1 : bin] += sum * (size.X * size.Y + size.Y * size.Z + size.Z * size.X);
            }
        }
    }

    Bounds Around(ReadOnlySpan<Bounds> items, int from, int to)
    {
        var bounds = items[Order[from]];
        for (var i = from + 1; i < to; i++) bounds = bounds.With(items[Order[i]]);
        return bounds;
    }
}
