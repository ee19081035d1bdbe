using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

public class WindowTests
{
    const string Sample = "Sample/sample";

    [Fact]
    public void The_sample_draws_its_scene_into_a_window()
    {
        var file = Path.Combine(Folders.Data, "shot.png");
        var run = ProgramRun.Run(Sample, true, "--shot", $"0.5:{file}", "--quit-after", "1");
        Assert.True(run.ExitCode == 0, run.Errors);
        var (width, height, pixels) = Png.Decode(File.ReadAllBytes(file));
        Assert.Equal((1280, 720), (width, height));
        // Above the sky, which is blue; below the grass, which is green. The bottom row comes first.
        var ground = pixels.AsSpan((60 * width + 200) * 4, 4);
        var sky = pixels.AsSpan(((height - 10) * width + 900) * 4, 4);
        Assert.True(ground[1] > ground[2] + 30, $"ground {ground[0]} {ground[1]} {ground[2]}");
        Assert.True(sky[2] > sky[0] + 15, $"sky {sky[0]} {sky[1]} {sky[2]}");
    }

    [Fact]
    public void Training_is_played_in_a_window()
    {
        var drive = Path.Combine(Repository.Root, "tests", "Drives", "window", "range.lua");
        ProgramRun.Run(ProgramRun.Tavrin, true, "--seed", "1", "--data", ProgramRun.DataOf("trainee"), "--drive", drive).AssertSuccess();
        var (width, height, pixels) = Png.Decode(ProgramRun.PictureOf("trainee", "range"));
        var lawn = pixels.AsSpan((height * 2 / 5 * width + width * 3 / 4) * 4, 4);
        Assert.True(lawn[1] > lawn[2] + 30 && lawn[1] > lawn[0], $"lawn {lawn[0]} {lawn[1]} {lawn[2]}");
    }

    [Theory]
    [InlineData("Assets/GameAssets/Character/Cast")]
    [InlineData("Assets/GameAssets/Character/Models/WorkJacket.model")]
    [InlineData("Assets/GameAssets/Character/Animations/Reload_Rifle.clip")]
    public void The_preview_draws_the_heros_jacket(string path)
    {
        var file = Path.Combine(Folders.Data, "sheet.png");
        var run = ProgramRun.Run("Preview/preview", true, path, file, "--size", "100,100");
        Assert.Equal((0, ""), (run.ExitCode, run.Errors));
        var orange = Png.Decode(File.ReadAllBytes(file)).Pixels.Chunk(4).Count(static p => p[0] > 180 && p[1] is > 100 and < 150 && p[2] < 100);
        Assert.True(orange > 50, $"{orange} pixels");
    }

    [Fact]
    public void Without_a_screen_it_ends_with_one_line()
    {
        var run = ProgramRun.Run(Sample, false, "--quit-after", "1");
        Assert.Equal((1, "There is no screen to open a window on: is DISPLAY set?", ""), (run.ExitCode, run.Errors, run.Output));
    }

    [Fact]
    public void Where_OpenGl_is_too_old_the_player_reads_so_also_after_a_double_click()
    {
        const string Version = "MESA_GL_VERSION_OVERRIDE", Why = "The window cannot be opened: the screen's OpenGL is too old.";
        var box = Path.Combine(Folders.Data, "box");
        SystemPrograms.Add("zenity", $"echo \"$@\" >{box}.part && mv {box}.part {box}");
        Environment.SetEnvironmentVariable(Version, "3.2");
        try
        {
            var run = ProgramRun.Run(Sample, true, "--quit-after", "1");
            Assert.True(run.ExitCode == 1 && run.Errors.StartsWith(Why), run.Errors);
            Assert.False(File.Exists(box));

            // What a desktop starts has no terminal.
            Assert.Equal(1, ProgramRun.Run("/bin/sh", true, "-c", $"exec {ProgramRun.PathOf(Sample)} 2>/dev/null").ExitCode);
            Assert.True(SpinWait.SpinUntil(() => File.Exists(box), TimeSpan.FromSeconds(60)), "There was no box.");
            Assert.Contains(Why, File.ReadAllText(box));
        }
        finally
        {
            Environment.SetEnvironmentVariable(Version, null);
        }
    }

    [Theory]
    [InlineData("--shot", "later")]
    [InlineData("--quit-after", "soon")]
    [InlineData("--shot", "1:")]
    public void A_wrong_argument_is_named(string name, string value)
    {
        var run = ProgramRun.Run(Sample, false, name, value);
        Assert.Equal(2, run.ExitCode);
        Assert.Contains(name, run.Errors);
        Assert.Contains(value, run.Errors);
    }

    [Fact]
    public void Every_check_in_a_window_passes()
    {
        // There is no such file yet, and so no sound device.
        Environment.SetEnvironmentVariable("ALSA_CONFIG_PATH", ProgramRun.DataOf("asound.conf"));
        var run = ProgramRun.Run("WindowChecks/window-checks", true);
        Environment.SetEnvironmentVariable("ALSA_CONFIG_PATH", null);
        var lines = run.Output.Split('\n');
        Assert.True(run.ExitCode == 0 && lines.Length > 10, $"{string.Join('\n', lines.Where(static l => !l.EndsWith(": ok")))}\n{run.Errors}");
    }
}
