/*
 * Tells which ends, server or client, a NetworkManager runs.
 */
namespace Tavrin.Network;

public enum ENetworkMode
{
    Offline = 0,
    ServerOnly = 1,
    ClientOnly = 2,
    /// <summary>
    /// Both ends together: 1 | 2 = 3.
    /// </summary>
    Host = 3,
}
