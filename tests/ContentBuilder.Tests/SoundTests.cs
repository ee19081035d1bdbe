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
        Assert.InRange(clip.Length, 0.5f, 0.53f);

        // The built sound holds a file like any other.
        folder.Write("Assets/copy.ogg", clip.Encoded.ToArray());
        Assert.Equal((1, ""), folder.Build());
        Assert.Equal(clip.Frames, Assets.Load<AudioClip>("Assets/copy.ogg")!.Frames);
    }

    [Theory]
    [InlineData("length: 0.1\nlayers:\n  - { wave: Noise, notes: [H4] }", "Assets/a.sound(3) 'H4' is no note")]
    [InlineData("length: 0.1\nlayers:\n  - { pitch: 440 }", "Assets/a.sound(3) A layer has a 'wave'")]
    public void A_wrong_description_is_an_error(string text, string error)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.sound", text);
        Assert.StartsWith(error, folder.Build().Errors);
    }
}
