using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// A synchronised reference to a networked object. It travels as the object's number, and finds the object when it is
/// asked for: a client may get the object later, or never.
/// </summary>
public struct LateIdentity
{
    readonly uint netId;
    NetworkIdentity? found;

    public LateIdentity(NetworkIdentity? o) => found = o;

    public LateIdentity(uint netId) => this.netId = netId;

    public NetworkIdentity? Value
    {
        get
        {
            if (netId != 0 && !found.IsAlive()) found = NetworkIdentity.Find(netId);
            return found;
        }
    }
}
