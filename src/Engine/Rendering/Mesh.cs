using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Triangles with a colour for each corner. (b − a) × (c − a) points out of a triangle. What has been drawn or used by a
/// collider must not change any more: show another mesh instead.
/// </summary>
public sealed class Mesh : Asset
{
    /// <summary>In the space of the object, or of the vertex's bone where there are <see cref="Bones"/>.</summary>
    public Vector3[] Vertices { get; set; } = [];
    /// <summary>Empty, or one for each vertex. Without them the mesh is drawn flat, each triangle with its own.</summary>
    public Vector3[] Normals { get; set; } = [];
    /// <summary>Empty, or one for each vertex, as <see cref="Color.ToRgba"/> gives it.</summary>
    public uint[] Colors { get; set; } = [];
    /// <summary>Empty, or one for each vertex.</summary>
    public Vector2[] Uvs { get; set; } = [];
    /// <summary>Empty, or the bone of each vertex, an index into the renderer's bones.</summary>
    public byte[] Bones { get; set; } = [];
    /// <summary>The objects that the bone numbers mean, where the renderer does not say it itself.</summary>
    public string[] BoneNames { get; set; } = [];
    /// <summary>Three indices a triangle.</summary>
    public int[] Triangles { get; set; } = [];
    public Bounds Bounds { get; set; }

    /// <summary>A simpler mesh on the same bones, shown from <see cref="FarFrom"/> on. It may have one of its own.</summary>
    public Mesh? Far { get; set; }
    /// <summary>In metres, for a camera without zoom.</summary>
    public float FarFrom { get; set; }

    /// <summary>How far vertices lie from their bones at most.</summary>
    public float BoneReach => field > 0 ? field : field = FindReach();

    /// <summary>The level that is shown at a distance. One without triangles means that nothing is.</summary>
    public Mesh At(float metres) => Far != null && metres >= FarFrom ? Far.At(metres) : this;

    public void RecalculateBounds()
    {
        if (Vertices.Length == 0) return;
        var bounds = new Bounds(Vertices[0], Vertices[0]);
        foreach (var vertex in Vertices) bounds = bounds.With(vertex);
        Bounds = bounds;
    }

    float FindReach()
    {
        var reach = 0f;
        foreach (var vertex in Vertices) reach = MathF.Max(reach, vertex.LengthSquared());
        return MathF.Sqrt(reach);
    }
}
