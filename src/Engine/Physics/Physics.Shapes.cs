using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

public static partial class Physics
{
    /// <summary>A length at which a query meets nothing more.</summary>
    const float End = -1;

    static readonly List<Solid> solids = [];

    /// <summary>The first collider that a moving sphere meets. One that it touches at its start is passed over.</summary>
    public static bool SphereCast(
        Vector3 origin, float radius, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true)
    {
        hit = default;
        direction = Maths.Normalize(direction);
        if (direction == Vector3.Zero) return false;
        var sphere = Solid.Capsule(origin, Vector3.Zero, radius);
        var visitor = new FirstOnWay(new ShapeCast(sphere, direction, new ColliderFilter(layers, triggers)));
        ColliderTree.Cast(new BoxRay(origin, direction, new Vector3(radius)), ref distance, ref visitor);
        hit = visitor.Hit;
        return !hit.IsEmpty;
    }

    /// <summary>
    /// All colliders that a moving box meets, each once, in no order, with those that it touches at its start.
    /// Fills <paramref name="hits"/> as <see cref="RaycastAll"/> does.
    /// </summary>
    public static int BoxCastAll(
        Vector3 center, Vector3 halfExtents, Quaternion rotation, Vector3 direction, Span<RayHit> hits, float distance = float.PositiveInfinity, int layers = AllLayers, bool triggers = true)
    {
        hits.Clear();
        direction = Maths.Normalize(direction);
        if (direction == Vector3.Zero || hits.Length == 0) return 0;
        var box = Solid.Box(center, halfExtents, rotation);
        var visitor = new AllOnWay(new ShapeCast(box, direction, new ColliderFilter(layers, triggers)), hits);
        ColliderTree.Cast(new BoxRay(center, direction, box.Bounds.Extents), ref distance, ref visitor);
        return visitor.Count;
    }

    /// <summary>Whether a box touches any collider.</summary>
    public static bool OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation, int layers = AllLayers, bool triggers = true)
    {
        var visitor = new AnyInside(Solid.Box(center, halfExtents, rotation), new ColliderFilter(layers, triggers));
        var max = 0f;
        ColliderTree.Cast(new BoxPath(visitor.Shape.Bounds).Ray, ref max, ref visitor);
        return visitor.Found;
    }

    /// <summary>Whether a shape touches a collider, at the surface or inside.</summary>
    internal static bool Overlaps(in Solid shape, Collider collider)
    {
        solids.Clear();
        collider.AddSolids(new BoxPath(shape.Bounds), solids);
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(solids))
            if (shape.Overlaps(solid)) return true;
        return false;
    }

    /// <summary>A shape on its way along a direction of length 1.</summary>
    readonly struct ShapeCast(Solid shape, Vector3 direction, ColliderFilter filter)
    {
        readonly BoxRay way = shape.Way(direction);

        /// <summary>The first part of a collider that the shape meets; at 0 when it touches it at its start.</summary>
        public bool Meets(Collider collider, float max, out RayHit hit)
        {
            hit = default;
            if (!filter.Takes(collider)) return false;
            solids.Clear();
            collider.AddSolids(new BoxPath(shape.Bounds.Center, shape.Bounds.Extents, direction, max), solids);
            foreach (ref readonly var solid in CollectionsMarshal.AsSpan(solids))
            {
                // Triangles are met from the front only, but one that the shape lies in counts from both sides.
                var isBehind = Vector3.Dot(solid.Face, direction) > 0;
                if (!shape.Sweep(direction, way, isBehind ? 0 : max, solid, out var distance, out var point, out var normal)) continue;
                hit = distance > 0 ? new RayHit(collider, point, normal, distance) : new RayHit(collider, shape.Position, -direction, 0);
                max = distance;
                if (distance == 0) break;
            }
            return !hit.IsEmpty;
        }
    }

    struct FirstOnWay(ShapeCast cast) : IColliderVisitor
    {
        public RayHit Hit;

        public void Meet(Collider collider, ref float max)
        {
            if (!cast.Meets(collider, max, out var hit) || hit.Distance == 0) return;
            Hit = hit;
            max = hit.Distance;
        }
    }

    ref struct AllOnWay(ShapeCast cast, Span<RayHit> hits) : IColliderVisitor
    {
        readonly Span<RayHit> hits = hits;
        public int Count;

        public void Meet(Collider collider, ref float max)
        {
            if (!cast.Meets(collider, max, out var hit)) return;
            hits[Count++] = hit;
            if (Count == hits.Length) max = End;
        }
    }

    struct AnyInside(Solid shape, ColliderFilter filter) : IColliderVisitor
    {
        public readonly Solid Shape = shape;
        public bool Found;

        public void Meet(Collider collider, ref float max)
        {
            if (!filter.Takes(collider) || !Overlaps(Shape, collider)) return;
            Found = true;
            max = End;
        }
    }
}
