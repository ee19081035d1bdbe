/*
 * Keeps a turned box in world space and answers rays and collision queries from it. PlaceShape
 * derives the cached place, extents and rotations from the transform, and Raycast and AddSolids
 * work from these, so it must have run before them. Raycast turns the ray into the space of the
 * box, where its sides are upright.
 */
using System.Numerics;

namespace Tavrin.Engine;

public sealed class BoxCollider : Collider
{
    Vector3 place;
    Vector3 halfExtents;
    Quaternion rotation;
    /// <summary>Turns into the space of the box.</summary>
    Matrix4x4 toBox;

    [Saved]
    public Vector3 Center
    {
        get;
        set { field = value; Change(); }
    }

    [Saved]
    public Vector3 Size
    {
        get;
        set { field = value; Change(); }
    } = Vector3.One;

    private protected override Bounds PlaceShape()
    {
        place = Transform.TransformPoint(Center);
        rotation = Transform.Rotation;
        toBox = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(rotation));
        // A mirroring scale must not make these negative, or enter and exit would change places in
        // Raycast.
        halfExtents = Vector3.Abs(Size * Transform.WorldScale) / 2;
        return Solid.Box(place, halfExtents, rotation).Bounds;
    }

    internal override bool Raycast(Vector3 origin, Vector3 direction, float max, out float distance, out Vector3 normal)
    {
        var from = Vector3.TransformNormal(origin - place, toBox);
        var way = Vector3.TransformNormal(direction, toBox);
        var inverse = new Vector3(BoxRay.Invert(way.X), BoxRay.Invert(way.Y), BoxRay.Invert(way.Z));
        var middle = -from * inverse;
        var reach = halfExtents * Vector3.Abs(inverse);
        var enter = middle - reach;
        var exit = middle + reach;
        // The last side entered counts: from X -5 along +X with half extent 1, enter.X is 5 - 1 =
        // 4 and exit.X is 6.
        distance = MathF.Max(enter.X, MathF.Max(enter.Y, enter.Z));
        normal = default;
        // A ray that starts inside the box or on its surface does not hit it.
        if (distance <= 0 || distance > MathF.Min(MathF.Min(exit.X, exit.Y), MathF.Min(exit.Z, max))) return false;
        var axis = distance == enter.X ? Vector3.UnitX : distance == enter.Y ? Vector3.UnitY : Vector3.UnitZ;
        normal = Vector3.Transform(Vector3.Dot(axis, way) > 0 ? -axis : axis, rotation);
        return true;
    }

    internal override void AddSolids(in BoxPath way, List<Solid> solids) => solids.Add(Solid.Box(place, halfExtents, rotation, this));
}
