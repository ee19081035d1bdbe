using System.Globalization;

namespace Tavrin.Services.Fleet;

/// <summary>Starts each battle server as an owned process in a folder of its own.</summary>
/// <param name="inherited">The options that every server is given.</param>
public sealed class ServerLauncher(string folder, IReadOnlyList<string> inherited) : IServerLauncher
{
    public IServerProcess Start(int slot, string fleetUrl, int port) =>
        new OwnedProcess("server", Path.Combine(folder, $"server{slot}"), ["--fleet", fleetUrl, "--port", port.ToString(CultureInfo.InvariantCulture), .. inherited]);
}
