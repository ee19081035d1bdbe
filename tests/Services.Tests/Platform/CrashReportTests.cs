using Tavrin.Engine;
using Tavrin.Services.Platform;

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
}
