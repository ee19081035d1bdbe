using System.Net;
using System.Net.Sockets;

namespace Tavrin.Engine;

/// <summary>For limits on what one caller may do.</summary>
public static class AddressBlock
{
    const int NetworkBytes = 8;

    /// <summary>All addresses that one caller can have count as one: of the newer kind, everybody has a whole network.</summary>
    public static IPAddress Of(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6) return address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? new IPAddress([.. address.GetAddressBytes().AsSpan(0, NetworkBytes), .. new byte[NetworkBytes]]) : address;
    }
}
