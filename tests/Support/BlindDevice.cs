/*
 * Stands in for the graphics device in tests: it draws nothing, but remembers which textures were
 * targets and tells the optional callbacks of renders and blits.
 */
using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>A window that shows nothing.</summary>
public sealed class BlindDevice : IGraphicsDevice
{
    public Action? OnRender { get; init; }
    public Action<Material>? OnBlit { get; init; }
    /// <summary>The pictures that were drawn into.</summary>
    public HashSet<RenderTexture> Targets { get; } = [];

    public void Render(Camera camera) => OnRender?.Invoke();
    public void Apply(ImageEffect effect, Camera camera) { }

    public void Blit(Texture? source, RenderTexture target, Material? material, int pass)
    {
        Targets.Add(target);
        // A blit without a material still counts its target but isn't reported.
        if (material != null) OnBlit?.Invoke(material);
    }

    public void DrawRenderers(IReadOnlyList<Renderer> renderers, Material material, int pass, RenderTexture target) => Targets.Add(target);
    /// <summary>
    /// One pixel of zero bytes, whatever the size of the texture.
    /// </summary>
    public Texture ReadPixels(RenderTexture texture) => new(1, 1, new byte[4]);
    public void Free(Texture texture) { }
}
