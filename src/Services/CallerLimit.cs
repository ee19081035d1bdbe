using System.Collections.Concurrent;
using System.Net;
using Tavrin.Engine;

namespace Tavrin.Services;

/// <summary>How many connections one address may have: each costs memory, and all battles end with this process. Any thread may ask.</summary>
sealed class CallerLimit
{
    const int Most = 64;

    readonly ConcurrentDictionary<IPAddress, int> connections = [];

    /// <summary>Serves a connection to its end, or not at all.</summary>
    public async Task Serve(EndPoint? caller, Func<Task> serve)
    {
        var address = AddressBlock.Of(((IPEndPoint)caller!).Address);
        try
        {
            if (connections.AddOrUpdate(address, 1, static (_, count) => count + 1) <= Most) await serve().ConfigureAwait(false);
        }
        finally
        {
            connections.AddOrUpdate(address, 0, static (_, count) => count - 1);
            connections.TryRemove(new(address, 0));
        }
    }
}
