/*
 * Box arithmetic on immutable values: growing or transforming a box returns a new one. Nothing
 * checks that Min lies below Max on each axis, yet the tests and the ray rely on it. Transform
 * works from centre and half size, then rebuilds the corners.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>An upright box in the world, given by its corners.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;
    public Vector3 Extents => (Max - Min) / 2;

    public static Bounds Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    public bool Contains(Vector3 p) =>
        p.X >= Min.X && p.X <= Max.X && p.Y >= Min.Y && p.Y <= Max.Y && p.Z >= Min.Z && p.Z <= Max.Z;

    /// <summary>
    /// Boxes overlap only if their ranges meet on all three axes; sharing just a face counts.
    /// </summary>
    public bool Touches(Bounds other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y && Min.Z <= other.Max.Z && Max.Z >= other.Min.Z;

    /// <summary>Where a ray meets the box, counted in lengths of <paramref name="direction"/>; 0 from inside.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, out float distance)
    {
        var inverse = new Vector3(BoxRay.Invert(direction.X), BoxRay.Invert(direction.Y), BoxRay.Invert(direction.Z));
        var (toMin, toMax) = ((Min - origin) * inverse, (Max - origin) * inverse);
        // A negative direction reaches the Max side first, so the two crossings are sorted for
        // each axis.
        var (enter, exit) = (Vector3.Min(toMin, toMax), Vector3.Max(toMin, toMax));
        distance = MathF.Max(0, MathF.Max(enter.X, MathF.Max(enter.Y, enter.Z)));
        // The ray is inside once it has entered on all axes, and must not have left on any. A box
        // behind has a negative exit, below the 0 floor, so it misses.
        return distance <= MathF.Min(exit.X, MathF.Min(exit.Y, exit.Z));
    }

    /// <summary>To its nearest point; 0 from inside.</summary>
    public float DistanceTo(Vector3 point) => Vector3.Distance(point, Vector3.Clamp(point, Min, Max));

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The upright box around this one after a transformation.</summary>
    public Bounds Transform(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var e = Extents;
        // Absolute entries add up the furthest reach of any corner: half sizes of 1, turned 45°
        // about y, become about 1.41, 1, 1.41.
        var extents = new Vector3(
            MathF.Abs(matrix.M11) * e.X + MathF.Abs(matrix.M21) * e.Y + MathF.Abs(matrix.M31) * e.Z,
            MathF.Abs(matrix.M12) * e.X + MathF.Abs(matrix.M22) * e.Y + MathF.Abs(matrix.M32) * e.Z,
            MathF.Abs(matrix.M13) * e.X + MathF.Abs(matrix.M23) * e.Y + MathF.Abs(matrix.M33) * e.Z);
        return new Bounds(center - extents, center + extents);
    }
}
