namespace Tavrin.Engine;

/// <summary>Beside a camera: works on its picture after it has drawn.</summary>
public abstract class ImageEffect : Component
{
    /// <summary>Draws <paramref name="source"/>, changed, into <paramref name="target"/>.</summary>
    protected internal abstract void OnImage(RenderTexture source, RenderTexture target);
}
