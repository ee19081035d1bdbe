using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Ai;

/// <summary>Fills the two teams with bots, and sees to it that some connected client simulates each.</summary>
public sealed partial class AgainstAIManager : AIManager
{
    const string AGAINST_AI_MANAGER_GRANT = nameof(AGAINST_AI_MANAGER_GRANT);
    const int CheckMilliseconds = 500;

    readonly Dictionary<string, Queue<CreatePlayerMessage>> spareAiData = [];

    /// <summary>The bots that wait for a client.</summary>
    public List<uint> needGrantedAI { get; } = [];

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
        ConnectStrategyBase.SpawnCharacter(RESOURCES_RES_NAME.COMMON_PLAYERS_AI_CHAR_AGAINST, msg with { IsRealPlayer = false }, "服务器生成AI ---");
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
        needGrantedAI.Add(identity.NetId);
    }

    /// <summary>The dead return, so a death moves no bot.</summary>
    protected override void onPlayerDie(uint netId) { }

    protected override void beforePlayerDisconnect(uint netId, int connId)
    {
        Log.log("AgainstAI检测到玩家掉线", dataMgr.PlayerCount);
        if (dataMgr.PlayerCount > 0) RevokedAi(netId);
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

    /// <summary>Takes all his bots from a player. He gets none again unless he reconnects.</summary>
    void RevokedAi(uint netId)
    {
        var bots = dataMgr.GetPlayerAI(netId) ?? [];
        dataMgr.AgainstRevokeAllFromClientByClinetId(netId);
        dataMgr.RemovePlayer(netId);
        needGrantedAI.AddRange(bots.Select(static bot => bot.NetId));
    }

    void CheckAuthority()
    {
        foreach (var playerId in dataMgr.AllAiWithPlayer.Where(static held => HasLostHold(held.Key, held.Value)).Select(static held => held.Key).ToList())
        {
            RevokedAi(playerId);
        }
        AutoGrant();
    }

    void AutoGrant() => dataMgr.AgainstAutoGrant(netId => needGrantedAI.Remove(netId));

    static bool HasLostHold(uint playerId, List<NetworkIdentity> bots)
    {
        if (bots.Count == 0) return false;

        // He has quit or was removed, though his line may still be open.
        if (CharacterManager.GetCharacterServer(playerId) is not { } player) return true;
        if (player.CharData.isOffline || player.PlayedBy == null)
        {
            Log.log("111AgainstAIManager--->", player.CharData.isOffline, player.PlayedBy == null);
            return true;
        }
        if (bots.Find(bot => bot.Owner != player.PlayedBy) is not { } stray) return false;
        Log.log("222AgainstAIManager--->", stray.Owner == null, true);
        return true;
    }
}
