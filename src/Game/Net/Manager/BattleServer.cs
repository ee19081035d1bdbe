using System.Collections;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Net;

/// <summary>The server's side of a battle: loads its maps, makes the mode's managers, and hands what clients ask to the mode's strategy.</summary>
sealed class BattleServer(TavrinNetworkManager manager)
{
    const int MostManagerWaits = 100;
    const float ManagerWaitSeconds = 0.1f;
    /// <summary>How long it outlasts the last scoreboard, which opens some seconds after the end.</summary>
    const int StopAfterBoardSeconds = 40;
    /// <summary>Of MPConfig: the seconds that the last scoreboard stays.</summary>
    const int LastBoardRow = 37;

    /// <summary>A dedicated server has its maps.</summary>
    public bool serverHasLoaderSuccess { get; private set; }

    /// <summary>Null until the server starts, and for an unknown mode.</summary>
    public ConnectStrategyBase? connectStrategy { get; private set; }

    bool serverHasConnected;
    /// <summary>When the last connection went, in <see cref="Time.Now"/>.</summary>
    double lastLeftAt;
    /// <summary>A connection waits for one answer at a time, however often it asks.</summary>
    readonly HashSet<Connection> waitingForManager = [];

    /// <summary>Players have come, and all have gone.</summary>
    public bool IsDeserted => serverHasConnected && NetworkServer.Connections.Count == 0;

    /// <summary>False when players have come, and all have gone for good.</summary>
    public bool CheckBattleState()
    {
        if (!IsDeserted || IsAnybodyAwaited()) return true;
        Log.log("检测到连接数为0，关闭并清理服务器");
        return false;
    }

    /// <summary>Whoever is still there is told that the server closes, and goes back to his lobby.</summary>
    public void SendEverybodyAway()
    {
        foreach (var connection in NetworkServer.Connections.Values) connection.Send(manager.createPlayerConnnectMsg() with { code = ServerErrorCode.ServerCloses });
    }

    public void OnStart()
    {
        Log.log("战斗服管理类加载完成", Util.getCurTimeStr());
        NetworkServer.Register<CheckPlayerConnectMessage>(onCheckClientConnect);
        NetworkServer.Register<CreatePlayerMessage>(onCreatePlayer);
        NetworkServer.Register<RequestConnectPlayerMessage>(onRequestConnectPlayer);
        NetworkServer.Register<PingDelayRequestMessage>(_OnPingRequestMessage, needsAuthentication: false);
        EventCenter.register(Events.SERVER_END_BATTLE, onBattleEnd);
        serverLoadMap();
        createConnectStrategy();
    }

    public void OnStop()
    {
        EventCenter.unRegister(Events.SERVER_END_BATTLE, onBattleEnd);
        // While the players are there, or its report would name nobody.
        if (BattleHelper.GetNetManager<BattleManager>()?.CurGameMode is GameModeSurvival survival) survival.checkBattleEndOnEnd();
        if (manager.Mode == ENetworkMode.ServerOnly) serverUnloadMap();
        // A switch of the GM panel holds for its round.
        ConfigsHelper.Instance.CanAIDamagePlayer = true;
        NetworkServer.Unregister<CheckPlayerConnectMessage>();
        NetworkServer.Unregister<CreatePlayerMessage>();
        NetworkServer.Unregister<RequestConnectPlayerMessage>();
        NetworkServer.Unregister<PingDelayRequestMessage>();
    }

    public void OnConnect(Connection connection)
    {
        serverHasConnected = true;
        Log.log("有客户端连接进来", connection.Address, connection.Id);
        if (!serverHasLoaderSuccess) Log.log("服务端未准备好");
        ServerMain.Platform?.OnPlayerConnect(connection);
    }

    public void OnDisconnect(Connection connection)
    {
        lastLeftAt = Time.Now;
        manager.Get<GSEAuthenticator>()?.Forget(connection);
        if (connectStrategy == null || connection.PlayerObject is not { } player) return;
        if (player.Owner != null && player.Owner != connection) return;
        Log.log("客户端掉线", player.NetId);
        connectStrategy.OnClientDisconnect(connection);
        ServerMain.Platform?.OnPlayerDisconnect(connection);
    }

    /// <summary>Somebody whose line broke has his time to come back.</summary>
    bool IsAnybodyAwaited() =>
        Time.Now - lastLeftAt <= AgainstBattleConfigUtils.GetFirstInt(CharConnectCtrlAgainst.ReconnectRow) && BattleHelper.GetNetManager<BattleManager>()?.CurGameMode?.HasAbsentPlayer == true;

    void createConnectStrategy()
    {
        connectStrategy = manager.curPlayMode switch
        {
            EPlayMode.SurvivalMode => new ConnectStrategySurvival(manager),
            EPlayMode.TrainingMode => new ConnectStrategyTraining(manager),
            EPlayMode.AgainstMode => new ConnectStrategyAgainst(manager),
            _ => null,
        };
    }

