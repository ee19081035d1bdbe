using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The way of an upright box through the world. Without a direction it is a region that stands still.</summary>
readonly record struct BoxPath(Vector3 Center, Vector3 HalfExtents, Vector3 Direction, float Length)
{
    public BoxPath(Bounds region) : this(region.Center, region.Extents, Vector3.Zero, 0) { }

    public BoxRay Ray => new(Center, Direction, HalfExtents);

    /// <summary>The way in another space; lengths still count in directions.</summary>
    public BoxPath Transform(in Matrix4x4 matrix) => new(
        Vector3.Transform(Center, matrix),
        new Bounds(-HalfExtents, HalfExtents).Transform(matrix with { M41 = 0, M42 = 0, M43 = 0 }).Extents,
        Vector3.TransformNormal(Direction, matrix),
        Length);
}
