using Tavrin.Character;

namespace Tavrin.Battle;

// On the server: what kills, deaths and assists do to scores and ranks.
public sealed partial class GameModeAgainst
{
    bool hasNoticeAdvanced, hasNoticeWin;

    int getPlayerRankInTeam(uint netId) => playerDatas.GetValueOrDefault(netId)?.teamRank ?? 0;

    int getPlayerRankInAll(uint netId) => playerDatas.GetValueOrDefault(netId)?.rank ?? 0;

    public void DebugAddPlayerKill(string teamId, uint netId)
    {
        onKillDataUpdate(teamId, netId);
        checkTeamScoreData();
    }

    public void DebugAddPlayerAssist(string teamId, uint netId) => onAssistDataUpdate(teamId, netId);

    /// <summary>The death that belongs to it follows, after its assists, and may end the battle.</summary>
    void onKillDataUpdate(string teamId, uint killerId)
    {
        if (!IsCounting(teamId)) return;
        teamDatas[teamId].teamScore++;
        syncTeamData(teamId);
        ChangeRecord(killerId, static record => record.killNum++);
        checkBattleNotice();
    }

    void onDeadDataUpdate(string teamId, uint deadId)
    {
        if (!IsCounting(teamId)) return;
        ChangeRecord(deadId, static record => record.deadNum++);
        checkTeamScoreData();
    }

    void onAssistDataUpdate(string teamId, uint netId)
    {
        if (IsCounting(teamId)) ChangeRecord(netId, static record => record.assistNum++);
    }

    bool IsCounting(string teamId) => !battleHasEnd && teamDatas.ContainsKey(teamId);

    /// <summary>Sends this record, and those whose rank it has changed.</summary>
    void ChangeRecord(uint netId, Action<AgainstPlayerDataModel> change)
    {
        if (!playerDatas.TryGetValue(netId, out var record)) return;
        change(record);
        updateKD(record);
        var ranks = playerDatas.Values.Select(static each => (each, each.rank, each.teamRank)).ToList();
        computerRank();
        foreach (var (each, rank, teamRank) in ranks)
            if (each == record || (each.rank, each.teamRank) != (rank, teamRank)) syncPlayerData(each.netID);
    }

    void syncTeamData(string teamId) => teamDatas.Resend(teamId);

    void syncPlayerData(uint netId) => playerDatas.Resend(netId);

    static void updateKD(AgainstPlayerDataModel record) => record.kd = AgainstRules.KillsPerDeath(record.killNum, record.deadNum);

    void computerRank()
    {
        foreach (var record in playerDatas.Values)
        {
            var player = CharacterManager.GetCharacterServer(record.netID);
            record.rankScore = player == null ? 0 : AgainstRules.RankScore(record.killNum, record.assistNum, player.CharDataOwner.DiedCount);
        }
        var sorted = playerDatas.Values.OrderByDescending(static record => record.rankScore).ToList();
        foreach (var (record, place) in WithPlaces(sorted)) record.rank = place;
        foreach (var team in sorted.GroupBy(static record => record.teamID))
        {
            foreach (var (record, place) in WithPlaces([.. team])) record.teamRank = place;
        }

        static IEnumerable<(AgainstPlayerDataModel, int)> WithPlaces(List<AgainstPlayerDataModel> records) =>
            records.Zip(AgainstRules.Places(records.ConvertAll(static record => record.rankScore)));
    }

    void checkTeamScoreData()
    {
        if (FirstTeamWith(targetScore) != null) callBattleEnd();
    }

    void checkBattleNotice()
    {
        if (!hasNoticeAdvanced && FirstTeamWith(targetScore / 2) is { } halfWay)
        {
            hasNoticeAdvanced = true;
            noticeAdvanced(halfWay, EAgainstSliderType.ownerAdvanced, EAgainstSliderType.enemyAdvanced);
        }
        if (!hasNoticeWin && FirstTeamWith(targetScore - AgainstRules.FewKillsLeft) is { } nearlyThere)
        {
            hasNoticeWin = true;
            noticeAdvanced(nearlyThere, EAgainstSliderType.ownerWillWin, EAgainstSliderType.enemyWillWin);
        }
    }

    string? FirstTeamWith(int score) => teamDatas.FirstOrDefault(team => team.Value.teamScore >= score).Key;

    void noticeAdvanced(string teamId, EAgainstSliderType slideType1, EAgainstSliderType slideType2)
    {
        foreach (var human in CharacterManager.Humans()) TargetRpc_showBattleSlide(human.PlayedBy, human.CharData.TeamId == teamId ? slideType1 : slideType2);
    }
}
