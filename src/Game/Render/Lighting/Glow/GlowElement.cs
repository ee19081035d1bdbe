using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>One glowing thing.</summary>
public sealed class GlowElement
{
    public eGlowOptType optType;
    /// <summary>The caller's key for a list of renderers; −1 for an object.</summary>
    public int instID;
    public SceneObject? go;
    public List<Renderer> renderers = null!;
    /// <summary>It glows even while it is hidden.</summary>
    public bool ignoreActive;
}
