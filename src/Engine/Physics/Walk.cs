using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// One move of a character: out of what pushed into it, up, along, over steps, and down to the ground.
/// <see cref="NearSolids"/> tell how far it gets, <see cref="Rounding"/> leads it past what blocks it.
/// </summary>
ref struct Walk
{
    const float Tiny = 1e-4f;
    const int Turns = 4;
    /// <summary>Who gets on slower than this share of his pace goes round what blocks him, at this share.</summary>
    const float SlowShare = 0.5f;

    readonly CharacterController character;
    readonly Vector3 delta;
    readonly NearSolids near;
    ECollisionSides sides;

    public Walk(CharacterController character, Vector3 delta)
    {
        this.character = character;
        this.delta = delta;
        near = new NearSolids(character, delta);
        Position = near.Start;
    }

    public readonly Vector3 Start => near.Start;
    public Vector3 Position { get; private set; }
    public bool IsGrounded { get; private set; }

    public ECollisionSides Run()
    {
        near.Find(near.Radius);
        PushOut();
        var staysDown = delta.Y <= 0;
        if (!staysDown) Rise();
        var flat = delta with { Y = 0 };
        character.Rounding.ForgetIfElsewhere(Position, Maths.Normalize(flat), character.FarthestEnd);
        if (flat.LengthSquared() > Tiny * Tiny) Advance(flat, staysDown);
        if (staysDown) Descend(-delta.Y, character.IsGrounded ? character.StepOffset : NearSolids.Skin);
        return sides;
    }

    /// <summary>Leaves whatever has moved into the character. What comes down on it does not push it into the ground, but in the end aside.</summary>
    void PushOut()
    {
        for (var turn = 0; turn < Turns; turn++)
        {
            var push = near.WayOut(Position);
            if (push == Vector3.Zero) return;
            if (push.Y < 0 && near.Cast(Position, -Vector3.UnitY, -push.Y, out var room, out _)) push.Y = -room;
            Position += push;
        }
    }

    void Rise()
    {
        if (near.Cast(Position, Vector3.UnitY, delta.Y, out var travel, out _)) sides |= ECollisionSides.Above;
        Position += new Vector3(0, travel, 0);
    }

    /// <summary>Goes on, or round the end of what blocks the way.</summary>
    void Advance(Vector3 flat, bool mayStep)
    {
        var from = Position;
        var blocking = Go(from, flat, mayStep);
        if (blocking == Vector3.Zero || Vector3.Dot(Position - from, flat) > SlowShare * flat.LengthSquared())
        {
            character.Rounding.End();
            return;
        }
        if (!mayStep || character.FarthestEnd <= 0) return;
        var pace = flat.Length();
        var past = character.Rounding.Follow(character, near, from, flat / pace, Maths.Normalize(blocking with { Y = 0 }));
        if (past != Vector3.Zero) Go(from, past * SlowShare * pace, mayStep);
    }

    /// <summary>Goes along the ground and, where something low is in the way, over it.</summary>
    /// <returns>The normal of what stands most in the way; zero for nothing.</returns>
    Vector3 Go(Vector3 from, Vector3 flat, bool mayStep)
    {
        Position = Slide(from, flat, out var blocking);
        if (blocking == Vector3.Zero) return blocking;
        sides |= ECollisionSides.Sides;
        if (mayStep && character.StepOffset > 0) StepOver(from, flat);
        return blocking;
    }

    void StepOver(Vector3 from, Vector3 flat)
    {
        near.Cast(from, Vector3.UnitY, character.StepOffset, out var height, out _);
        var over = Slide(from + new Vector3(0, height, 0), flat, out _);
        if (Vector3.Dot(over - Position, flat) <= Tiny * flat.Length()) return;
        if (!near.Cast(over, -Vector3.UnitY, height + NearSolids.Skin, out var drop, out var ground)) return;
        if (ground.Point.Y <= near.HighestStep && near.CarriesAt(ground)) Position = over - new Vector3(0, drop, 0);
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
            var isHit = near.Cast(at, direction, length, out var travel, out var hit);
            at += direction * travel;
            if (!isHit) break;
            way = direction * (length - travel);
            var normal = hit.Normal;
            if (!near.IsWall(hit) && hit.Point.Y <= near.HighestStep)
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
            if (!near.Cast(Position, direction, length + stick, out var travel, out var hit))
            {
                Position += way;
                return;
            }
            if (near.CarriesAt(hit))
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
}
