using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A corner of a UI triangle, in canvas units (world units).</summary>
public struct UiVertex
{
    public Vector3 Position;
    public Vector2 Uv;
    /// <summary>As <see cref="Color.ToRgba"/> gives it, group alpha included.</summary>
    public uint Color;
}

/// <summary>Triangles that are drawn at once, or a tree of renderers that takes its place in the UI.</summary>
public struct UiCommand
{
    public Texture? Texture;
    /// <summary>Null for plain textured triangles.</summary>
    public Material? Material;
    /// <summary>What lies outside is cut off, in canvas units; null for no limit.</summary>
    public Rect? Clip;
    public int FirstIndex;
    public int IndexCount;
    /// <summary>A particle system or 3D model, drawn here with fresh depth; then there are no triangles.</summary>
    public SceneObject? Model;
}

/// <summary>Everything that a canvas shows, in the order of drawing. The UI fills it once a frame, the window draws it.</summary>
public sealed class UiDrawList
{
    public UiVertex[] Vertices = new UiVertex[1024];
    public int VertexCount;
    public int[] Indices = new int[2048];
    public int IndexCount;
    public readonly List<UiCommand> Commands = [];

    public void Clear()
    {
        VertexCount = IndexCount = 0;
        Commands.Clear();
    }
}
