namespace Tavrin.Engine;

/// <summary>A picture of four bytes a pixel (red, green, blue, alpha), the bottom row first.</summary>
public class Texture(int width, int height, byte[] pixels) : Asset
{
    Func<byte[]>? unpack;

    /// <summary>One whose pixels are unpacked when somebody looks at them.</summary>
    public Texture(int width, int height, Func<byte[]> unpack) : this(width, height, []) => this.unpack = unpack;

    public static readonly Texture White = new(1, 1, [255, 255, 255, 255]) { Name = "white" };

    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;

    public byte[] Pixels
    {
        get
        {
            if (unpack != null) (field, unpack) = (unpack(), null);
            return field;
        }
        protected set;
    } = pixels;

    /// <summary>Between pixels the colours flow; off, they stand as squares.</summary>
    public bool IsSmooth { get; set; } = true;
    /// <summary>Beyond its edge it starts again; off, the edge goes on.</summary>
    public bool Repeats { get; set; }

    /// <summary>Grows with each change of the pixels, so that whoever draws knows to upload them again.</summary>
    public int Version { get; private set; }

    public void MarkChanged() => Version++;

    /// <summary>For whoever has uploaded them: the graphics card keeps its own. Textures that code made may change, and keep theirs.</summary>
    public void ForgetPixels()
    {
        if (Path != "") Pixels = [];
    }
}
