/*
 * Arrives within a CharacterDataRsp; CharacterData2CreateMsg copies none of it.
 */
namespace Tavrin.Net;

/// <summary>A player's season.</summary>
public sealed class PlayerSeasonData
{
    public int SeasonId;
    public string? PlayerId;
    public int MatchTeamMember;
    public int MatchModeId;
    public int TotalRound;
}
