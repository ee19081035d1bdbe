/*
 * Gathers vertices and indices in growing arrays and sends them to buffers of its own on the
 * graphics card. A round goes Clear, then Add with AddTriangle or AddQuad, then Upload, then Draw
 * for ranges of indices. The Upload with parameters sends the caller's data instead and leaves the
 * gathered arrays alone. After Free the object can't draw any more.
 */
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Loose triangles that are made anew each frame: particles, lines, trails, widgets.</summary>
sealed unsafe class SheetBuffer
{
    readonly uint vertexArray = Gl.NewVertexArray();
    readonly uint vertexBuffer = Gl.NewBuffer();
    readonly uint indexBuffer = Gl.NewBuffer();
    UiVertex[] vertices = new UiVertex[1024];
    int[] indices = new int[2048];
    bool isSet;

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    /// <summary>For whoever fills it: what it was filled with last.</summary>
    public int Version { get; set; } = -1;

    /// <summary>
    /// Keeps the arrays at their size for the next round, and what was uploaded stays until the
    /// next Upload.
    /// </summary>
    public void Clear() => VertexCount = IndexCount = 0;

    public int Add(in UiVertex vertex)
    {
        if (VertexCount == vertices.Length) Array.Resize(ref vertices, VertexCount * 2);
        vertices[VertexCount] = vertex;
        return VertexCount++;
    }

    public void AddTriangle(int a, int b, int c)
    {
        // Doubling once is enough for three more: at 2046 of 2048 the array grows to 4096.
        if (IndexCount + 3 > indices.Length) Array.Resize(ref indices, indices.Length * 2);
        indices[IndexCount++] = a;
        indices[IndexCount++] = b;
        indices[IndexCount++] = c;
    }

    public void AddQuad(int a, int b, int c, int d)
    {
        // The corners must go around the edge in order, as both triangles share the diagonal from
        // a to c.
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    public void Upload() => Upload(vertices.AsSpan(0, VertexCount), indices.AsSpan(0, IndexCount));

    public void Upload(ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<int> indices)
    {
        Gl.BindVertexArray(vertexArray);
        Gl.BindBuffer(Gl.ArrayBuffer, vertexBuffer);
        // The vertex array remembers this binding, so it has to be bound first.
        Gl.BindBuffer(Gl.ElementBuffer, indexBuffer);
        fixed (UiVertex* start = vertices) Gl.BufferData(Gl.ArrayBuffer, vertices.Length * sizeof(UiVertex), start, Gl.StreamDraw);
        fixed (int* start = indices) Gl.BufferData(Gl.ElementBuffer, indices.Length * sizeof(int), start, Gl.StreamDraw);
        // The layout is remembered along with the buffer's name, and BufferData only changes the
        // contents, so setting it once will do.
        if (isSet) return;
        isSet = true;
        Gl.VertexAttribPointer(0, 3, Gl.Float, 0, sizeof(UiVertex), Marshal.OffsetOf<UiVertex>(nameof(UiVertex.Position)));
        Gl.VertexAttribPointer(1, 2, Gl.Float, 0, sizeof(UiVertex), Marshal.OffsetOf<UiVertex>(nameof(UiVertex.Uv)));
        // Four bytes, scaled from 0–255 to 0–1 for the shader.
        Gl.VertexAttribPointer(2, 4, Gl.UnsignedByte, 1, sizeof(UiVertex), Marshal.OffsetOf<UiVertex>(nameof(UiVertex.Color)));
        Gl.VertexAttribPointer(3, 2, Gl.Float, 0, sizeof(UiVertex), Marshal.OffsetOf<UiVertex>(nameof(UiVertex.Uv2)));
        for (uint i = 0; i < 4; i++) Gl.EnableVertexAttribArray(i);
    }

    public void Draw(int firstIndex, int count)
    {
        Gl.BindVertexArray(vertexArray);
        // OpenGL wants the offset in bytes: index 300 starts at 1200.
        Gl.DrawElements(Gl.Triangles, count, Gl.UnsignedInt, (nint)firstIndex * sizeof(int));
    }

    public void Free()
    {
        var array = vertexArray;
        var buffers = stackalloc uint[] { vertexBuffer, indexBuffer };
        Gl.DeleteVertexArrays(1, &array);
        Gl.DeleteBuffers(2, buffers);
    }
}
