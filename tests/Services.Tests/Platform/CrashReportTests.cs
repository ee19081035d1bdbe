/*
 * Checks both ways a broken run is told of: a report written by CrashReports.Write, which
 * TakeUntold hands out once, and a run that never finished, which the next BeginRun notices and
 * BugReportor.CutOffFolder then points to.
 */
using Tavrin.Engine;
using Tavrin.Services.Platform;
using Tavrin.Social;

namespace Tavrin.Services.Tests.Platform;

public class CrashReportTests
{
    [Fact]
    public void A_crash_is_reported_with_what_one_looks_for_and_told_once()
    {
        CrashReports.Start("lobby");
        new LocalCrashService().SetUserId("u7");
        EngineLog.Info("the last thing that worked");
        CrashReports.Write(new InvalidOperationException("broken"));

        var file = CrashReports.TakeUntold();
        var text = File.ReadAllText(file!);
        Assert.All(["lobby", "commit: ", "u7", "system: ", "graphics: none", "the last thing that worked", "InvalidOperationException: broken"], part => Assert.Contains(part, text));
        Assert.Null(CrashReports.TakeUntold());
    }

    [Fact]
    public void The_player_is_told_where_the_report_of_a_run_lies_that_was_cut_off()
    {
        CrashReports.Start("client");
        CrashReports.BeginRun("none.log")!.Dispose();
        Assert.Equal("", BugReportor.CutOffFolder);

        var folder = Path.Combine(Folders.Data, "crashes");
        // A running file left by hand stands for a run whose handle was not disposed. Its name
        // must match the one given to Start, and its text must turn up in the single report.
        File.WriteAllText(Path.Combine(folder, "client.running"), "player: ann");
        CrashReports.BeginRun("none.log")!.Dispose();
        Assert.Equal(folder, BugReportor.CutOffFolder);
        Assert.Contains("player: ann", File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "*.txt"))));
    }
}
