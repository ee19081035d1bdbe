using Tavrin.Services.Fleet;

namespace Tavrin.Services;

/// <summary>How the outside services are run.</summary>
/// <param name="Launcher">Starts the fleet's battle servers.</param>
public sealed record ServiceOptions(IServerLauncher Launcher)
{
    /// <summary>The lobby's. HTTP takes the next, battles those from there on. 0 takes free ones for all.</summary>
    public int Port { get; init; }

    /// <summary>Other machines may come.</summary>
    public bool IsOpen { get; init; }

    /// <summary>No match has fewer humans.</summary>
    public int LeastHumans { get; init; } = 1;

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}
