using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Lobby;

/// <summary>What lobby, backend and fleet share. Whoever uses it holds its lock.</summary>
sealed class LobbyState(Catalog catalog, TimeProvider clock)
{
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
}
