using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>
/// All enabled colliders, for queries. Those that rest stand in a tree; those that move or are new stand in a
/// plain list, where moving costs nothing, until enough of them have come to rest.
/// </summary>
static class ColliderTree
{
    /// <summary>The slot of a collider that is in no list.</summary>
    public const int None = int.MinValue;

    const int SmallestRebuild = 64;
    /// <summary>Steps without a move after which a collider may go into the tree.</summary>
    const int RestSteps = 100;

    static readonly List<Collider> moving = [];
    static readonly List<FourBoxes> movingBoxes = [];
    static readonly List<Collider> changed = [];
    static Collider?[] still = [];
    static BoxTree tree = new([], 1);
    static int stillCount;
    static int rebuildAt = SmallestRebuild;
    static int step;

    static ColliderTree() => Statics.OnReset(() =>
    {
        // Some are only taken out after this, by a battle that ends then.
        foreach (var collider in moving.Concat(still)) collider?.Slot = None;
        moving.Clear();
        movingBoxes.Clear();
        changed.Clear();
        still = [];
        tree = new BoxTree([], 1);
        stillCount = 0;
        rebuildAt = SmallestRebuild;
    });

    /// <summary>Notes a collider that is new, has moved or has another shape.</summary>
    public static void Change(Collider collider)
    {
        if (collider.IsChanged) return;
        collider.IsChanged = true;
        changed.Add(collider);
    }

    public static void Remove(Collider collider)
    {
        Take(collider);
        TriggerPairs.Change(collider);
    }

    /// <summary>Shows the visitor each collider that may lie on the way.</summary>
    public static void Cast<T>(in BoxRay ray, ref float max, ref T visitor) where T : struct, IColliderVisitor, allows ref struct
    {
        Refresh();
        var boxes = CollectionsMarshal.AsSpan(movingBoxes);
        for (var i = 0; i < boxes.Length; i++)
            for (var met = ray.Meets(boxes[i], max, out _); met != 0; met &= met - 1)
                visitor.Meet(moving[i * 4 + BitOperations.TrailingZeroCount(met)], ref max);
        var adapter = new StillVisitor<T>(still, visitor);
        tree.Cast(ray, ref max, ref adapter);
        visitor = adapter.Visitor;
    }

    /// <summary>Once a step: what has come to rest goes into the tree, if it is worth a new one.</summary>
    public static void Step()
    {
        step++;
        Refresh();
        if (step % RestSteps != 0) return;
        var resting = 0;
        foreach (var collider in moving)
            if (IsResting(collider)) resting++;
        if (resting >= Math.Max(SmallestRebuild, stillCount / 8)) Rebuild();
    }

    /// <summary>Places what has changed since the last query.</summary>
    public static void Refresh()
    {
        if (changed.Count == 0) return;
        for (var i = 0; i < changed.Count; i++)
        {
            var collider = changed[i];
            collider.IsChanged = false;
            if (!collider.IsRunning) continue;
            var old = collider.PlacedBounds;
            collider.Place();
            TriggerPairs.Change(collider);
            if (collider.Slot == None)
            {
                collider.RestsSince = int.MinValue / 2;
            }
            else if (collider.PlacedBounds != old)
            {
                collider.RestsSince = step;
                if (collider.Slot >= 0) SetMovingBox(collider);
                else Take(collider);
            }
            if (collider.Slot == None) AddMoving(collider);
        }
        changed.Clear();
        if (moving.Count >= rebuildAt) Rebuild();
    }

    static void AddMoving(Collider collider)
    {
        collider.Slot = moving.Count;
        moving.Add(collider);
        if (movingBoxes.Count * 4 < moving.Count) movingBoxes.Add(FourBoxes.Empty);
        SetMovingBox(collider);
    }

    static void SetMovingBox(Collider collider) =>
        CollectionsMarshal.AsSpan(movingBoxes)[collider.Slot / 4].Set(collider.Slot % 4, collider.PlacedBounds);

    static void Take(Collider collider)
    {
        var slot = collider.Slot;
        collider.Slot = None;
        if (slot == None) return;
        if (slot < 0)
        {
            still[~slot] = null;
            stillCount--;
            return;
        }
        var last = moving.Count - 1;
        if (slot != last)
        {
            moving[slot] = moving[last];
            moving[slot].Slot = slot;
            SetMovingBox(moving[slot]);
        }
        moving.RemoveAt(last);
        if (last % 4 == 0) movingBoxes.RemoveAt(last / 4);
        else CollectionsMarshal.AsSpan(movingBoxes)[last / 4].Clear(last % 4);
    }

    /// <summary>A collider that has not moved since it came rests as well.</summary>
    static bool IsResting(Collider collider) => step - collider.RestsSince >= RestSteps;

    static void Rebuild()
    {
        var resting = new List<Collider>(stillCount + moving.Count);
        foreach (var collider in still)
            if (collider != null) resting.Add(collider);
        for (var i = moving.Count - 1; i >= 0; i--)
        {
            var collider = moving[i];
            if (!IsResting(collider)) continue;
            Take(collider);
            resting.Add(collider);
        }

        var boxes = new Bounds[resting.Count];
        for (var i = 0; i < boxes.Length; i++) boxes[i] = resting[i].PlacedBounds;
        tree = new BoxTree(boxes, leafSize: 1);
        still = new Collider?[boxes.Length];
        stillCount = boxes.Length;
        for (var i = 0; i < still.Length; i++)
        {
            still[i] = resting[tree.Order[i]];
            still[i]!.Slot = ~i;
        }
        // The tree is built anew when it would grow by a good part, so that filling a scene stays cheap.
        rebuildAt = moving.Count + Math.Max(SmallestRebuild, stillCount / 4);
    }

    ref struct StillVisitor<T>(Collider?[] still, T visitor) : IRayVisitor where T : struct, IColliderVisitor, allows ref struct
    {
        public T Visitor = visitor;

        public void Meet(int item, ref float max)
        {
            if (still[item] is { } collider) Visitor.Meet(collider, ref max);
        }
    }
}
