/*
 * Runs a client's entry into a battle as a chain of requests, where each answer triggers the next
 * step. OnClientConnect asks for admission, onPlayerConnectMessage stores the battle's data and
 * asks for a player, onPlayerCreateRspMessage starts the map load, and onClientBattleLoadOver asks
 * for the character once loading ends. A refusal in any of the three answers ends in LeaveBattle.
 * A reconnect walks the same chain; clientIsReconnect, clientIsOnBattle and hasUnLoadSceneMap
 * decide together whether the map's scenes are kept or loaded again.
 */
using System.Net;
using System.Net.Sockets;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.World;

namespace Tavrin.Net;

// The client's road into the battle: may I join, make my character, load the maps, give me my character.
public sealed partial class TavrinNetworkManager
{
    /// <summary>
    /// Stays true through reconnect attempts, so OnClientDisconnect treats a failed attempt as a
    /// broken connection and does not report that the server was never reached.
    /// </summary>
    bool clientHasConnectServer;
    /// <summary>The maps were loaded once.</summary>
    bool clientIsOnBattle;
    /// <summary>
    /// True while no map scenes are held. It starts true, so an unload before the first load skips
    /// UnloadClientSubMap.
    /// </summary>
    bool hasUnLoadSceneMap = true;

    static CharacterDataManager Match => CharacterDataManager.instance!;

    public static string getMsgFromServerCode(ServerErrorCode code) => LanguageUtil.GetDescTextByKey(AdmissionTexts.Of(code));

    /// <summary>A server on this machine needs no network: whoever plays alone can do so on a train.</summary>
    public bool CanReachServer() =>
        NetworkAddress == "localhost" || (IPAddress.TryParse(NetworkAddress, out var address) && IPAddress.IsLoopback(address)) || Util.CheckNetIsConnect();

    /// <summary>
    /// Each registration here has its counterpart in OnStopClient, because a reconnect calls
    /// StartClient again on the same manager.
    /// </summary>
    protected override void OnStartClient()
    {
        Log.log("客户端，战斗连接管理类加载", Util.getCurTimeStr());
        tempMode = Mode;
        EventCenter.register(Events.ON_BATTLE_LOADING_OVER, onClientBattleLoadOver);
        EventCenter.register(Events.CLIENT_ON_START_GAME, onLocalPlayerStart);
        NetworkClient.Register<PlayerConnectMessage>(onPlayerConnectMessage);
        NetworkClient.Register<PlayerCreateRspMessage>(onPlayerCreateRspMessage);
        NetworkClient.Register<ConnectPlayerRspMessage>(onRequestControlCharacter);
        NetworkClient.Register<PingDelayResponseMessage>(_OnPingResponseMessage, needsAuthentication: false);
    }

    protected override void OnStopClient()
    {
        EventCenter.unRegister(Events.ON_BATTLE_LOADING_OVER, onClientBattleLoadOver);
        EventCenter.unRegister(Events.CLIENT_ON_START_GAME, onLocalPlayerStart);
        NetworkClient.Unregister<PlayerConnectMessage>();
        NetworkClient.Unregister<PlayerCreateRspMessage>();
        NetworkClient.Unregister<ConnectPlayerRspMessage>();
        NetworkClient.Unregister<PingDelayResponseMessage>();
        clientUnLoadMap();
    }

    protected override void OnClientConnect(Connection connection)
    {
        m_IsConnectSuccessBoo = clientHasConnectServer = true;
        LuaHelper.HideWaitingView();
        connection.Send(new CheckPlayerConnectMessage(Match.PlayerUID, Match.PlayerSessionID, clientIsOnBattle));
    }

    protected override void OnClientError(SocketError error) => Log.logError("客户端连接错误", error);

    static void LeaveBattle(string why) => EventCenter.fire(Events.QUITE_BATTLE_SCENE_FORCE, why, true, canIsTriggerLuaBoo: true);

    void onPlayerConnectMessage(Connection connection, PlayerConnectMessage message)
    {
        // ReConnect is an admission too: a returning player goes through player creation and map
        // loading like a new one.
        if (message.code is not (ServerErrorCode.OK or ServerErrorCode.ReConnect))
        {
            Log.logError("客户端不被允许连接到战斗服，等待处理", message.code);
            LeaveBattle(getMsgFromServerCode(message.code));
            return;
        }
        // The message declares the map before the match, while setModelData takes the match before
        // the map; all are ints, so a swap would compile. This must come before the map load,
        // which reads curPlayMode and mapID.
        setModelData(message.modelID, message.matchID, message.mapID);
        Log.log("客户端被允许连接到战斗服", message.modelID, message.matchID);
        if (message.isDebugRound) LuaHelper.DebugRoundSetData(Match.PlayerUID, message.debugRoundId ?? "", message.debugSelfTeamId ?? "");
        Log.log("客户端请求创建玩家");
        connection.Send(createPlayerMessage());
    }

