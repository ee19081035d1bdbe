using System.Numerics;

namespace Tavrin.Engine;

public sealed class CapsuleCollider : Collider
{
    [Saved] public Vector3 Center { get; set; }

    [Saved] public float Radius { get; set; } = 0.5f;

    /// <summary>With both round ends.</summary>
    [Saved] public float Height { get; set; } = 2;

    [Saved] public EAxis Axis { get; set; } = EAxis.Y;
}
