/*
 * Stores a mesh as a run of arrays, followed by a flag and, where there is one, the simpler mesh
 * for the distance. That mesh has the same layout, so Read and Write call themselves for it, and a
 * chain of them ends with the first false flag.
 */
using System.Numerics;

namespace Tavrin.Engine;

public sealed class MeshFormat : AssetFormat<Mesh>
{
    public override string Extension => ".model";

    public override Mesh Read(AssetReader reader)
    {
        var mesh = new Mesh
        {
            Vertices = reader.Array<Vector3>(),
            Normals = reader.Array<Vector3>(),
            Colors = reader.Array<uint>(),
            Uvs = reader.Array<Vector2>(),
            Bones = reader.Array<byte>(),
            BoneNames = ReadNames(reader),
            Triangles = reader.Array<int>(),
        };
        // The cast catches negative indices in the same test: -1 becomes 4294967295, which is
        // beyond any vertex count.
        foreach (var index in mesh.Triangles)
            if ((uint)index >= mesh.Vertices.Length) throw new InvalidDataException($"A triangle names vertex {index} of {mesh.Vertices.Length}.");
        // Bounds are not in the file, so they are worked out from the vertices, for each far mesh
        // too.
        mesh.RecalculateBounds();
        if (!reader.Bool()) return mesh;
        mesh.FarFrom = reader.Float();
        mesh.Far = Read(reader);
        return mesh;
    }

    public override void Write(AssetWriter writer, Mesh mesh)
    {
        writer.Array<Vector3>(mesh.Vertices);
        writer.Array<Vector3>(mesh.Normals);
        writer.Array<uint>(mesh.Colors);
        writer.Array<Vector2>(mesh.Uvs);
        writer.Array<byte>(mesh.Bones);
        writer.Int(mesh.BoneNames.Length);
        foreach (var name in mesh.BoneNames) writer.Text(name);
        writer.Array<int>(mesh.Triangles);
        writer.Bool(mesh.Far != null);
        if (mesh.Far == null) return;
        writer.Float(mesh.FarFrom);
        Write(writer, mesh.Far);
    }

    static string[] ReadNames(AssetReader reader)
    {
        var names = new string[reader.Count()];
        for (var i = 0; i < names.Length; i++) names[i] = reader.Text() ?? "";
        return names;
    }
}
