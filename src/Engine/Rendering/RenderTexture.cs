namespace Tavrin.Engine;

/// <summary>A picture that a camera draws into. Its pixels live with the window, not here.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height, [])
{
    static readonly List<RenderTexture> spare = [];

    static RenderTexture() => Statics.OnReset(spare.Clear);

    /// <summary>From the pool: drawn with one sample a pixel, whatever the quality settings say.</summary>
    public bool IsTemporary { get; private init; }

    /// <summary>One from the pool, with whatever was last drawn into it. <see cref="GiveBack"/> returns it.</summary>
    public static RenderTexture Take(int width, int height)
    {
        var index = spare.FindIndex(t => t.Width == width && t.Height == height);
        if (index < 0) return new RenderTexture(width, height) { Name = "temporary", IsTemporary = true };
        var texture = spare[index];
        spare.RemoveAt(index);
        return texture;
    }

    public void GiveBack()
    {
        if (!spare.Contains(this)) spare.Add(this);
    }

    /// <summary>What it shows, as a texture with pixels of its own. Black without a window.</summary>
    public Texture ReadPixels() =>
        Graphics.Device?.ReadPixels(this) ?? new Texture(Width, Height, new byte[Width * Height * 4]);

    /// <summary>Frees its memory in the window; it can be drawn into again.</summary>
    public void Free() => Graphics.Device?.Free(this);
}
