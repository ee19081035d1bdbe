namespace Tavrin.Net;

/// <summary>A team of a simulated round.</summary>
public sealed class DebugRoundTeamData
{
    public string? TeamId;
    public int PlayerCount;
    public List<DebugRoundPlayerData>? Players;
}
