using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Net;

/// <summary>A dedicated server in this process, from one session of its fleet to the next.</summary>
public sealed class FleetServerTests : IFleet
{
    const string Key = "secret-key", AnnsSession = "secret-session";

    readonly List<string> calls = [], log = [];
    readonly TestBackend backend = new();
    FleetCallbacks? callbacks;
    bool failsToTerminate;

    public FleetServerTests()
    {
        ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        // The server's log goes below the working folder.
        var workingFolder = Environment.CurrentDirectory;
        Environment.CurrentDirectory = Folders.Data;
        EngineLog.Written += (_, text, _) => log.Add(text);
        Time.FrameCap = 50;
        GSEServerPortFinder.Port = 0;
        GSEServer.Fleet = this;
        ServerHttpManager.Instance.Link = backend;
        _ = ServerMain.instance;
        GameWorld.RunFrames(2);
        Environment.CurrentDirectory = workingFolder;
    }

    [Fact]
    public void A_session_runs_until_all_have_left_and_then_comes_the_next()
    {
        Assert.Equal(1, Time.FrameCap);
        foreach (var round in (string[])["r1", "r2"])
        {
            StartSession(round);
            Assert.Equal((50, round, 2), (Time.FrameCap, TavrinNetworkManager.Instance!.runServerData.roundId, TavrinNetworkManager.Instance.runServerData.aiNum));
            var ann = new Guest(AnnsSession);
            Assert.Equal(ServerErrorCode.OK, ann.Ask(new CheckPlayerConnectMessage("ann", AnnsSession, isOnBattle: false)));
            Assert.Equal(ServerErrorCode.OK, ann.Join("ann", "team1"));
            GameWorld.Run(seconds: 1);
            Assert.Equal(3, CharacterManager.GetAllPlayersServer()!.Count);
            AssertIslandIsStocked();

            ann.Disconnect();
            TestBattle.RunUntil(() => Time.FrameCap == 1, "the stop", seconds: 31);
            Assert.Equal(round, backend.Sent<BattleFinishReq>(ServerHttpManager.url_FinishBattle)[^1].RoundId);
        }
        Assert.Equal(["ready", "activate", "remove", "terminate", "activate", "remove", "terminate"], calls);
        Assert.DoesNotContain(log, static line => line.Contains("secret-"));
    }

    [Fact]
    public void Only_the_matched_player_gets_in_and_only_into_his_team()
    {
        StartSession("r1");
        var silent = LocalConnection.NewPair().OnServer;
        NetworkServer.Connect(silent);
        Guest[] strangers = [new(""), new("guess")];
        strangers[1].Send(new AuthRequestMessage(AnnsSession));
        var ann = new Guest(AnnsSession);

        Assert.Equal(ServerErrorCode.NoPlayerIdentity, ann.Join("bob", "team1"));
        Assert.Equal(ServerErrorCode.NoPlayerIdentity, ann.Join("ann", "team2"));
        Assert.All(strangers, static each => Assert.True(each.Connection is { IsOpen: true, IsAuthenticated: false }));
        GameWorld.Run(seconds: 1.1);
        Assert.All(strangers, static each => Assert.False(each.Connection.IsOpen));
        Assert.True(silent.IsOpen);
        GameWorld.Run(seconds: 9);
        Assert.False(silent.IsOpen);
        Assert.Empty(CharacterManager.GetAllPlayersServer()!);
    }

    [Fact]
    public void A_session_to_which_nobody_comes_ends_after_a_minute_even_if_the_fleet_fails()
    {
        failsToTerminate = true;
        StartSession("r1");
        GameWorld.Run(seconds: 55);
        Assert.True(NetworkServer.IsActive);
        TestBattle.RunUntil(() => Time.FrameCap == 1, "the stop", seconds: 8);
        Assert.False(NetworkServer.IsActive);
        Assert.Contains("异常错误", Assert.Single(GameWorld.TakeErrors()));
        failsToTerminate = false;
    }

    [Fact]
    public void A_session_with_a_count_that_is_no_number_does_not_start()
    {
        Offer("r1", maxCount: "many");
        GameWorld.RunFrames(5);
        Assert.Null(TavrinNetworkManager.Instance);
        Assert.Single(GameWorld.TakeErrors());
    }

    /// <summary>Once, not on top of the round before, and with all goods on some floor.</summary>
    static void AssertIslandIsStocked()
    {
        var goods = Scenes.FindComponents<Item>().FindAll(static item => item.ownerId == Item.Nobody);
        Assert.InRange(goods.Count, 2500, 5500);
        var breakable = DamageableManager.GetAllGrenadeDamageables();
        Assert.Equal(Scenes.FindComponents<SceneBox>().Count, breakable.OfType<SceneBox>().Count());
        Assert.NotEmpty(breakable.OfType<SceneBox>());
        Assert.Single(breakable.OfType<BombDragon>());
        Assert.NotEmpty(Scenes.FindComponents<SceneFoodsGroup>());
        // Goods lie level around their point, so on a river's bank the outer ones are a little off the ground.
        const float SlopeMetres = 0.6f;
        var adrift = goods.Select(static item => item.Transform.Position - item.offsetPos)
            .Where(static place => !Physics.Raycast(place + Vector3.UnitY * SlopeMetres, -Vector3.UnitY, 2 * SlopeMetres, LayerHelper.GetEnviromentLayerMask())).ToList();
        Assert.True(adrift.Count == 0, $"{adrift.Count} of {goods.Count} goods float or are buried: {string.Join(' ', adrift.Take(12))}");
    }

    FleetOutcome IFleet.Init() => default;

    FleetOutcome IFleet.ProcessReady(int port, IReadOnlyList<string> logFolders, FleetCallbacks given)
    {
        Assert.EndsWith("/logs/0/", Assert.Single(logFolders));
        callbacks = given;
        return Note("ready");
    }

    FleetOutcome IFleet.ActivateGameSession(int port) => Note(port == NetworkServer.Port ? "activate" : "activate on a wrong port");

    FleetPlayer? IFleet.AcceptPlayerSession(string playerSessionId) => playerSessionId == AnnsSession ? new FleetPlayer("ann", "team1") : null;

    void IFleet.RemovePlayerSession(string playerSessionId) => Note("remove");

    FleetOutcome IFleet.TerminateGameSession() => failsToTerminate ? throw new IOException("gone") : Note("terminate");

    FleetOutcome IFleet.ProcessEnding() => Note("end");

    FleetOutcome Note(string call)
    {
        calls.Add(call);
        return default;
    }

    void Offer(string round, string maxCount = "3")
    {
        var properties = new Dictionary<string, string>
        {
            ["BattleApiServer"] = $"{TestBackend.Address}/{Key}",
            ["RoundId"] = round,
            ["MatchCode"] = "1001-9",
            ["MinCount"] = "1",
            ["MaxCount"] = maxCount,
            ["PlayerCount"] = "1",
        };
        Task.Run(() => callbacks!.StartSession(round, [.. properties])).Wait();
    }

    void StartSession(string round)
    {
        Offer(round);
        TestBattle.RunUntil(() => calls[^1] == "activate", "the session to be active");
    }
}
