/*
 * Builds a widget's triangles in two arrays, vertices and indices, that grow by doubling. Clear
 * only resets the counts, so a mesh that is refilled reuses its arrays. Indices count from the
 * mesh's own first vertex, and UiPainter adds an offset when it copies the mesh among others.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The triangles of one widget, in the space of its rectangle.</summary>
public sealed class UiMesh
{
    UiVertex[] vertices = [];
    int[] indices = [];
    int indexCount;

    public int VertexCount { get; private set; }

    /// <summary>For steps that change a finished mesh.</summary>
    public Span<UiVertex> Vertices => vertices.AsSpan(0, VertexCount);

    /// <summary>
    /// Growing replaces the array, so a span taken before more triangles are added may show the old
    /// one.
    /// </summary>
    public Span<int> Indices => indices.AsSpan(0, indexCount);

    public void Clear() => VertexCount = indexCount = 0;

    /// <summary>Returns its index.</summary>
    public int AddVertex(Vector2 position, Vector2 uv, Color color) => AddVertex(position, uv, color.ToRgba());

    public int AddVertex(Vector2 position, Vector2 uv, uint color)
    {
        if (VertexCount == vertices.Length) Array.Resize(ref vertices, Math.Max(4, VertexCount * 2));
        vertices[VertexCount] = new UiVertex { Position = new(position, 0), Uv = uv, Color = color };
        return VertexCount++;
    }

    public void AddTriangle(int a, int b, int c)
    {
        // Lengths run 6, 12, 24, so doubling leaves room for three more.
        if (indexCount + 3 > indices.Length) Array.Resize(ref indices, Math.Max(6, indexCount * 2));
        indices[indexCount++] = a;
        indices[indexCount++] = b;
        indices[indexCount++] = c;
    }

    public void AddQuad(Rect area, Rect uv, Color color) => AddQuad(area, uv, color.ToRgba());

    public void AddQuad(Rect area, Rect uv, uint color)
    {
        var first = AddVertex(area.Min, uv.Min, color);
        AddVertex(new(area.X, area.Max.Y), new(uv.X, uv.Max.Y), color);
        AddVertex(area.Max, uv.Max, color);
        AddVertex(new(area.Max.X, area.Y), new(uv.Max.X, uv.Y), color);
        // Both triangles share the diagonal from Min to Max and turn the same way.
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }
}
