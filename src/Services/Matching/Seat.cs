using Tavrin.Net;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Matching;

/// <summary>A human's place in a round.</summary>
/// <param name="teamKey">The team code with which he came.</param>
sealed class Seat(Round round, LobbyPlayer player, string teamId, string teamKey = "")
{
    public Round Round => round;
    public LobbyPlayer Player => player;
    public string TeamId => teamId;
    public string TeamKey => teamKey;
    /// <summary>They admit him to the battle server, for as long as the round lives.</summary>
    public SessionChain Sessions { get; } = new(Secrets.New());
    /// <summary>The server has asked for his data.</summary>
    public bool HasCharacter { get; set; }
    /// <summary>He has given the battle up, or the server has given him up.</summary>
    public bool IsGivenUp { get; set; }

    /// <summary>He can go into the battle, or back into it. With two sides, a bot keeps the place of one who is late.</summary>
    public bool IsOpen => !IsGivenUp && round.IsRunning && (HasCharacter || !round.HasStarted || round.Kind.HasTwoSides);
}
