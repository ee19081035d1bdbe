using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Before anything else, a connection proves that it holds a player session which the server's platform accepts.</summary>
public sealed class GSEAuthenticator : NetworkAuthenticator
{
    const float ProofSeconds = 10;
    /// <summary>The refusal must arrive before the connection is closed.</summary>
    const float RefusalSeconds = 1;
    const byte Accepted = 0, Refused = 1;

    readonly Dictionary<Connection, PlayerPass> passes = [];
    readonly HashSet<Connection> refused = [];
    /// <summary>The newest session that each matched player has shown, and from where. It counts from there alone.</summary>
    readonly Dictionary<string, (int Renewal, string Host)> homes = [];

    /// <summary>Null for a connection that has proved nothing.</summary>
    public PlayerPass? Find(Connection connection) => passes.GetValueOrDefault(connection);

    public void Forget(Connection connection) => passes.Remove(connection);

    protected override void OnStartServer() => NetworkServer.Register<AuthRequestMessage>(OnAuthRequest, needsAuthentication: false);

    protected override void OnStartClient() => NetworkClient.Register<AuthResponseMessage>(OnAuthResponse, needsAuthentication: false);

    protected override void OnServerAuthenticate(Connection connection) => After(ProofSeconds, () =>
    {
        if (!connection.IsAuthenticated) connection.Disconnect();
    });

    protected override void OnClientAuthenticate(Connection connection) =>
        connection.Send(new AuthRequestMessage(CharacterDataManager.instance?.PlayerSessionID));

    protected override void OnDestroyed()
    {
        NetworkServer.Unregister<AuthRequestMessage>();
        NetworkClient.Unregister<AuthResponseMessage>();
    }

    void OnAuthRequest(Connection connection, AuthRequestMessage message)
    {
        // One try for each connection: it neither guesses, nor swaps its session.
        if (passes.ContainsKey(connection) || refused.Contains(connection)) return;
        var sessionId = message.playerSessionID ?? "";
        if (NetworkServer.IsHost || ServerMain.Platform is not { } platform) Answer(connection, connection.IsLocal, sessionId, matched: null);
        else platform.CheckPlayerAuthHandle(connection, sessionId, (_, isAccepted) =>
        {
            var matched = platform.FindPlayer(sessionId);
            Answer(connection, isAccepted && (matched == null || IsAtHome(connection, matched)), sessionId, matched);
        });
    }

    /// <summary>Who comes with a newer session has it from the lobby, and may come from anywhere. Older ones end with that.</summary>
    bool IsAtHome(Connection connection, FleetPlayer player)
    {
        var shown = (player.Renewal, connection.Host);
        if (homes.TryGetValue(player.PlayerId, out var home) && player.Renewal <= home.Renewal)
        {
            if (shown == home) return true;
            EngineLog.Warning($"The session of player {player.PlayerId} came from {connection.Host}, but he plays from {home.Host}, or has a newer one. It was refused.");
            return false;
        }
        homes[player.PlayerId] = shown;
        foreach (var old in passes.Where(each => each.Value.MatchedId == player.PlayerId).ToList()) passes.Remove(old.Key);
        return true;
    }

    void Answer(Connection connection, bool isAccepted, string sessionId, FleetPlayer? matched)
    {
        if (isAccepted)
        {
            passes[connection] = new PlayerPass(sessionId, matched);
            connection.Send(new AuthResponseMessage(Accepted, "Success"));
            AcceptOnServer(connection);
            return;
        }
        connection.Send(new AuthResponseMessage(Refused, "Invalid Credentials"));
        refused.Add(connection);
        After(RefusalSeconds, () =>
        {
            connection.Disconnect();
            refused.Remove(connection);
        });
    }

    static void OnAuthResponse(Connection connection, AuthResponseMessage message)
    {
        if (message.code == Accepted)
        {
            Log.log("客户端授权验证通过");
            AcceptOnClient(connection);
            return;
        }
        Log.logError("客户端授权验证不通过,服务器不允许连接");
        connection.IsAuthenticated = false;
        connection.Disconnect();
        EventCenter.fireWithMore(Events.QUITE_BATTLE_SCENE_FORCE, "无法连接战斗服!", true, EForcedExit.SessionRefused);
    }
}
