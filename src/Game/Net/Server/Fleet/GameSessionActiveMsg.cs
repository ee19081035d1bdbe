namespace Tavrin.Net;

/// <summary>A session that the fleet hands to this server, read from its game properties.</summary>
public sealed class GameSessionActiveMsg
{
    public string? BattleApiServer;
    public string? MatchCode;
    public string? RoundId;
    public int MinCount;
    public int MaxCount;
    /// <summary>The humans among them.</summary>
    public int PlayerCount;
    public int mapID;
}
