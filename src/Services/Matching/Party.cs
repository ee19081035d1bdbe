using Tavrin.Lobby;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Matching;

/// <summary>Friends who have given the same team code.</summary>
static class Party
{
    /// <summary>A friend whose line breaks, or who starts his game again, is back by then.</summary>
    static readonly TimeSpan longestRestart = TimeSpan.FromSeconds(30);

    /// <summary>A code has no case, and no blanks at its ends. Null for one that is too long.</summary>
    public static string? Normalize(string code) => code.Trim().ToLowerInvariant() is { Length: <= PlayerLimits.LettersOfTeamCode } normal ? normal : null;

    /// <summary>Those who are in the lobby now.</summary>
    public static IEnumerable<LobbyPlayer> MatesOf(LobbyPlayer player, LobbyState state) => ExpectedBy(player, state).Where(static each => each.IsOnline);

    /// <summary>Also those who may be back in a moment.</summary>
    public static IEnumerable<LobbyPlayer> ExpectedBy(LobbyPlayer player, LobbyState state) => state.Players.Values.Where(each =>
        each != player && each.TeamCode != "" && each.TeamCode == player.TeamCode && (each.IsOnline || state.Now - each.LeftAt < longestRestart));
}
