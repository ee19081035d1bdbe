using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

// On the server: a record for every player, a bot for every empty place, and the way back for whoever falls off the map.
public sealed partial class GameModeAgainst
{
    const int HeightCheckMilliseconds = 1000;
    const float FallenHeight = -30;
    const float ResetLiftMetres = 1;

    /// <summary>The records of those who have left, each waiting for the next bot of its team.</summary>
    readonly List<AgainstPlayerDataModel> playerTempList = [];

    /// <summary>Those who have left, with the records that they had then.</summary>
    readonly Dictionary<string, AgainstPlayerDataModel> leavers = [];

    /// <summary>Whose line broke in the warm-up. The bot that has their place gives it back.</summary>
    readonly HashSet<string> missedBeginning = [];

    uint playerCreateIndex = 1;

    void onServerAddPlayer(uint netId)
    {
        if (CharacterManager.GetCharacterServer(netId) is not { } player) return;
        var teamId = player.CharData.TeamId ?? "";
        if (!teamDatas.ContainsKey(teamId)) teamDatas.Add(teamId, new AgainstTeamDataModel());
        if (playerDatas.ContainsKey(netId)) return;
        var id = player.CharData.playerUID ?? "";
        var heir = player.CharData.IsRealPlayer && (arePlacesTaken || leavers.ContainsKey(id)) ? FindHeir(id, teamId) : null;
        if (heir != null) DismissBot(heir.netID);
        leavers.Remove(id);
        missedBeginning.Remove(id);
        var record = new AgainstPlayerDataModel
        {
            index = playerCreateIndex++,
            netID = netId,
            teamID = teamId,
            nickName = player.CharData.curName,
            headImg = player.CharData.headImg,
            level = player.CharDataOwner.Level,
        };
        if (heir != null || !player.CharData.IsRealPlayer) setReplaceAIData(record, teamId);
        playerDatas.Add(netId, record);
    }

    /// <summary>The team of one who may come in while the battle is on: he has left it, or was matched into it and is late.</summary>
    string? TeamOf(string? playerId, string? session)
    {
        if (leavers.TryGetValue(playerId ?? "", out var left)) return left.teamID;
        return ServerMain.Platform?.FindPlayer(session ?? "") is { } matched && matched.PlayerId == playerId ? matched.TeamId : null;
    }

    /// <summary>The bot that makes way for him: if it still plays, the one that took over his record.</summary>
    AgainstPlayerDataModel? FindHeir(string? playerId, string? teamId)
    {
        var index = leavers.GetValueOrDefault(playerId ?? "")?.index;
        return playerDatas.Values.Where(record => record.teamID == teamId && IsBot(record.netID)).MinBy(record => record.index != index);
    }

    static bool IsBot(uint netId) => CharacterManager.GetCharacterServer(netId)?.CharData.IsRealPlayer == false;

    void DismissBot(uint netId)
    {
        (BattleHelper.GetNetManager<AIManager>() as AgainstAIManager)?.Dismiss(netId);
        serverRemovePlayerData(netId);
        destoryPlayer(netId);
    }

    void setReplaceAIData(AgainstPlayerDataModel record, string teamId)
    {
        if (playerTempList.Find(waiting => waiting.teamID == teamId) is not { } left) return;
        playerTempList.Remove(left);
        record.index = left.index;
        record.killNum = left.killNum;
        record.assistNum = left.assistNum;
        record.deadNum = left.deadNum;
        record.kd = left.kd;
        record.rank = left.rank;
        record.rankScore = left.rankScore;
        record.teamRank = left.teamRank;
    }

    void onPrebattleOver()
    {
        arePlacesTaken = true;
        fillAIOnBattleStart();
    }

    void fillAIOnBattleStart()
    {
        Log.log("战斗开始时，检测填充AI ");
        var teams = playerDatas.Values.CountBy(static record => record.teamID!).ToList();
        foreach (var (teamId, members) in teams) sendReplaceAIEvent(teamId, AgainstRules.TeamSize - members);
        if (teams is [var onlyTeam])
        {
            Log.logError("队伍数量==1，补处理一下");
            var spares = (BattleHelper.GetNetManager<AIManager>() as AgainstAIManager)?.GetSpareAiData();
            if (spares?.Keys.FirstOrDefault(teamId => teamId != onlyTeam.Key) is { } enemy) sendReplaceAIEvent(enemy, AgainstRules.TeamSize);
        }

        var absent = CharacterManager.Humans().FindAll(static human => human.CharData.isOffline);
        foreach (var human in absent) human.Get<CharConnectCtrlAgainst>()?.disableClientConnect();
        missedBeginning.UnionWith(absent.Select(static human => human.CharData.playerUID ?? ""));
        foreach (var human in absent) changePlayerToAI(human.NetId);
    }

    static void sendReplaceAIEvent(string teamId, int count)
    {
        if (count < 1) return;
        Log.log("真人补AI", teamId, count);
        EventCenter.fire(Events.SERVER_ADD_SPAREAI, teamId, count);
    }

    void onPlayerDisConnTimeout(uint netId)
    {
        // Nobody takes a place on the last scoreboard.
        if (battleHasEnd) return;
        Log.log("玩家掉线超时或主动退出", netId);
        if (CharacterManager.GetCharacterServer(netId) is { } player) ServerHttpManager.Instance.RequestClearPlayerBattleSession(player.CharData.playerUID ?? "");
        changePlayerToAI(netId);
    }

    void changePlayerToAI(uint netId)
    {
        if (CharacterManager.GetCharacterServer(netId) is not { } player) return;
        Log.log("将真实玩家替换成AI处理", netId);
        TellThatHeHasLeft(player);
        if (playerDatas.TryGetValue(netId, out var record)) leavers[player.CharData.playerUID ?? ""] = record;
        serverRemovePlayerData(netId);
        sendReplaceAIEvent(player.CharData.TeamId ?? "", 1);
        destoryPlayer(netId);
    }

    void serverRemovePlayerData(uint netId)
    {
        if (!playerDatas.TryGetValue(netId, out var record)) return;
        playerDatas.Remove(netId);
        playerTempList.Add(record);
    }

    /// <summary>His object stays on the server, where nobody sees it.</summary>
    static void destoryPlayer(uint netId)
    {
        if (CharacterManager.GetCharacterServer(netId) is not { } player) return;
        EventCenter.fire(Events.SERVER_REMOVE_PLAYER, netId);
        player.SyncNetComp.MakePlayerUnVisible();
        player.CheckerComp?.forceHidden = true;
        player.Identity.RebuildObservers();
    }

    void beginCheckHeightTimer() => TimerManager.instance.Loop(HeightCheckMilliseconds, checkPlayerHeight, coverBefore: true);

    void clearCheckHeightTimer() => TimerManager.instance.ClearTimer(checkPlayerHeight);

    void checkPlayerHeight()
    {
        foreach (var player in CharacterManager.Players())
            if (player.Transform.Position.Y <= FallenHeight) resetPlayer(player);
    }

    static void resetPlayer(CharacterNetCore player) => AgainstMapBornPointManager.Place(player, tellsClient: true, ResetLiftMetres);
}
