/*
 * Runs the dedicated server in the test process, with guests as its clients, and checks how its
 * match opens, ends and opens again, whom it lets in and how it quits. Each test calls Start first
 * and then lets frames run until IsOpen is true, and only then makes its first Guest. From there
 * the tests drive the server through the guests' messages, their lost connections or
 * ServerMain.Leave, and read the outcome from answers, elapsed time or FrameLoop.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Net;

/// <summary>A dedicated server outside any fleet.</summary>
public sealed class TestServerTests
{
    /// <summary>
    /// A battle counts as open for as long as BattleHelper returns its BattleManager, so the same
    /// property is polled for the opening and, negated, for the end.
    /// </summary>
    static bool IsOpen => BattleHelper.GetNetManager<BattleManager>() != null;

    [Fact]
    public void It_runs_its_match_again_and_again()
    {
        Start("enableTestAuth=true");
        // The second round only passes if a new battle opens after the first has closed. Waiting
        // for the end inside the loop matters: otherwise the old battle would satisfy the next
        // wait for IsOpen at once.
        for (var round = 0; round < 2; round++)
        {
            TestBattle.RunUntil(static () => IsOpen, "the battle");
            var ann = new Guest("any session");
            Assert.Equal(ServerErrorCode.OK, ann.Ask(new CheckPlayerConnectMessage("ann", ann.Session, isOnBattle: false)));
            Assert.Equal(ServerErrorCode.OK, ann.Join("ann"));
            ann.Disconnect();
            TestBattle.RunUntil(static () => !IsOpen, "the end of a battle that nobody plays", seconds: 200);
        }
    }

    [Theory, InlineData(false, 59, 100), InlineData(true, 0, 40)]
    public void It_waits_a_minute_for_whose_line_has_broken_but_not_for_who_has_left(bool leaves, int least, int most)
    {
        Start("enableTestAuth=true");
        TestBattle.RunUntil(static () => IsOpen, "the battle");
        var ann = new Guest("any session");
        ann.Join("ann");
        // The measurement starts in the fight itself, so time spent before it cannot count towards
        // the limits.
        TestBattle.RunUntil(static () => BattleHelper.GetNetManager<BattleManager>()!.CurGameMode!.battleHasBegin, "the fight", seconds: 120);
        // The command goes out before the line is cut, because it needs the connection's player
        // object. It is all that differs between the two cases: with it the battle ends within 40
        // seconds, without it only after 59 to 100.
        if (leaves) TestBattle.Command(ann.Connection.PlayerObject!.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
        ann.Disconnect();
        var start = Time.Real;
        TestBattle.RunUntil(static () => !IsOpen, "the end", seconds: 200);
        Assert.InRange(Time.Real - start, least, most);
    }

    [Fact]
    public void It_lets_nobody_in_unless_its_settings_say_so()
    {
        Start("enableTestAuth=false");
        TestBattle.RunUntil(static () => IsOpen, "the battle");
        Assert.False(new Guest("any session").Connection.IsAuthenticated);
    }

    [Fact]
    public void It_asks_again_for_the_teams_when_its_backend_starts_later_than_it()
    {
        Start("enableTestAuth=true");
        // Start installs its own TestBackend, so the wrapper has to go around it afterwards, and
        // before the frames in which the server gets its answers.
        ServerHttpManager.Instance.Link = new LateBackend(ServerHttpManager.Instance.Link, failures: 2);
        TestBattle.RunUntil(static () => IsOpen, "the battle");
        var ann = new Guest("any session");
        Assert.Equal(ServerErrorCode.OK, ann.Ask(new CheckPlayerConnectMessage("ann", ann.Session, isOnBattle: false)));
        // Two asks answered with null leave two errors, and the third ask succeeds without adding
        // one.
        Assert.Equal(2, GameWorld.TakeErrors().Count);
    }

    [Fact]
    public void Whoever_loses_his_line_and_comes_back_does_not_count_for_the_player_who_is_still_missing()
    {
        Start("enableTestAuth=true", "realPlayerCount=2");
        TestBattle.RunUntil(static () => IsOpen, "the battle");
        // Ann makes two connections but is one player. With realPlayerCount=2, a server that
        // counted connections would answer her here, which the empty list of answers rules out.
        Come("ann").Disconnect();
        var ann = Come("ann");
        GameWorld.Run(seconds: 3);
        Assert.Empty(ann.Answers);

        var ben = Come("ben");
        TestBattle.RunUntil(() => ann.Answers.Count + ben.Answers.Count == 2, "both to be let in");
        Assert.Equal([ServerErrorCode.OK, ServerErrorCode.OK], [.. ann.Answers, .. ben.Answers]);

        static Guest Come(string player)
        {
            var guest = new Guest("session of " + player);
            // Send does not wait for a reply, whereas Ask returns one. Ann's answer is held back
            // until Ben is there, so it has to be collected later from Answers.
            guest.Send(new CheckPlayerConnectMessage(player, guest.Session, isOnBattle: false));
            return guest;
        }
    }

    [Fact]
    public void Asked_to_end_it_lets_its_battle_go_on_and_asked_again_it_ends_at_once()
    {
        Start("enableTestAuth=true");
        // Sixty seconds is far more than the two that run after the first Leave, so running out of
        // grace cannot be what ends the server in this test.
        ServerMain.GraceSeconds = 60;
        TestBattle.RunUntil(static () => IsOpen, "the battle");
        var ann = new Guest("any session");
        Assert.Equal(ServerErrorCode.OK, ann.Join("ann"));
        ServerMain.Leave();
        GameWorld.Run(seconds: 2);
        Assert.False(FrameLoop.IsQuitting);
        ServerMain.Leave();
        GameWorld.RunFrames(2);
        Assert.Equal((true, 0), (FrameLoop.IsQuitting, FrameLoop.ExitCode));
    }

    static void Start(params string[] settings)
    {
        // The match code is added to whatever the test passes, and an override that is not
        // accepted fails the test here instead of leaving a default in force.
        foreach (var each in (string[])[.. settings, "mathCode=1003-13"]) Assert.True(ConfigOverrides.Add("ServerConfig." + each));
        ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Time.FrameCap = 50;
        GSEServerPortFinder.Port = 0;
        ServerHttpManager.Instance.Link = new TestBackend { Roster = [("red", 1)] };
        // Reading the instance brings the server up, so it comes last, once overrides, component
        // types, port and backend link are in place.
        _ = ServerMain.instance;
    }

    /// <summary>
    /// Answers the first asks with null, as many as failures says, and hands later ones to the
    /// wrapped backend. Reports are passed on from the start.
    /// </summary>
    sealed class LateBackend(IBackendLink backend, int failures) : IBackendLink
    {
        public void Report(string url, string json, CallBack<int> answered) => backend.Report(url, json, answered);

        public void Ask<T>(string url, string json, CallBack<T?> answered) where T : class
        {
            // With failures at 2 the counter goes to 1, then 0, then -1, so the third ask is the
            // first to get through.
            if (--failures >= 0) answered(null);
            else backend.Ask(url, json, answered);
        }
    }
}
