namespace Tavrin.Network.Tests;

/// <summary>Shows its object to one player; without a name to all.</summary>
public class OnlyFor : NetworkVisibility
{
    public string? Player;

    protected internal override bool OnCheckObserver(Connection connection) =>
        Player == null || connection.PlayerObject!.SceneObject.Get<Hero>()?.Nick == Player;

    protected internal override void OnRebuildObservers(HashSet<Connection> observers, bool initial) =>
        observers.UnionWith(NetworkServer.Connections.Values.Where(c => c.PlayerObject != null && OnCheckObserver(c)));
}
