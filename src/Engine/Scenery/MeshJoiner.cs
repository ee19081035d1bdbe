using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Joins loose triangles and whole meshes into one mesh of plain colours.</summary>
public sealed class MeshJoiner
{
    [ThreadStatic] static MeshJoiner? scratch;

    readonly List<Vector3> vertices = [];
    readonly List<uint> colors = [];
    readonly List<int> triangles = [];

    /// <summary>An empty one that has its room from earlier meshes, for those that are made in mid-game. It is the caller's until the next call.</summary>
    public static MeshJoiner Borrow()
    {
        scratch ??= new MeshJoiner();
        scratch.vertices.Clear();
        scratch.colors.Clear();
        scratch.triangles.Clear();
        return scratch;
    }

    /// <summary>It is seen from the side to which (b − a) × (c − a) points.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, uint color)
    {
        triangles.AddRange(vertices.Count, vertices.Count + 1, vertices.Count + 2);
        vertices.AddRange(a, b, c);
        colors.AddRange(color, color, color);
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint color)
    {
        Triangle(a, b, c, color);
        Triangle(a, c, d, color);
    }

    /// <param name="place">Must not mirror.</param>
    public void Add(Mesh mesh, in Matrix4x4 place)
    {
        foreach (var index in mesh.Triangles) triangles.Add(vertices.Count + index);
        foreach (var vertex in mesh.Vertices) vertices.Add(Vector3.Transform(vertex, place));
        colors.AddRange(mesh.Colors);
    }

    /// <summary>Leaves out the triangles that face straight down, for things that stand on the ground and are only seen from afar.</summary>
    public void RemoveUndersides()
    {
        var kept = 0;
        for (var i = 0; i < triangles.Count; i += 3)
        {
            var first = vertices[triangles[i]];
            var normal = Maths.Normalize(Vector3.Cross(vertices[triangles[i + 1]] - first, vertices[triangles[i + 2]] - first));
            if (normal.Y < -0.99f) continue;
            for (var corner = 0; corner < 3; corner++) triangles[kept++] = triangles[i + corner];
        }
        triangles.RemoveRange(kept, triangles.Count - kept);
    }

    public Mesh ToMesh()
    {
        var mesh = new Mesh { Vertices = [.. vertices], Colors = [.. colors], Triangles = [.. triangles] };
        mesh.RecalculateBounds();
        return mesh;
    }
}
