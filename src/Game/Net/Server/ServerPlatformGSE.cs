using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>A server of a fleet: it idles until the fleet hands it a session, and lets in those whom the fleet knows.</summary>
public sealed class ServerPlatformGSE : ServerPlatformBase
{
    const int IdleFrameCap = 1;
    const int StateCheckMilliseconds = 30_000;
    const int ActivationMilliseconds = 2000;
    const int NobodyCameMilliseconds = 60_000;
    /// <summary>By then the session's maps and assets are unloaded.</summary>
    const int ReturnMemoryMilliseconds = 3000;

    /// <summary>By connection id.</summary>
    readonly OrderedDictionary<int, string> playerSessionIds = [];
    int battleFrameCap;

    public override void OnCreate()
    {
        base.OnCreate();
        battleStateCheckTime = StateCheckMilliseconds;
        battleFrameCap = Time.FrameCap;
        Time.FrameCap = IdleFrameCap;
    }

    public override void OnStart()
    {
        EventCenter.register(Events.MSG_GSE_GAME_SESSION_ACTIVE, activeServer);
        // Whoever started it can start another.
        if (!GSEServer.InitSDK()) FrameLoop.Quit(exitCode: 1);
    }

    public override void OnDestory()
    {
        base.OnDestory();
        EventCenter.unRegister(Events.MSG_GSE_GAME_SESSION_ACTIVE, activeServer);
        TimerManager.instance.ClearTimer(GSEServer.CallAvtiveGameSessionOver);
        TimerManager.instance.ClearTimer(returnMemory);
        stopGameSession();
        GSEServer.ProcessEnding();
    }

    public override void OnPlayerConnect(Connection conn) => clearDeActiveCheckTimer();

    public override void OnStartServerSuccess()
    {
        base.OnStartServerSuccess();
        Log.log("服务器加载成功了，通知GSE");
        TimerManager.instance.Once(ActivationMilliseconds, GSEServer.CallAvtiveGameSessionOver, coverBefore: true);
    }

    public override void OnStopServer()
    {
        base.OnStopServer();
        stopGameSession();
        playerSessionIds.Clear();
        TimerManager.instance.ClearTimer(GSEServer.CallAvtiveGameSessionOver);
        clearDeActiveCheckTimer();
        Time.FrameCap = IdleFrameCap;
        TimerManager.instance.Once(ReturnMemoryMilliseconds, returnMemory, coverBefore: true);
    }

    public override void CheckPlayerAuthHandle(Connection conn, string playerSessionId, CallBack<Connection, bool> callback)
    {
        var isKnown = FindPlayer(playerSessionId) != null;
        if (isKnown) playerSessionIds.TryAdd(conn.Id, playerSessionId);
        callback(conn, isKnown);
    }

    public override FleetPlayer? FindPlayer(string playerSessionId) => GSEServer.Fleet?.AcceptPlayerSession(playerSessionId);

    void activeServer(GameSessionActiveMsg msg)
    {
        if (checkInBattle)
        {
            Log.logError("服务器还在使用中，禁止被其他战局使用");
            return;
        }
        if (!TavrinNetworkManager.IsKnownMatch(msg.MatchCode))
        {
            GSEServer.RefuseSession($"MatchCode is '{msg.MatchCode}', which names no rows of BattleModel and BattleMatch.");
            return;
        }
        Log.log("GSE 激活加载战斗服", msg.RoundId);
        Time.FrameCap = battleFrameCap;
        loadServerAndStart(new RunServerDataModel
        {
            battleApiServer = msg.BattleApiServer,
            roundId = msg.RoundId,
            minPlayer = msg.MinCount,
            maxPlayer = msg.MaxCount,
            matchCode = msg.MatchCode,
            realPlayerNum = msg.PlayerCount,
            aiNum = msg.MaxCount - msg.PlayerCount,
            mapID = msg.mapID,
        });
        Log.log($"启动{NobodyCameMilliseconds / 60_000}分钟计时器");
        TimerManager.instance.Once(NobodyCameMilliseconds, onDeActive, coverBefore: true);
    }

    /// <summary>The full stop at once: where the maps never came in, no state check runs that would do it.</summary>
    void onDeActive()
    {
        Log.log($"{NobodyCameMilliseconds / 60_000}分钟没有人连接进来,强制清理战斗服");
        OnStopServer();
    }

    /// <summary>Idle servers share a machine, and the collector by itself keeps the pages that the last battle needed.</summary>
    void returnMemory()
    {
        if (!checkInBattle) ProcessMemory.GiveBack();
    }

    void clearDeActiveCheckTimer()
    {
        Log.log($"清除{NobodyCameMilliseconds / 60_000}分钟计时器");
        TimerManager.instance.ClearTimer(onDeActive);
    }

    void stopGameSession()
    {
        foreach (var id in playerSessionIds.Values) GSEServer.Fleet?.RemovePlayerSession(id);
        GSEServer.StopGameSession();
    }
}
