/*
 * Runs a dedicated server inside the test process, with the test class itself as its fleet and a
 * TestBackend as its backend. The constructor puts both in place before it starts ServerMain,
 * which calls ProcessReady and so hands over the callbacks. Through these the tests offer
 * sessions, ask after the server's health or tell it to end. Calls to the fleet are noted in order
 * in calls, and Guest objects play the clients. The game moves on while a test runs frames, so
 * each step is followed by a run of seconds or frames.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Net;

/// <summary>A dedicated server in this process, from one session of its fleet to the next.</summary>
public sealed class FleetServerTests : IFleet
{
    /// <summary>
    /// Both begin with "secret-", so one search of the log shows whether either the backend's key
    /// or a player's session was written there.
    /// </summary>
    const string Key = "secret-key", AnnsSession = "secret-session";

    readonly List<string> calls = [], log = [];
    readonly TestBackend backend = new();
    /// <summary>
    /// Null until ProcessReady has been called, which the constructor brings about.
    /// </summary>
    FleetCallbacks? callbacks;
    bool failsToTerminate;
    /// <summary>
    /// What Note returns for the calls it records. The default stands for success.
    /// </summary>
    FleetOutcome outcome;

    public FleetServerTests()
    {
        ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Assert.True(ConfigOverrides.Add("ServerConfig.logToFile=true"));
        // The server's log goes below the working folder.
        var workingFolder = Environment.CurrentDirectory;
        Environment.CurrentDirectory = Folders.Data;
        EngineLog.Written += (_, text, _) => log.Add(text);
        // The server goes down to 1 while it has no session and must return to this value for each
        // round.
        Time.FrameCap = 50;
        GSEServerPortFinder.Port = 0;
        GSEServer.Fleet = this;
        ServerHttpManager.Instance.Link = backend;
        // Reading the instance is what creates the server, so the fleet and the backend have to be
        // set before.
        _ = ServerMain.instance;
        GameWorld.RunFrames(2);
        Environment.CurrentDirectory = workingFolder;
    }

    [Fact]
    public void A_session_runs_until_all_have_left_and_then_comes_the_next()
    {
        Assert.Equal(1, Time.FrameCap);
        // The second round shows that nothing of the first stays behind: goods, settings or
        // characters.
        foreach (var round in (string[])["r1", "r2"])
        {
            StartSession(round);
            // Offer allows 3 players at most and announces 1, which leaves 2 bots. With ann that
            // makes the 3 characters counted below.
            Assert.Equal((50, round, 2), (Time.FrameCap, TavrinNetworkManager.Instance!.runServerData.roundId, TavrinNetworkManager.Instance.runServerData.aiNum));
            var ann = new Guest(AnnsSession);
            Assert.Equal(ServerErrorCode.OK, ann.Ask(new CheckPlayerConnectMessage("ann", AnnsSession, isOnBattle: false)));
            Assert.Equal(ServerErrorCode.OK, ann.Join("ann", "team1"));
            GameWorld.Run(seconds: 1);
            Assert.Equal(3, CharacterManager.GetAllPlayersServer()!.Count);
            AssertIslandIsStocked();
            AssertABrokenBoxScattersItsGoods();

            ann.Disconnect();
            // She may have lost the line, and has a minute to come back.
            GameWorld.Run(seconds: 59);
            Assert.True(NetworkServer.IsActive);
            // Changed during the session to show that the stop puts it back to true, so that no
            // round inherits it.
            ConfigsHelper.Instance.CanAIDamagePlayer = false;
            TestBattle.RunUntil(() => Time.FrameCap == 1, "the stop", seconds: 32);
            Assert.True(ConfigsHelper.Instance.CanAIDamagePlayer);
            Assert.Equal(round, backend.Sent<BattleFinishReq>(ServerHttpManager.url_FinishBattle)[^1].RoundId);
        }
        // "ready" stands there once: after a session, terminate is enough for the next one to be
        // offered.
        Assert.Equal(["ready", "activate", "remove", "terminate", "activate", "remove", "terminate"], calls);
        Assert.DoesNotContain(log, static line => line.Contains("secret-"));
    }

    [Fact]
    public void Only_the_matched_player_gets_in_and_only_into_his_team()
    {
        StartSession("r1");
        // Connects but never sends a session id, so it meets the longer time limit and not the
        // refusal.
        var silent = LocalConnection.NewPair().OnServer;
        NetworkServer.Connect(silent);
        Guest[] strangers = [new(""), new("guess")];
        // The right session id after a wrong one does not help: the first answer stands, and he is
        // cut off like the other.
        strangers[1].Send(new AuthRequestMessage(AnnsSession));
        var ann = new Guest(AnnsSession);

        // Her session id is valid, but it is bound to the name ann and to team1. Another name or
        // another team is refused.
        Assert.Equal(ServerErrorCode.NoPlayerIdentity, ann.Join("bob", "team1"));
        Assert.Equal(ServerErrorCode.NoPlayerIdentity, ann.Join("ann", "team2"));
        Assert.All(strangers, static each => Assert.True(each.Connection is { IsOpen: true, IsAuthenticated: false }));
        GameWorld.Run(seconds: 1.1);
        Assert.All(strangers, static each => Assert.False(each.Connection.IsOpen));
        Assert.True(silent.IsOpen);
        // 1.1 + 9 seconds: the silent connection was still open after 1.1 s and must be closed by
        // 10.1 s.
        GameWorld.Run(seconds: 9);
        Assert.False(silent.IsOpen);
        Assert.Empty(CharacterManager.GetAllPlayersServer()!);
    }

    [Fact]
    public void A_session_to_which_nobody_comes_ends_after_a_minute_even_if_the_fleet_fails()
    {
        failsToTerminate = true;
        StartSession("r1");
        // Still running after 55 s, and stopped at most 8 s later, which puts the limit at about a
        // minute. The exception from the fleet must end up as one logged error and not keep the
        // server from stopping.
        GameWorld.Run(seconds: 55);
        Assert.True(NetworkServer.IsActive);
        TestBattle.RunUntil(() => Time.FrameCap == 1, "the stop", seconds: 8);
        Assert.False(NetworkServer.IsActive);
        Assert.Contains("异常错误", Assert.Single(GameWorld.TakeErrors()));
        failsToTerminate = false;
    }

    [Theory]
    [InlineData("MaxCount", "many")]
    [InlineData("MatchCode", "1001")]
    [InlineData("MatchCode", "9-9")]
    public void An_allocation_that_makes_no_sense_is_refused_and_the_server_stays_ready(string key, string value)
    {
        Offer("r1", (key, value));
        GameWorld.RunFrames(5);
        Assert.Null(TavrinNetworkManager.Instance);
        Assert.Contains($"{key} is '{value}'", Assert.Single(GameWorld.TakeErrors()));
        // The refused session is given back with terminate and never activated. That is why the
        // next offer can succeed.
        Assert.Equal(["ready", "terminate"], calls);
        StartSession("r2");
    }

    [Fact]
    public void A_server_that_cannot_become_ready_ends_with_code_1()
    {
        outcome = new FleetOutcome("Refused", "no");
        // The constructor has already made the server ready, so the start is repeated here with a
        // fleet that refuses.
        new ServerPlatformGSE().OnStart();
        Assert.Equal((true, 1), (FrameLoop.IsQuitting, FrameLoop.ExitCode));
        Assert.Single(GameWorld.TakeErrors());
    }

    [Fact]
    public void A_log_file_that_cannot_be_written_says_so()
    {
        var folder = Path.Combine(Folders.Data, "taken");
        // A file takes the name of the folder, so the folder cannot be made. Open has to report
        // this in the log and not throw.
        File.WriteAllText(folder, "a file");
        FileLog.Open(folder, "BattleLog");
        Assert.Contains(log, line => line.StartsWith($"There is no log file in {folder}: "));
    }

    [Fact]
    public void It_is_healthy_while_its_frames_end()
    {
        Assert.True(callbacks!.IsHealthy());
        GSEServer.LongestFrameMilliseconds = 50;
        Thread.Sleep(100);
        // No frame has ended for 100 ms with 50 allowed. Since the first answer is false, || asks
        // a second time, and still the hang may be logged just once.
        Assert.False(callbacks.IsHealthy() || callbacks.IsHealthy());
        Assert.Single(log, static line => line.StartsWith("The server hangs"));
        GSEServer.LongestFrameMilliseconds = 10_000;
        GameWorld.RunFrames(1);
        Assert.True(callbacks.IsHealthy());
    }

    [Fact]
    public void Asked_to_end_it_lets_the_round_go_on_for_a_while_and_then_reports_it_and_tells_the_players()
    {
        // A short wait before the battle, since what is tested is a round that has begun.
        Assert.True(ConfigOverrides.Add("BattleModel.1001.PreBattleTime=2"));
        ServerMain.GraceSeconds = 60;
        StartSession("r1");
        var ann = new Guest(AnnsSession);
        ann.Join("ann", "team1");
        TestBattle.RunUntil(static () => BattleHelper.GetNetManager<BattleManager>()!.CurGameMode!.battleHasBegin, "the battle");

        OnTheFleetsThread(callbacks!.Terminate);
        GameWorld.Run(seconds: 40);
        Assert.Empty(backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd));
        Assert.Contains("leave", calls);
        // 40 + 8 seconds after the request the end report is out, although 60 are granted: the
        // round is ended early, and the rest of the time is left for closing. The server quits
        // within 15 seconds more, so after 63 at the latest.
        GameWorld.Run(seconds: 8);
        Assert.Equal("r1", Assert.Single(backend.Sent<BattleAllData>(ServerHttpManager.url_battleEnd)).RoundId);
        Assert.False(FrameLoop.IsQuitting);
        TestBattle.RunUntil(static () => FrameLoop.IsQuitting, "the end", seconds: 15);
        Assert.Equal(ServerErrorCode.ServerCloses, ann.Answers[^1]);
        Assert.Equal((0, false), (FrameLoop.ExitCode, NetworkServer.IsActive));
    }

    [Fact]
    public void Closed_with_its_lobby_it_tells_the_players_and_does_not_wait_for_those_who_stay()
    {
        StartSession("r1");
        var ann = new Guest(AnnsSession);
        ann.Join("ann", "team1");
        ServerMain.Close();
        // Ann is still connected, and no grace applies: 1.2 seconds have to be enough, unlike when
        // the fleet asks for the end.
        TestBattle.RunUntil(static () => FrameLoop.IsQuitting, "the end", seconds: 1.2f);
        Assert.Equal(ServerErrorCode.ServerCloses, ann.Answers[^1]);
    }

    /// <summary>Once, not on top of the round before, and with all goods on some floor.</summary>
    static void AssertIslandIsStocked()
    {
        var goods = Scenes.FindComponents<Item>().FindAll(static item => item.ownerId == Item.Nobody);
        Assert.InRange(goods.Count, 2500, 5500);
        var breakable = DamageableManager.GetAllGrenadeDamageables();
        // Boxes in the scene and boxes registered for damage must agree. Ones left registered from
        // the last round would make the second number larger.
        Assert.Equal(Scenes.FindComponents<SceneBox>().Count, breakable.OfType<SceneBox>().Count());
        Assert.NotEmpty(breakable.OfType<SceneBox>());
        Assert.Single(breakable.OfType<BombDragon>());
        Assert.NotEmpty(Scenes.FindComponents<SceneFoodsGroup>());
        Assert.NotEmpty(Scenes.FindComponents<SceneOilDrum>());
        // Goods lie level around their point, so on a river's bank the outer ones are a little off the ground.
        const float SlopeMetres = 0.6f;
        // Without its offset an item's position is the point it rests on. The ray starts 0.6 m
        // above that and is 1.2 m long, so ground up to 0.6 m higher or lower is accepted.
        var adrift = goods.Select(static item => item.Transform.Position - item.offsetPos)
            .Where(static place => !Physics.Raycast(place + Vector3.UnitY * SlopeMetres, -Vector3.UnitY, 2 * SlopeMetres, LayerHelper.GetEnviromentLayerMask())).ToList();
        Assert.True(adrift.Count == 0, $"{adrift.Count} of {goods.Count} goods float or are buried: {string.Join(' ', adrift.Take(12))}");
    }

    static void AssertABrokenBoxScattersItsGoods()
    {
        // More than one reward is needed for goods to be scattered at all.
        var box = Scenes.FindComponents<SceneBox>().Find(static box => box.BoxRewards.Length > 1)!;
        var breaker = CharacterManager.GetAllPlayersServer()!.Keys.First();
        box.TakeDamage(new DamageData { AttackerNetId = breaker, DamageType = BattleDamageType.GrenadeDamege, ResultDamageVal = 1000 });
        GameWorld.Run(seconds: 1.2);
        // Where the clients are shown them, they can be picked up.
        Assert.All(box.BoxDatas, static data => Assert.Equal(data.DropPosition, BattleHelper.GetNetWorkIdentityComp<Item>(data.ItemNetId)!.Transform.Position));
    }

    FleetOutcome IFleet.Init() => default;

    FleetOutcome IFleet.ProcessReady(int port, IReadOnlyList<string> logFolders, FleetCallbacks given)
    {
        Assert.EndsWith("/logs/0/", Assert.Single(logFolders));
        callbacks = given;
        return Note("ready");
    }

    /// <summary>
    /// A wrong port is noted under another name, which makes the comparison of calls fail, and
    /// StartSession wait in vain.
    /// </summary>
    FleetOutcome IFleet.ActivateGameSession(int port) => Note(port == NetworkServer.Port ? "activate" : "activate on a wrong port");

    /// <summary>
    /// Null tells the server that the session id is unknown, and the guest is then refused.
    /// </summary>
    FleetPlayer? IFleet.AcceptPlayerSession(string playerSessionId) => playerSessionId == AnnsSession ? new FleetPlayer("ann", "team1") : null;

    void IFleet.RemovePlayerSession(string playerSessionId) => Note("remove");

    FleetOutcome IFleet.TerminateGameSession() => failsToTerminate ? throw new IOException("gone") : Note("terminate");

    void IFleet.Leave() => Note("leave");

    FleetOutcome IFleet.ProcessEnding() => Note("end");

    FleetOutcome Note(string call)
    {
        calls.Add(call);
        return outcome;
    }

    /// <summary>
    /// The defaults describe a session that makes sense. A test passes just the values that it
    /// wants different, and these replace the defaults.
    /// </summary>
    void Offer(string round, params (string Key, string Value)[] changes)
    {
        var properties = new Dictionary<string, string>
        {
            ["BattleApiServer"] = $"{TestBackend.Address}/{Key}",
            ["RoundId"] = round,
            ["MatchCode"] = "1001-9",
            ["MinCount"] = "1",
            ["MaxCount"] = "3",
            ["PlayerCount"] = "1",
        };
        foreach (var (key, value) in changes) properties[key] = value;
        OnTheFleetsThread(() => callbacks!.StartSession(round, [.. properties]));
    }

    /// <summary>
    /// The callbacks arrive on a thread other than the one that runs the frames, as they would from
    /// a fleet. Wait holds the test until the call has returned and passes on an exception from it.
    /// </summary>
    static void OnTheFleetsThread(Action call) => Task.Run(call).Wait();

    void StartSession(string round)
    {
        Offer(round);
        // The offer is taken up in later frames, so these have to run until the server activates
        // the session. Looking at the last call, not at any, keeps the activation of an earlier
        // round from counting.
        TestBattle.RunUntil(() => calls[^1] == "activate", "the session to be active");
    }
}
