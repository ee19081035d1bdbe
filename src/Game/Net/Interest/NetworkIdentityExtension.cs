using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>What the game's checkers add to a networked object, on the server.</summary>
public static class NetworkIdentityExtension
{
    static readonly HashSet<Connection> nextObservers = [];

    extension(NetworkIdentity identity)
    {
        /// <summary>Null for an object that has none.</summary>
        public NetworkServerGridChecker? GridChecker => identity.Visibility as NetworkServerGridChecker ?? identity.Get<NetworkServerGridChecker>();
    }

    /// <summary>Takes an object from its owner without telling him, before it is bound to another connection.</summary>
    public static void OnlyClearConnectClient(this NetworkIdentity identity) => identity.ForgetOwner();

    /// <summary>Hides an object from all but its owner, or gives it back to its observers.</summary>
    public static void SetVisibleInClient(this NetworkIdentity identity, bool visible)
    {
        if (identity.GridChecker is { } checker) checker.forceHidden = !visible;
        identity.RebuildObservers();
    }

    /// <summary>A rebuild of the observers in which attached objects come and go with the object.</summary>
    public static void VeskRebuildObservers(this NetworkIdentity identity, List<NetworkIdentity> identities)
    {
        if (!identity.IsServer || !identity.Visibility.IsAlive()) return;
        nextObservers.Clear();
        identity.GatherObservers(nextObservers, initial: false);
        foreach (var connection in nextObservers)
        {
            foreach (var attached in identities)
                if (attached.IsAlive()) attached.Show(connection);
            identity.Show(connection);
        }
        foreach (var connection in identity.Observers.Values)
        {
            if (nextObservers.Contains(connection)) continue;
            foreach (var attached in identities)
                if (attached.IsAlive()) attached.Hide(connection);
            identity.Hide(connection);
        }
    }

    /// <summary>Shows a newly attached object to all who see this one.</summary>
    public static void OnVisitorAdd(this NetworkIdentity identity, NetworkIdentity attached)
    {
        foreach (var connection in identity.Observers.Values) attached.Show(connection);
    }

    /// <summary>Hides an object that is no longer attached from all but the client that plays this one.</summary>
    public static void OnVisitorRemove(this NetworkIdentity identity, NetworkIdentity attached)
    {
        foreach (var connection in attached.Observers.Values)
            if (connection.PlayerObject != identity) attached.Hide(connection);
    }
}
