using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

public class LauncherTests
{
    const string Tavrin = "Launcher/tavrin";

    static string DataFolder => Path.Combine(Folders.Data, "launcher");

    [Fact]
    public void The_client_shows_its_logos_and_ends_in_order()
    {
        var file = Path.Combine(Folders.Data, "start.png");
        var run = ProgramRun.Run(Tavrin, true, "--data", DataFolder, "--shot", $"3:{file}", "--quit-after", "3.2");
        Assert.True(run.ExitCode == 0, run.Errors);
        Assert.Contains("Client Entrance LoadSceneSync", run.Output);
        Assert.Contains("tavrin begin", run.Errors);
        Assert.EndsWith("-----------------------onApplicationQuit-----------------------", run.Errors);

        // The white stem of the logo's T, on the evening sky.
        var (width, _, pixels) = Png.Decode(File.ReadAllBytes(file));
        var logo = pixels.AsSpan(((720 - 255) * width + 519) * 4, 3);
        var sky = pixels.AsSpan(((720 - 40) * width + 519) * 4, 3);
        Assert.True(logo[0] > 200 && logo[2] > 200 && sky[0] < 110 && sky[2] > sky[0], $"logo {string.Join(' ', logo.ToArray())}, sky {string.Join(' ', sky.ToArray())}");
    }

    [Theory]
    [InlineData("server", "The server listens on port ")]
    [InlineData("host", "The server listens on port ")]
    [InlineData("lobby", "The lobby listens on port ")]
    public void A_server_needs_no_screen_and_prints_its_port(string role, string expected)
    {
        var run = ProgramRun.Run(Tavrin, false, role, "--data", DataFolder, "--port", "0", "--quit-after", "0.5");
        Assert.Equal((0, ""), (run.ExitCode, run.Errors));
        var line = run.Output.Split('\n').Single(line => line.StartsWith(expected, StringComparison.Ordinal));
        Assert.InRange(int.Parse(line[expected.Length..]), 1, 65535);
    }

    [Theory]
    [InlineData("There is no 'game' to start: client, server, host or lobby.", "game")]
    [InlineData("Unknown argument '--fast'. --help lists them.", "client", "--fast")]
    [InlineData("--port needs a number up to 65535, not '70000'.", "server", "--port", "70000")]
    [InlineData("--data needs a folder.", "--data")]
    [InlineData("--quit-after needs a number of seconds, not 'soon'.", "--quit-after", "soon")]
    [InlineData("--shot needs a window, which only the client has.", "server", "--shot", "1:a.png")]
    public void A_wrong_argument_ends_it_with_one_line(string expected, params string[] arguments)
    {
        var run = ProgramRun.Run(Tavrin, false, arguments);
        Assert.Equal((2, expected, ""), (run.ExitCode, run.Errors, run.Output));
    }

    [Fact]
    public void Help_lists_the_roles_and_options()
    {
        var run = ProgramRun.Run(Tavrin, false, "--help");
        Assert.Equal((0, ""), (run.ExitCode, run.Errors));
        Assert.All(["client", "server", "host", "lobby", "--data", "--port", "--shot", "--quit-after"], word => Assert.Contains(word, run.Output));
    }
}
