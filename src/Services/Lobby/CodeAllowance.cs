using System.Net;
using Tavrin.Engine;

namespace Tavrin.Services.Lobby;

/// <summary>How many team codes may be tried from one address: whoever guesses one is in that team.</summary>
sealed class CodeAllowance(ServiceClock clock)
{
    /// <summary>At once. Friends behind one address type theirs letter by letter.</summary>
    const int Most = 20;
    static readonly TimeSpan pause = TimeSpan.FromSeconds(6);

    /// <summary>When each address may try all of them again.</summary>
    readonly Dictionary<IPAddress, TimeSpan> rested = [];

    public bool Take(IPAddress caller)
    {
        var now = clock.Now;
        foreach (var (address, at) in rested)
            if (at <= now) rested.Remove(address);
        var block = AddressBlock.Of(caller);
        var next = rested.GetValueOrDefault(block, now) + pause;
        if (next > now + Most * pause) return false;
        rested[block] = next;
        return true;
    }
}
