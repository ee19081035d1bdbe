namespace Tavrin.Net;

/// <summary>The server is done with a round.</summary>
public sealed class BattleFinishReq
{
    public string? RoundId;
}
