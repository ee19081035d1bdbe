/*
 * Passes a file's bytes through unchanged: Read copies all that is left in the reader into a new
 * array, Write puts it back.
 */
namespace Tavrin.Engine;

/// <summary>Texts and other bytes, as they are.</summary>
sealed class TextFormat(string extension) : AssetFormat<TextAsset>
{
    public override string Extension => extension;
    public override bool IsRaw => true;

    public override TextAsset Read(AssetReader reader) => new(reader.Rest().ToArray());

    public override void Write(AssetWriter writer, TextAsset asset) => writer.Rest(asset.Bytes);
}
