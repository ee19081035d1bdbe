/*
 * Keeps a font file byte for byte, with no fields around it, under whichever extension the
 * constructor is given.
 */
namespace Tavrin.Engine;

/// <summary>Fonts, as their files are.</summary>
sealed class FontFormat(string extension) : AssetFormat<Font>
{
    public override string Extension => extension;
    public override bool IsRaw => true;

    public override Font Read(AssetReader reader) => new(reader.Rest().ToArray());

    public override void Write(AssetWriter writer, Font font) => writer.Rest(font.Bytes.Span);
}
