using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Render;

/// <summary>Requests are only kept where there is a device.</summary>
sealed class NoWindow : IGraphicsDevice
{
    /// <summary>What the next frame asks to be drawn.</summary>
    public static DrawRequest[] Draw()
    {
        Graphics.ClearRequests();
        GameWorld.RunFrames(1);
        return Graphics.Requests.ToArray();
    }

    public void Render(Camera camera) { }

    public void Apply(ImageEffect effect, Camera camera) { }

    public void Blit(Texture? source, RenderTexture target, Material? material, int pass) { }

    public void DrawRenderers(IReadOnlyList<Renderer> renderers, Material material, int pass, RenderTexture target) { }

    public Texture ReadPixels(RenderTexture texture) => Texture.White;

    public void Free(Texture texture) { }
}
