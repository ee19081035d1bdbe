namespace Tavrin.Engine;

/// <summary>
/// One of the mixer's places for voices. The main thread says which voice has it; the mixer remembers what it played there
/// last, so that a voice that goes, pauses or begins in its middle fades within one buffer, and doesn't click.
/// </summary>
sealed class VoicePlace
{
    /// <summary>Null while the place is free.</summary>
    public volatile Voice? Voice;

    // The mixer's own.
    Voice? played;
    double position;
    float left, right;

    /// <summary>Adds what is heard here to samples of the left and right in turn.</summary>
    public void Mix(Span<float> output)
    {
        var voice = Voice;
        if (voice != played)
        {
            // It may have been played on without a place since, so this goes on from where it was heard.
            if (played != null) Play(played, output, goalLeft: 0, goalRight: 0);
            played = null;
            if (voice is not { IsPaused: false, HasEnded: false, Clip.Samples: not null }) return;
            played = voice;
            position = voice.Position;
            var isSharp = position == 0 && !voice.Loops;
            (left, right) = isSharp ? (voice.Left, voice.Right) : (0, 0);
        }
        if (voice == null || voice.HasEnded || (voice.IsPaused && left == 0 && right == 0)) return;
        if (voice.IsPaused) Play(voice, output, goalLeft: 0, goalRight: 0);
        else Play(voice, output, voice.Left, voice.Right);
        voice.Position = position;
        var frames = FramesOf(voice.Clip);
        voice.HasEnded = frames == 0 || (position >= frames && !voice.Loops);
    }

    /// <summary>None in a damaged clip.</summary>
    static int FramesOf(AudioClip clip) => Math.Min(clip.Frames, clip.Samples!.Length / clip.Channels);

    void Play(Voice voice, Span<float> output, float goalLeft, float goalRight)
    {
        var clip = voice.Clip;
        var samples = clip.Samples!;
        var frames = FramesOf(clip);
        var steps = output.Length / 2;
        var (gainLeft, gainRight) = (left / 32768, right / 32768);
        var glideLeft = (goalLeft / 32768 - gainLeft) / steps;
        var glideRight = (goalRight / 32768 - gainRight) / steps;
        var step = voice.Pitch * clip.Rate / (double)SoundMixer.Rate;
        var second = clip.Channels - 1;
        for (var i = 0; i < output.Length; i += 2)
        {
            if (position >= frames)
            {
                if (!voice.Loops || frames == 0) break;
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
        (left, right) = (goalLeft, goalRight);
    }
}
