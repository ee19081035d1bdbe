using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

public class LauncherTests
{
    const string Tavrin = ProgramRun.Tavrin;

    static string DataFolder => Path.Combine(Folders.Data, "launcher");

    [Fact]
    public void The_client_opens_its_lobby_and_ends_in_order()
    {
        var file = Path.Combine(Folders.Data, "start.png");
        var run = ProgramRun.Run(Tavrin, true, "--data", DataFolder, "--shot", $"6:{file}", "--quit-after", "6.2");
        Assert.True(run.ExitCode == 0, run.Errors);
        Assert.Equal(("", ""), (run.Output, run.Errors));
        var log = File.ReadAllText(Path.Combine(DataFolder, "logs", "client.log"));
        Assert.Contains("当游戏初始化完成", log);
        Assert.Contains("-----------------------onApplicationQuit-----------------------", log);

        // The beam of the name's T in the corner, and the evening sky beside it. The bottom row comes first.
        var (width, _, pixels) = Png.Decode(File.ReadAllBytes(file));
        var logo = pixels.AsSpan(((720 - 41) * width + 70) * 4, 3);
        var sky = pixels.AsSpan(((720 - 41) * width + 400) * 4, 3);
        Assert.True(logo[0] > 200 && logo[2] > 200 && sky[0] < 110 && sky[2] > sky[0], $"logo {string.Join(' ', logo.ToArray())}, sky {string.Join(' ', sky.ToArray())}");
    }

    [Theory]
    [InlineData("server", "The server listens on port ")]
    [InlineData("lobby", "The lobby listens on port ")]
    public void A_server_needs_no_screen_and_prints_its_port(string role, string expected)
    {
        var run = ProgramRun.Run(Tavrin, false, "--data", DataFolder, "--port", "0", role, "--quit-after", "0.5");
        Assert.Equal((0, ""), (run.ExitCode, run.Errors));
        var line = run.Output.Split('\n').Single(line => line.StartsWith(expected, StringComparison.Ordinal));
        Assert.InRange(int.Parse(line[expected.Length..]), 1, 65535);
    }

    [Theory]
    [InlineData("There is no 'game' to start: client, host, lobby or server.", "game")]
    [InlineData("Unknown argument '--fast'. --help lists them.", "client", "--fast")]
    [InlineData("--port needs a number up to 65535, not '70000'.", "server", "--port", "70000")]
    [InlineData("--port is not for a client. --help says whom it is for.", "--port", "1")]
    [InlineData("--set needs TABLE.ROW.COLUMN=VALUE or ServerConfig.KEY=VALUE, not 'Guns.1.Damage=2'.", "--set", "Guns.1.Damage=2")]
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
        var run = ProgramRun.Run(Tavrin, false, "-h");
        Assert.Equal((0, ""), (run.ExitCode, run.Errors));
        Assert.All(["client", "server", "host", "lobby", "--data", "--port", "--shot", "--quit-after"], word => Assert.Contains(word, run.Output));
    }
}
