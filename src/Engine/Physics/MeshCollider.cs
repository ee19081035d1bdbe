namespace Tavrin.Engine;

/// <summary>A shape of triangles. A convex one is the solid body around its corners.</summary>
public sealed class MeshCollider : TriangleCollider
{
    [Saved]
    public bool Convex
    {
        get;
        set { field = value; Change(); }
    }

    internal override void AddSolids(in BoxPath way, List<Solid> solids)
    {
        if (Convex && Mesh is { Vertices.Length: > 0 } mesh) solids.Add(Solid.Hull(mesh.Vertices, Transform.Position, Transform.Rotation, Transform.WorldScale, this));
        else base.AddSolids(way, solids);
    }
}
