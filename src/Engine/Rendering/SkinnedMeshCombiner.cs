/*
 * Joins the meshes of several skinned renderers into one by laying vertices and triangles end to
 * end and renumbering bones and corners to match. Combine gathers a common bone list and, for each
 * mesh, a table from old bone numbers to new. CombineLevels then builds the near mesh and calls
 * itself for the farther levels, while CombineLevel does the copying.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Makes one skinned mesh of several on the same skeleton, so that one draw call shows them all.</summary>
public static class SkinnedMeshCombiner
{
    /// <summary>Gives a renderer the meshes of others, with their far levels. It keeps its own material.</summary>
    public static void Combine(IReadOnlyList<SkinnedMeshRenderer> parts, SkinnedMeshRenderer whole)
    {
        // Bones is read as it stands, without the search by name, so each part's must be filled
        // beforehand.
        var bones = parts.SelectMany(static part => part.Bones).Distinct().ToArray();
        var pieces = parts.Where(static part => part.Mesh != null).Select(part => new Piece(part.Mesh!, NumbersAmong(bones, part.Bones))).ToList();
        whole.Mesh = CombineLevels(pieces);
        // Must come after the mesh, whose setter empties Bones when it replaces another.
        whole.Bones = bones;
    }

    /// <param name="BoneNumbers">For each bone number of the mesh, that in the combined one.</param>
    readonly record struct Piece(Mesh Mesh, byte[] BoneNumbers);

    /// <summary>
    /// Among bones A, B, C, a part that lists C, A gets 2, 0.
    /// </summary>
    static byte[] NumbersAmong(Transform[] all, Transform[] some) => Array.ConvertAll(some, bone => (byte)Array.IndexOf(all, bone));

    static Mesh CombineLevels(List<Piece> pieces)
    {
        var mesh = CombineLevel(pieces);
        // Min skips nulls, so it gives null and ends the recursion once no piece has a Far mesh.
        // Pieces that switch at 20 and 35 metres make a whole that switches at 20.
        if (pieces.Min(static piece => piece.Mesh.Far == null ? (float?)null : piece.Mesh.FarFrom) is not { } metres) return mesh;
        mesh.FarFrom = metres;
        mesh.Far = CombineLevels(pieces.ConvertAll(piece => piece with { Mesh = piece.Mesh.At(metres) }));
        return mesh;
    }

    static Mesh CombineLevel(List<Piece> pieces)
    {
        var count = pieces.Sum(static piece => piece.Mesh.Vertices.Length);
        var hasNormals = pieces.TrueForAll(static piece => piece.Mesh.Normals.Length == piece.Mesh.Vertices.Length);
        var whole = new Mesh
        {
            Vertices = new Vector3[count],
            Normals = new Vector3[hasNormals ? count : 0],
            Colors = new uint[count],
            Bones = new byte[count],
            Triangles = new int[pieces.Sum(static piece => piece.Mesh.Triangles.Length)],
        };
        Array.Fill(whole.Colors, Color.White.ToRgba());
        var first = 0;
        var corners = 0;
        foreach (var (mesh, boneNumbers) in pieces)
        {
            mesh.Vertices.CopyTo(whole.Vertices, first);
            mesh.Colors.CopyTo(whole.Colors, first);
            if (hasNormals) mesh.Normals.CopyTo(whole.Normals, first);
            // A number beyond the part's bone list falls back to bone 0.
            for (var i = 0; i < mesh.Bones.Length; i++) whole.Bones[first + i] = mesh.Bones[i] < boneNumbers.Length ? boneNumbers[mesh.Bones[i]] : default;
            // Corners count from their own mesh's first vertex: behind 100 copied vertices, corner
            // 2 becomes 102.
            foreach (var corner in mesh.Triangles) whole.Triangles[corners++] = first + corner;
            first += mesh.Vertices.Length;
        }
        whole.RecalculateBounds();
        return whole;
    }
}
