using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>A mesh on the graphics card. It is drawn with copies from the instance buffer.</summary>
sealed unsafe class GpuMesh
{
    const int FirstInstanceAttribute = 5;

    static readonly Dictionary<MeshVertex, int> known = [];
    static readonly List<MeshVertex> vertices = [];
    static readonly List<int> indices = [];

    readonly uint vertexBuffer = Gl.NewBuffer();
    readonly uint indexBuffer = Gl.NewBuffer();
    bool isUploaded;

    public int IndexCount { get; private set; }

    /// <summary>
    /// One serves all meshes. The driver lays out an array anew once it has been changed a few times, and then compiles
    /// each vertex shader a second time; with one array that is over in the first frames.
    /// </summary>
    public static uint NewVertexArray()
    {
        var array = Gl.NewVertexArray();
        Gl.BindVertexArray(array);
        for (uint i = 0; i < FirstInstanceAttribute + 4; i++)
        {
            Gl.EnableVertexAttribArray(i);
            if (i >= FirstInstanceAttribute) Gl.VertexAttribDivisor(i, 1);
        }
        return array;
    }

    /// <summary>The vertex array must be bound.</summary>
    public void Draw(Mesh mesh, InstanceBuffer instances, int firstInstance, int count)
    {
        Gl.BindBuffer(Gl.ArrayBuffer, vertexBuffer);
        Gl.BindBuffer(Gl.ElementBuffer, indexBuffer);
        if (!isUploaded) Upload(mesh);
        var size = sizeof(MeshVertex);
        Gl.VertexAttribPointer(0, 3, Gl.Float, 0, size, 0);
        Gl.VertexAttribPointer(1, 4, Gl.Byte, 1, size, 12);
        Gl.VertexAttribPointer(2, 4, Gl.UnsignedByte, 1, size, 16);
        Gl.VertexAttribPointer(3, 2, Gl.Float, 0, size, 20);
        Gl.VertexAttribPointer(4, 4, Gl.UnsignedByte, 0, size, 28);
        instances.Bind();
        var offset = (nint)firstInstance * sizeof(Instance);
        for (uint i = 0; i < 4; i++)
            Gl.VertexAttribPointer(FirstInstanceAttribute + i, 4, Gl.Float, 0, sizeof(Instance), offset + (nint)i * 16);
        Gl.DrawElementsInstanced(Gl.Triangles, IndexCount, Gl.UnsignedInt, 0, count);
    }

    public void Free()
    {
        fixed (uint* buffer = &vertexBuffer) Gl.DeleteBuffers(1, buffer);
        fixed (uint* buffer = &indexBuffer) Gl.DeleteBuffers(1, buffer);
    }

    void Upload(Mesh mesh)
    {
        isUploaded = true;
        Build(mesh);
        IndexCount = indices.Count;
        fixed (MeshVertex* start = CollectionsMarshal.AsSpan(vertices))
            Gl.BufferData(Gl.ArrayBuffer, vertices.Count * sizeof(MeshVertex), start, Gl.StaticDraw);
        fixed (int* start = CollectionsMarshal.AsSpan(indices))
            Gl.BufferData(Gl.ElementBuffer, indices.Count * sizeof(int), start, Gl.StaticDraw);
    }

    /// <summary>Corners that agree in everything are shared; where the mesh has no normals, each triangle gets its own.</summary>
    static void Build(Mesh mesh)
    {
        known.Clear();
        vertices.Clear();
        indices.Clear();
        var triangles = mesh.Triangles;
        for (var i = 0; i + 2 < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            var flat = Maths.Normalize(Vector3.Cross(mesh.Vertices[b] - mesh.Vertices[a], mesh.Vertices[c] - mesh.Vertices[a]));
            Add(mesh, a, flat);
            Add(mesh, b, flat);
            Add(mesh, c, flat);
        }
    }

    static void Add(Mesh mesh, int i, Vector3 flat)
    {
        var vertex = new MeshVertex
        {
            Position = mesh.Vertices[i],
            Normal = MeshVertex.PackNormal(mesh.Normals.Length > i ? mesh.Normals[i] : flat),
            Color = mesh.Colors.Length > i ? mesh.Colors[i] : uint.MaxValue,
            Uv = mesh.Uvs.Length > i ? mesh.Uvs[i] : Vector2.Zero,
            Bone = mesh.Bones.Length > i ? mesh.Bones[i] : 0u,
        };
        ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(known, vertex, out var exists);
        if (!exists)
        {
            index = vertices.Count;
            vertices.Add(vertex);
        }
        indices.Add(index);
    }
}
