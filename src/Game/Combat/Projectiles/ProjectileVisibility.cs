using Tavrin.Network;

namespace Tavrin.Combat;

/// <summary>Everybody sees a projectile while it flies, and nobody while it waits in the pool.</summary>
public sealed class ProjectileVisibility : NetworkVisibility
{
    bool IsFlying => Get<ProjectileBase>() is { fireStart: true };

    protected override bool OnCheckObserver(Connection connection) => IsFlying;

    protected override void OnRebuildObservers(HashSet<Connection> observers, bool initial)
    {
        if (IsFlying) observers.UnionWith(NetworkServer.Connections.Values);
    }
}
