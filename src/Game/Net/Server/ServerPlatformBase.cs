using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>What a dedicated server runs on: it starts a session, watches whether anybody still plays, and clears up.</summary>
public abstract class ServerPlatformBase
{
    public const string PrefabNetworkManagerUrl = "Common/Prefabs/Network/NetworkManager";

    /// <summary>Milliseconds from one look at the connections to the next.</summary>
    protected int battleStateCheckTime = 5000;
    NetworkController? networkCtrl;
    SceneObject? networkObj;

    /// <summary>A session is loading or running.</summary>
    public bool checkInBattle => networkCtrl != null;

    public virtual void OnCreate() => _ = Loom.Current;

    public virtual void OnStart() { }

    /// <summary>Whoever still plays learns at once that the server has gone, and not by a silence of ten seconds.</summary>
    public virtual void OnDestory()
    {
        foreach (var connection in NetworkServer.Connections.Values.ToArray()) connection.Disconnect();
    }

    public virtual void OnPlayerConnect(Connection conn) { }

    public virtual void OnPlayerDisconnect(Connection conn) { }

    /// <summary>The session's maps are loaded.</summary>
    public virtual void OnStartServerSuccess() => beginCheckServerState();

    public virtual void OnStopServer()
    {
        stopCheckServerState();
        stopServerAndDestory();
    }

    /// <summary>Says whether a player session lets its holder in.</summary>
    public virtual void CheckPlayerAuthHandle(Connection conn, string playerSessionId, CallBack<Connection, bool> callback)
    {
        Log.log("检测玩家授权情况", conn.Id);
        callback(conn, ServerConst.Settings.enableTestAuth);
    }

    /// <summary>The player and team that a session stands for; null where the platform does not know.</summary>
    public virtual FleetPlayer? FindPlayer(string playerSessionId) => null;

    public void loadServerAndStart(RunServerDataModel serverData) => Loom.QueueOnMainThread(() =>
    {
        if (checkInBattle)
        {
            Log.logError("战斗服逻辑禁止重复加载");
            return;
        }
        Log.log("加载统一网络连接管理器,并启动服务器", serverData.roundId);
        networkObj = BattleHelper.CreateResourcePrefab(PrefabNetworkManagerUrl);
        networkCtrl = networkObj?.Get<NetworkController>();
        // A server without its port is of no use. Whoever started it can start another.
        if (networkCtrl?.StartServer(serverData) != true) FrameLoop.Quit(exitCode: 1);
    });

    public void stopServerAndDestory()
    {
        if (networkCtrl == null || networkObj == null) return;
        Log.log("停止服务器，并销毁网络连接管理器");
        networkCtrl.StopServer();
        networkObj.DestroyNow();
        networkCtrl = null;
    }

    public void beginCheckServerState() => TimerManager.instance.Loop(battleStateCheckTime, checkServerStateTimer, coverBefore: true);

    public void stopCheckServerState() => TimerManager.instance.ClearTimer(checkServerStateTimer);

    void checkServerStateTimer()
    {
        if (TavrinNetworkManager.Instance?.CheckBattleState() != true) OnStopServer();
    }
}
