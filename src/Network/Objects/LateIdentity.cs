using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// A synchronised reference to a networked object. It travels as the object's number, and finds the object when it is
/// asked for: a client may get the object later, or never.
/// </summary>
public struct LateIdentity
{
    NetworkIdentity? found;

    public LateIdentity(NetworkIdentity? o) => found = o;

    public LateIdentity(uint netId) => NetId = netId;

    /// <summary>As it was received; 0 where the object itself was given.</summary>
    public uint NetId { get; }

    public NetworkIdentity? Value
    {
        get
        {
            if (NetId != 0 && !found.IsAlive()) found = NetworkIdentity.Find(NetId);
            return found;
        }
    }
}
