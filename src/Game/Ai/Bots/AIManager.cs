using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Ai;

/// <summary>
/// Keeps the bots of a battle. The server never thinks for a bot: it hands each to a human's client. The managers of all
/// modes are found under this class.
/// </summary>
public abstract partial class AIManager : NetBehaviourSingleBase
{
    /// <summary>A dead bot's client keeps it so long, to play its fall.</summary>
    const float RevokeDeadSeconds = 1;

    protected readonly AIDataManager dataMgr = new();
    /// <summary>The weapons that a staged death may name.</summary>
    protected readonly List<int> killerWeaponId = [];
    /// <summary>They end with the server's side of the manager.</summary>
    protected readonly Subscriptions serverListeners = new();
    /// <summary>The warm-up is over.</summary>
    protected bool battleStateActive;
    /// <summary>There are spare bots that a client should have.</summary>
    protected bool needRegranted;

    public AIDataManager DataManager => dataMgr;

    /// <summary>So many have come into the battle, or died in the kill feed. The others wait for their turn.</summary>
    internal int spawnedAICount => dataMgr.AICount - dataMgr.HiddenAICount;

    /// <summary>Null for a bot that some client simulates, and for all that is no bot.</summary>
    public NetworkIdentity? GetSparedAI(uint netId) => dataMgr.GetSparedAI(netId);

    public override void onCommonInit()
    {
        BattleHelper.RegisterSingleByType(typeof(AIManager), this);
        Log.log("管理类创建", SceneObject.Name, Util.getCurTimeStr());
    }

    public override void onCommonClear()
    {
        base.onCommonClear();
        BattleHelper.UnRegisterSingleByType(typeof(AIManager), this);
    }

    public override void onServerInit()
    {
        base.onServerInit();
        dataMgr.onGranted = TargetOnAIGranted;
        dataMgr.onRevoked = TargetOnAIRevoked;
        dataMgr.onSetAIVisible = NetworkIdentityExtension.SetVisibleInClient;
        battleStateActive = false;
        AnalysisConfig();
    }

    public override void onServerAddListener()
    {
        base.onServerAddListener();
        serverListeners.Add(Events.SERVER_STATE_CHANGE, onGameStateChanged);
        serverListeners.Add(Events.SERVER_PLAYER_LINKED, afterPlayerConnected);
        serverListeners.Add(Events.SERVER_PLAYER_DISLINKED, beforePlayerDisconnect);
        serverListeners.Add(Events.SERVER_ADD_PLAYER, onAddPlayer);
        serverListeners.Add(Events.ON_PLAYER_DIE, onPlayerDie);
    }

    public override void onServerRemoveListener()
    {
        base.onServerRemoveListener();
        serverListeners.Clear();
    }

    public override void onServerClear()
    {
        base.onServerClear();
        dataMgr.Clear();
    }

    /// <summary>On a client: the bot that a call names. Logs an error when it is not here.</summary>
    protected static SceneObject? FindBot(uint netId)
    {
        if (NetworkIdentity.Find(netId) is { } bot) return bot.SceneObject;
        Log.logError("没有找到AI---" + netId);
        return null;
    }

    /// <summary>Reads the tables, when the server starts the manager.</summary>
    protected virtual void AnalysisConfig() { }

    /// <summary>A dead human keeps the bots that he has, but gets no more.</summary>
    protected virtual void onPlayerDie(uint netId)
    {
        if (dataMgr.GetAI(netId) is not { } bot)
        {
            dataMgr.RemovePlayer(netId);
            return;
        }
        Log.log("AI死亡", netId);
        dataMgr.RemoveAI(netId);
        After(RevokeDeadSeconds, () =>
        {
            if (bot.IsAlive()) dataMgr.RevokeFromClient(bot, isDied: true);
        });
    }

    protected virtual void onAddPlayer(NetworkIdentity identity, CreatePlayerMessage msg)
    {
        if (msg.IsRealPlayer)
        {
            dataMgr.AddPlayer(identity.NetId);
            return;
        }
        dataMgr.AddAI(identity, AIDataManager.AI_LEVEL_ID_LOW, spawned: true);
        needRegranted = true;
    }

    protected virtual void onGameStateChanged(eGameState state) { }

    protected virtual void afterPlayerConnected(uint netId, int connId) { }

    protected virtual void beforePlayerDisconnect(uint netId, int connId) { }

    /// <summary>This client simulates the bot from now on, at a level of <c>AIConfig</c>.</summary>
    [TargetCall]
    protected virtual void OnTargetOnAIGranted(uint netId, int level) { }

    [TargetCall]
    protected virtual void OnTargetOnAIRevoked(uint netId) { }

    /// <summary>The bot is to decide nothing while a skill carries it away.</summary>
    [TargetCall]
    protected virtual void OnTargetStopStateMachine(uint netId) { }

    [TargetCall]
    protected virtual void OnTargetStartStateMachine(uint netId) { }
}
