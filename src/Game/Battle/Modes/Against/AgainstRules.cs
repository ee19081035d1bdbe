using Tavrin.Config;

namespace Tavrin.Battle;

/// <summary>How a battle of two teams is counted.</summary>
public static class AgainstRules
{
    const int MatchRow = 13;

    public static int TeamSize => Configs.BattleMatch[MatchRow].TeamMemberCount;

    /// <summary>A team that needs no more kills than these is about to win.</summary>
    public const int FewKillsLeft = 5;

    const int KillPoints = 1000, AssistPoints = 100, StartPoints = 1000;

    /// <summary>To two decimals. Without a death, the kills themselves.</summary>
    public static float KillsPerDeath(uint kills, uint deaths) =>
        deaths == 0 ? kills : MathF.Round((float)kills / deaths * 100, MidpointRounding.ToEven) / 100;

    /// <summary>The scoreboard's order in each team, the best first.</summary>
    public static IEnumerable<AgainstPlayerDataModel> SortForBoard(IEnumerable<AgainstPlayerDataModel> records) =>
        records.OrderByDescending(static record => (record.killNum, record.assistNum, record.kd));

    /// <summary>What makes the own place beside the score, among the players of both teams.</summary>
    public static int RankScore(uint kills, uint assists, int deaths) => (int)kills * KillPoints + (int)assists * AssistPoints + StartPoints - deaths;

    /// <summary>The places of scores that are sorted from the highest down. One that equals the one before it moves up by one.</summary>
    public static IEnumerable<int> Places(IReadOnlyList<int> scores) =>
        scores.Select((score, i) => i > 0 && score == scores[i - 1] ? i : i + 1);

    /// <summary>Null for a draw, and unless there are exactly two teams.</summary>
    public static string? Winner(IReadOnlyList<(string Id, int Score)> teams) =>
        teams is [var first, var second] && first.Score != second.Score ? (first.Score > second.Score ? first : second).Id : null;

    public static AgainstBattleState Standing(int ours, int theirs) =>
        ours > theirs ? AgainstBattleState.Win : ours == theirs ? AgainstBattleState.Draw : AgainstBattleState.Lose;
}
