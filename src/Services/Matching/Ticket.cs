using Md;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Matching;

/// <summary>A player's wish for a match, from the queue into a round.</summary>
/// <param name="teamKey">Friends who give the same stay together; empty for anybody.</param>
sealed class Ticket(LobbyPlayer player, MatchRules rules, string teamKey, TimeSpan since)
{
    public string Id { get; } = Secrets.New();
    public LobbyPlayer Player => player;
    public MatchRules Rules => rules;
    public string TeamKey => teamKey;
    public TimeSpan Since => since;
    public MATCH_STATUS Status { get; set; } = MATCH_STATUS.MatchWaitting;
    /// <summary>Null while he stands in the queue.</summary>
    public Seat? Seat { get; set; }
}
