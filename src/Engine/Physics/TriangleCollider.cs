/*
 * Lets rays and moving boxes meet a mesh through a search tree in the mesh's own space. PlaceShape
 * prepares the tree and the matrices; while the tree is null, both queries find nothing. Triangles
 * found go through InWorld, which gives their corners in world space.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The triangles of a mesh, met from the side to which (b − a) × (c − a) points.</summary>
public abstract class TriangleCollider : Collider
{
    MeshTree? triangles;
    Matrix4x4 toWorld;
    Matrix4x4 toMesh;
    bool isMirrored;

    private protected TriangleCollider() { }

    /// <summary>Whoever changes the triangles of a mesh sets it again.</summary>
    [Saved]
    public Mesh? Mesh
    {
        get;
        set { field = value; Change(); }
    }

    private protected override Bounds PlaceShape()
    {
        toWorld = Transform.LocalToWorld;
        // An odd number of flipped axes reverses the winding; InWorld swaps two corners to undo
        // that.
        isMirrored = toWorld.GetDeterminant() < 0;
        // A transform flattened to zero on an axis has no inverse, so it leaves no tree either.
        triangles = Mesh is { Triangles.Length: > 0 } mesh && Matrix4x4.Invert(toWorld, out toMesh) ? MeshTree.Of(mesh) : null;
        return triangles?.Bounds.Transform(toWorld) ?? new Bounds(toWorld.Translation, toWorld.Translation);
    }

    internal override bool Raycast(Vector3 origin, Vector3 direction, float max, out float distance, out Vector3 normal)
    {
        distance = max;
        normal = default;
        if (triangles == null) return false;
        // The direction is not normalized again, so distances hold in both spaces: at scale 2 it
        // is 0.5 long, and 10 times that is still 10 in the world.
        var item = triangles.Raycast(Vector3.Transform(origin, toMesh), Vector3.TransformNormal(direction, toMesh), ref distance);
        if (item < 0) return false;
        var (a, b, c) = InWorld(item);
        // The factor changes only the length: edges of 0.001 give a product near 0.01 instead of
        // 0.000001.
        normal = Maths.Normalize(Vector3.Cross((b - a) * 100, (c - a) * 100));
        return true;
    }

    internal override void AddSolids(in BoxPath way, List<Solid> solids)
    {
        if (triangles == null) return;
        var local = way.Transform(toMesh);
        var max = way.Length;
        var visitor = new TriangleList(this, solids);
        triangles.Cast(local.Ray, ref max, ref visitor);
    }

    (Vector3 A, Vector3 B, Vector3 C) InWorld(int item)
    {
        var corners = triangles!.Triangle(item);
        var (a, b, c) = (Vector3.Transform(corners[0], toWorld), Vector3.Transform(corners[1], toWorld), Vector3.Transform(corners[2], toWorld));
        // A mirrored mesh keeps its outside.
        return isMirrored ? (a, c, b) : (a, b, c);
    }

    struct TriangleList(TriangleCollider collider, List<Solid> solids) : IRayVisitor
    {
        public readonly void Meet(int item, ref float max)
        {
            var (a, b, c) = collider.InWorld(item);
            solids.Add(Solid.Triangle(a, b, c, collider));
        }
    }
}
