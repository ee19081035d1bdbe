using System.Numerics;
using Tavrin.Combat;

namespace Tavrin.Skills;

/// <summary>Whether shapes meet. Touching counts.</summary>
public static class CollisionDetection
{
    /// <summary>Keeps nearly parallel edges, whose cross product is noise, from parting two boxes.</summary>
    const float Epsilon = 0.000001f;

    /// <summary>Looks for an axis that separates two turned boxes, among their faces and their pairs of edges.</summary>
    public static bool IntersectBoxBox(in BoxBounds a, in BoxBounds b)
    {
        // All in the space of a. Row i holds how far each axis of b points along axis i of a.
        var intoA = Quaternion.Inverse(a.rotation);
        var offset = Vector3.Transform(b.position - a.position, intoA);
        var axesOfB = Matrix4x4.CreateFromQuaternion(intoA * b.rotation);
        Span<Vector3> rows = stackalloc Vector3[3];
        Span<Vector3> sizes = stackalloc Vector3[3];
        for (var i = 0; i < 3; i++)
        {
            rows[i] = new(axesOfB[0, i], axesOfB[1, i], axesOfB[2, i]);
            sizes[i] = Vector3.Abs(rows[i]) + new Vector3(Epsilon);
            if (MathF.Abs(offset[i]) > a.extents[i] + Vector3.Dot(b.extents, sizes[i])) return false;
        }

        var offsetInB = offset.X * rows[0] + offset.Y * rows[1] + offset.Z * rows[2];
        var reachOfA = a.extents.X * sizes[0] + a.extents.Y * sizes[1] + a.extents.Z * sizes[2];
        if (Vector3.GreaterThanAny(Vector3.Abs(offsetInB), b.extents + reachOfA)) return false;

        for (var i = 0; i < 3; i++)
        {
            var (i1, i2) = OtherAxes(i);
            for (var j = 0; j < 3; j++)
            {
                var (j1, j2) = OtherAxes(j);
                var distance = MathF.Abs(offset[i2] * rows[i1][j] - offset[i1] * rows[i2][j]);
                var radiusOfA = a.extents[i1] * sizes[i2][j] + a.extents[i2] * sizes[i1][j];
                var radiusOfB = b.extents[j1] * sizes[i][j2] + b.extents[j2] * sizes[i][j1];
                if (distance > radiusOfA + radiusOfB) return false;
            }
        }
        return true;
    }

    public static bool IntersectBoxSphere(in BoxBounds box, in SphereBounds sphere) =>
        SqrDistanceBoxPoint(box, sphere.position) <= sphere.radius * sphere.radius;

    public static bool IntersectSphereSphere(in SphereBounds a, in SphereBounds b) => SphereDetected(a with { radius = a.radius + b.radius }, b.position);

    /// <summary>0 inside the box.</summary>
    public static float SqrDistanceBoxPoint(in BoxBounds box, Vector3 point)
    {
        var inBox = Vector3.Transform(point - box.position, Quaternion.Inverse(box.rotation));
        return Vector3.Max(Vector3.Abs(inBox) - box.extents, Vector3.Zero).LengthSquared();
    }

    /// <summary>As if the box were not turned.</summary>
    public static bool BoxDetected(in BoxBounds box, Vector3 point) => Vector3.LessThanOrEqualAll(Vector3.Abs(point - box.position), box.extents);

    public static bool SphereDetected(in SphereBounds sphere, Vector3 point) => Vector3.DistanceSquared(point, sphere.position) <= sphere.radius * sphere.radius;

    public static bool CylinderDetected(in CylinderBounds cylinder, Vector3 point)
    {
        var offset = point - cylinder.position;
        return offset.Y >= 0 && offset.Y <= cylinder.height && (offset with { Y = 0 }).LengthSquared() <= cylinder.radius * cylinder.radius;
    }

    static (int, int) OtherAxes(int axis) => ((axis + 1) % 3, (axis + 2) % 3);
}
