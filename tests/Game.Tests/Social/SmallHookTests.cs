/*
 * Checks two small links to the outside: placing the program's window and reporting crashes. In
 * both tests the outside is replaced by something that writes down what it is told, a delegate in
 * Screen.WindowPlacer and a Service registered in PlatformClasses. The engine's log is gathered as
 * well, to see what is said there and what is not.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Game.Tests;

public class SmallHookTests
{
    [Fact]
    public void Windows_are_placed_one_after_the_other()
    {
        var log = "";
        EngineLog.Written += (_, text, _) => log += text;
        var window = new SceneObject("window").Add<AdjustAppWindow>();
        (window.appIndex, window.posX) = (2, 640);
        var placed = "";
        Screen.WindowPlacer = (left, top, width, height) => placed = $"{left} {top} {width} {height}";
        window.StartRoutine(window.SetWindowPos());
        // With appIndex 2 the window waits its turn: nothing has happened after 0.25 seconds, but
        // by 0.35 it is placed at 640.
        GameWorld.Run(0.25);
        Assert.Equal("", placed);
        GameWorld.Run(0.1);
        Assert.Equal("640 0 640 480", placed);
        Assert.Contains("设置窗口位置的结果：True", log);

        // Without a placer the routine still runs to its end and logs False. The log keeps
        // growing, but the first round added only True.
        Screen.WindowPlacer = null;
        window.StartRoutine(window.SetWindowPos());
        GameWorld.Run(0.35);
        Assert.Contains("设置窗口位置的结果：False", log);
    }

    [Fact]
    public void Crashes_are_reported_once_the_service_knows_the_game()
    {
        var service = new Service();
        PlatformClasses.Add(BugReportor.className, service);
        // There is no config with a report id yet, so neither the start nor the user id may reach
        // the service.
        BugReportor.InitCrashReportSDK();
        BugReportor.SetUserId("nobody");
        Assert.Equal("", service.Calls);
        var log = "";
        EngineLog.Written += (_, text, _) => log += text;
        ClientConst.Init(new ClientConfig { resLoadType = ResLoadType.AssetBundle, crashReportId = "0123456789" });
        BugReportor.InitCrashReportSDK();
        // The user id is passed on through DotHelper this time, and only after the start.
        DotHelper.InitUserData("u7");
        Assert.Equal("start 0123456789 cn-android 1.0.0 test, user u7", service.Calls);
        // The report id is handed to the service but must not show up in the log.
        Assert.DoesNotContain("0123456789", log);
    }

    sealed class Service : ICrashService
    {
        /// <summary>
        /// One growing text holds both kinds of calls, so a single comparison checks their
        /// arguments, number and order.
        /// </summary>
        public string Calls = "";

        public void Start(string appId, string channel, string version, string user) => Calls += $"start {appId} {channel} {version} {user}";

        public void SetUserId(string uID) => Calls += $", user {uID}";
    }
}
