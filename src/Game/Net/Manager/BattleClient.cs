/*
 * Leads a client through a chain of requests and answers, with the present step held in road.
 * OnConnect asks for admission, the answers lead on to creating the player and loading maps, and
 * the end of loading asks for the character. Playing begins with the event of the local player's
 * start, not with the server's last answer. OnDisconnect reads road to tell a server never
 * reached, a battle that is over and a loss in between, which leads to the reconnect question. The
 * maps, the kept camera and the count of attempts outlive a lost connection, so a return can use
 * them.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.World;

namespace Tavrin.Net;

/// <summary>
/// A client's road into the battle: may I join, make my character, load the maps, give me my character. When the
/// connection breaks, the player is offered the same road again, three times.
/// </summary>
sealed class BattleClient(TavrinNetworkManager manager)
{
    /// <summary>
    /// Compared before the question is asked: with 0, 1 or 2 attempts behind him the player is
    /// asked again, with 3 the battle is left.
    /// </summary>
    const int MostReconnects = 3;
    const int NoNetworkMilliseconds = 500;

    EBattleRoad road;
    /// <summary>The map's scenes are in, or under way.</summary>
    bool hasMaps;
    /// <summary>They were all in once. The server is told so, and a returning player keeps them.</summary>
    bool clientIsOnBattle;
    /// <summary>Since he last played.</summary>
    int reconnnectCount;
    /// <summary>Shows the map while the player's own objects are gone.</summary>
    SceneObject? fpCameraObj;

    /// <summary>
    /// Over still counts as connected, until OnDisconnect turns it into Lost.
    /// </summary>
    public bool IsConnected => road is not (EBattleRoad.Connecting or EBattleRoad.Lost);

    static CharacterDataManager Match => CharacterDataManager.instance!;

    /// <summary>
    /// The count is needed beside road, since OnConnect replaces Lost with Asking while the return
    /// is still under way.
    /// </summary>
    bool IsReturning => road == EBattleRoad.Lost || reconnnectCount > 0;

    public static string getMsgFromServerCode(ServerErrorCode code) => LanguageUtil.GetDescTextByKey(AdmissionTexts.Of(code));

    public void OnStart()
    {
        Log.log("客户端，战斗连接管理类加载", Util.getCurTimeStr());
        EventCenter.register(Events.ON_BATTLE_LOADING_OVER, onClientBattleLoadOver);
        EventCenter.register(Events.CLIENT_ON_START_GAME, onLocalPlayerStart);
        EventCenter.register(Events.CLIENT_BATTLE_OVER, onBattleOver);
        EventCenter.register(Events.BATTLE_DELAY_INFO, TellOfSilence);
        NetworkClient.Register<PlayerConnectMessage>(onPlayerConnectMessage);
        NetworkClient.Register<PlayerCreateRspMessage>(onPlayerCreateRspMessage);
        NetworkClient.Register<ConnectPlayerRspMessage>(onRequestControlCharacter);
    }

    public void OnStop()
    {
        EventCenter.unRegister(Events.ON_BATTLE_LOADING_OVER, onClientBattleLoadOver);
        EventCenter.unRegister(Events.CLIENT_ON_START_GAME, onLocalPlayerStart);
        EventCenter.unRegister(Events.CLIENT_BATTLE_OVER, onBattleOver);
        EventCenter.unRegister(Events.BATTLE_DELAY_INFO, TellOfSilence);
        NetworkClient.Unregister<PlayerConnectMessage>();
        NetworkClient.Unregister<PlayerCreateRspMessage>();
        NetworkClient.Unregister<ConnectPlayerRspMessage>();
        clientUnLoadMap();
    }

    /// <summary>
    /// The first step on every connection, a returning one included. The flag sent along is false
    /// until the maps have been loaded once.
    /// </summary>
    public void OnConnect(Connection connection)
    {
        road = EBattleRoad.Asking;
        LuaHelper.HideWaitingView();
        connection.Send(new CheckPlayerConnectMessage(Match.PlayerUID, Match.PlayerSessionID, clientIsOnBattle));
    }

    public void OnDisconnect()
    {
        // No step sets Connecting again, so this branch is for a first attempt only. A failed
        // reconnect arrives here with Lost and goes on to the question below.
        if (road == EBattleRoad.Connecting)
        {
            Log.logError("未连接过服务器，连接超时，很可能是服务器未启动");
            if (NetworkClient.MetOtherBuild) LeaveBattle(LanguageUtil.GetDescTextByKey(AdmissionTexts.OtherBuild), EForcedExit.OtherBuild);
            else LeaveBattle(LanguageUtil.GetDescTextByKey(AdmissionTexts.NeverConnected));
            return;
        }
        Log.logError("已连接过服务器，但是连接被断开了，网络不稳定，或者服务器被关闭了");
        // Read before road is overwritten, or the end of the battle would look like any other loss
        // and bring up the reconnect question.
        var hasSeenEnd = road == EBattleRoad.Over;
        road = EBattleRoad.Lost;
        handleReconnectCamera();
        if (hasSeenEnd) LeaveBattle(ServerErrorCode.BattleHasEnd);
        else clientCheckReconnect();
    }

    /// <summary>The battle is left for good.</summary>
    public void Clear()
    {
        unloadSceneMap();
        // The timer is found by its method, so it must be the same one that reconnectConfirm
        // started. Otherwise the message could still appear after the battle was left.
        TimerManager.instance.ClearTimer(ShowNoNetwork);
        Log.log("客户端，战斗连接管理类卸载");
    }

    static void LeaveBattle(string why, EForcedExit reason = EForcedExit.Other) => EventCenter.fireWithMore(Events.QUITE_BATTLE_SCENE_FORCE, why, true, reason);

    /// <summary>
    /// Text and reason are chosen apart: HasDied has a text of its own, row 782, but leaves with
    /// the reason Other.
    /// </summary>
    static void LeaveBattle(ServerErrorCode code) => LeaveBattle(getMsgFromServerCode(code), code switch
    {
        ServerErrorCode.PlayedElsewhere => EForcedExit.PlayedElsewhere,
        ServerErrorCode.BattleHasEnd => EForcedExit.BattleOver,
        _ => EForcedExit.Other,
    });

    void onPlayerConnectMessage(Connection connection, PlayerConnectMessage message)
    {
        // A server that closes now takes nothing from who reads the last scoreboard.
        if (road == EBattleRoad.Over) return;
        // ReConnect is a yes as well, and takes the same road as OK from here on.
        if (message.code is not (ServerErrorCode.OK or ServerErrorCode.ReConnect))
        {
            Log.logError("客户端不被允许连接到战斗服，等待处理", message.code);
            LeaveBattle(message.code);
            return;
        }
        // Comes before the request to create the player, because clientLoadMap reads play mode and
        // map from the manager once that is answered.
        manager.setModelData(message.modelID, message.matchID, message.mapID);
        Log.log("客户端被允许连接到战斗服", message.modelID, message.matchID);
        if (message.isDebugRound) LuaHelper.DebugRoundSetData(Match.PlayerUID, message.debugRoundId ?? "", message.debugSelfTeamId ?? "");
        Log.log("客户端请求创建玩家");
        road = EBattleRoad.Creating;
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
            LeaveBattle(message.code);
            return;
        }
        Log.log("客户端被允许创建玩家或重连, 加载战斗场景");
        road = EBattleRoad.LoadingMaps;
        clientLoadMap();
    }

    void clientLoadMap()
    {
        var mode = manager.curPlayMode;
        Log.log("客户端加载场景", mode, manager.mapID);
        // Both flags are needed: hasMaps alone may mean scenes that are still loading. Here only
        // the logic map is loaded, and its callback carries the road on, as no client sub-map is
        // loaded on this path.
        if (hasMaps && clientIsOnBattle)
        {
            Log.log("重连, 重新加载逻辑场景");
            MapModeHelper.LoadLogicMap(mode, onClientBattleLoadOver);
            return;
        }
        // The road goes on when the map's scenes are in: once, also for a reconnect that has to load them again.
        hasMaps = true;
        // Passes no callback, since ON_BATTLE_LOADING_OVER calls onClientBattleLoadOver on this
        // path; a second call would ask for the character twice. A host skips the logic map here.
        if (manager.Mode != ENetworkMode.Host) MapModeHelper.LoadLogicMap(mode, null);
        MapModeHelper.LoadClientSubMap(mode, manager.mapID);
    }

    /// <summary>
    /// Reached by the event after a full load, or as the callback of LoadLogicMap on a return. The
    /// request for the character goes last, so its answer finds the mode's handler bound and the
    /// prefabs registered.
    /// </summary>
    void onClientBattleLoadOver()
    {
        var mode = manager.curPlayMode;
        Log.log("客户端战斗场景加载完成");
        clientIsOnBattle = true;
        BattlePreload.RegisterPreload(mode);
        EventCenter.fire(Events.SHOW_BATTLE_VIEW, mode, canIsTriggerLuaBoo: true);
        BindModeClientHandler(mode);
        BattleTemplates.RegisterPrefab(mode);
        road = EBattleRoad.Binding;
        requestControlCharacter();
    }

    static void BindModeClientHandler(EPlayMode mode)
    {
        // Every mode but AgainstMode and None shares the survival handler. None binds nothing, yet
        // the injection below still runs.
        if (mode == EPlayMode.AgainstMode) Context.Bind<IActiveQuiteHandler>(Instance<AgainstActiveQuiteHandler>.GetInstance());
        else if (mode != EPlayMode.None) Context.Bind<IActiveQuiteHandler>(Instance<SurvivalActiveQuiteHandler>.GetInstance());
        Context.InjectHandle();
    }

    static void requestControlCharacter()
    {
        // Loading may end after the connection has gone. Then there is nobody to ask.
        if (NetworkClient.Connection is not { } connection) return;
        Log.log("请求链接自身的玩家实体");
        connection.Send(new RequestConnectPlayerMessage(Match.PlayerUID));
    }

    static void onRequestControlCharacter(Connection connection, ConnectPlayerRspMessage message)
    {
        Log.log("客户端请求链接玩家实体回调", message.code);
        // Success changes nothing here: road stays at Binding until onLocalPlayerStart.
        if (message.code == ServerErrorCode.OK) return;
        Log.logError("这里连接不进去，一般是到战斗开始都没有连接过一次服务器，这时候就不允许再连接了");
        LeaveBattle(message.code);
    }

    /// <summary>His own character has started here, or his soul.</summary>
    void onLocalPlayerStart(bool isWatching)
    {
        road = EBattleRoad.Playing;
        // On a first start there is no reconnect to finish. After one, the count returns to 0, so
        // a later loss has three attempts again, and the kept camera goes.
        if (reconnnectCount == 0) return;
        Log.log("战斗内重连成功");
        reconnnectCount = 0;
        destoryFpCamera();
    }

    /// <summary>
    /// From now on a lost connection leaves the battle without a question, and
    /// onPlayerConnectMessage ignores what arrives.
    /// </summary>
    void onBattleOver(EPlayMode mode) => road = EBattleRoad.Over;

    /// <summary>The others stand still. He need not wait for the question to know why.</summary>
    void TellOfSilence(float delay, float average)
    {
        // The two delay figures are not used; the event only serves as the moment to look whether
        // the connection is silent.
        if (road == EBattleRoad.Playing && NetworkClient.Connection is { IsSilent: true }) LuaHelper.ShowFlowText(AdmissionTexts.Reconnecting);
    }

    void clientCheckReconnect()
    {
        if (reconnnectCount >= MostReconnects)
        {
            LeaveBattle(LanguageUtil.GetDescTextByKey(AdmissionTexts.ServerNotReady));
            return;
        }
        LuaHelper.HideWaitingView();
        LuaHelper.ShowMessageView(LanguageUtil.GetDescTextByKey(AdmissionTexts.ReconnectQuestion), reconnectConfirm, reconnectCancel);
        EventCenter.fire(Events.CLIENT_RECONNECT_ASKED, canIsTriggerLuaBoo: true);
    }

    void reconnectConfirm()
    {
        // The player may answer long after the question was put, when the manager is already gone.
        if (!manager.IsAlive()) return;
        if (!manager.CanReachServer())
        {
            TimerManager.instance.Once(NoNetworkMilliseconds, ShowNoNetwork, coverBefore: true);
            return;
        }
        // Counted only once the server can be reached, so a confirmation without a network costs
        // no attempt. It also comes before StartClient, so that IsReturning holds throughout the
        // new connection.
        reconnnectCount++;
        EventCenter.fire(Events.CLIENT_RECONNECT_CONFIRM, canIsTriggerLuaBoo: true);
        LuaHelper.ShowWaitingView(autoHide: false, LanguageUtil.GetDescTextByKey(AdmissionTexts.Reconnecting));
        Log.log("开始战斗内重连");
        manager.StartClient();
    }

    static void reconnectCancel() => EventCenter.fire(Events.CLIENT_RECONNECT_CANCEL, canIsTriggerLuaBoo: true);

    static void ShowNoNetwork() => LuaHelper.ShowMessageView(LanguageUtil.GetDescTextByKey(AdmissionTexts.NoNetwork), reconnectCancel, null);

    void handleReconnectCamera()
    {
        // A second loss during a return keeps the camera already held. If none is held and none is
        // found, the field stays as it was.
        if (fpCameraObj.IsAlive() || Scenes.FindByTag(ETag.FpCamera) is not { } camera) return;
        fpCameraObj = camera;
        camera.KeepAcrossScenes();
    }

    void destoryFpCamera()
    {
        if (fpCameraObj.IsAlive()) fpCameraObj.Destroy();
        // Cleared even if the camera was already destroyed, so that nothing refers to it any
        // longer.
        fpCameraObj = null;
    }

    /// <summary>For a reconnect the map's scenes stay, unless they are still loading: then it begins anew.</summary>
    void clientUnLoadMap()
    {
        if (manager.curPlayMode == EPlayMode.None) return;
        MapModeHelper.UnloadLogicMap(manager.curPlayMode);
        // Lost after a full load, the scenes stay and clientLoadMap takes its short path. Lost
        // during the first load, clientIsOnBattle is still false, so they go, hasMaps falls and
        // the next load is a full one.
        if (!IsReturning || !clientIsOnBattle) unloadSceneMap();
    }

    void unloadSceneMap()
    {
        // The flag lets OnStop and Clear both come through here: the second call finds it false
        // and unloads nothing twice.
        if (hasMaps) MapModeHelper.UnloadClientSubMap(manager.curPlayMode);
        hasMaps = false;
        destoryFpCamera();
    }
}
