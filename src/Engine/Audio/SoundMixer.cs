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

    static readonly Voice?[] voices = new Voice?[MaxVoices];
    static LowPass left, right;
    static Limiter limiter;

    static SoundMixer() => Statics.OnReset(() =>
    {
        Array.Clear(voices);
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
        var place = Array.IndexOf(voices, null);
        if (place < 0)
        {
            place = 0;
            for (var i = 1; i < MaxVoices; i++)
                if (voices[i]!.Weight < voices[place]!.Weight) place = i;
            if (voice.Weight <= voices[place]!.Weight * LouderToReplace) return;
            voices[place]!.IsMixed = false;
        }
        voice.IsMixed = true;
        Volatile.Write(ref voices[place], voice);
    }

    internal static void Remove(Voice voice)
    {
        var index = Array.IndexOf(voices, voice);
        if (index >= 0) Volatile.Write(ref voices[index], null);
    }

    /// <summary>Fills a buffer with samples from −1 to 1, left and right in turn.</summary>
    public static void Mix(Span<float> output)
    {
        output.Clear();
        for (var i = 0; i < MaxVoices; i++)
            if (Volatile.Read(ref voices[i]) is { IsPaused: false, HasEnded: false } voice) Mix(voice, output);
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

    static void Mix(Voice voice, Span<float> output)
    {
        var clip = voice.Clip;
        if (clip.Samples is not { } samples) return;
        var frames = Math.Min(clip.Frames, samples.Length / clip.Channels);
        if (frames == 0)
        {
            voice.HasEnded = true;
            return;
        }
        if (!voice.HasBegun) (voice.CurrentLeft, voice.CurrentRight, voice.HasBegun) = (voice.Left, voice.Right, true);
        var steps = output.Length / 2;
        var (gainLeft, gainRight) = (voice.CurrentLeft / 32768, voice.CurrentRight / 32768);
        var glideLeft = (voice.Left / 32768 - gainLeft) / steps;
        var glideRight = (voice.Right / 32768 - gainRight) / steps;
        var step = voice.Pitch * clip.Rate / (double)Rate;
        var position = voice.Position;
        var second = clip.Channels - 1;
        for (var i = 0; i < output.Length; i += 2)
        {
            if (position >= frames)
            {
                if (!voice.Loops)
                {
                    voice.HasEnded = true;
                    break;
                }
                position %= frames;
            }
            var at = (int)position;
            var part = (float)(position - at);
            var next = at + 1 < frames ? at + 1 : voice.Loops ? 0 : at;
            at *= clip.Channels;
            next *= clip.Channels;
            output[i] += (samples[at] + (samples[next] - samples[at]) * part) * gainLeft;
            output[i + 1] += (samples[at + second] + (samples[next + second] - samples[at + second]) * part) * gainRight;
            gainLeft += glideLeft;
            gainRight += glideRight;
            position += step;
        }
        voice.Position = position;
        (voice.CurrentLeft, voice.CurrentRight) = (voice.Left, voice.Right);
    }
}
