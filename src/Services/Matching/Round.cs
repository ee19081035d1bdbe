using System.Globalization;
using Tavrin.Net;
using Tavrin.Services.Fleet;

namespace Tavrin.Services.Matching;

/// <summary>One battle, from its making until its server is done with it.</summary>
sealed class Round(MatchKind kind, int mapId)
{
    public string Id { get; } = Secrets.New();
    /// <summary>Lets its server, and nobody else, report on it.</summary>
    public string Key { get; } = Secrets.New();
    public MatchKind Kind => kind;
    public List<Seat> Seats { get; } = [];
    public FleetServer? Server { get; set; }
    /// <summary>The servers that it was given.</summary>
    public int Tries { get; set; }
    /// <summary>It has had to wait, since all servers that there may be are in use.</summary>
    public bool WasHeldUp { get; set; }
    /// <summary>When its players were told to come.</summary>
    public TimeSpan? ActiveSince { get; set; }
    /// <summary>The warm-up is over.</summary>
    public bool HasStarted { get; set; }
    public bool HasEnded { get; set; }
    /// <summary>When its server was done with it, or gone.</summary>
    public TimeSpan? FinishedAt { get; set; }

    public bool HasServer => Server?.RoundId == Id;

    public bool WasActive => ActiveSince != null;

    public bool IsRunning => WasActive && HasServer && !HasEnded && FinishedAt == null;

    /// <summary>Whoever has left it may come again: it is still made ready or warms up, or a bot plays in his place.</summary>
    public bool TakesPlayersBack => (IsRunning || (!WasActive && FinishedAt == null)) && (!HasStarted || kind.HasTwoSides);

    /// <summary>Those who have not given it up.</summary>
    List<Seat> Expected => Seats.FindAll(static seat => !seat.IsGivenUp);

    /// <summary>What a server is told when it is allocated.</summary>
    public Dictionary<string, string> Annotations(string backendUrl) => new()
    {
        [FleetAnnotations.RoundId] = Id,
        [FleetAnnotations.Prefix + "BattleApiServer"] = $"{backendUrl}/{Key}",
        [FleetAnnotations.Prefix + "MatchCode"] = kind.Code,
        // With more, one absent friend would hold the warm-up for ever.
        [FleetAnnotations.Prefix + "MinCount"] = "1",
        [FleetAnnotations.Prefix + "MaxCount"] = kind.MostPlayers.ToString(CultureInfo.InvariantCulture),
        [FleetAnnotations.Prefix + "PlayerCount"] = Expected.Count.ToString(CultureInfo.InvariantCulture),
        [FleetAnnotations.Prefix + "BattleMapId"] = mapId.ToString(CultureInfo.InvariantCulture),
        [FleetAnnotations.Players] = FleetAnnotations.WritePlayers(Expected.Select(static seat => (seat.Sessions.First, new FleetPlayer(seat.Player.Id, seat.TeamId)))),
    };
}
