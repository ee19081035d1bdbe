using Tavrin.Services.Fleet;

namespace Tavrin.Services;

/// <summary>How the outside services are run.</summary>
/// <param name="Launcher">Starts the fleet's battle servers.</param>
public sealed record ServiceOptions(IServerLauncher Launcher)
{
    /// <summary>Battles at once on this machine. docs/hosting.md tells it, and the ports.</summary>
    public const int MostServers = 4;

    /// <summary>For them to take turns at: more than servers, since another program may hold one. A firewall has to open all.</summary>
    public const int ServerPorts = 2 * MostServers + 1;

    /// <summary>The lobby's. HTTP takes the next, battles those from there on. 0 takes free ones for all.</summary>
    public int Port { get; init; }

    /// <summary>Other machines may come.</summary>
    public bool IsOpen { get; init; }

    /// <summary>No match has fewer humans.</summary>
    public int LeastHumans { get; init; } = 1;

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}
