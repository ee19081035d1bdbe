namespace Tavrin.Engine;

/// <summary>A shape of triangles. A convex one, and one that a rigid body moves, is the solid body around its corners.</summary>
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
        if ((Convex || Body is { Simulated: not null }) && Mesh is { Vertices.Length: > 0 } mesh)
            solids.Add(Solid.Hull(mesh.Vertices, Transform.Position, Transform.Rotation, Transform.WorldScale, this));
        else base.AddSolids(way, solids);
    }
}
