using System.Numerics;

namespace Tavrin.Engine;

public sealed class BoxCollider : Collider
{
    [Saved] public Vector3 Center { get; set; }

    [Saved] public Vector3 Size { get; set; } = Vector3.One;
}
