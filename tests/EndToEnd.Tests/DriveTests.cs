using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

/// <summary>The real program, played by the scripts of tests/Drives. Each drive has its own lobby and servers.</summary>
public class DriveTests
{
    static readonly string folder = Path.Combine(Repository.Root, "tests", "Drives");

    /// <summary>Those that play alone: every script in the folder itself. A first line "-- options: …" adds to its command line.</summary>
    [Fact]
    public async Task Every_drive_plays_to_its_end()
    {
        var runs = await Task.WhenAll(Directory.GetFiles(folder, "*.lua").Select(static file => Task.Factory.StartNew(() => Play(file), TaskCreationOptions.LongRunning)));
        Assert.All(runs, static run => Assert.True(run.ExitCode == 0, run.Errors));
    }

    static ProgramRun Play(string file)
    {
        const string Mark = "-- options: ";
        var first = File.ReadLines(file).First();
        var options = first.StartsWith(Mark, StringComparison.Ordinal) ? first[Mark.Length..].Split(' ') : [];
        var data = Path.Combine(Folders.Data, Path.GetFileNameWithoutExtension(file));
        return ProgramRun.Run("Launcher/tavrin", false, ["--headless", "--speed", "8", "--seed", "1", "--data", data, "--drive", file, .. options]);
    }
}
