using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>Everything that a canvas shows, in the order of drawing. The UI fills it once a frame, the window draws it.</summary>
public sealed class UiDrawList
{
    public UiVertex[] Vertices = new UiVertex[1024];
    public int VertexCount;
    public int[] Indices = new int[2048];
    public int IndexCount;
    public readonly List<UiCommand> Commands = [];

    /// <summary>Grows with each change; at the same version, what was uploaded is still right.</summary>
    public int Version { get; internal set; }

    public void Clear()
    {
        VertexCount = IndexCount = 0;
        Commands.Clear();
    }

    internal Span<UiVertex> TakeVertices(int count)
    {
        if (VertexCount + count > Vertices.Length) Array.Resize(ref Vertices, Math.Max(VertexCount + count, Vertices.Length * 2));
        VertexCount += count;
        return Vertices.AsSpan(VertexCount - count, count);
    }

    internal void Add(SceneObject model, Rect? clip) => Commands.Add(new UiCommand { Model = model, Clip = clip, FirstIndex = IndexCount });

    /// <summary>The triangles that follow are drawn with these, together with those before if they are too.</summary>
    internal void Begin(Texture texture, Material? material)
    {
        if (Commands.Count > 0 && Commands[^1] is { Model: null } last && last.Texture == texture && last.Material == material) return;
        Commands.Add(new UiCommand { Texture = texture, Material = material, FirstIndex = IndexCount });
    }

    internal void AddTriangles(ReadOnlySpan<int> corners, int firstVertex)
    {
        while (IndexCount + corners.Length > Indices.Length) Array.Resize(ref Indices, Indices.Length * 2);
        var target = Indices.AsSpan(IndexCount);
        for (var i = 0; i < corners.Length; i++) target[i] = corners[i] + firstVertex;
        IndexCount += corners.Length;
    }

    internal void AddTriangle(int a, int b, int c) => AddTriangles([a, b, c], 0);

    internal void End()
    {
        ref var command = ref CollectionsMarshal.AsSpan(Commands)[^1];
        command.IndexCount = IndexCount - command.FirstIndex;
        if (command.IndexCount == 0) Commands.RemoveAt(Commands.Count - 1);
    }
}
