namespace Tavrin.Engine;

/// <summary>A picture that a camera draws into. Its pixels live with the window, not here.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height, [])
{
    /// <summary>Idle ones go after this time, since a window that changes its size asks for ever new ones.</summary>
    const int IdleFrames = 120;

    static readonly List<RenderTexture> spare = [];
    int idleSince;

    static RenderTexture() => Statics.OnReset(spare.Clear);

    /// <summary>From the pool: drawn with one sample a pixel, whatever the quality settings say.</summary>
    public bool IsTemporary { get; private init; }

    /// <summary>Its pixels are numbers, not colours, so edges are never smoothed.</summary>
    public bool HoldsNumbers { get; init; }

    /// <summary>One from the pool, with whatever was last drawn into it. <see cref="GiveBack"/> returns it.</summary>
    public static RenderTexture Take(int width, int height)
    {
        RenderTexture? found = null;
        for (var i = spare.Count - 1; i >= 0; i--)
        {
            var texture = spare[i];
            var fits = texture.Width == width && texture.Height == height;
            if (fits && found == null) found = texture;
            else if (!fits && Time.Frame - texture.idleSince > IdleFrames) texture.Free();
            else continue;
            spare.RemoveAt(i);
        }
        return found ?? new RenderTexture(width, height) { Name = "temporary", IsTemporary = true };
    }

    public void GiveBack()
    {
        idleSince = Time.Frame;
        if (!spare.Contains(this)) spare.Add(this);
    }

    /// <summary>What it shows, as a texture with pixels of its own. Black without a window.</summary>
    public Texture ReadPixels() =>
        Graphics.Device?.ReadPixels(this) ?? new Texture(Width, Height, new byte[Width * Height * 4]);

    /// <summary>Frees its memory in the window; it can be drawn into again.</summary>
    public void Free() => Graphics.Device?.Free(this);
}
