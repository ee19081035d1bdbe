namespace Tavrin.Engine;

/// <summary>The triangles of a mesh, met from their front. A convex one is the solid body around its corners.</summary>
public sealed class MeshCollider : Collider
{
    [Saved] public Mesh? Mesh { get; set; }

    [Saved] public bool Convex { get; set; }
}
