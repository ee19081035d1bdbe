namespace Tavrin.Engine;

/// <summary>
/// Sound that arrives in pieces while it plays: mono, at the mixer's rate. One thread writes and another mixes, and neither waits.
/// It gathers a little before it begins, to ride out late pieces, and skips ahead rather than fall far behind.
/// </summary>
public sealed class SoundStream
{
    const int SamplesPerMillisecond = SoundMixer.Rate / 1000;
    const int LeastQueued = 60 * SamplesPerMillisecond, MostQueued = 200 * SamplesPerMillisecond;
    /// <summary>A power of two.</summary>
    const int Capacity = 1 << 15;

    readonly short[] ring = new short[Capacity];
    long written, played;
    bool isPlaying;

    /// <summary>What finds no room is dropped: then nobody is mixing.</summary>
    public void Write(ReadOnlySpan<short> samples)
    {
        if (written + samples.Length - Volatile.Read(ref played) > Capacity) return;
        for (var i = 0; i < samples.Length; i++) ring[(written + i) & (Capacity - 1)] = samples[i];
        Volatile.Write(ref written, written + samples.Length);
    }

    internal void AddTo(Span<float> stereo, float volume)
    {
        var end = Volatile.Read(ref written);
        var next = end - played > MostQueued ? end - LeastQueued : played;
        if (!isPlaying && end - next < LeastQueued) return;
        for (var i = 0; i < stereo.Length && next < end; i += 2, next++)
        {
            var sample = ring[next & (Capacity - 1)] * volume / 32768;
            stereo[i] += sample;
            stereo[i + 1] += sample;
        }
        isPlaying = next < end;
        Volatile.Write(ref played, next);
    }
}
