using System.Numerics;

namespace Tavrin.Engine;

public static partial class Physics
{
    /// <summary>The nearest collider on a ray. One that the start touches or lies in is passed over.</summary>
    public static bool Raycast(
        Vector3 origin, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true)
    {
        var visitor = new NearestOnRay(origin, Maths.Normalize(direction), new ColliderFilter(layers, triggers));
        if (visitor.Direction != Vector3.Zero) ColliderTree.Cast(new BoxRay(origin, visitor.Direction), ref distance, ref visitor);
        hit = visitor.Hit;
        return !hit.IsEmpty;
    }

    /// <inheritdoc cref="Raycast(Vector3, Vector3, out RayHit, float, int, bool)"/>
    public static bool Raycast(Vector3 origin, Vector3 direction, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true) =>
        Raycast(origin, direction, out _, distance, layers, triggers);

    /// <summary>
    /// All colliders on a ray, each once, in no order; where <paramref name="hits"/> is too short for them, the nearest.
    /// Empties the rest of it and returns the number found.
    /// </summary>
    public static int RaycastAll(
        Vector3 origin, Vector3 direction, Span<RayHit> hits, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true)
    {
        hits.Clear();
        var visitor = new AllOnRay(origin, Maths.Normalize(direction), new ColliderFilter(layers, triggers), hits);
        if (visitor.Direction != Vector3.Zero && hits.Length > 0) ColliderTree.Cast(new BoxRay(origin, visitor.Direction), ref distance, ref visitor);
        return visitor.Count;
    }

    /// <summary>Whether anything lies between two points.</summary>
    public static bool LineTest(Vector3 from, Vector3 to, int layers = DefaultLayers, bool triggers = true) =>
        LineTest(from, to, out _, layers, triggers);

    /// <summary>The nearest collider between two points.</summary>
    public static bool LineTest(Vector3 from, Vector3 to, out RayHit hit, int layers = DefaultLayers, bool triggers = true) =>
        Raycast(from, to - from, out hit, Vector3.Distance(from, to), layers, triggers);

    struct NearestOnRay(Vector3 origin, Vector3 direction, ColliderFilter filter) : IColliderVisitor
    {
        public readonly Vector3 Direction = direction;
        public RayHit Hit;

        public void Meet(Collider collider, ref float max)
        {
            if (!filter.Takes(collider) || !collider.Raycast(origin, Direction, max, out var distance, out var normal)) return;
            Hit = new RayHit(collider, origin + Direction * distance, normal, distance);
            max = distance;
        }
    }

    ref struct AllOnRay(Vector3 origin, Vector3 direction, ColliderFilter filter, Span<RayHit> hits) : IColliderVisitor
    {
        public readonly Vector3 Direction = direction;
        readonly Span<RayHit> hits = hits;
        public int Count;

        public void Meet(Collider collider, ref float max)
        {
            if (!filter.Takes(collider) || !collider.Raycast(origin, Direction, max, out var distance, out var normal)) return;
            hits[Count < hits.Length ? Count++ : Farthest()] = new RayHit(collider, origin + Direction * distance, normal, distance);
            if (Count == hits.Length) max = hits[Farthest()].Distance;
        }

        readonly int Farthest()
        {
            var farthest = 0;
            for (var i = 1; i < Count; i++)
                if (hits[i].Distance > hits[farthest].Distance) farthest = i;
            return farthest;
        }
    }
}
