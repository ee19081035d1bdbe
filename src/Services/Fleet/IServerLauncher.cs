namespace Tavrin.Services.Fleet;

/// <summary>Starts battle servers for the fleet.</summary>
public interface IServerLauncher
{
    /// <param name="slot">No two running servers have the same.</param>
    /// <param name="fleetUrl">Where this server, and no other, finds its fleet.</param>
    /// <param name="port">0 for a free one.</param>
    IServerProcess Start(int slot, string fleetUrl, int port);
}
