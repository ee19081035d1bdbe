namespace Tavrin.Net;

/// <summary>What one session of the battle server is.</summary>
public sealed class RunServerDataModel
{
    public string? battleApiServer;
    public string? roundId;
    /// <summary>The warm-up waits for so many players.</summary>
    public int minPlayer;
    public int maxPlayer;
    /// <summary>The rows of the tables BattleModel and BattleMatch: "1001-9".</summary>
    public string? matchCode;
    public int realPlayerNum;
    public int aiNum;
    /// <summary>0 leaves the choice to the server.</summary>
    public int mapID;
}
