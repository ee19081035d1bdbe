namespace Tavrin.Engine;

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
