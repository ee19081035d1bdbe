using System.Numerics;

namespace Tavrin.Engine;

public sealed class BoxCollider : Collider
{
    Vector3 place;
    Vector3 halfExtents;
    Quaternion rotation;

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
        halfExtents = Vector3.Abs(Size * Transform.WorldScale) / 2;
        return Solid.Box(place, halfExtents, rotation).Bounds;
    }

    internal override bool Raycast(Vector3 origin, Vector3 direction, float max, out float distance, out Vector3 normal)
    {
        var back = Quaternion.Conjugate(rotation);
        var from = Vector3.Transform(origin - place, back);
        var way = Vector3.Transform(direction, back);
        distance = float.NegativeInfinity;
        normal = default;
        var exit = max;
        if (!Cut(from.X, way.X, halfExtents.X, Vector3.UnitX, ref distance, ref exit, ref normal)
            || !Cut(from.Y, way.Y, halfExtents.Y, Vector3.UnitY, ref distance, ref exit, ref normal)
            || !Cut(from.Z, way.Z, halfExtents.Z, Vector3.UnitZ, ref distance, ref exit, ref normal)
            || distance <= 0) return false;
        normal = Vector3.Transform(normal, rotation);
        return true;
    }

    /// <summary>Shortens the ray to what lies between two opposite sides.</summary>
    static bool Cut(float from, float way, float half, Vector3 axis, ref float enter, ref float exit, ref Vector3 normal)
    {
        if (MathF.Abs(way) < 1e-9f) return MathF.Abs(from) <= half;
        var near = (-half - from) / way;
        var far = (half - from) / way;
        if (near > far) (near, far) = (far, near);
        if (near > enter)
        {
            enter = near;
            normal = way > 0 ? -axis : axis;
        }
        exit = MathF.Min(exit, far);
        return enter <= exit;
    }

    internal override void AddSolids(in BoxPath way, List<Solid> solids) => solids.Add(Solid.Box(place, halfExtents, rotation, this));
}
