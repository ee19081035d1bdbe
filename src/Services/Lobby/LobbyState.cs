using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Lobby;

/// <summary>What lobby, backend and fleet share. Whoever uses it holds its lock.</summary>
sealed class LobbyState(Catalog catalog, TimeProvider clock)
{
    /// <summary>Anybody can make himself as many players as he likes.</summary>
    const int MostAbsent = 500;

    static readonly TimeSpan longestAbsence = TimeSpan.FromMinutes(10);

    public Lock Gate { get; } = new();
    public Catalog Catalog => catalog;
    /// <summary>By id.</summary>
    public Dictionary<string, LobbyPlayer> Players { get; } = [];
    public List<Round> Rounds { get; } = [];
    /// <summary>For maps and the looks of bots. It follows the program's seed.</summary>
    public Random Random { get; } = new(Randoms.Range(0, int.MaxValue));

    /// <summary>As it was at the start: an update may replace the files meanwhile.</summary>
    public string Version { get; } = BuildMark.Text;

    /// <summary>When the log may tell again that somebody has another version of the game.</summary>
    public TimeSpan NextVersionWarning { get; set; }

    public ServiceClock Clock { get; } = new(clock);

    /// <summary>Since the services began.</summary>
    public TimeSpan Now => Clock.Now;
    /// <summary>The time of day, for people.</summary>
    public DateTimeOffset Date => clock.GetUtcNow();

    /// <summary>
    /// Forgets who has long been away, and of too many the first to go. His client keeps all that he has; only a battle of
    /// his is kept here.
    /// </summary>
    public void ForgetAbsent()
    {
        var absent = Players.Values.Where(static player => !player.IsOnline).OrderByDescending(static player => player.LeftAt).ToList();
        foreach (var (place, player) in absent.Index())
        {
            var isForgotten = place >= MostAbsent || Now - player.LeftAt > longestAbsence;
            if (isForgotten && !Rounds.Exists(round => round.Seats.Exists(seat => seat.Player == player))) Players.Remove(player.Id);
        }
    }
}
