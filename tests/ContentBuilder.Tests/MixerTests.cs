using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class MixerTests
{
    [Fact]
    public void A_mixer_and_a_shader_come_back_as_they_were_written()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/main.mixer", "buses:\n  Master: { parameter: MainVolume, volume: -6 }\n  Bgm: { below: Master }\nsnapshots:\n  Indoor: { Bgm: -4 }");
        folder.Write("Assets/gray.shader", "shader: UI/Gray");
        Assert.Equal((2, ""), folder.Build());
        var mixer = Assets.Load<AudioMixer>("Assets/main.mixer")!;
        Assert.True(mixer.TryGet("MainVolume", out var volume));
        Assert.Equal(-6, volume);
        Assert.Equal("Master", mixer.FindBus("Bgm")!.Parent!.Name);
        Assert.Equal(-4, mixer.FindSnapshot("Indoor")!.Volumes["Bgm"]);
        Assert.Equal(Shaders.UiGray, Assets.Load<Shader>("Assets/gray.shader")!.Name);
    }

    [Theory]
    [InlineData("a.mixer", "buses:\n  Bgm: { below: Master }", "Assets/a.mixer(2) There is no bus 'Master' before this.")]
    [InlineData("a.shader", "shader: Shiny", "Assets/a.shader(1) There is no shader 'Shiny'.")]
    public void An_error_names_file_and_line(string file, string text, string error)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/" + file, text);
        Assert.Equal(error, folder.Build().Errors);
    }
}
