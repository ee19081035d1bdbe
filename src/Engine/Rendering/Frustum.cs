/*
 * Turns a world-to-clip matrix into six planes and tests spheres and boxes against them. The
 * planes' normals point inward, so a shape is ruled out once it lies wholly behind one of them.
 * Near a corner, a shape just outside the view can still pass.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The space that a camera sees, to ask quickly what lies in it.</summary>
public readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    /// <summary>From the matrix that takes the world to OpenGL's clip space, depth from −1 to 1.</summary>
    public Frustum(in Matrix4x4 m)
    {
        // System.Numerics multiplies row vectors, so each clip coordinate is the point's dot
        // product with a column.
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        // Inside means −w ≤ x ≤ w: with x = −3 and w = 2, w + x is −1, outside the left plane.
        left = Plane(w + x);
        right = Plane(w - x);
        bottom = Plane(w + y);
        top = Plane(w - y);
        near = Plane(w + z);
        far = Plane(w - z);
    }

    public bool Touches(Vector3 center, float radius)
    {
        var p = new Vector4(center, 1);
        return Vector4.Dot(left, p) >= -radius && Vector4.Dot(right, p) >= -radius && Vector4.Dot(near, p) >= -radius
            && Vector4.Dot(far, p) >= -radius && Vector4.Dot(bottom, p) >= -radius && Vector4.Dot(top, p) >= -radius;
    }

    public bool Touches(in Bounds bounds)
    {
        var center = new Vector4(bounds.Center, 1);
        var extents = bounds.Extents;
        return Touches(left, center, extents) && Touches(right, center, extents) && Touches(near, center, extents)
            && Touches(far, center, extents) && Touches(bottom, center, extents) && Touches(top, center, extents);
    }

    /// <summary>
    /// Adds the box's reach along the normal to its centre's distance, which tests the corner
    /// farthest inward.
    /// </summary>
    static bool Touches(Vector4 plane, Vector4 center, Vector3 extents) =>
        Vector4.Dot(plane, center) + MathF.Abs(plane.X) * extents.X + MathF.Abs(plane.Y) * extents.Y + MathF.Abs(plane.Z) * extents.Z >= 0;

    /// <summary>
    /// Unit normals make the dot products world distances, comparable with a radius.
    /// </summary>
    static Vector4 Plane(Vector4 p) => p / MathF.Max(1e-12f, new Vector3(p.X, p.Y, p.Z).Length());
}
