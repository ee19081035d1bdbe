/*
 * Maps network ids to identities for lookups and loops; an object must have its number before it
 * is added.
 */
using System.Collections;

namespace Tavrin.Network;

/// <summary>The networked objects that one side knows, by their network ids.</summary>
public sealed class NetworkObjects : IReadOnlyCollection<NetworkIdentity>
{
    readonly Dictionary<uint, NetworkIdentity> byId = [];

    public int Count => byId.Count;

    public NetworkIdentity? Find(uint netId) => byId.GetValueOrDefault(netId);

    public IEnumerator<NetworkIdentity> GetEnumerator() => byId.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Add(NetworkIdentity o) => byId[o.NetId] = o;

    internal void Remove(NetworkIdentity o)
    {
        // If another object was since added under the same id, that newer entry stays.
        if (byId.GetValueOrDefault(o.NetId) == o) byId.Remove(o.NetId);
    }

    internal void Clear() => byId.Clear();
}
