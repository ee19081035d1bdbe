using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A position with a rotation: of a building in the world, of a point in a building, of goods around a point.</summary>
public readonly record struct Placement(Vector3 Position, Quaternion Rotation)
{
    /// <summary>Pitch, yaw and roll.</summary>
    public Vector3 Euler => Maths.ToEuler(Rotation);

    public static Placement FromEuler(Vector3 position, Vector3 euler) => new(position, Maths.Euler(euler));

    /// <summary>Where an object stands in the world.</summary>
    public static Placement Of(Transform transform) => new(transform.Position, transform.Rotation);

    /// <summary>Where the children of a layout stand in it, in their order.</summary>
    public static List<Placement> OfChildren(SceneObject layout) =>
        [.. layout.Transform.Children.Select(static child => new Placement(child.LocalPosition, child.LocalRotation))];

    /// <summary>Takes what is given in this frame into the frame around it.</summary>
    public Placement Apply(Placement local) => new(Position + Vector3.Transform(local.Position, Rotation), Rotation * local.Rotation);
}
