using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>
/// The process's battle network manager. It knows the battle's mode, match and map, and passes the network's notices to
/// the two sides: <see cref="BattleServer"/> admits players, <see cref="BattleClient"/> is a player's road in.
/// </summary>
public sealed class TavrinNetworkManager : NetworkManager
{
    public EPlayMode curPlayMode = EPlayMode.None;
    /// <summary>The row of BattleModel.</summary>
    public int modelID;
    /// <summary>The row of BattleMatch.</summary>
    public int matchID;
    /// <summary>The row of BattleMap.</summary>
    public int mapID = -1;

    /// <summary>The role that it had, which still counts after the network has stopped.</summary>
    ENetworkMode tempMode;

    readonly BattleServer server;
    readonly BattleClient client;
    readonly PingMeter ping = new();

    static TavrinNetworkManager() => Statics.OnReset(() => Instance = null);

    public TavrinNetworkManager()
    {
        server = new BattleServer(this);
        client = new BattleClient(this);
    }

    public static TavrinNetworkManager? Instance { get; private set; }

    /// <summary>The session; empty on a pure client.</summary>
    public RunServerDataModel runServerData { get; private set; } = new();

    public bool IsSingleMode => Configs.BattleMatch.TryGetValue(matchID, out var match) && match.TeamMemberCount == 1;

    public EPlayerCount PlayerCount => Configs.BattleMatch.TryGetValue(matchID, out var match) ? (EPlayerCount)match.TeamMemberCount : EPlayerCount.One;

    /// <inheritdoc cref="BattleServer.connectStrategy"/>
    public ConnectStrategyBase? connectStrategy => server.connectStrategy;

    /// <inheritdoc cref="BattleServer.IsDeserted"/>
    public bool IsDeserted => server.IsDeserted;

    /// <summary>False for a match code that is not two numbers.</summary>
    public bool Server_SetRunData(RunServerDataModel serverData)
    {
        runServerData = serverData;
        ServerHttpManager.Instance.SetGoServerIp(serverData.battleApiServer);
        MaxConnections = serverData.maxPlayer;
        if (string.IsNullOrEmpty(serverData.matchCode)) return true;
        if (!TryReadMatchCode(serverData.matchCode, out var model, out var match))
        {
            Log.logError($"The match code '{serverData.matchCode}' is not of the form 1001-9.");
            return false;
        }
        setModelData(model, match, serverData.mapID);
        return true;
    }

    /// <summary>Reads "1001-9": the rows of BattleModel and BattleMatch.</summary>
    public static bool TryReadMatchCode(string? code, out int modelId, out int matchId)
    {
        modelId = matchId = 0;
        return code?.Split('-') is [var model, var match]
            && int.TryParse(model, CultureInfo.InvariantCulture, out modelId)
            && int.TryParse(match, CultureInfo.InvariantCulture, out matchId);
    }

    /// <summary>Its mode and its match are rows of their tables.</summary>
    public static bool IsKnownMatch(string? code) =>
        TryReadMatchCode(code, out var model, out var match) && Configs.BattleModel.ContainsKey(model) && Configs.BattleMatch.ContainsKey(match);

    /// <summary>For an unknown map, one of the mode's maps is drawn.</summary>
    public void setModelData(int _modelID, int _matchID, int _mapID)
    {
        Log.log("设置当前模式ID数据", _modelID, _matchID, _mapID);
        modelID = _modelID;
        matchID = _matchID;
        if (!Configs.BattleModel.TryGetValue(modelID, out var model))
        {
            Log.logError("模式配置不存在", modelID);
            return;
        }
        curPlayMode = (EPlayMode)model.PlayMode;
        mapID = _mapID;
        if (!Configs.BattleMap.ContainsKey(mapID))
        {
            mapID = model.MapIds[Randoms.Range(0, model.MapIds.Length)];
            Log.log("随机地图", mapID);
        }
        Log.log("当前游戏模式", curPlayMode, mapID);
    }

    /// <summary>Chooses the map that a host will load.</summary>
    public void setModelMapForHost(int _mapId)
    {
        Log.log("host模式设置地图", _mapId);
        mapID = _mapId;
    }

    /// <inheritdoc cref="BattleServer.CheckBattleState"/>
    public bool CheckBattleState() => server.CheckBattleState();

    /// <inheritdoc cref="BattleServer.SendEverybodyAway"/>
    public void SendEverybodyAway() => server.SendEverybodyAway();

    public PlayerConnectMessage createPlayerConnnectMsg() => new(ServerErrorCode.OK, modelID, mapID, matchID, isDebugRound: false, "", "");

    /// <summary>A server on this machine needs no network: whoever plays alone can do so on a train.</summary>
    public bool CanReachServer() =>
        NetworkAddress == "localhost" || (IPAddress.TryParse(NetworkAddress, out var address) && IPAddress.IsLoopback(address)) || Util.CheckNetIsConnect();

    /// <summary>A host cannot set up its battle. A dedicated server goes on.</summary>
    public void StopHostAndReturnToLogin(int errorCode)
    {
        if (Mode != ENetworkMode.Host) return;
        StopHost();
        EventCenter.fire(Events.HOST_DEBUG_BATTLE_ERROR, errorCode, canIsTriggerLuaBoo: true);
    }

    /// <summary>Lists the server's connections. As errors, so that every log shows them.</summary>
    public void Test()
    {
        Log.logError("当前连接数", NetworkServer.Connections.Count);
        foreach (var connection in NetworkServer.Connections.Values)
            Log.logError(connection.PlayerObject, connection.Address, connection.PlayerObject != null);
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        server.Clear(isDedicated: tempMode == ENetworkMode.ServerOnly);
        if (tempMode == ENetworkMode.ClientOnly) client.Clear();
        if (Instance == this) Instance = null;
    }

    protected override void OnFrame()
    {
        if (Mode == ENetworkMode.ClientOnly && client.IsConnected) ping.OnFrame();
    }

    protected override void OnStartServer()
    {
        tempMode = Mode;
        server.OnStart();
    }

    protected override void OnStopServer() => server.OnStop();

    protected override void OnServerConnect(Connection connection) => server.OnConnect(connection);

    protected override void OnServerReady(Connection connection) => Log.log("当客户端连接准备就绪", connection.Address);

    protected override void OnServerDisconnect(Connection connection) => server.OnDisconnect(connection);

    protected override void OnStartClient()
    {
        tempMode = Mode;
        client.OnStart();
        ping.OnStart();
    }

    protected override void OnStopClient()
    {
        client.OnStop();
        PingMeter.OnStop();
    }

    protected override void OnClientConnect(Connection connection) => client.OnConnect(connection);

    protected override void OnClientDisconnect(Connection? connection)
    {
        client.OnDisconnect();
        base.OnClientDisconnect(connection);
    }

    protected override void OnClientError(SocketError error) => Log.logError("客户端连接错误", error);
}
