using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Finds the items on a ray or the way of a box, in flat arrays that are built once.</summary>
sealed class BoxTree
{
    const int Bins = 16;
    const int LeafSize = 4;
    /// <summary>Below this depth nodes are halved by count, which bounds the depth of the tree.</summary>
    const int EvenDepth = 40;
    const int StackSize = 80;

    /// <summary>The place of each item in the order of the tree: <c>Order[i]</c> is the index that the builder gave.</summary>
    public readonly int[] Order;
    readonly BoxNode[] nodes;
    int nodeCount = 1;

    public BoxTree(ReadOnlySpan<Bounds> boxes)
    {
        Order = new int[boxes.Length];
        for (var i = 0; i < Order.Length; i++) Order[i] = i;
        nodes = new BoxNode[Math.Max(1, boxes.Length * 2)];
        if (boxes.Length > 0) Build(boxes, 0, 0, boxes.Length, 0);
        Array.Resize(ref nodes, nodeCount);
    }

    public Bounds Bounds => new(nodes[0].Min, nodes[0].Max);

    bool IsEmpty => Order.Length == 0;

    /// <summary>Shows the visitor each item that the ray may meet, near ones first.</summary>
    public void Cast<T>(in BoxRay ray, ref float max, ref T visitor) where T : struct, IRayVisitor, allows ref struct
    {
        if (IsEmpty || !ray.Meets(nodes[0], max, out var enter)) return;
        Span<(int Node, float Enter)> stack = stackalloc (int, float)[StackSize];
        var top = 0;
        var at = 0;
        while (true)
        {
            ref readonly var node = ref nodes[at];
            if (node.Count > 0)
            {
                for (var i = node.First; i < node.First + node.Count; i++) visitor.Meet(i, ref max);
            }
            else
            {
                var left = ray.Meets(nodes[node.First], max, out var enterLeft);
                var right = ray.Meets(nodes[node.First + 1], max, out var enterRight);
                if (left || right)
                {
                    var leftFirst = left && (!right || enterLeft <= enterRight);
                    at = leftFirst ? node.First : node.First + 1;
                    if (left && right) stack[top++] = leftFirst ? (node.First + 1, enterRight) : (node.First, enterLeft);
                    continue;
                }
            }
            do
            {
                if (top == 0) return;
                (at, enter) = stack[--top];
            } while (enter > max);
        }
    }

    void Build(ReadOnlySpan<Bounds> boxes, int index, int from, int to, int depth)
    {
        var bounds = boxes[Order[from]];
        var centers = new Bounds(bounds.Center, bounds.Center);
        for (var i = from + 1; i < to; i++)
        {
            bounds = bounds.With(boxes[Order[i]]);
            centers = centers.With(boxes[Order[i]].Center);
        }
        nodes[index] = new BoxNode(bounds) { First = from, Count = to - from };
        if (to - from <= LeafSize) return;

        var middle = depth < EvenDepth ? Split(boxes, centers, from, to) : (from + to) / 2;
        var first = nodeCount;
        nodeCount += 2;
        nodes[index].First = first;
        nodes[index].Count = 0;
        Build(boxes, first, from, middle, depth + 1);
        Build(boxes, first + 1, middle, to, depth + 1);
    }

    /// <summary>Sorts the items to both sides of the cut that makes the cheapest two boxes.</summary>
    int Split(ReadOnlySpan<Bounds> boxes, Bounds centers, int from, int to)
    {
        var size = centers.Size;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var start = Along(centers.Min, axis);
        var scale = Bins / Along(size, axis);
        if (!float.IsFinite(scale)) return (from + to) / 2;

        Span<Bounds> bins = stackalloc Bounds[Bins];
        Span<int> counts = stackalloc int[Bins];
        for (var i = from; i < to; i++)
        {
            ref readonly var box = ref boxes[Order[i]];
            var bin = BinOf(box);
            bins[bin] = counts[bin]++ == 0 ? box : bins[bin].With(box);
        }

        Span<float> costs = stackalloc float[Bins];
        SumCosts(bins, counts, costs, forward: true);
        SumCosts(bins, counts, costs, forward: false);
        var best = 1;
        for (var i = 2; i < Bins; i++)
            if (costs[i] < costs[best]) best = i;

        var middle = from;
        for (var i = from; i < to; i++)
        {
            if (BinOf(boxes[Order[i]]) >= best) continue;
            (Order[i], Order[middle]) = (Order[middle], Order[i]);
            middle++;
        }
        return middle > from && middle < to ? middle : (from + to) / 2;

        int BinOf(in Bounds box) => Math.Clamp((int)((Along(box.Center, axis) - start) * scale), 0, Bins - 1);
    }

    /// <summary>Adds to each cut before a bin the surface of one side times its items.</summary>
    static void SumCosts(ReadOnlySpan<Bounds> bins, ReadOnlySpan<int> counts, Span<float> costs, bool forward)
    {
        var sum = 0;
        var box = default(Bounds);
        for (var n = 0; n < Bins - 1; n++)
        {
            var bin = forward ? n : Bins - 1 - n;
            if (counts[bin] > 0)
            {
                box = sum == 0 ? bins[bin] : box.With(bins[bin]);
                sum += counts[bin];
            }
            var size = box.Size;
            costs[forward ? bin + 1 : bin] += sum * (size.X * size.Y + size.Y * size.Z + size.Z * size.X);
        }
    }

    static float Along(Vector3 v, int axis) => axis == 0 ? v.X : axis == 1 ? v.Y : v.Z;
}
