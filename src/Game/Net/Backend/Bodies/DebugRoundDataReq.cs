namespace Tavrin.Net;

/// <summary>Asks for a simulated round, for a server outside the fleet.</summary>
public sealed class DebugRoundDataReq
{
    public string? RoundId;
    public string? MatchCode;
    public int MapId;
    public int BattleType;
    public int AiCount;
    public int RivalryTeamPlayerCount;
    public List<string>? PlayerIds;
}
