namespace Tavrin.Engine.Tests;

/// <summary>A window that shows nothing.</summary>
sealed class BlindDevice : IGraphicsDevice
{
    public void Render(Camera camera) { }
    public void Apply(ImageEffect effect, Camera camera) { }
    public void Blit(Texture? source, RenderTexture target, Material? material, int pass) { }
    public void DrawRenderers(IReadOnlyList<Renderer> renderers, Material material, int pass, RenderTexture target) { }
    public Texture ReadPixels(RenderTexture texture) => new(1, 1, new byte[4]);
    public void Free(Texture texture) { }
}
