/*
 * Stores three numbers and then the encoded sound, which has no length of its own and therefore
 * must come last.
 */
namespace Tavrin.Engine;

/// <summary>Sounds stay compressed until they are played.</summary>
public sealed class SoundFormat : AssetFormat<AudioClip>
{
    public override string Extension => ".ogg";

    public override AudioClip Read(AssetReader reader)
    {
        var (channels, rate, frames) = (reader.Int(), reader.Int(), reader.Int());
        // Zero frames pass, so an empty sound is allowed.
        if (channels is < 1 or > 8 || rate <= 0 || frames < 0) throw new InvalidDataException("This is no sound.");
        // Copied, so the clip does not depend on the reader's bytes.
        return new AudioClip(reader.Rest().ToArray(), channels, rate, frames);
    }

    public override void Write(AssetWriter writer, AudioClip clip)
    {
        writer.Int(clip.Channels);
        writer.Int(clip.Rate);
        writer.Int(clip.Frames);
        writer.Rest(clip.Encoded.Span);
    }
}
