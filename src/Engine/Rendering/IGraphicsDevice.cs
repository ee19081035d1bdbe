namespace Tavrin.Engine;

/// <summary>What the window does for drawing that the game asks for directly.</summary>
public interface IGraphicsDevice
{
    void Render(Camera camera);

    /// <summary>Puts a camera's picture through an effect.</summary>
    void Apply(ImageEffect effect, Camera camera);

    /// <summary>Draws one pass of a material over the whole of a picture; no material copies the source.</summary>
    void Blit(Texture? source, RenderTexture target, Material? material, int pass);

    /// <summary>Draws renderers, as the current camera sees them, into a picture.</summary>
    void DrawRenderers(IReadOnlyList<Renderer> renderers, Material material, int pass, RenderTexture target);

    Texture ReadPixels(RenderTexture texture);

    void Free(Texture texture);
}
