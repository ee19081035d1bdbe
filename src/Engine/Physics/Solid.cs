using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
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

    Solid(EKind kind, Collider? collider, Vector3 position, Quaternion rotation, Vector3 a, Vector3 b = default, Vector3 c = default, float radius = 0, Vector3[]? corners = null)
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

    /// <summary>Out of the front of a triangle; zero for other shapes.</summary>
    public Vector3 Face => kind == EKind.Triangle ? Maths.Normalize(Vector3.Cross((b - a) * 100, (c - a) * 100)) : Vector3.Zero;

    public Bounds Bounds
    {
        get
        {
            Vector3 min, max;
            if (kind == EKind.Triangle)
            {
                min = Vector3.Min(a, Vector3.Min(b, c));
                max = Vector3.Max(a, Vector3.Max(b, c));
            }
            else
            {
                min = new Vector3(-Reach(-Vector3.UnitX), -Reach(-Vector3.UnitY), -Reach(-Vector3.UnitZ));
                max = new Vector3(Reach(Vector3.UnitX), Reach(Vector3.UnitY), Reach(Vector3.UnitZ));
            }
            return new Bounds(Position + min, Position + max);
        }
    }

    public Solid At(Vector3 position) => new(kind, Collider, position, Rotation, a, b, c, radius, corners);

    /// <summary>The same shape with another turn before its own, at another place.</summary>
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

    /// <summary>How far it can move along a direction of length 1 before it touches another shape; 0 when it does already.</summary>
    public bool Sweep(Vector3 direction, float length, in Solid other, out float distance, out Vector3 point, out Vector3 normal)
    {
        point = normal = default;
        distance = 0;
        // Only the stretch near the other shape is worked out, which keeps long sweeps exact.
        var own = Bounds;
        var box = FourBoxes.Empty;
        box.Set(0, other.Bounds);
        if (new BoxRay(own.Center, direction, own.Extents).Meets(box, length, out var enters) == 0) return false;
        var enter = enters.ToScalar();
        var start = Position + direction * enter;
        if (!NarrowPhase.Sweep(this, other, Rotation, other.Rotation, start, other.Position, direction, JVector.Zero, out _, out var b, out var n, out distance)) return false;
        distance += enter;
        point = b;
        normal = -(Vector3)n;
        return distance <= length;
    }
}
