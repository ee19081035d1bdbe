/*
 * Plays clips of known level and compares the mixed samples, or the play time, with numbers worked
 * out by hand. NewSource makes a source with a constant clip, and Hear runs a frame, mixes and
 * returns the last stereo pair. With SoundMixer.IsHeard off, sources run on game time alone; tests
 * that listen turn it on first. That switch is static, so Dispose, which xUnit calls after each
 * test, turns it off again.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

public sealed class AudioTests : IDisposable
{
    /// <summary>A second of a plain level, so that what is heard is the gain.</summary>
    static readonly AudioClip level = new([.. Enumerable.Repeat((short)16384, 48000)], 1, 48000);

    public void Dispose() => SoundMixer.IsHeard = false;

    static AudioSource NewSource(Vector3 at = default)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        source.Transform.Position = at;
        source.Clip = level;
        return source;
    }

    /// <summary>Left and right after a moment of mixing.</summary>
    static Vector2 Hear()
    {
        // The frame runs before mixing, so that changes made to components can take effect.
        GameWorld.RunFrames(1);
        var buffer = new float[2048];
        // Four buffers are 4096 stereo frames. Only the last pair is returned, when fades after a
        // change have run out.
        for (var i = 0; i < 4; i++) SoundMixer.Mix(buffer);
        return new Vector2(buffer[^2], buffer[^1]);
    }

    [Fact]
    public void Without_a_device_a_sound_lasts_as_long_as_its_clip()
    {
        var source = NewSource();
        source.Play();
        GameWorld.Run(0.9);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.9f, source.PlayTime, 0.02f);
        GameWorld.Run(0.2);
        Assert.False(source.IsPlaying);

        (source.Loops, source.Pitch) = (true, 2);
        source.Play();
        GameWorld.Run(1.75);
        // At pitch 2, 1.75 seconds play 3.5 seconds of clip, which in a loop of one second ends at
        // 0.5. The second of pause after it must not count.
        Assert.Equal(0.5f, source.PlayTime, 0.04f);
        source.Pause();
        GameWorld.Run(1);
        Assert.False(source.IsPlaying);
        source.Play();
        Assert.Equal(0.5f, source.PlayTime, 0.04f);
        source.SceneObject.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Near_and_right_is_louder_than_far_and_left()
    {
        SoundMixer.IsHeard = true;
        new SceneObject("ears").Add<AudioListener>();
        var source = NewSource(new(1, 0, 0));
        source.Play();
        // With no spatial blend the place has no effect: full level on the left, though the source
        // is on the right.
        Assert.Equal(0.5f, Hear().X, 0.01f);
        source.SpatialBlend = 1;
        var near = Hear();
        Assert.True(near.Y > near.X * 2);
        source.Transform.Position = new(4, 0, 0);
        // Four times the distance gives a quarter of the level; at 200 metres nothing at all is
        // left.
        Assert.Equal(near.Y / 4, Hear().Y, 0.01f);
        source.Transform.Position = new(200, 0, 0);
        Assert.Equal(Vector2.Zero, Hear());
    }

    [Fact]
    public void Buses_and_snapshots_work_in_decibels()
    {
        SoundMixer.IsHeard = true;
        var master = new AudioBus("Master", null, "MainVolume");
        var effects = new AudioBus("Effect", master, "EffectVolume");
        var indoor = new AudioSnapshot("Indoor", new Dictionary<string, float> { ["Effect"] = -6 });
        AudioMixer.Current = new AudioMixer([master, effects], [indoor]);
        var source = NewSource();
        (source.Bus, source.Loops) = ("Effect", true);
        source.Play();
        Assert.Equal(0.5f, Hear().X, 0.01f);
        Assert.True(AudioMixer.Current.Set("MainVolume", -20));
        // Set goes by the name of the volume parameter and returns false for an unknown one. The
        // snapshot goes by the name of the bus instead.
        Assert.False(AudioMixer.Current.Set("Volume", -20));
        // -20 dB is a factor of 10^(-20/20) = 0.1, so 0.5 becomes 0.05.
        Assert.Equal(0.05f, Hear().X, 0.002f);
        AudioMixer.Current.Set("MainVolume", 0);
        AudioMixer.Current.TransitionTo(indoor, 0.5f);
        GameWorld.Run(0.25);
        // Halfway through, the level is halfway in decibels: -3 dB, about 0.354. At the end -6 dB
        // halves it to about 0.25.
        Assert.Equal(0.5f * MathF.Pow(10, -3 / 20f), Hear().X, 0.02f);
        GameWorld.Run(0.5);
        Assert.Equal(0.25f, Hear().X, 0.01f);
    }

    [Fact]
    public void A_low_pass_takes_the_high_tones()
    {
        SoundMixer.IsHeard = true;
        // Two samples up and two down make a square wave of 12,000 Hz, far above the cutoff of
        // 1000. It never passes through a sample of zero, so the size of any one sample shows
        // whether it is heard.
        var high = new AudioClip([.. Enumerable.Range(0, 48000).Select(static i => (short)(i % 4 < 2 ? 16000 : -16000))], 1, 48000);
        var source = NewSource();
        (source.Clip, source.Loops) = (high, true);
        source.Play();
        Assert.True(MathF.Abs(Hear().X) > 0.3f);
        var filter = new SceneObject("ears").Add<AudioLowPass>();
        (filter.Cutoff, filter.Resonance) = (1000, 1);
        Assert.True(MathF.Abs(Hear().X) < 0.02f);
        filter.Enabled = false;
        Assert.True(MathF.Abs(Hear().X) > 0.3f);
    }

    [Fact]
    public void A_near_sound_takes_the_voice_of_a_far_one_and_a_loop_gets_its_own_back()
    {
        SoundMixer.IsHeard = true;
        var faint = Enumerable.Range(0, 64).Select(static _ => NewSource()).ToList();
        foreach (var source in faint)
        {
            (source.Volume, source.Loops) = (0.01f, true);
            source.Play();
        }
        var near = NewSource();
        near.Play();
        // Each faint source adds 0.5 * 0.01 = 0.005. With the near one playing only 63 of them are
        // heard, 0.815 in all; a 65th voice would give 0.82.
        Assert.Equal(0.5f + 63 * 0.005f, Hear().X, 0.001f);
        near.Stop();
        Assert.Equal(64 * 0.005f, Hear().X, 0.001f);
    }

    [Fact]
    public void What_is_cut_off_or_begins_in_its_middle_does_not_click()
    {
        SoundMixer.IsHeard = true;
        var source = NewSource();
        source.Loops = true;
        var buffer = new float[2048];
        // Kept across buffers and changes, so that the first sample after a change is compared
        // with the last one before it.
        var last = 0f;
        foreach (var change in (Action[])[source.Play, source.Pause, source.Play, source.Stop, source.Play, PlayAnother])
        {
            change();
            var steepest = 0f;
            for (var i = 0; i < 2; i++)
            {
                SoundMixer.Mix(buffer);
                for (var at = 0; at < buffer.Length; at += 2) (steepest, last) = (MathF.Max(steepest, MathF.Abs(buffer[at] - last)), buffer[at]);
            }
            // The upper end rules out a jump: going between 0 and 0.5 takes at least 500 samples.
            // The lower end shows that the change was heard at all.
            Assert.InRange(steepest, 0.0001f, 0.001f);
        }

        void PlayAnother()
        {
            // A silent clip, so the old level has to fade out although the source goes on playing.
            source.Clip = new AudioClip(new short[48000], 1, 48000);
            source.Play();
        }
    }

    [Fact]
    public void More_voices_than_the_mixer_has_run_on_unheard()
    {
        SoundMixer.IsHeard = true;
        var sources = Enumerable.Range(0, 80).Select(static _ => NewSource()).ToList();
        foreach (var source in sources) source.Play();
        GameWorld.Run(0.5);
        Assert.All(sources, static s => Assert.True(s.IsPlaying));
        // These are 72,000 stereo frames, one and a half times the clip, while game time comes to
        // 0.5 + 0.6 = 1.1 seconds. Both are longer than the clip, so a source has ended whether
        // mixing or game time moves it on.
        var buffer = new float[48000 * 3];
        SoundMixer.Mix(buffer);
        GameWorld.Run(0.6);
        Assert.All(sources, static s => Assert.False(s.IsPlaying));
    }
}
