namespace Tavrin.Net;

/// <summary>How a battle stands, or how it ended.</summary>
public sealed class BattleAllData
{
    public string? RoundId;
    public int StartTime;
    public int EndTime;
    public int BattleType;
    public List<BattleTeamModel>? Teams;
}
