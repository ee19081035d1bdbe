using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Where a ray or a moving shape met a collider. The default value is no hit.</summary>
/// <param name="Normal">Points out of the surface.</param>
/// <param name="Distance">From the start of the query; 0 for what a box touched there.</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public bool IsEmpty => Collider == null;

    public SceneObject SceneObject => Collider.SceneObject;
}
