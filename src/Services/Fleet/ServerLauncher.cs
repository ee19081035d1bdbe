using System.Globalization;

namespace Tavrin.Services.Fleet;

/// <summary>Starts each battle server as an owned process in a folder of its own.</summary>
/// <param name="inherited">The options that every server is given.</param>
public sealed class ServerLauncher(string folder, IReadOnlyList<string> inherited) : IServerLauncher
{
    /// <summary>Holds the fleet's address, and with it the key: every user of the machine can read a command line.</summary>
    public const string FleetVariable = "TAVRIN_FLEET";

    public IServerProcess Start(int slot, string fleetUrl, int port) =>
        new OwnedProcess(
            "server", Path.Combine(folder, $"server{slot}"), ["--port", port.ToString(CultureInfo.InvariantCulture), .. inherited],
            secret: (FleetVariable, fleetUrl));
}
