using System.Numerics;
using System.Runtime.Intrinsics;

namespace Tavrin.Engine;

/// <summary>A mask's rectangle as four planes in the world, with those of the masks around it.</summary>
readonly struct UiClip
{
    /// <summary>(x, y, z) · point + w is positive inside.</summary>
    readonly Vector4 left, right, bottom, top;
    /// <summary>The same planes' first, second, third and last numbers, to ask all four at once.</summary>
    readonly Vector4 x, y, z, w;

    public UiClip(UiRect mask, int outer, Rect? outerBounds)
    {
        Outer = outer;
        ref readonly var m = ref mask.LocalToWorld;
        var area = mask.Area;
        (left, right) = Planes(new(m.M11, m.M12, m.M13), m.Translation, area.X, area.Max.X);
        (bottom, top) = Planes(new(m.M21, m.M22, m.M23), m.Translation, area.Y, area.Max.Y);
        var columns = Matrix4x4.Transpose(Matrix4x4.Create(left, right, bottom, top));
        (x, y, z, w) = (columns.X, columns.Y, columns.Z, columns.W);

        Span<Vector3> corners = stackalloc Vector3[4];
        mask.GetWorldCorners(corners);
        var bounds = new Bounds(corners[0], corners[0]).With(corners[1]).With(corners[2]).With(corners[3]);
        Bounds = new Rect(bounds.Min.AsVector2(), bounds.Size.AsVector2());
        if (outerBounds is { } around) Bounds = Bounds.Intersect(around);
    }

    /// <summary>The index of the mask around this one, or −1.</summary>
    public int Outer { get; }

    /// <summary>The upright rectangle around what is left by all masks.</summary>
    public Rect Bounds { get; }

    public Vector4 Plane(int index) => index switch { 0 => left, 1 => right, 2 => bottom, _ => top };

    /// <summary>A bit for each plane that has the point outside.</summary>
    public uint SidesBeyond(Vector3 point) =>
        Vector4.LessThan(x * point.X + y * point.Y + z * point.Z + w, Vector4.Zero).AsVector128().ExtractMostSignificantBits();

    public static float Distance(Vector4 plane, Vector3 point) => Vector4.Dot(plane, new Vector4(point, 1));

    static (Vector4, Vector4) Planes(Vector3 axis, Vector3 origin, float min, float max)
    {
        // Along an axis of length 0 nothing is drawn anyway.
        var normal = axis / MathF.Max(axis.LengthSquared(), 1e-12f);
        var at = Vector3.Dot(origin, normal);
        return (new(normal, -at - min), new(-normal, at + max));
    }
}
