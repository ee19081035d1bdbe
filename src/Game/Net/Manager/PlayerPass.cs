namespace Tavrin.Net;

/// <summary>What a connection has proved. It plays one player, and no other.</summary>
/// <param name="matched">Whom the fleet knows by the session; null outside the fleet.</param>
public sealed class PlayerPass(string sessionId, FleetPlayer? matched)
{
    string? playerId = matched?.PlayerId;

    /// <summary>Null outside the fleet.</summary>
    public string? MatchedId => matched?.PlayerId;

    /// <summary>Whether the connection may ask for this character. Outside the fleet, the first that it asks for is its own.</summary>
    public bool TryClaim(in CreatePlayerMessage message)
    {
        if (string.IsNullOrEmpty(message.PlayerID) || !Owns(message.PlayerSessionID ?? "")) return false;
        if (matched != null && message.TeamId != matched.TeamId) return false;
        playerId ??= message.PlayerID;
        return message.PlayerID == playerId;
    }

    /// <summary>Whether what was made under that session is the connection's own. A matched player's sessions change, and he is known by his id.</summary>
    public bool Owns(string? session) => matched != null || session == sessionId;

    /// <summary>Whether the connection may be bound to this player's character.</summary>
    public bool MayPlay(string? wantedId) => playerId == null || playerId == wantedId;
}
