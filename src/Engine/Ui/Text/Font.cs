using System.Buffers.Binary;
using System.Globalization;
using StbTrueTypeSharp;

namespace Tavrin.Engine;

/// <summary>
/// One weight of a typeface: of the game's own, or of one that was loaded as an asset. Without the game's files, texts
/// are measured by rough widths and stay invisible, so that a machine without content runs the same panels.
/// </summary>
public sealed unsafe class Font : Asset
{
    /// <summary>Of a line, in parts of the font size.</summary>
    public const float Ascent = 0.98f, Descent = 0.22f, LineHeight = Ascent + Descent;

    const string RegularFile = "noto-sc.otf", BoldFile = "noto-sc-bold.otf";
    /// <summary>What the numbers of every whole font file add up to.</summary>
    const uint WholeSum = 0xB1B0AFBA;

    /// <summary>How many there are; 0 and 1 are the game's own.</summary>
    static int loaded = 1;

    /// <summary>By character; −1 is not measured yet.</summary>
    readonly float[] advances = new float[char.MaxValue + 1];
    readonly StbTrueType.stbtt_fontinfo? info;
    readonly float emScale;

    static Font() => Statics.OnReset(() => Regular = Bold = null!);

    /// <param name="file">A name in the content's folder of fonts, or a full path.</param>
    /// <param name="spare">Another one, for when that is missing or damaged.</param>
    public Font(string file, string? spare = null) : this(Read(file) ?? (spare == null ? null : Read(spare)))
    {
        if (info == null) EngineLog.Warning($"Texts stay invisible: there is no font {file}.");
    }

    /// <summary>From the bytes of a font's file.</summary>
    internal Font(byte[] bytes) : this(IsWhole(bytes) ? StbTrueType.CreateFont(bytes, 0) : throw new InvalidDataException("This is no font."))
    {
        Bytes = bytes;
    }

    Font(StbTrueType.stbtt_fontinfo? info)
    {
        Array.Fill(advances, -1);
        this.info = info;
        if (info != null) emScale = StbTrueType.stbtt_ScaleForMappingEmToPixels(info, 1);
    }

    public static Font Regular { get => field ??= new(RegularFile, BoldFile) { Number = 0 }; private set; }
    public static Font Bold { get => field ??= new(BoldFile, RegularFile) { Number = 1 }; private set; }

    /// <summary>Tells fonts apart in the texture of the text.</summary>
    internal int Number { get; private init; } = Interlocked.Increment(ref loaded);

    /// <summary>Empty for the game's own.</summary>
    internal ReadOnlyMemory<byte> Bytes { get; }

    /// <summary>Width of a character, in parts of the font size.</summary>
    public float Advance(int character)
    {
        if (character >= advances.Length) return Measure(character);
        ref var advance = ref advances[character];
        if (advance < 0) advance = Measure(character);
        return advance;
    }

    /// <summary>The picture of a character: its coverage from the top row down, and its lower left corner as seen from the baseline.</summary>
    public byte[] Draw(int character, float pixelSize, out int width, out int height, out int left, out int bottom, float shift = 0)
    {
        width = height = left = bottom = 0;
        if (info == null) return [];
        var scale = emScale * pixelSize;
        var glyph = GlyphOf(character);
        int x0, y0, x1, y1;
        StbTrueType.stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, scale, scale, shift, 0, &x0, &y0, &x1, &y1);
        width = x1 - x0;
        height = y1 - y0;
        left = x0;
        bottom = -y1;
        if (width <= 0 || height <= 0) return [];
        var coverage = new byte[width * height];
        fixed (byte* target = coverage) StbTrueType.stbtt_MakeGlyphBitmapSubpixel(info, target, width, height, width, scale, scale, shift, 0, glyph);
        return coverage;
    }

    /// <summary>Null for a file that is missing or damaged. The reader trusts what it reads, and would read on beyond the end.</summary>
    static StbTrueType.stbtt_fontinfo? Read(string file)
    {
        var path = System.IO.Path.Combine(Folders.Content, "Fonts", file);
        try
        {
            if (!File.Exists(path)) return null;
            var bytes = File.ReadAllBytes(path);
            if (IsWhole(bytes)) return StbTrueType.CreateFont(bytes, 0);
            EngineLog.Warning($"Font {path} is damaged.");
        }
        catch (Exception error)
        {
            EngineLog.Warning($"Font {path} cannot be read: {error.Message}");
        }
        return null;
    }

    static bool IsWhole(ReadOnlySpan<byte> bytes)
    {
        var sum = 0u;
        for (; bytes.Length >= sizeof(uint); bytes = bytes[sizeof(uint)..]) sum += BinaryPrimitives.ReadUInt32BigEndian(bytes);
        for (var i = 0; i < bytes.Length; i++) sum += (uint)bytes[i] << (24 - 8 * i);
        return sum == WholeSum;
    }

    /// <summary>A box for a letter or sign that the font lacks.</summary>
    int GlyphOf(int character)
    {
        var glyph = StbTrueType.stbtt_FindGlyphIndex(info, character);
        return glyph != 0 || IsInvisible(character) ? glyph : StbTrueType.stbtt_FindGlyphIndex(info, '□');
    }

    static bool IsInvisible(int character) => CharUnicodeInfo.GetUnicodeCategory(character)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.NonSpacingMark;

    float Measure(int character)
    {
        if (character < ' ') return 0;
        if (info == null) return character < 0x2E80 ? 0.55f : 1;
        int advance, bearing;
        StbTrueType.stbtt_GetGlyphHMetrics(info, GlyphOf(character), &advance, &bearing);
        return advance * emScale;
    }
}
