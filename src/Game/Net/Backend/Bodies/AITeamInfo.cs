namespace Tavrin.Net;

/// <summary>The bots of one team.</summary>
public sealed class AITeamInfo
{
    public string? TeamId;
    public int PlayerCount;
    public int AiLevel;
    public List<AIPlayerBase>? Players;
}