    CreatePlayerMessage createPlayerMessage()
    {
        var switches = GameSettings.Instance.SwitchSetting;
        return new CreatePlayerMessage
        {
            PlayerID = Match.PlayerUID,
            PlayerSessionID = Match.PlayerSessionID,
            RoundId = Match.RoundId,
            TeamId = Match.TeamId,
            joinTime = Util.getTimestamp(),
            canBeWatchBattle = switches.CanBeWatchBattle,
            showRankOnWatchBattle = switches.ShowRankOnWatchBattle,
            showAvatarWatchBattle = switches.ShowAvatarWatchBattle,
            isOnBattle = clientIsOnBattle,
        };
    }

    void onPlayerCreateRspMessage(Connection connection, PlayerCreateRspMessage message)
    {
        Log.log("客户端请求创建玩家回调", message.code);
        if (message.code != ServerErrorCode.OK)
        {
            LeaveBattle(getMsgFromServerCode(message.code));
            return;
        }
        Log.log("客户端被允许创建玩家或重连, 加载战斗场景");
        clientLoadMap();
    }

    void clientLoadMap()
    {
        Log.log("客户端加载场景", curPlayMode, mapID);
        if (clientIsReconnect) Log.log("重连, 重新加载逻辑场景");
        // Reloads only the logic map when the scenes of a finished load are still there. A break
        // after loading leaves clientIsOnBattle true and hasUnLoadSceneMap false, so this branch
        // runs; a break during the first load leaves clientIsOnBattle false, so everything is
        // loaded anew.
        if (clientIsReconnect && !hasUnLoadSceneMap && clientIsOnBattle)
        {
            MapModeHelper.LoadLogicMap(curPlayMode, onClientBattleLoadOver);
            return;
        }
        // The road goes on when the map's scenes are in: once, also for a reconnect that has to load them again.
        hasUnLoadSceneMap = false;
        // No callback is passed, since the logic map alone must not continue the chain: here
        // onClientBattleLoadOver waits for ON_BATTLE_LOADING_OVER.
        if (Mode != ENetworkMode.Host) MapModeHelper.LoadLogicMap(curPlayMode, null);
        MapModeHelper.LoadClientSubMap(curPlayMode, mapID);
    }

    void onClientBattleLoadOver()
    {
        Log.log("客户端战斗场景加载完成");
        clientIsOnBattle = true;
        RegisterPreload();
        EventCenter.fire(Events.SHOW_BATTLE_VIEW, curPlayMode, canIsTriggerLuaBoo: true);
        BindModeClientHandler(curPlayMode);
        // The templates are registered before the character is requested, so that they are in
        // place when the server answers.
        RegisterPrefab();
        requestControlCharacter();
    }

    static void requestControlCharacter()
    {
        // The connection may have broken while the maps were loading; then no request is sent.
        if (NetworkClient.Connection is not { } connection) return;
        Log.log("请求链接自身的玩家实体");
        connection.Send(new RequestConnectPlayerMessage(Match.PlayerUID));
    }

    static void onRequestControlCharacter(Connection connection, ConnectPlayerRspMessage message)
    {
        Log.log("客户端请求链接玩家实体回调", message.code);
        if (message.code == ServerErrorCode.OK) return;
        Log.logError("这里连接不进去，一般是到战斗开始都没有连接过一次服务器，这时候就不允许再连接了");
        LeaveBattle(getMsgFromServerCode(message.code));
    }

    /// <summary>For a reconnect the map's scenes stay, unless they are still loading: then it begins anew.</summary>
    void clientUnLoadMap()
    {
        if (curPlayMode == EPlayMode.None) return;
        MapModeHelper.UnloadLogicMap(curPlayMode);
        if (!clientIsReconnect || !clientIsOnBattle) unloadSceneMap();
    }

    /// <summary>
    /// Can be called repeatedly: the flag lets the sub map be unloaded once per load, and
    /// destoryFpCamera accepts a missing camera.
    /// </summary>
    void unloadSceneMap()
    {
        if (!hasUnLoadSceneMap) MapModeHelper.UnloadClientSubMap(curPlayMode);
        hasUnLoadSceneMap = true;
        destoryFpCamera();
    }

    void ClearClient()
    {
        unloadSceneMap();
        TimerManager.instance.ClearTimer(ShowNoNetwork);
        Log.log("客户端，战斗连接管理类卸载");
    }
}
