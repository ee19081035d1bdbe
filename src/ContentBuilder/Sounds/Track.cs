namespace Tavrin.ContentBuilder.Sounds;

/// <summary>The samples of a sound while it is made. What passes the end of a loop sounds on at its beginning.</summary>
sealed class Track(float seconds, bool loops)
{
    public const int Rate = 48000;

    /// <summary>Each echo is duller and thinner than the one before: the middle and resonance of the band that comes back.</summary>
    const float EchoHertz = 1000, EchoResonance = 0.5f;
    /// <summary>The end of a sound that does not loop fades for this part of its length, so that no tail is cut off.</summary>
    const float FadingPart = 0.08f;

    public float[] Samples { get; } = new float[Math.Max(1, FramesOf(seconds))];
    public float Seconds => seconds;
    public bool Loops => loops;

    public static int FramesOf(float seconds) => (int)MathF.Round(seconds * Rate);

    /// <summary>Mixes samples in, with their loudest one at <paramref name="volume"/>.</summary>
    public void Add(float[] part, float atSecond, float volume)
    {
        var gain = GainFor(part, volume);
        var first = FramesOf(atSecond);
        var count = loops ? part.Length : Math.Min(part.Length, Samples.Length - first);
        for (var i = 0; i < count; i++) Samples[(first + i) % Samples.Length] += part[i] * gain;
    }

    /// <summary>Presses the peaks flat, which makes a sound fuller and rougher. 1 hardly changes it.</summary>
    public void Drive(float amount)
    {
        var gain = GainFor(Samples, amount);
        for (var i = 0; i < Samples.Length; i++) Samples[i] = MathF.Tanh(Samples[i] * gain);
    }

    /// <param name="share">How loud each echo is beside the one before.</param>
    public void Echo(float delaySeconds, float share)
    {
        var dry = (float[])Samples.Clone();
        var delay = Math.Max(1, FramesOf(delaySeconds)) % Samples.Length;
        var wall = default(BandFilter);
        wall.Tune(EchoHertz, EchoResonance);
        // A second round carries the last echoes of a loop into its beginning.
        for (var round = loops ? 2 : 1; round > 0; round--)
        {
            for (var i = loops ? 0 : delay; i < Samples.Length; i++)
                Samples[i] = dry[i] + wall.Next(Samples[(i - delay + Samples.Length) % Samples.Length]) * share;
        }
    }

    /// <param name="volume">The peak of all that comes back, beside that of the sound.</param>
    public void Answer(Room room, float volume)
    {
        var answer = room.Answer(Samples, loops);
        var gain = GainFor(answer, volume) / GainFor(Samples, 1);
        for (var i = 0; i < Samples.Length; i++) Samples[i] += answer[i] * gain;
    }

    /// <summary>As loud as the text says, whatever the layers add up to.</summary>
    public void Finish(float volume)
    {
        var fading = loops ? 0 : (int)(Samples.Length * FadingPart);
        for (var i = 0; i < fading; i++) Samples[^(i + 1)] *= (float)i / fading;
        var gain = GainFor(Samples, volume);
        for (var i = 0; i < Samples.Length; i++) Samples[i] *= gain;
    }

    static float GainFor(float[] samples, float peak)
    {
        var loudest = 0f;
        foreach (var sample in samples) loudest = MathF.Max(loudest, MathF.Abs(sample));
        return loudest > 0 ? peak / loudest : 0;
    }
}
