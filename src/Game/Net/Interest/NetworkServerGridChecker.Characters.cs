using Tavrin.Network;

namespace Tavrin.Net;

// Each character keeps its own observers: once in a while it looks who is around it.
public partial class NetworkServerGridChecker
{
    /// <summary>Shared by all characters, which update one after the other.</summary>
    static readonly HashSet<NetworkIdentity> charactersAround = [];
    static readonly HashSet<Connection> wanted = [];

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
        foreach (var connection in Obs)
            if (connection.PlayerObject is { } player && Keeps(player, charactersAround.Contains(player))) wanted.Add(connection);
        foreach (var neighbour in charactersAround)
            if (BeginsToSee(neighbour)) wanted.Add(neighbour.Owner!);
        charactersAround.Clear();

        var isShown = forceHidden || wanted.All(connection => Identity.Observers.ContainsKey(connection.Id));
        if (!isShown || !wanted.SetEquals(Obs))
        {
            Obs.Clear();
            Obs.UnionWith(wanted);
            RebuildObservers();
        }
        wanted.Clear();
    }

    /// <summary>Only who plays a character looks out of its eyes. A bot's client has a player of its own, maybe far away.</summary>
    bool BeginsToSee(NetworkIdentity neighbour) =>
        neighbour.Owner is { } client && client.PlayerObject == neighbour && !Obs.Contains(client) && Admits(neighbour) && Keeps(neighbour, isNear: true);
}
