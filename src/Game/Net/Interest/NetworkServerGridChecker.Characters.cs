using Tavrin.Network;

namespace Tavrin.Net;

// Each character keeps its own observers: once in a while it looks who is around it.
public partial class NetworkServerGridChecker
{
    /// <summary>Shared by all characters, which update one after the other.</summary>
    static readonly HashSet<NetworkIdentity> charactersAround = [];

    /// <summary>Whether a neighbouring character's client begins to see this one.</summary>
    protected virtual bool Admits(NetworkIdentity neighbour) => true;

    /// <summary>Whether the client that plays an object goes on seeing this one.</summary>
    protected virtual bool Keeps(NetworkIdentity observer, bool isNear) => isNear;

    void TakeCharacterSeats()
    {
        playerFindPlayerPrevious.Put(Identity, PlayerCell);
        goodsFindPlayerPrevious.Put(Identity, GoodsCell);
    }

    void UpdateNeighbours()
    {
        playerFindPlayerGrid.GetWithNeighbours(playerFindPlayerPrevious.Cell, charactersAround);
        var hasAdded = UpdateAddList(charactersAround);
        var hasRemoved = UpdateRemoveList(charactersAround);
        charactersAround.Clear();
        if (hasAdded || hasRemoved) RebuildObservers();
    }

    /// <summary>Whether somebody is to see the object who does not yet.</summary>
    bool UpdateAddList(HashSet<NetworkIdentity> neighbours)
    {
        var hasAdded = false;
        foreach (var neighbour in neighbours)
        {
            if (neighbour.Owner is not { } connection || Identity.Observers.ContainsKey(connection.Id) && Obs.Contains(connection)) continue;
            if (!Admits(neighbour)) continue;
            Obs.Add(connection);
            hasAdded = true;
        }
        return hasAdded;
    }

    /// <summary>Whether somebody is to lose sight of the object.</summary>
    bool UpdateRemoveList(HashSet<NetworkIdentity> neighbours)
    {
        var before = Obs.Count;
        foreach (var connection in Obs)
            if (connection.PlayerObject is not { } player || !Keeps(player, neighbours.Contains(player))) Obs.Remove(connection);
        return Obs.Count != before;
    }
}
