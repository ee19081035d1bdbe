using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Tavrin.Services;

/// <summary>This machine's own addresses.</summary>
public static class OwnAddresses
{
    /// <summary>Those by which other machines may reach this one, the likeliest first.</summary>
    public static List<IPAddress> ForOthers() => Sort(
        from adapter in NetworkInterface.GetAllNetworkInterfaces()
        where adapter.OperationalStatus == OperationalStatus.Up
        let network = adapter.GetIPProperties()
        let hasRouter = network.GatewayAddresses.Any(static router => router.Address.AddressFamily == AddressFamily.InterNetwork)
        from given in network.UnicastAddresses
        select (given.Address, hasRouter));

    /// <summary>
    /// A network with a router is where the others are. Those without one are for containers and virtual machines, or a VPN.
    /// An address that the machine has given itself helps only where there is no other.
    /// </summary>
    internal static List<IPAddress> Sort(IEnumerable<(IPAddress Address, bool HasRouter)> all)
    {
        var sorted = all.Where(static each => each.Address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(each.Address))
            .OrderByDescending(static each => each.HasRouter).Select(static each => each.Address).ToList();
        var given = sorted.FindAll(static address => address.GetAddressBytes() is not [169, 254, ..]);
        return given.Count > 0 ? given : sorted;
    }
}
