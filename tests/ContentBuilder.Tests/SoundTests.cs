using Tavrin.Engine;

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
        Assert.Equal((1, ""), folder.Build());
        Assert.InRange(Assets.Load<AudioClip>("Assets/copy.ogg")!.Length, 0.5f, 0.56f);
    }

    [Fact]
    public void A_sound_that_uses_another_follows_its_changes()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.sound", "length: 0.2\nlayers: [{ wave: Noise }]");
        folder.Write("Assets/same.sound", "use: Assets/a.ogg");
        folder.Write("Assets/other.sound", "use: Assets/a.ogg\nseed: 2");
        folder.Write("Assets/long.sound", "use: Assets/a.ogg\nstretch: 2");
        Assert.Equal((4, ""), folder.Build());
        Assert.Equal(0.4f, Assets.Load<AudioClip>("Assets/long.ogg")!.Length);
        Assert.NotEqual(Assets.Load<AudioClip>("Assets/same.ogg")!.Encoded.ToArray(), Assets.Load<AudioClip>("Assets/other.ogg")!.Encoded.ToArray());

        folder.Write("Assets/a.sound", "length: 0.25\nlayers: [{ wave: Noise }]");
        Assert.Equal((4, ""), folder.Build());
    }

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
}
