namespace Tavrin.Engine;

/// <summary>A sound. It knows its length even where nothing can be heard.</summary>
public sealed class AudioClip : Asset
{
    /// <summary>Whoever plays sound decodes with this, on any thread: compressed bytes to 16-bit samples.</summary>
    public static Func<ReadOnlyMemory<byte>, short[]?>? Decoder { get; set; }

    readonly ReadOnlyMemory<byte> encoded;
    Task? decoding;

    /// <summary>One of samples, the channels in turn.</summary>
    public AudioClip(short[] samples, int channels, int rate)
    {
        Samples = samples;
        Channels = channels;
        Rate = rate;
        Frames = samples.Length / channels;
    }

    /// <summary>One that is decoded when it is first played.</summary>
    public AudioClip(ReadOnlyMemory<byte> encoded, int channels, int rate, int frames)
    {
        this.encoded = encoded;
        Channels = channels;
        Rate = rate;
        Frames = frames;
    }

    /// <summary>The compressed form; empty for a clip of samples.</summary>
    public ReadOnlyMemory<byte> Encoded => encoded;
    public int Channels { get; }
    /// <summary>Samples a second of each channel.</summary>
    public int Rate { get; }
    /// <summary>Samples of each channel that are played. An encoder may have added more.</summary>
    public int Frames { get; }
    public float Length => (float)Frames / Rate;

    /// <summary>Null until a compressed clip is decoded.</summary>
    public short[]? Samples { get; private set; }

    /// <summary>Begins to decode the clip in the background, if that is still to be done.</summary>
    public void Prepare()
    {
        if (Samples != null || decoding != null || Decoder is not { } decode) return;
        decoding = Task.Run(() =>
        {
            Samples = decode(encoded) ?? [];
            if (Samples.Length == 0) EngineLog.Error($"The sound {this} is damaged.");
        });
    }
}
