/*
 * Builds sounds from their descriptions and checks the clips by length, by encoded bytes and by
 * the samples heard. Hear is the way to the samples: it builds one description, loads the clip and
 * decodes it to numbers from -1 to 1, on which the tests then measure loudness and how fast the
 * wave changes. Since much of the sound is noise, most of these measures are compared with wide
 * bounds or with each other. Where a test compares the whole result of Build, its first value is
 * the number of files built and its second the errors.
 */
using Tavrin.Engine;
using Tavrin.Engine.Desktop;

namespace Tavrin.ContentBuilder.Tests;

public class SoundTests
{
    [Fact]
    public void A_described_sound_becomes_a_clip_of_its_length()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/shot.sound", """
            length: 0.5
            layers:
              - { wave: Noise, low: [8000, 300], fade: 0.08 }
              - { wave: Sine, pitch: [160, 50], volume: 0.7, fade: 0.1 }
              - { wave: Square, notes: [A4, ., C#5], beat: 0.1, at: 0.1 }
            """);
        Assert.Equal("", folder.Build().Errors);
        var clip = Assets.Load<AudioClip>("Assets/shot.ogg")!;
        Assert.Equal((1, 48000), (clip.Channels, clip.Rate));
        Assert.Equal(0.5f, clip.Length);

        // The built sound holds a file like any other.
        folder.Write("Assets/copy.ogg", clip.Encoded.ToArray());
        // Only the new file is built this time, as shot.sound has not changed since the first
        // build.
        Assert.Equal((1, ""), folder.Build());
        // The same bytes taken as a plain file may come out up to 0.06 seconds longer, so only the
        // described clip is held to its exact length.
        Assert.InRange(Assets.Load<AudioClip>("Assets/copy.ogg")!.Length, 0.5f, 0.56f);
    }

    [Fact]
    public void A_sound_that_uses_another_follows_its_changes()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.sound", "length: 0.2\nlayers: [{ wave: Noise }]");
        // Sounds name each other by the built .ogg and not by the .sound that it comes from.
        folder.Write("Assets/same.sound", "use: Assets/a.ogg");
        folder.Write("Assets/other.sound", "use: Assets/a.ogg\nseed: 2");
        folder.Write("Assets/long.sound", "use: Assets/a.ogg\nstretch: 2");
        Assert.Equal((4, ""), folder.Build());
        Assert.Equal(0.4f, Assets.Load<AudioClip>("Assets/long.ogg")!.Length);
        // Both repeat the noise of a.sound, and the seed alone has to make their bytes differ.
        Assert.NotEqual(Assets.Load<AudioClip>("Assets/same.ogg")!.Encoded.ToArray(), Assets.Load<AudioClip>("Assets/other.ogg")!.Encoded.ToArray());

        folder.Write("Assets/a.sound", "length: 0.25\nlayers: [{ wave: Noise }]");
        // Only a.sound was written anew, so a count of 4 shows that the three sounds using it were
        // built again too.
        Assert.Equal((4, ""), folder.Build());
    }

    [Fact]
    public void A_steeper_slope_leaves_less_of_the_high_tones()
    {
        var (usual, steep) = (Brightness("low: 500"), Brightness("low: 500, slope: 3"));
        Assert.True(steep < usual / 10, $"{steep} beside {usual}");

        static float Brightness(string filter)
        {
            var samples = Hear($"length: 0.5\nlayers: [{{ wave: Noise, {filter} }}]");
            // High tones change more from sample to sample, so the energy of the steps grows with
            // them; dividing by the energy of the samples takes the volume out. For 1, -1, 1, -1
            // this gives 12 / 4 = 3, for a steady 1 it gives 0.
            return samples.Zip(samples.Skip(1), static (before, after) => (after - before) * (after - before)).Sum() / samples.Sum(static sample => sample * sample);
        }
    }

    [Fact]
    public void Grains_are_single_clicks_as_many_a_second_as_their_pitch()
    {
        var samples = Hear("length: 1\nlayers: [{ wave: Grains, pitch: 20, low: 3000 }]");
        // One second is cut into 100 moments of 10 ms, and those with a peak are counted. Clicks
        // that share a moment count once, hence the wide range around 20; a steady noise would
        // fill nearly all 100.
        var clicks = samples.Chunk(samples.Length / 100).Count(static moment => moment.Max(MathF.Abs) > 0.05f);
        Assert.InRange(clicks, 5, 25);
    }

    [Fact]
    public void A_room_answers_ever_softer_and_duller()
    {
        var samples = Hear("length: 1\nroom: [1, 0.5, 4000]\nlayers: [{ wave: Noise, length: 0.01 }]");
        // At 48000 samples a second these are 0.05 to 0.25 and 0.5 to 0.7 seconds. The noise ends
        // after 0.01, so both hold the room's answer alone, and their equal length lets their
        // energies be compared.
        var (early, late) = (samples[2400..12000], samples[24000..33600]);
        // The lower bound demands that the room can still be heard late, the upper one that it has
        // faded.
        Assert.InRange(Energy(late) / Energy(early), 0.00001f, 0.05f);
        Assert.True(Energy(Steps(late)) / Energy(late) < Energy(Steps(early)) / Energy(early) / 2);

        static float Energy(float[] samples) => samples.Sum(static sample => sample * sample);
        static float[] Steps(float[] samples) => [.. samples.Zip(samples.Skip(1), static (before, after) => after - before)];
    }

    [Theory]
    [InlineData("notes: [A4, A4, A4, A4], beat: 0.1, length: 0.05")]
    [InlineData("say: [ba, ba, ba, ba], beat: 0.1, length: 0.05")]
    [InlineData("pitch: 440, at: [0, 0.1, 0.2, 0.3], length: 0.05")]
    public void Notes_syllables_and_starts_take_their_volumes_in_turn(string series)
    {
        var samples = Hear($"length: 0.4\nvolume: 0.8\nlayers: [{{ wave: Triangle, {series}, volume: [1, 0.25] }}]");
        // Four starts 0.1 seconds apart fill the 0.4 seconds, so each quarter holds one of them.
        // Its peak is the sound's volume times the layer's: 0.8 * 1, then 0.8 * 0.25 = 0.2, and
        // round again.
        float[] peaks = [.. samples.Chunk(samples.Length / 4).Select(static part => part.Max(MathF.Abs))];
        Assert.All(peaks.Zip([0.8f, 0.2f, 0.8f, 0.2f]), static pair => Assert.Equal(pair.Second, pair.First, 0.1f));
    }

    /// <summary>
    /// The number in brackets is the line of the mistake: the layer stands on the third. In the
    /// last case a.sound uses a.ogg, which is its own result.
    /// </summary>
    [Theory]
    [InlineData("length: 0.1\nlayers:\n  - { wave: Noise, notes: [H4] }", "Assets/a.sound(3) 'H4' is no note")]
    [InlineData("length: 0.1\nlayers:\n  - { pitch: 440 }", "Assets/a.sound(3) A layer has a 'wave'")]
    [InlineData("length: 0.1\nlayers:\n  - { wave: Saw, say: [ba, zz] }", "Assets/a.sound(3) 'zz' is no syllable")]
    [InlineData("length: 0.1\nlayers:\n  - { use: Assets/a.ogg }", "Assets/a.sound(3) 'Assets/a.ogg' uses itself")]
    public void A_wrong_description_is_an_error(string text, string error)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.sound", text);
        Assert.StartsWith(error, folder.Build().Errors);
    }

    /// <summary>What a described sound is when it is played.</summary>
    static float[] Hear(string text)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.sound", text);
        Assert.Equal("", folder.Build().Errors);
        // Each call builds a sound of the same name, so the clip of an earlier call has to go
        // before the new one is loaded.
        Assets.Unload("Assets/a.ogg");
        var clip = Assets.Load<AudioClip>("Assets/a.ogg")!;
        // Decoding may give more samples than the clip has frames, so the rest is cut off; 32768
        // brings 16-bit samples into -1 to 1.
        return Array.ConvertAll(SoundOutput.Decode(clip.Encoded)![..clip.Frames], static sample => sample / 32768f);
    }
}
