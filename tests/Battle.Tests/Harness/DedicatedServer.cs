/*
 * Runs the game server inside the test process and plays the part of its fleet. The constructor
 * does the whole start in order: it registers components, sets the static hooks, touches
 * ServerMain, waits for ProcessReady to hand over the callbacks, starts a session and waits for
 * ActivateGameSession. The battle is open once it returns. The fleet methods report to the
 * constructor through two fields, callbacks and isActive.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>A dedicated server in this process, with one battle on it and real sockets. Its fleet knows the players by their sessions.</summary>
public sealed class DedicatedServer : IFleet
{
    /// <summary>
    /// Held by reference, so a player whom the test adds to its dictionary later is known too.
    /// </summary>
    readonly Dictionary<string, FleetPlayer> players;
    FleetCallbacks? callbacks;
    bool isActive;

    /// <param name="bots">The team and the type of each. Without it, Survival fills up.</param>
    public DedicatedServer(Dictionary<string, FleetPlayer> players, string match = "1001-9", List<(string Team, int PlayerType)>? bots = null)
    {
        this.players = players;
        ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Time.FrameCap = 50;
        GSEServerPortFinder.Port = 0;
        // Fleet and Link are set before ServerMain is first touched, since the wait below ends
        // only when the server calls ProcessReady on this object.
        GSEServer.Fleet = this;
        ServerHttpManager.Instance.Link = new TestBackend { Roster = bots };
        _ = ServerMain.instance;
        TestBattle.RunUntil(() => callbacks != null, "the server to be ready");
        Dictionary<string, string> round = new()
        {
            ["BattleApiServer"] = TestBackend.Address,
            ["RoundId"] = "r1",
            ["MatchCode"] = match,
            ["MinCount"] = "1",
            ["MaxCount"] = "50",
            ["PlayerCount"] = $"{players.Count}",
        };
        Task.Run(() => callbacks!.StartSession("r1", [.. round])).Wait();
        TestBattle.RunUntil(() => isActive, "the battle to be open");
    }

    FleetOutcome IFleet.Init() => default;

    FleetOutcome IFleet.ProcessReady(int port, IReadOnlyList<string> logFolders, FleetCallbacks given)
    {
        callbacks = given;
        return default;
    }

    FleetOutcome IFleet.ActivateGameSession(int port)
    {
        isActive = true;
        return default;
    }

    /// <summary>
    /// An unknown session gives null.
    /// </summary>
    FleetPlayer? IFleet.AcceptPlayerSession(string playerSessionId) => players.GetValueOrDefault(playerSessionId);

    void IFleet.RemovePlayerSession(string playerSessionId) { }

    FleetOutcome IFleet.TerminateGameSession() => default;

    void IFleet.Leave() { }

    FleetOutcome IFleet.ProcessEnding() => default;
}
