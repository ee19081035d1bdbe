using System.Security.Cryptography;
using System.Text;

namespace Tavrin.Net;

/// <summary>The annotations of a game server, by which whoever allocates it describes the round.</summary>
public static class FleetAnnotations
{
    /// <summary>Before the key of each game property.</summary>
    public const string Prefix = "tavrin/";
    public const string RoundId = Prefix + "RoundId";
    /// <summary>"hashed session:player:team" for each human, parted by commas. It is no game property.</summary>
    public const string Players = Prefix + "Players";
    /// <summary>The server sets this key to "round:port" when players may come.</summary>
    public const string ActiveKey = "active";

    /// <summary>Whoever can read the annotations learns no session from them.</summary>
    public static string Hash(string playerSessionId) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(playerSessionId)));

    public static string WritePlayers(IEnumerable<(string SessionId, FleetPlayer Player)> players) =>
        string.Join(',', players.Select(static each => $"{Hash(each.SessionId)}:{each.Player.PlayerId}:{each.Player.TeamId}"));

    /// <summary>By hashed session. Entries of another form are skipped.</summary>
    public static Dictionary<string, FleetPlayer> ReadPlayers(string text)
    {
        var players = new Dictionary<string, FleetPlayer>();
        foreach (var entry in text.Split(','))
            if (entry.Split(':') is [var hash, var player, var team]) players[hash] = new FleetPlayer(player, team);
        return players;
    }
}
