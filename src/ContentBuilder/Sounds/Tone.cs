using System.Numerics;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>One unbroken wave: its pitch and brightness can slide, it swells and dies away.</summary>
sealed record Tone(EWave Wave, float Seconds, Slide Pitch)
{
    /// <summary>Slides and envelopes are worked out once for this many samples.</summary>
    const int Stride = 16;
    /// <summary>Seconds in which it swells, and in which it sinks to about a third; 0 does not sink.</summary>
    public float Attack { get; init; }
    public float Fade { get; init; }
    /// <summary>The last seconds fade in any case, or it would click.</summary>
    public float Release { get; init; }
    /// <summary>"Low" takes away what is higher, "high" what is lower, a band both. Several bands, each with its loudness, make a throat.</summary>
    public Slide? Low { get; init; }
    public Slide? High { get; init; }
    public (Slide Hertz, float Volume)[] Bands { get; init; } = [];
    public float Resonance { get; init; }
    /// <summary>How often "low" and "high" are applied: each time takes 6 decibels an octave.</summary>
    public int Slope { get; init; } = 1;
    /// <summary>How much noise goes with the wave.</summary>
    public float Breath { get; init; }
    /// <summary>Swings a second, and their depth as a part of the pitch or of the loudness.</summary>
    public Vector2 Vibrato { get; init; }
    public Vector2 Tremolo { get; init; }
    public int Seed { get; init; }

    public float[] Render() => Render(Track.FramesOf(Seconds), isShaped: true);

    /// <summary>At an even loudness, and with an end that runs into its beginning.</summary>
    public float[] RenderLoop()
    {
        var frames = Track.FramesOf(Seconds);
        var overlap = Math.Min(frames / 2, Track.Rate / 4);
        var start = Pitch.At(0);
        var even = this with
        {
            Pitch = start == Pitch.At(0.5f) && start == Pitch.At(1) ? new Slide(InWholeCycles(start)) : Pitch,
            Vibrato = Vibrato with { X = InWholeCycles(Vibrato.X) },
            Tremolo = Tremolo with { X = InWholeCycles(Tremolo.X) },
        };
        var samples = even.Render(frames + overlap, isShaped: false);
        for (var i = 0; i < overlap; i++)
        {
            // Two noises add up by their power, two equal waves by their height.
            var part = (float)i / overlap;
            samples[i] = Wave is EWave.Noise or EWave.Grains
                ? samples[i] * MathF.Sqrt(part) + samples[frames + i] * MathF.Sqrt(1 - part)
                : float.Lerp(samples[frames + i], samples[i], part);
        }
        return samples[..frames];
    }

    float InWholeCycles(float hertz) => MathF.Max(1, MathF.Round(hertz * Seconds)) / Seconds;

    float[] Render(int frames, bool isShaped)
    {
        var samples = new float[frames];
        var random = new RandomWave(Seed);
        var bands = new BandFilter[Bands.Length];
        var low = Low == null ? null : new SlopeFilter(Low, Slope, takesHigh: true);
        var high = High == null ? null : new SlopeFilter(High, Slope, takesHigh: false);
        var phase = 0.0;
        for (var first = 0; first < frames; first += Stride)
        {
            var second = (float)first / Track.Rate;
            var done = second / Seconds;
            var step = MathF.Min(0.49f, Pitch.At(done) * (1 + Vibrato.Y * MathF.Sin(MathF.Tau * Vibrato.X * second)) / Track.Rate);
            for (var i = 0; i < bands.Length; i++) bands[i].Tune(Bands[i].Hertz.At(done), Resonance);
            low?.Tune(done);
            high?.Tune(done);
            var loudness = Loudness(second, isShaped);
            var rise = (Loudness((float)(first + Stride) / Track.Rate, isShaped) - loudness) / Stride;
            for (var i = first; i < Math.Min(frames, first + Stride); i++)
            {
                phase += step;
                if (phase >= 1) phase--;
                var value = Wave switch
                {
                    EWave.Noise => random.NextNoise(),
                    EWave.Grains => random.NextGrain((float)phase, step),
                    _ => WaveAt((float)phase, step),
                };
                if (Breath > 0) value += random.NextNoise() * Breath;
                if (bands.Length > 0) value = Filter(bands, value);
                if (low != null) value = low.Next(value);
                if (high != null) value = high.Next(value);
                samples[i] = value * loudness;
                loudness += rise;
            }
        }
        return samples;
    }

    float Filter(BandFilter[] bands, float value)
    {
        var sum = 0f;
        for (var i = 0; i < bands.Length; i++) sum += bands[i].Next(value) * Bands[i].Volume;
        return sum;
    }

    float Loudness(float second, bool isShaped)
    {
        var swing = 1 - Tremolo.Y * (0.5f - 0.5f * MathF.Cos(MathF.Tau * Tremolo.X * second));
        if (!isShaped) return swing;
        var sinking = Fade > 0 ? MathF.Exp(-MathF.Max(0, second - Attack) / Fade) : 1;
        return swing * sinking * MathF.Min(1, second / Attack) * Math.Clamp((Seconds - second) / Release, 0, 1);
    }

    float WaveAt(float phase, float step) => Wave switch
    {
        EWave.Sine => MathF.Sin(phase * MathF.Tau),
        EWave.Triangle => 1 - 4 * MathF.Abs((phase + 0.25f) % 1 - 0.5f),
        EWave.Square => (phase < 0.5f ? 1 : -1) + Rounding(phase, step) - Rounding((phase + 0.5f) % 1, step),
        _ => 2 * phase - 1 - Rounding(phase, step),
    };

    /// <summary>Rounds off a jump of the wave at phase 0, whose overtones would fold back as false notes.</summary>
    static float Rounding(float phase, float step)
    {
        if (phase < step) return -(1 - phase / step) * (1 - phase / step);
        var left = (1 - phase) / step;
        return left < 1 ? (1 - left) * (1 - left) : 0;
    }
}
