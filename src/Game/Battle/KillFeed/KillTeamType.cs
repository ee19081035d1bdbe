namespace Tavrin.Battle;

/// <summary>What a line of the kill feed means for the local player's team.</summary>
public enum KillTeamType
{
    NONE = 0,
    TEAM_WIN = 1,
    TEAM_LOSE = 2,
}
