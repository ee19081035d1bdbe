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
    /// <summary>Who gets on slower than this share of his pace looks for a way round, and takes it at this share.</summary>
    const float SlowShare = 0.5f;
    /// <summary>A run at less of a slant than this, as a sine, goes round either end.</summary>
    const float StraightSlant = 0.1f;
    /// <summary>The cosine up to which a run still has the same course.</summary>
    const float SameCourse = 0.98f;
    /// <summary>Ends are looked for at such distances, and again after as much.</summary>
    const float Stride = 0.15f;
    const float WidestDoor = 2.2f;

    static readonly List<Solid> around = [];

    readonly CharacterController character;
    readonly Vector3 delta;
    readonly Vector3 toEnd;
    readonly float radius;
    readonly float steepest;
    readonly float doorReach;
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
        doorReach = character.DoorReach.Length();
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
        FindSurroundings(radius);
        PushOut();
        var staysDown = delta.Y <= 0;
        if (!staysDown) Rise();
        var flat = delta with { Y = 0 };
        var reach = MathF.Max(character.RoundingReach, doorReach);
        if (reach <= 0 || Vector3.Dot(Maths.Normalize(flat), character.Rounding.Course) < SameCourse
            || Maths.LevelDistance(Position, character.Rounding.Start) > 2 * reach) character.Rounding = default;
        if (flat.LengthSquared() > Tiny * Tiny) Advance(flat, staysDown, mayRound: reach > 0);
        if (staysDown) Descend(-delta.Y, character.IsGrounded ? character.StepOffset : Skin);
        return sides;
    }

    /// <summary>Everything that a cast can meet which ends so near to the way of this move.</summary>
    readonly void FindSurroundings(float metres)
    {
        around.Clear();
        var reach = new Vector3(metres + 4 * Skin) + toEnd + new Vector3(0, character.StepOffset, 0);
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

    /// <summary>Goes along the ground and, where something low is in the way, over it, or round its end.</summary>
    void Advance(Vector3 flat, bool mayStep, bool mayRound)
    {
        var from = Position;
        Position = Slide(from, flat, out var blocking);
        if (blocking == Vector3.Zero)
        {
            character.Rounding.IsOver = true;
            return;
        }
        sides |= ECollisionSides.Sides;
        if (!mayStep) return;
        StepOver(from, flat);

        if (mayRound && Vector3.Dot(Position - from, flat) <= SlowShare * flat.LengthSquared()) GoRound(from, flat, blocking);
        else character.Rounding.IsOver = true;
    }

    /// <summary>Who has gone round something, and comes back to where that began, would shake there. So he stays.</summary>
    void GoRound(Vector3 from, Vector3 flat, Vector3 blocking)
    {
        ref var last = ref character.Rounding;
        var pace = flat.Length();
        var course = flat / pace;
        if (last.Course == default || (last.Way == Vector3.Zero ? Maths.LevelDistance(from, last.Start) > Stride : last.IsOver && Vector3.Dot(from - last.Start, course) > Stride))
        {
            var wall = Maths.Normalize(blocking with { Y = 0 });
            var way = character.RoundingReach > 0 ? WayRound(from, course, wall) : Vector3.Zero;
            last = new Rounding { Course = course, Start = from, Way = way == Vector3.Zero && doorReach > 0 ? WayToDoor(from, course, wall) : way };
        }
        if (last.IsOver || last.Way == Vector3.Zero) return;
        var past = last.Way * SlowShare * pace;
        Position = Slide(from, past, out blocking);
        if (blocking != Vector3.Zero) StepOver(from, past);
    }

    void StepOver(Vector3 from, Vector3 flat)
    {
        if (character.StepOffset <= 0) return;
        Cast(from, Vector3.UnitY, character.StepOffset, out var height, out _);
        var over = Slide(from + new Vector3(0, height, 0), flat, out _);
        if (Vector3.Dot(over - Position, flat) <= Tiny * flat.Length()) return;
        if (!Cast(over, -Vector3.UnitY, height + Skin, out var drop, out var ground) || ground.Point.Y > highestStep || !CarriesAt(ground)) return;
        Position = over - new Vector3(0, drop, 0);
    }

    /// <summary>Along what blocks the way, to its nearer end; zero where none is in reach. Who runs at a slant goes on to that side, unless a corner stops him there.</summary>
    readonly Vector3 WayRound(Vector3 from, Vector3 ahead, Vector3 wall)
    {
        var side = new Vector3(wall.Z, 0, -wall.X);
        var slant = Vector3.Dot(side, ahead);
        // Straight before the middle of a post it stays the same side, or he would shake there.
        if (slant < -StraightSlant) side = -side;
        var reach = character.RoundingReach;
        FindSurroundings(reach + 2 * radius);
        var metres = MetresToEnd(from, side, ahead, reach, out var isCorner);
        if (MathF.Abs(slant) > StraightSlant && !isCorner) return metres < reach ? side : Vector3.Zero;
        var back = MetresToEnd(from, -side, ahead, reach, out _);
        return MathF.Min(metres, back) >= reach ? Vector3.Zero : metres <= back ? side : -side;
    }

    /// <summary>Along what blocks the way, into the door beside it through which his player looks; zero where there is none.</summary>
    readonly Vector3 WayToDoor(Vector3 from, Vector3 ahead, Vector3 wall)
    {
        var side = new Vector3(wall.Z, 0, -wall.X);
        if (Vector3.Dot(side, character.DoorReach) < 0) side = -side;
        FindSurroundings(doorReach + WidestDoor);
        var metres = MetresToEnd(from, side, ahead, doorReach, out _);
        // Behind the end of a wall he may want to stay. A door has another post.
        return metres < doorReach && Cast(from + side * metres + ahead * radius, side, WidestDoor - 2 * radius, out _, out _) ? side : Vector3.Zero;
    }

    /// <summary>How far to a side the way ahead is free; the whole reach if it is nowhere.</summary>
    readonly float MetresToEnd(Vector3 from, Vector3 side, Vector3 ahead, float reach, out bool isCorner)
    {
        // Doorsteps are no end of it.
        Cast(from, Vector3.UnitY, character.StepOffset, out var lift, out _);
        from.Y += lift;
        isCorner = Cast(from, side, reach, out var free, out var stop) && stop.Normal.Y < steepest;
        var gain = Vector3.Dot(side, ahead);
        for (var metres = Stride; metres < free; metres += Stride)
            if (!Cast(from + side * metres, ahead, MathF.Max(radius, radius - gain * metres), out _, out _)) return metres;
        return reach;
    }

    /// <summary>Slides along walls and up slopes.</summary>
    /// <param name="blocking">The normal of what stands most in the way; zero for nothing.</param>
    readonly Vector3 Slide(Vector3 at, Vector3 way, out Vector3 blocking)
    {
        blocking = Vector3.Zero;
        var wish = way;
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
            if (blocking == Vector3.Zero || Vector3.Dot(normal, wish) < Vector3.Dot(blocking, wish)) blocking = normal;
            var wall = Maths.Normalize(normal with { Y = 0 });
            way -= wall * Vector3.Dot(way, wall);
            // In a corner that is no right angle the second wall may lead back. He would shake there.
            if (Vector3.Dot(way, wish) < 0) break;
            // Who climbs below the edge of a ceiling is led out from under it.
            var into = Vector3.Dot(way, normal);
            if (into < 0 && wall != Vector3.Zero) way = Maths.ClampLength(way - wall * (into / Vector3.Dot(wall, normal)), length);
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
