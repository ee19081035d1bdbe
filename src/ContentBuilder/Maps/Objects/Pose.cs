using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Where something stands, how it is turned, and its size.</summary>
readonly record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public Matrix4x4 Matrix => Maths.Matrix(Position, Rotation, Scale);

    public static Pose Of(Matrix4x4 place) => new(place.Translation, Maths.LookRotation(place.Z.AsVector3(), place.Y.AsVector3()), Vector3.One);

    /// <summary>Its twin, turned by half about the origin.</summary>
    public Pose Turned() => this with { Position = Position * new Vector3(-1, 1, -1), Rotation = Maths.Euler(0, 180, 0) * Rotation };

    /// <summary>Its twin across x = 0. The thing itself is turned, not mirrored.</summary>
    public Pose Mirrored() => this with { Position = Position * new Vector3(-1, 1, 1), Rotation = Rotation with { Y = -Rotation.Y, Z = -Rotation.Z } };
}
