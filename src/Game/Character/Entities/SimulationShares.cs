using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>
/// Server: which player's client simulates which bots or animals. He keeps them when he dies and watches the others.
/// Once he is gone, or plays on another connection, <see cref="TakeLost"/> has them for somebody else.
/// </summary>
public sealed class SimulationShares
{
    readonly List<NetworkIdentity> lost = [];

    /// <summary>By the net id of the player's character, in the order in which he got them.</summary>
    public Dictionary<uint, List<NetworkIdentity>> ByPlayer { get; } = [];

    /// <summary>Whether a player can be given more: he is in the battle, alive or not, and does not only watch it.</summary>
    public static bool CanTake(NetworkIdentity? player) => player?.Owner is { } client && client == CharacterManager.ClientOf(player.NetId);

    /// <summary>Lets a player's client simulate an object. Null, and nothing happens, for who cannot take it.</summary>
    public Connection? Give(NetworkIdentity? player, NetworkIdentity o)
    {
        if (!CanTake(player)) return null;
        var client = player!.Owner!;
        if (!ByPlayer.TryGetValue(player.NetId, out var share)) ByPlayer[player.NetId] = share = [];
        share.Add(o);
        o.AssignOwner(client);
        o.RebuildObservers();
        return client;
    }

    /// <summary>Strikes an object off the lists. Its owner stays for now. False for one that nobody has.</summary>
    public bool Remove(NetworkIdentity o) => ByPlayer.Values.Any(share => share.Remove(o));

    /// <summary>Strikes off, and returns until the next call, what has lost the client that simulated it.</summary>
    public List<NetworkIdentity> TakeLost()
    {
        lost.Clear();
        foreach (var (playerNetId, share) in ByPlayer)
        {
            if (share.Count == 0) continue;
            var client = CharacterManager.ClientOf(playerNetId);
            foreach (var o in share)
                if (o.IsAlive() && (client == null || o.Owner != client)) lost.Add(o);
        }
        foreach (var o in lost) Remove(o);
        return lost;
    }
}
