namespace Tavrin.Engine;

/// <summary>A picture of four bytes a pixel (red, green, blue, alpha), the bottom row first.</summary>
public class Texture(int width, int height, byte[] pixels) : Asset
{
    public static readonly Texture White = new(1, 1, [255, 255, 255, 255]) { Name = "white" };

    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;
    public byte[] Pixels { get; protected set; } = pixels;

    /// <summary>Between pixels the colours flow; off, they stand as squares.</summary>
    public bool IsSmooth { get; set; } = true;
    /// <summary>Beyond its edge it starts again; off, the edge goes on.</summary>
    public bool Repeats { get; set; }

    /// <summary>Grows with each change of the pixels, so that whoever draws knows to upload them again.</summary>
    public int Version { get; private set; }

    public void MarkChanged() => Version++;
}
