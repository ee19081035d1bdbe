using Tavrin.App;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Ai;

/// <summary>Fills the two teams with bots, and sees to it that some connected client simulates each.</summary>
public sealed partial class AgainstAIManager : AIManager
{
    const string AGAINST_AI_MANAGER_GRANT = nameof(AGAINST_AI_MANAGER_GRANT);
    const int CheckMilliseconds = 500;

    readonly Dictionary<string, Queue<CreatePlayerMessage>> spareAiData = [];

    /// <summary>Of the bots that were made, by net id.</summary>
    readonly Dictionary<uint, CreatePlayerMessage> played = [];

    /// <summary>The bots that may yet take a place, by team.</summary>
    public Dictionary<string, Queue<CreatePlayerMessage>> GetSpareAiData() => spareAiData;

    public void AddSpareAi(CreatePlayerMessage msg)
    {
        var teamId = msg.TeamId ?? "";
        spareAiData.TryAdd(teamId, []);
        spareAiData[teamId].Enqueue(msg);
    }

    public void onServerCreateAI(CreatePlayerMessage msg)
    {
        Log.log("服务器创建AI ---", msg.PlayerID, msg.IsRealPlayer);
        var bot = ConnectStrategyBase.SpawnCharacter(RESOURCES_RES_NAME.COMMON_PLAYERS_AI_CHAR_AGAINST, msg with { IsRealPlayer = false }, "服务器生成AI ---");
        if (bot != null) played[bot.NetId] = msg;
    }

    /// <summary>No client simulates the bot any more, and another one like it may take the next free place.</summary>
    public void Dismiss(uint netId)
    {
        if (dataMgr.RemoveAI(netId) is { } bot) dataMgr.RevokeFromClient(bot, isDied: true);
        if (played.Remove(netId, out var message)) AddSpareAi(message);
    }

    public override void onServerInit()
    {
        base.onServerInit();
        STimer.AddTimer(CheckMilliseconds, AGAINST_AI_MANAGER_GRANT, loop: true).AddEvent(CheckAuthority);
    }

    public override void onServerAddListener()
    {
        base.onServerAddListener();
        serverListeners.Add(Events.SERVER_ADD_SPAREAI, ServerCreateSpareAI);
        serverListeners.Add(Events.SERVER_PLAYER_RECONNECT, dataMgr.AddPlayer);
    }

    public override void onServerClear()
    {
        base.onServerClear();
        STimer.DelTimer(AGAINST_AI_MANAGER_GRANT);
    }

    protected override void onAddPlayer(NetworkIdentity identity, CreatePlayerMessage msg)
    {
        if (msg.IsRealPlayer)
        {
            dataMgr.AddPlayer(identity.NetId);
            return;
        }
        dataMgr.AddAI(identity, Math.Max(msg.Level, AIDataManager.AI_LEVEL_ID_LOW), spawned: true);
    }

    /// <summary>The dead return, so a death moves no bot.</summary>
    protected override void onPlayerDie(uint netId) { }

    protected override void beforePlayerDisconnect(uint netId, int connId)
    {
        Log.log("AgainstAI检测到玩家掉线", dataMgr.PlayerCount);
        dataMgr.RemovePlayer(netId);
    }

    protected override void OnTargetOnAIGranted(uint netId, int level)
    {
        if (FindBot(netId) is { } bot) AIController.Of<AgainstAIController>(bot).OnGranted(level);
    }

    protected override void OnTargetOnAIRevoked(uint netId) => FindBot(netId)?.Get<AgainstAIController>()?.OnRevoked();

    void ServerCreateSpareAI(string teamID, int aiCount)
    {
        for (var i = 0; i < aiCount; i++)
            if (getAIData(teamID) is { PlayerID.Length: > 0 } bot) onServerCreateAI(bot);
    }

    CreatePlayerMessage getAIData(string teamID) => spareAiData.TryGetValue(teamID, out var queue) && queue.TryDequeue(out var bot) ? bot : default;

    void CheckAuthority()
    {
        dataMgr.RevokeLost();
        dataMgr.AgainstAutoGrant();
    }
}
