namespace Tavrin.Engine;

/// <summary>
/// Adds up to 64 voices to one stereo stream. <see cref="Mix(Span{float})"/> runs on the thread of the sound device, never
/// waits and never allocates; the rest belongs to the main thread.
/// </summary>
public static class SoundMixer
{
    public const int Rate = 48000;
    const int MaxVoices = 64;
    /// <summary>A voice takes another's place only when it is this much louder, so that two do not take turns.</summary>
    const float LouderToReplace = 1.25f;

    static readonly VoicePlace[] places = [.. Enumerable.Range(0, MaxVoices).Select(static _ => new VoicePlace())];
    static LowPass left, right;
    static Limiter limiter;

    static SoundMixer() => Statics.OnReset(() =>
    {
        for (var i = 0; i < MaxVoices; i++) places[i] = new VoicePlace();
        LowPassCutoff = 0;
        limiter = default;
        Streams = new();
    });

    /// <summary>Somebody calls <see cref="Mix(Span{float})"/>. Without that, sounds only run out their time.</summary>
    public static bool IsHeard { get; set; }

    /// <summary>Heard beside the voices, and past the low-pass: what other players say.</summary>
    public static StreamMixer Streams { get; private set; } = new();

    /// <summary>Cut-off of the low-pass over everything in hertz, 0 when it is off, and its resonance.</summary>
    internal static float LowPassCutoff { get; set; }
    internal static float LowPassResonance { get; set; } = 1;

    /// <summary>Gives a voice a free place, or that of the faintest one if it is louder itself. Without a place it runs on unheard.</summary>
    internal static void Add(Voice voice)
    {
        if (!IsHeard) return;
        var best = places[0];
        foreach (var place in places)
            if (WeightIn(place) < WeightIn(best)) best = place;
        if (best.Voice is { } other)
        {
            if (voice.Weight <= other.Weight * LouderToReplace) return;
            other.IsMixed = false;
        }
        voice.IsMixed = true;
        best.Voice = voice;

        static float WeightIn(VoicePlace place) => place.Voice?.Weight ?? -1;
    }

    internal static void Remove(Voice voice)
    {
        foreach (var place in places)
            if (place.Voice == voice) place.Voice = null;
    }

    /// <summary>Fills a buffer with samples from −1 to 1, left and right in turn.</summary>
    public static void Mix(Span<float> output)
    {
        output.Clear();
        foreach (var place in places) place.Mix(output);
        var cutoff = LowPassCutoff;
        if (cutoff > 0)
        {
            left.Set(cutoff, LowPassResonance, Rate);
            right.Set(cutoff, LowPassResonance, Rate);
            for (var i = 0; i < output.Length; i += 2)
            {
                output[i] = left.Next(output[i]);
                output[i + 1] = right.Next(output[i + 1]);
            }
        }
        Streams.AddTo(output);
        limiter.Apply(output);
    }
}
