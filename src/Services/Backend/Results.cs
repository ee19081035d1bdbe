using Md;
using Tavrin.Net;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Backend;

/// <summary>What a battle's report means for one player.</summary>
static class Results
{
    /// <summary>His team with its rank, names and figures; null when he is not in the report, or still plays.</summary>
    /// <param name="nameOf">The name of a player in his team.</param>
    /// <param name="leftTeam">The team in which a bot may have taken his place: he is told how it ended for them.</param>
    public static RoundResult? Of(string playerId, BattleAllData report, bool isEnd, Func<string, string> nameOf, string? leftTeam = null)
    {
        List<(string Id, List<BattlePlayeModel> Players)> teams =
            [.. (report.Teams ?? []).Select(static team => (team?.TeamId ?? "", (team?.Players ?? []).FindAll(static player => player?.PlayerId != null)))];
        var own = teams.FindIndex(team => team.Players.Exists(player => player.PlayerId == playerId));
        if (own < 0 && isEnd) own = teams.FindIndex(team => team.Id == leftTeam && team.Players is [{ RivalryBattleRecode: not null }, ..]);
        if (own < 0 || (!isEnd && teams[own].Players.Exists(player => player.PlayerId == playerId && player.EndTime == 0))) return null;

        var (teamId, members) = teams[own];
        var rank = members[0].RivalryBattleRecode is { } against
            ? AgainstRank(against.RivalryResult)
            : SurvivalRank(own, [.. teams.Select(static team => LastedUntil(team.Players))]);
        var summary = new GetSummaryRsp
        {
            RoundId = report.RoundId ?? "",
            RoundPlayerCount = teams.Sum(static team => team.Players.Count),
            PlayerInfo = { members.Select(player => new PlayerBaseInfo { Player = new RoleInfo { UID = player.PlayerId, RoleName = nameOf(player.PlayerId!) } }) },
            BattleSummary = new BattleRoundTeam { TeamId = teamId, Rank = rank, PlayerCount = members.Count, Players = { members.Select(player => Figures(player, report.EndTime)) } },
        };
        return new(summary, teams.Count);
    }

    /// <summary>A draw gives neither side a place.</summary>
    static int AgainstRank(ERivalryResult result) => result switch
    {
        ERivalryResult.victory => 1,
        ERivalryResult.loss => 2,
        _ => 0,
    };

    /// <summary>A team lasts as long as its last member. Who lives has no end time yet.</summary>
    static int LastedUntil(List<BattlePlayeModel> team) => team.Select(static player => player.EndTime == 0 ? int.MaxValue : player.EndTime).DefaultIfEmpty().Max();

    /// <summary>Behind all that lasted longer. Those who live when the report is made end together, and are sure only of the last place among them.</summary>
    static int SurvivalRank(int own, List<int> ends)
    {
        var isLast = ends[own] == ends.Max();
        return ends.Count(end => end > ends[own]) + (isLast ? ends.Count(end => end == ends[own]) : 1);
    }

    /// <summary>Who outlived the battle is reported as living on for a while, which decides his rank.</summary>
    static BattleRoundPlayer Figures(BattlePlayeModel player, int battleEnd) => new()
    {
        PlayerId = player.PlayerId,
        BeginTime = player.BeginTime,
        EndTime = Math.Min(player.EndTime, battleEnd),
        SummaryRewards = { (player.PickupItems ?? []).GroupBy(static item => item.ItemId, static (id, items) => new SummaryReward { PropsId = id, Quantity = items.Sum(static item => item.Number) }) },
        BattleData = new PlayerBattleRecode
        {
            KillNum = player.BattleData?.KillNum ?? player.RivalryBattleRecode?.KillNum ?? 0,
            HurtVal = player.BattleData?.HurtVal ?? 0,
            HeadShotCount = player.BattleData?.HeadShotCount ?? player.RivalryBattleRecode?.HitHeadNum ?? 0,
        },
    };
}
