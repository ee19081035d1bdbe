using Tavrin.Services.Lobby;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Backend;

/// <summary>
/// Who calls the backend: the server of a round, by its key; a player who hosts a battle, by his token; or, with
/// neither, a test server on this machine.
/// </summary>
sealed record Caller(Round? Round, LobbyPlayer? Host)
{
    public bool IsTestServer => Round == null && Host == null;

    public bool Knows(string? playerId) => IsTestServer || Host?.Id == playerId && playerId != null || SeatOf(playerId) != null;

    /// <summary>A host's rounds bear his id.</summary>
    public bool Runs(string? roundId) =>
        IsTestServer || (Round != null ? roundId == Round.Id : roundId?.StartsWith("TR_" + Host!.Id, StringComparison.Ordinal) == true);

    public Seat? SeatOf(string? playerId) => Round?.Seats.Find(seat => seat.Player.Id == playerId);
}
