using Md;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Matching;

/// <summary>A player's wish for a match, from the queue into a round.</summary>
/// <param name="teamKey">The team code: friends who give the same stay together; empty for anybody.</param>
sealed class Ticket(LobbyPlayer player, MatchKind kind, string teamKey, TimeSpan since)
{
    public string Id { get; } = Secrets.New();
    public LobbyPlayer Player => player;
    public MatchKind Kind => kind;
    public string TeamKey => teamKey;
    public TimeSpan Since => since;
    /// <summary>He does not wait for the friends who are still in the lobby.</summary>
    public bool GoesWithoutFriends { get; set; }
    public MATCH_STATUS Status { get; set; } = MATCH_STATUS.MatchWaitting;
    /// <summary>Null while he stands in the queue.</summary>
    public Seat? Seat { get; set; }

    /// <summary>His battle is on, and he has not left it. With two sides, a bot keeps the place of one who was away for long.</summary>
    public bool CanReturn => Status != MATCH_STATUS.MatchCanceled && Seat is { } seat && (seat.IsOpen || seat.Round is { IsRunning: true, Kind.HasTwoSides: true });
}
