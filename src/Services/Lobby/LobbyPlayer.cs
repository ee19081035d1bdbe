using Md;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Lobby;

/// <summary>Somebody who has logged in since the services began.</summary>
sealed class LobbyPlayer(string id, Profile profile)
{
    public string Id => id;
    public Profile Profile { get; set; } = profile;
    /// <summary>For the backend, when he hosts a battle himself. Each login makes a new one.</summary>
    public string Token { get; set; } = Secrets.New();
    /// <summary>His connection; null while he is away.</summary>
    public LobbyVisitor? Visitor { get; set; }
    /// <summary>When he was last seen, once he is away.</summary>
    public TimeSpan LeftAt { get; set; }
    /// <summary>He plays with those who have given the same; empty for anybody.</summary>
    public string TeamCode { get; set; } = "";
    /// <summary>He trains, or is at home.</summary>
    public bool IsBusy { get; set; }
    /// <summary>The searches of friends with whom he does not want to play this time.</summary>
    public string[] DeclinedSearches { get; set; } = [];
    /// <summary>His last wish for a match.</summary>
    public Ticket? Ticket { get; set; }
    public RoundResult? LastResult { get; set; }
    /// <summary>The kind of battle that he hosted last.</summary>
    public MatchKind? HostedMatch { get; set; }

    public bool IsOnline => Visitor != null;

    public bool IsWaiting => Ticket is { Seat: null, Status: MATCH_STATUS.MatchWaitting };

    /// <summary>Or on his way into one.</summary>
    public bool IsInBattle => Ticket?.Seat is { IsGivenUp: false, Round: { HasEnded: false, FinishedAt: null } };
}
