namespace Tavrin.Net;

/// <summary>Asks for the data of a player who joins.</summary>
public sealed class CharacterDataReq
{
    public string? playerID;
    public string? roundId;
    public string? teamId;
    public int joinTime;
}
