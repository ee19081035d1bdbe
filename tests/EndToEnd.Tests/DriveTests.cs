namespace Tavrin.EndToEnd.Tests;

/// <summary>The real program, played by the scripts of tests/Drives. Each drive has its own lobby and servers.</summary>
public class DriveTests
{
    const string OptionsMark = "-- options: ";

    /// <summary>Those that play alone: every script in the folder itself, side by side. Its first line may add to its command line.</summary>
    [Fact]
    public void Every_drive_plays_to_its_end()
    {
        var runs = Directory.GetFiles(Path.Combine(Repository.Root, "tests", "Drives"), "*.lua").Select(Start).ToList();
        Assert.All(runs, static run => run.AssertSuccess());
    }

    static ProgramRun Start(string file)
    {
        var first = File.ReadLines(file).First();
        var options = first.StartsWith(OptionsMark, StringComparison.Ordinal) ? first[OptionsMark.Length..].Split(' ') : [];
        return ProgramRun.Drive(file, player: Path.GetFileNameWithoutExtension(file), ["--speed", "8", .. options]);
    }
}
