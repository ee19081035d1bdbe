namespace Tavrin.Battle;

/// <summary>One member of a team.</summary>
public sealed class TeamData
{
    public uint NetId;
    public string? PlayerID;
    public string? Name;

    /// <summary>The member's place in the order of joining, from 0.</summary>
    public int Num;
    public string? TeamID;

    /// <summary>His number among the people of the team, from 1; 0 for a bot.</summary>
    public int PersonNumber;
}
