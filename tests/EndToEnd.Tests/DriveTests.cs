using System.Collections.Concurrent;

namespace Tavrin.EndToEnd.Tests;

/// <summary>The real program, played by the scripts of tests/Drives. Each drive has its own lobby and servers.</summary>
public class DriveTests
{
    /// <summary>It begins first.</summary>
    const string LongestDrive = "survival.lua";

    /// <summary>Those that play alone: every script in the folder itself, a few side by side, since each keeps two cores busy.</summary>
    [Fact]
    public void Every_drive_plays_to_its_end()
    {
        var files = Directory.GetFiles(Path.Combine(Repository.Root, "tests", "Drives"), "*.lua").OrderByDescending(static file => file.EndsWith(LongestDrive));
        var runs = new ConcurrentBag<ProgramRun>();
        var few = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(2, Environment.ProcessorCount / 2) };
        Parallel.ForEach(Partitioner.Create(files, EnumerablePartitionerOptions.NoBuffering), few, file => runs.Add(Start(file).WaitForEnd()));
        Assert.All(runs, static run => run.AssertSuccess());
    }

    [Fact]
    public void What_is_built_at_home_is_there_after_a_restart()
    {
        foreach (var script in new[] { "builder", "returner" })
            ProgramRun.Drive($"restart/{script}.lua", player: "builder", "--speed", "8").WaitForEnd().AssertSuccess();
    }

    static ProgramRun Start(string file) => ProgramRun.Drive(file, player: Path.GetFileNameWithoutExtension(file), "--speed", "8");
}
