using System.Collections.Immutable;

namespace Tavrin.Engine;

/// <summary>Streams that are heard together, on both ears alike. Any thread may use it, and one mixes.</summary>
public sealed class StreamMixer
{
    ImmutableArray<SoundStream> streams = [];

    public float Volume { get; set; } = 1;

    public void Add(SoundStream stream) => ImmutableInterlocked.Update(ref streams, all => all.Add(stream));

    public void Remove(SoundStream stream) => ImmutableInterlocked.Update(ref streams, all => all.Remove(stream));

    /// <summary>Adds what is due to a buffer of samples, left and right in turn.</summary>
    public void AddTo(Span<float> stereo)
    {
        foreach (var stream in streams) stream.AddTo(stereo, Volume);
    }
}
