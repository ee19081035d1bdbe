using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>One move of a character: out of what pushed into it, up, along, over steps, and down to the ground.</summary>
ref struct Walk
{
    /// <summary>The gap that is kept to everything.</summary>
    const float Skin = 0.01f;
    const float Tiny = 1e-4f;
    const int Turns = 4;

    static readonly List<Solid> around = [];

    readonly CharacterController character;
    readonly Vector3 delta;
    readonly Vector3 toEnd;
    readonly float radius;
    readonly float steepest;
    /// <summary>No higher edge is climbed.</summary>
    readonly float highestStep;
    ECollisionSides sides;

    readonly record struct Obstacle(Collider Collider, Vector3 Point, Vector3 Normal);

    public Walk(CharacterController character, Vector3 delta)
    {
        this.character = character;
        this.delta = delta;
        character.GetCapsule(out var center, out toEnd, out radius);
        Position = Start = center;
        steepest = MathF.Cos(character.SlopeLimit * Maths.ToRadians) - Tiny;
        var feet = center.Y - toEnd.Y - radius;
        // On the steepest slope the round bottom touches the ground above the feet.
        highestStep = feet + MathF.Max(character.StepOffset, radius * (1 - steepest)) + Skin;
    }

    public Vector3 Start { get; }
    public Vector3 Position { get; private set; }
    public bool IsGrounded { get; private set; }

    public static void ClearWorkLists() => around.Clear();

    public ECollisionSides Run()
    {
        FindSurroundings();
        PushOut();
        var staysDown = delta.Y <= 0;
        if (!staysDown) Rise();
        var flat = delta with { Y = 0 };
        if (flat.LengthSquared() > Tiny * Tiny) Advance(flat, staysDown);
        if (staysDown) Descend(-delta.Y, character.IsGrounded ? character.StepOffset : Skin);
        return sides;
    }

    /// <summary>Everything that this move can meet, asked for once.</summary>
    readonly void FindSurroundings()
    {
        around.Clear();
        var reach = new Vector3(radius + 4 * Skin) + toEnd + new Vector3(0, character.StepOffset, 0);
        var way = new BoxPath(new Bounds(Vector3.Min(Start, Start + delta) - reach, Vector3.Max(Start, Start + delta) + reach));
        var visitor = new Surroundings(character, way, Start);
        var max = 0f;
        ColliderTree.Cast(way.Ray, ref max, ref visitor);
    }

    /// <summary>Leaves whatever has moved into the character.</summary>
    void PushOut()
    {
        for (var turn = 0; turn < Turns; turn++)
        {
            var push = Vector3.Zero;
            foreach (ref readonly var solid in CollectionsMarshal.AsSpan(around))
            {
                var way = WayOut(solid);
                if (way.LengthSquared() > push.LengthSquared()) push = way;
            }
            if (push == Vector3.Zero) return;
            Position += push;
        }
    }

    readonly Vector3 WayOut(in Solid solid)
    {
        // Most triangles are the ground that it stands on.
        var face = solid.Face;
        var reach = radius + Skin / 2;
        if (Vector3.Dot(Position - solid.Position, face) > MathF.Abs(toEnd.Y * face.Y) + reach) return Vector3.Zero;
        if (Solid.Capsule(Position, toEnd, 0).Distance(solid, out var gap, out var onLine, out var onSolid))
            return Maths.Normalize(onLine - onSolid) * MathF.Max(0, reach - gap);
        return Solid.Capsule(Position, toEnd, radius).FindWayOut(solid, out var way) ? way : Vector3.Zero;
    }

    void Rise()
    {
        if (Cast(Position, Vector3.UnitY, delta.Y, out var travel, out _)) sides |= ECollisionSides.Above;
        Position += new Vector3(0, travel, 0);
    }

    /// <summary>Goes along the ground and, where something low is in the way, over it.</summary>
    void Advance(Vector3 flat, bool mayStep)
    {
        var from = Position;
        Position = Slide(from, flat, out var isBlocked);
        if (!isBlocked) return;
        sides |= ECollisionSides.Sides;
        if (!mayStep || character.StepOffset <= 0) return;

        Cast(from, Vector3.UnitY, character.StepOffset, out var height, out _);
        var over = Slide(from + new Vector3(0, height, 0), flat, out _);
        if (Vector3.Dot(over - Position, flat) <= Tiny * flat.Length()) return;
        if (!Cast(over, -Vector3.UnitY, height + Skin, out var drop, out var ground) || ground.Point.Y > highestStep || !CarriesAt(ground)) return;
        Position = over - new Vector3(0, drop, 0);
    }

    /// <summary>Slides along walls and up slopes.</summary>
    readonly Vector3 Slide(Vector3 at, Vector3 way, out bool isBlocked)
    {
        isBlocked = false;
        var lastWall = Vector3.Zero;
        for (var turn = 0; turn < Turns; turn++)
        {
            var length = way.Length();
            if (length < Tiny) break;
            var direction = way / length;
            var isHit = Cast(at, direction, length, out var travel, out var hit);
            at += direction * travel;
            if (!isHit) break;
            way = direction * (length - travel);
            var normal = hit.Normal;
            if (normal.Y >= steepest && hit.Point.Y <= highestStep)
            {
                // Uphill at the same pace over ground.
                way.Y = -(normal.X * way.X + normal.Z * way.Z) / normal.Y;
                continue;
            }
            isBlocked = true;
            var wall = Maths.Normalize(normal with { Y = 0 });
            way -= wall * Vector3.Dot(way, wall);
            if (Vector3.Dot(way, lastWall) < -Tiny * length) break;
            lastWall = wall;
        }
        return at;
    }

    /// <summary>Falls as far as asked for, and a little further where there is ground to stay on.</summary>
    void Descend(float fall, float stick)
    {
        var way = new Vector3(0, -fall, 0);
        for (var turn = 0; turn < Turns; turn++)
        {
            var length = way.Length();
            var direction = length > Tiny ? way / length : -Vector3.UnitY;
            if (!Cast(Position, direction, length + stick, out var travel, out var hit))
            {
                Position += way;
                return;
            }
            if (CarriesAt(hit))
            {
                Position += direction * travel;
                sides |= ECollisionSides.Below;
                IsGrounded = true;
                return;
            }
            travel = MathF.Min(travel, length);
            Position += direction * travel;
            if (length - travel < Tiny) return;
            sides |= hit.Normal.Y > 0.5f ? ECollisionSides.Below : ECollisionSides.Sides;
            way = Maths.ProjectOnPlane(direction * (length - travel), hit.Normal);
        }
    }

    /// <summary>Whether the ground at a touch is flat enough to stand on, also where the touch is an edge.</summary>
    readonly bool CarriesAt(in Obstacle ground)
    {
        if (ground.Normal.Y >= steepest) return true;
        if (ground.Normal.Y < 0.1f) return false;
        var inside = ground.Point - Maths.Normalize(ground.Normal with { Y = 0 }) * (2 * Skin);
        return ground.Collider.Raycast(inside + new Vector3(0, 0.1f, 0), -Vector3.UnitY, 0.2f, out _, out var face) && face.Y >= steepest;
    }

    /// <summary>How far the capsule can go, and what stops it before the end.</summary>
    readonly bool Cast(Vector3 from, Vector3 direction, float length, out float travel, out Obstacle hit)
    {
        hit = default;
        travel = length;
        var capsule = Solid.Capsule(from, toEnd, radius);
        var way = capsule.Way(direction);
        var nearest = length + 2 * Skin;
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(around))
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

    readonly struct Surroundings(CharacterController character, BoxPath way, Vector3 start) : IColliderVisitor
    {
        public void Meet(Collider other, ref float max)
        {
            if (other.IsTrigger || Physics.IsIgnored(character, other) || other.Transform.IsBelow(character.Transform)) return;
            var first = around.Count;
            other.AddSolids(way, around);
            // Triangles stop nobody who is behind them.
            for (var i = around.Count - 1; i >= first; i--)
                if (Vector3.Dot(around[i].Face, start - around[i].Position) < 0) around.RemoveAt(i);
        }
    }
}
