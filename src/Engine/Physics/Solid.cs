using System.Numerics;
using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Tavrin.Engine;

/// <summary>A convex shape at a place in the world: a whole collider, or one triangle of it.</summary>
readonly struct Solid : ISupportMappable
{
    enum EKind : byte { Box, Capsule, Triangle, Hull }

    readonly EKind kind;
    /// <summary>Half the size, half the core line, a corner or the scale.</summary>
    readonly Vector3 a;
    readonly Vector3 b, c;
    readonly float radius;
    readonly Vector3[]? corners;

    public readonly Vector3 Position;
    public readonly Quaternion Rotation;
    /// <summary>Null for the shape of a query.</summary>
    public readonly Collider? Collider;

    /// <summary>Out of the front of a triangle; zero for other shapes.</summary>
    public readonly Vector3 Face;
    public readonly Bounds Bounds;

    Solid(
        EKind kind, Collider? collider, Vector3 position, Quaternion rotation, Vector3 a, Vector3 b = default, Vector3 c = default, float radius = 0, Vector3[]? corners = null)
    {
        this.kind = kind;
        Collider = collider;
        Position = position;
        Rotation = rotation;
        this.a = a;
        this.b = b;
        this.c = c;
        this.radius = radius;
        this.corners = corners;
        if (kind == EKind.Triangle)
        {
            Face = Maths.Normalize(Vector3.Cross((b - a) * 100, (c - a) * 100));
            Bounds = new Bounds(position + Vector3.Min(a, Vector3.Min(b, c)), position + Vector3.Max(a, Vector3.Max(b, c)));
        }
        else
        {
            var min = new Vector3(-Reach(-Vector3.UnitX), -Reach(-Vector3.UnitY), -Reach(-Vector3.UnitZ));
            Bounds = new Bounds(position + min, position + new Vector3(Reach(Vector3.UnitX), Reach(Vector3.UnitY), Reach(Vector3.UnitZ)));
        }
    }

    public static Solid Box(Vector3 center, Vector3 halfExtents, Quaternion rotation, Collider? collider = null) =>
        new(EKind.Box, collider, center, rotation, halfExtents);

    /// <param name="halfLine">From the centre to the middle of a round end; zero makes a sphere.</param>
    public static Solid Capsule(Vector3 center, Vector3 halfLine, float radius, Collider? collider = null) =>
        new(EKind.Capsule, collider, center, Quaternion.Identity, halfLine, radius: radius);

    public static Solid Triangle(Vector3 a, Vector3 b, Vector3 c, Collider collider)
    {
        var center = (a + b + c) / 3;
        return new(EKind.Triangle, collider, center, Quaternion.Identity, a - center, b - center, c - center);
    }

    /// <summary>The smallest convex body around some corners.</summary>
    public static Solid Hull(Vector3[] corners, Vector3 position, Quaternion rotation, Vector3 scale, Collider collider) =>
        new(EKind.Hull, collider, position, rotation, scale, corners: corners);

    /// <summary>The same shape with another turn after its own, at another place.</summary>
    public Solid Turned(Quaternion turn, Vector3 position) => new(kind, Collider, position, turn * Rotation, a, b, c, radius, corners);

    /// <summary>How far it extends from its position in a direction of length 1.</summary>
    float Reach(Vector3 direction)
    {
        SupportMap(Vector3.Transform(direction, Quaternion.Conjugate(Rotation)), out var point);
        return Vector3.Dot(Vector3.Transform(point, Rotation), direction);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void SupportMap(in JVector direction, out JVector result) => result = Support(direction);

    Vector3 Support(Vector3 d)
    {
        switch (kind)
        {
            case EKind.Box:
                return new Vector3(MathF.CopySign(a.X, d.X), MathF.CopySign(a.Y, d.Y), MathF.CopySign(a.Z, d.Z));
            case EKind.Capsule:
                return (Vector3.Dot(a, d) < 0 ? -a : a) + d * (radius / MathF.Max(d.Length(), 1e-20f));
            case EKind.Triangle:
                var (onA, onB, onC) = (Vector3.Dot(a, d), Vector3.Dot(b, d), Vector3.Dot(c, d));
                return onA >= onB ? onA >= onC ? a : c : onB >= onC ? b : c;
            default:
                d *= a;
                var best = corners![0];
                foreach (var corner in corners)
                    if (Vector3.Dot(corner - best, d) > 0) best = corner;
                return best * a;
        }
    }

    public void GetCenter(out JVector point) => point = kind == EKind.Hull ? Middle() : JVector.Zero;

    Vector3 Middle()
    {
        var sum = Vector3.Zero;
        foreach (var corner in corners!) sum += corner;
        return sum * a / corners.Length;
    }

    public bool Overlaps(in Solid other) => NarrowPhase.Overlap(this, other, Rotation, other.Rotation, Position, other.Position);

    /// <summary>The gap to another shape and the nearest points; false when they overlap.</summary>
    public bool Distance(in Solid other, out float distance, out Vector3 point, out Vector3 otherPoint)
    {
        var apart = NarrowPhase.Distance(this, other, Rotation, other.Rotation, Position, other.Position, out var a, out var b, out _, out distance);
        point = a;
        otherPoint = b;
        return apart;
    }

    /// <summary>The shortest way out of another shape; false when they don't overlap.</summary>
    public bool FindWayOut(in Solid other, out Vector3 way)
    {
        var overlaps = NarrowPhase.MprEpa(this, other, Rotation, other.Rotation, Position, other.Position, out _, out _, out var normal, out var depth);
        way = (Vector3)normal * -depth;
        return overlaps;
    }

    /// <summary>Its bounds on their way, for <see cref="Sweep"/>.</summary>
    public BoxRay Way(Vector3 direction) => new(Bounds.Center, direction, Bounds.Extents);

    /// <summary>
    /// How far it can move along a direction of length 1 before it touches another shape; 0 when it does already.
    /// The normal points out of the other one. It is zero where there is no telling.
    /// </summary>
    /// <param name="way">The way of its bounds along the direction.</param>
    public bool Sweep(Vector3 direction, in BoxRay way, float length, in Solid other, out float distance, out Vector3 point, out Vector3 normal)
    {
        point = normal = default;
        distance = 0;
        // Only the stretch near the other shape is worked out, which keeps long sweeps exact.
        if (!way.Meets(other.Bounds, length, out var enter)) return false;
        if (other.kind == EKind.Triangle && kind == EKind.Capsule && MeetsFace(direction, length, other, ref distance, ref point) is { } meets)
        {
            normal = other.Face;
            return meets;
        }
        var start = Position + direction * enter;
        if (!NarrowPhase.Sweep(this, other, Rotation, other.Rotation, start, other.Position, direction, JVector.Zero, out _, out var touched, out var back, out distance))
            return false;
        distance += enter;
        if (distance > length) return false;
        point = touched;
        normal = -(Vector3)back;
        // The normal of a sweep is a little off. For a round shape the nearest points give the true one.
        if (kind == EKind.Capsule && Capsule(Position + direction * distance, a, 0).Distance(other, out _, out var onLine, out var nearest))
        {
            point = nearest;
            normal = Maths.Normalize(onLine - nearest);
        }
        return true;
    }

    /// <summary>A capsule that comes down on the inside of a triangle, or never reaches its plane; null when its edges matter.</summary>
    bool? MeetsFace(Vector3 direction, float length, in Solid triangle, ref float distance, ref Vector3 point)
    {
        var face = triangle.Face;
        var approach = -Vector3.Dot(direction, face);
        if (approach < 1e-4f) return null;
        var lowest = Position - (Vector3.Dot(a, face) > 0 ? a : -a) - face * radius;
        var gap = Vector3.Dot(lowest - triangle.Position, face);
        if (gap < 0) return null;
        distance = gap / approach;
        if (distance >= length) return false;
        point = lowest + direction * distance;
        var p = point - triangle.Position;
        return IsLeft(triangle.a, triangle.b) && IsLeft(triangle.b, triangle.c) && IsLeft(triangle.c, triangle.a) ? true : null;

        bool IsLeft(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(to - from, p - from), face) >= 0;
    }
}