    void serverLoadMap()
    {
        Log.log("serverLoadMap", manager.curPlayMode);
        if (manager.Mode == ENetworkMode.Host)
        {
            Log.log("服务器加载地图", manager.curPlayMode);
            MapModeHelper.LoadLogicMap(manager.curPlayMode, createNetMgrs);
            return;
        }
        Log.log("serverLoadMap1111", manager.curPlayMode);
        Loom.QueueOnMainThread(() =>
        {
            if (manager.Mode != ENetworkMode.ServerOnly) return;
            Log.log("服务器加载地图", manager.curPlayMode, manager.mapID);
            MapModeHelper.LoadServerColliderMap(manager.curPlayMode, manager.mapID, null);
            MapModeHelper.LoadLogicMap(manager.curPlayMode, onServerSceneLoadSuccess);
        });
    }

    void onServerSceneLoadSuccess()
    {
        Log.log("服务器加载地图成功");
        if (manager.Mode != ENetworkMode.ServerOnly) return;
        // A client is shown only what comes from a template that the server has registered too.
        BattleTemplates.RegisterPrefab(manager.curPlayMode);
        createNetMgrs();
        if (ServerMain.Platform is not { } platform) return;
        serverHasLoaderSuccess = true;
        platform.OnStartServerSuccess();
    }

    void serverUnloadMap()
    {
        Log.log("服务器卸载地图", manager.curPlayMode, manager.mapID);
        MapModeHelper.UnloadServerColliderMap(manager.curPlayMode, manager.mapID);
        MapModeHelper.UnloadLogicMap(manager.curPlayMode);
        ResHelper.UnloadAll();
    }

    void createNetMgrs()
    {
        if (manager.Mode is not (ENetworkMode.Host or ENetworkMode.ServerOnly)) return;
        // What is made from now on goes with the logic map.
        if (Scenes.Find(Path.GetFileNameWithoutExtension(MapModeHelper.GetLogicMap(manager.curPlayMode))) is { } logicMap) Scenes.Active = logicMap;
        BindModeServerHandler(manager.curPlayMode);
        foreach (var name in BattleTemplates.ManagerNames(manager.curPlayMode)) BattleHelper.ServerSpawnIdentity(BattleHelper.FixNetMgrPath(name));
    }

    static void BindModeServerHandler(EPlayMode mode)
    {
        if (mode == EPlayMode.AgainstMode) Context.Bind<IHP0Handler>(Instance<AgainstHP0Handler>.GetInstance());
        else if (mode != EPlayMode.None) Context.Bind<IHP0Handler>(Instance<SurvivalHP0Handler>.GetInstance());
        Context.InjectHandle();
    }

    void onCheckClientConnect(Connection connection, CheckPlayerConnectMessage message)
    {
        if (waitingForManager.Add(connection)) manager.StartRoutine(waitBattleManager(connection, message));
    }

    IEnumerator waitBattleManager(Connection connection, CheckPlayerConnectMessage message)
    {
        Log.log("客户端请求连接进战斗", connection.Address, message.playerId);
        for (var i = 0; i < MostManagerWaits && !HasBattleManager(); i++) yield return Wait.Seconds(ManagerWaitSeconds);
        waitingForManager.Remove(connection);
        if (HasBattleManager()) connectStrategy?.OnClientConnect(connection, message);
        else connection.Send(manager.createPlayerConnnectMsg() with { code = ServerErrorCode.ServerNotReady });

        static bool HasBattleManager() => BattleHelper.GetNetManager<BattleManager>() != null;
    }

    void onCreatePlayer(Connection connection, CreatePlayerMessage message)
    {
        Log.log("客户端请求创建玩家", connection.Address, message.PlayerID);
        connectStrategy?.OnCreatePlayer(connection, message);
    }

    void onRequestConnectPlayer(Connection connection, RequestConnectPlayerMessage message)
    {
        Log.log("客户端请求链接自身实体", message.playerId);
        connectStrategy?.OnRequestConnectPlayer(connection, message.playerId ?? "");
    }

    static void _OnPingRequestMessage(Connection connection, PingDelayRequestMessage message) => connection.Send(new PingDelayResponseMessage(message.m_Guid));

    void onBattleEnd()
    {
        if (manager.Mode == ENetworkMode.Host) return;
        Log.log("开启定时器，间隔时间之后断开所有的连接");
        var seconds = AgainstBattleConfigUtils.GetFirstInt(LastBoardRow) + StopAfterBoardSeconds;
        TimerManager.instance.Once(seconds * 1000, StopAfterBattle, coverBefore: true);
    }

    void StopAfterBattle()
    {
        Log.log("停止服务器，等待清理回收");
        manager.StopServer();
    }

    /// <summary>The battle's network is gone for good.</summary>
    public void Clear(bool isDedicated)
    {
        if (connectStrategy == null) return;
        Log.log("服务器管理类被销毁");
        connectStrategy.OnDestory();
        connectStrategy = null;
        if (isDedicated) TimerManager.instance.ClearTimer(StopAfterBattle);
    }
}
