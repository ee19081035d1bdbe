using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>All that a character can meet in one move: how far it gets, and what carries it.</summary>
readonly struct NearSolids
{
    /// <summary>The gap that is kept to everything.</summary>
    public const float Skin = 0.01f;
    const float Tiny = 1e-4f;

    static readonly List<Solid> solids = [];

    readonly CharacterController character;
    readonly Vector3 start, delta, toEnd;
    /// <summary>The height of the normal of the steepest ground that it walks on.</summary>
    readonly float steepest;

    public readonly record struct Obstacle(Collider Collider, Vector3 Point, Vector3 Normal);

    public NearSolids(CharacterController character, Vector3 delta)
    {
        this.character = character;
        this.delta = delta;
        character.GetCapsule(out start, out toEnd, out var radius);
        Radius = radius;
        steepest = MathF.Cos(character.SlopeLimit * Maths.ToRadians) - Tiny;
        var feet = start.Y - toEnd.Y - radius;
        // On the steepest slope the round bottom touches the ground above the feet.
        HighestStep = feet + MathF.Max(character.StepOffset, radius * (1 - steepest)) + Skin;
    }

    /// <summary>The middle of the character before the move.</summary>
    public Vector3 Start => start;
    public float Radius { get; }
    /// <summary>No higher edge is climbed.</summary>
    public float HighestStep { get; }

    public static void ClearWorkLists() => solids.Clear();

    /// <summary>Finds everything that a cast can meet which ends so near to the way of this move. All else here asks what was found last.</summary>
    public void Find(float metres)
    {
        solids.Clear();
        var reach = new Vector3(metres + 4 * Skin) + toEnd + new Vector3(0, character.StepOffset, 0);
        var way = new BoxPath(new Bounds(Vector3.Min(start, start + delta) - reach, Vector3.Max(start, start + delta) + reach));
        var visitor = new Visitor(character, way, start);
        var max = 0f;
        ColliderTree.Cast(way.Ray, ref max, ref visitor);
    }

    /// <summary>The longest way out of one of those that a place is in; zero where it is free.</summary>
    public Vector3 WayOut(Vector3 place)
    {
        var longest = Vector3.Zero;
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(solids))
        {
            var way = WayOut(place, solid);
            if (way.LengthSquared() > longest.LengthSquared()) longest = way;
        }
        return longest;
    }

    Vector3 WayOut(Vector3 place, in Solid solid)
    {
        // Most triangles are the ground that it stands on.
        var face = solid.Face;
        var reach = Radius + Skin / 2;
        if (Vector3.Dot(place - solid.Position, face) > MathF.Abs(toEnd.Y * face.Y) + reach) return Vector3.Zero;
        if (Solid.Capsule(place, toEnd, 0).Distance(solid, out var gap, out var onLine, out var onSolid))
            return Maths.Normalize(onLine - onSolid) * MathF.Max(0, reach - gap);
        return Solid.Capsule(place, toEnd, Radius).FindWayOut(solid, out var way) ? way : Vector3.Zero;
    }

    /// <summary>How far the capsule can go, and what stops it before the end.</summary>
    public bool Cast(Vector3 from, Vector3 direction, float length, out float travel, out Obstacle hit)
    {
        hit = default;
        travel = length;
        var capsule = Solid.Capsule(from, toEnd, Radius);
        var way = capsule.Way(direction);
        var nearest = length + 2 * Skin;
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(solids))
        {
            if (Vector3.Dot(solid.Face, direction) > -Tiny && solid.Face != Vector3.Zero) continue;
            if (!capsule.Sweep(direction, way, nearest, solid, out var distance, out var point, out var normal)) continue;
            var approach = -Vector3.Dot(normal, direction);
            if (approach < Tiny) continue;
            nearest = distance;
            var reach = MathF.Max(0, distance - Skin / MathF.Max(approach, 0.2f));
            if (reach >= travel) continue;
            travel = reach;
            hit = new Obstacle(solid.Collider!, point, normal);
        }
        return hit.Collider != null;
    }

    /// <summary>Whether what was touched is too steep to walk up.</summary>
    public bool IsWall(in Obstacle hit) => hit.Normal.Y < steepest;

    /// <summary>Whether the ground at a touch is flat enough to stand on, also where the touch is an edge.</summary>
    public bool CarriesAt(in Obstacle ground)
    {
        if (!IsWall(ground)) return true;
        if (ground.Normal.Y < 0.1f) return false;
        var inside = ground.Point - Maths.Normalize(ground.Normal with { Y = 0 }) * (2 * Skin);
        return ground.Collider.Raycast(inside + new Vector3(0, 0.1f, 0), -Vector3.UnitY, 0.2f, out _, out var face) && face.Y >= steepest;
    }

    readonly struct Visitor(CharacterController character, BoxPath way, Vector3 start) : IColliderVisitor
    {
        public void Meet(Collider other, ref float max)
        {
            if (other.IsTrigger || Physics.IsIgnored(character, other) || other.Transform.IsBelow(character.Transform)) return;
            var first = solids.Count;
            other.AddSolids(way, solids);
            // Triangles stop nobody who is behind them.
            for (var i = solids.Count - 1; i >= first; i--)
                if (Vector3.Dot(solids[i].Face, start - solids[i].Position) < 0) solids.RemoveAt(i);
        }
    }
}
