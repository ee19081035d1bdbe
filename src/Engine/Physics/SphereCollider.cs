using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A ball. Below an uneven scale it takes the largest one.</summary>
public sealed class SphereCollider : Collider
{
    [Saved] public Vector3 Center { get; set; }

    [Saved] public float Radius { get; set; } = 0.5f;
}
