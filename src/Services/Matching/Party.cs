using Tavrin.Lobby;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Matching;

/// <summary>Friends who have given the same team code. Those who are away do not count.</summary>
static class Party
{
    /// <summary>A code has no case, and no blanks at its ends. Null for one that is too long.</summary>
    public static string? Normalize(string code) => code.Trim().ToLowerInvariant() is { Length: <= PlayerLimits.LettersOfTeamCode } normal ? normal : null;

    public static IEnumerable<LobbyPlayer> MatesOf(LobbyPlayer player, LobbyState state) => state.Players.Values.Where(each => AreMates(each, player));

    public static bool AreMates(LobbyPlayer one, LobbyPlayer other) => one != other && one.IsOnline && one.TeamCode != "" && one.TeamCode == other.TeamCode;
}
