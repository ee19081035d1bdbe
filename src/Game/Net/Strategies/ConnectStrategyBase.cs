using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>How a mode answers a client's three questions: may I join, make my character, give me my character.</summary>
public abstract partial class ConnectStrategyBase(TavrinNetworkManager manager)
{
    protected readonly TavrinNetworkManager netMgr = manager;

    /// <summary>Answers that come late must not reach into the next battle.</summary>
    protected bool IsOver => netMgr.connectStrategy != this || netMgr.Mode == ENetworkMode.Offline;

    public abstract void OnClientConnect(Connection connection, CheckPlayerConnectMessage message);

    /// <summary>The connection that played a character or a soul has gone. They stay, for a reconnect.</summary>
    public abstract void OnClientDisconnect(Connection connection);

    public virtual void OnDestory() { }

    protected ServerErrorCode gameStateCheckCanConnect(CheckPlayerConnectMessage message) =>
        AskMode("host模式，直接允许连接", mode => mode.CheckClientCanConnect(message));

    protected ServerErrorCode checkClientCanCreatePlayer(CreatePlayerMessage message) =>
        AskMode("host模式，直接允许创建", mode => mode.CheckClientCanCreatePlayer(message));

    protected ServerErrorCode checkClientCanConnectPlayer(string playerId) =>
        AskMode("host模式，直接允许链接实体", mode => mode.CheckClientCanConnectPlayer(playerId));

    /// <summary>Makes a character from a template, spawns it without an owner, and announces it. Null when there is no such template.</summary>
    public static CharacterNetCore? SpawnCharacter(string template, CreatePlayerMessage data, string logLine)
    {
        if (BattleHelper.CreateResourcePrefab(template)?.Get<CharacterNetCore>() is not { } core) return null;
        core.InitComp();
        core.InitDataForServer(data);
        var identity = NetworkServer.Spawn(core.SceneObject)!;
        Log.log(logLine, identity.NetId, data.PlayerID);
        EventCenter.fire(Events.SERVER_ADD_PLAYER, identity, data);
        return core;
    }

    PlayerPass? PassOf(Connection connection) => netMgr.Get<GSEAuthenticator>()?.Find(connection);

    ServerErrorCode AskMode(string hostLine, Func<GameModeBase, ServerErrorCode> ask)
    {
        if (netMgr.Mode != ENetworkMode.Host)
            return BattleHelper.GetNetManager<BattleManager>()?.CurGameMode is { } mode ? ask(mode) : ServerErrorCode.ServerNotReady;
        Log.log(hostLine);
        return ServerErrorCode.OK;
    }
}
