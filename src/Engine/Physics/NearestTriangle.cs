using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Finds where a ray first enters a triangle. Each corner is seen along the ray by the same sums, whatever the
/// triangle, so a ray on the edge between two of them always meets one.
/// </summary>
struct NearestTriangle : IRayVisitor
{
    readonly Vector3[] corners;
    readonly Vector3 origin;
    /// <summary>Turn a point into its place across the ray and along it.</summary>
    readonly Vector3 x, y, z;

    public int Found { get; private set; } = -1;

    public NearestTriangle(Vector3[] corners, Vector3 origin, Vector3 direction)
    {
        this.corners = corners;
        this.origin = origin;
        var size = direction.LengthSquared();
        var along = direction / MathF.Sqrt(size);
        var across = Vector3.Normalize(Vector3.Cross(MathF.Abs(along.Y) < 0.7f ? Vector3.UnitY : Vector3.UnitX, along));
        var other = Vector3.Cross(along, across);
        along = direction / size;
        x = new Vector3(across.X, other.X, along.X);
        y = new Vector3(across.Y, other.Y, along.Y);
        z = new Vector3(across.Z, other.Z, along.Z);
    }

    public void Meet(int item, ref float max)
    {
        if (Enters(corners[item * 3], corners[item * 3 + 1], corners[item * 3 + 2], ref max)) Found = item;
    }

    /// <summary>Shortens the ray to a triangle, if it enters that within its length.</summary>
    public readonly bool Enters(Vector3 first, Vector3 second, Vector3 third, ref float max)
    {
        var a = See(first);
        var b = See(second);
        var c = See(third);
        var u = c.X * b.Y - c.Y * b.X;
        var v = a.X * c.Y - a.Y * c.X;
        var w = b.X * a.Y - b.Y * a.X;
        if (u < 0 || v < 0 || w < 0) return false;
        var size = u + v + w;
        if (size == 0) return false;
        var distance = (u * a.Z + v * b.Z + w * c.Z) / size;
        if (distance <= 0 || distance > max) return false;
        max = distance;
        return true;
    }

    readonly Vector3 See(Vector3 corner)
    {
        var p = corner - origin;
        return x * p.X + y * p.Y + z * p.Z;
    }
}
