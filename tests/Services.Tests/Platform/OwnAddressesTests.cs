/*
 * Checks the order OwnAddresses.Sort gives: addresses with a router first, the others as they
 * came, loopback and fe80 left out, and 169.254 kept only when nothing better is there.
 */
using System.Net;

namespace Tavrin.Services.Tests.Platform;

public class OwnAddressesTests
{
    /// <summary>A star marks a network with a router.</summary>
    [Theory]
    [InlineData("127.0.0.1* 172.17.0.1 169.254.3.4 fe80::1* 192.168.1.5* 10.8.0.2", "192.168.1.5 172.17.0.1 10.8.0.2")]
    [InlineData("127.0.0.1 169.254.3.4", "169.254.3.4")]
    public void The_address_that_friends_can_reach_comes_first(string all, string forOthers) =>
        Assert.Equal(forOthers, string.Join(' ', OwnAddresses.Sort(from each in all.Split(' ') select (IPAddress.Parse(each.TrimEnd('*')), each[^1] == '*'))));
}
