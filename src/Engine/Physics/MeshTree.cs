using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tavrin.Engine;

/// <summary>The triangles of a mesh, ready for queries in the mesh's own space. All colliders of a mesh share one.</summary>
sealed class MeshTree
{
    static readonly ConditionalWeakTable<Mesh, MeshTree> trees = [];

    readonly BoxTree tree;
    /// <summary>Three a triangle, in the order of the tree.</summary>
    readonly Vector3[] corners;

    MeshTree(Mesh mesh)
    {
        var indices = mesh.Triangles;
        var boxes = new Bounds[indices.Length / 3];
        for (var i = 0; i < boxes.Length; i++)
        {
            var a = mesh.Vertices[indices[i * 3]];
            boxes[i] = new Bounds(a, a).With(mesh.Vertices[indices[i * 3 + 1]]).With(mesh.Vertices[indices[i * 3 + 2]]);
        }
        tree = new BoxTree(boxes, leafSize: 4);
        corners = new Vector3[boxes.Length * 3];
        for (var i = 0; i < corners.Length; i++) corners[i] = mesh.Vertices[indices[tree.Order[i / 3] * 3 + i % 3]];
    }

    public static MeshTree Of(Mesh mesh) => trees.GetValue(mesh, static mesh => new MeshTree(mesh));

    public Bounds Bounds => tree.Bounds;

    public ReadOnlySpan<Vector3> Triangle(int item) => corners.AsSpan(item * 3, 3);

    /// <summary>The nearest triangle that the ray meets from its front, −1 for none. Lengths count in directions.</summary>
    public int Raycast(Vector3 origin, Vector3 direction, ref float max)
    {
        var visitor = new NearestTriangle(corners, origin, direction);
        tree.Cast(new BoxRay(origin, direction), ref max, ref visitor);
        return visitor.Found;
    }

    public void Cast<T>(in BoxRay ray, ref float max, ref T visitor) where T : struct, IRayVisitor, allows ref struct => tree.Cast(ray, ref max, ref visitor);
}
