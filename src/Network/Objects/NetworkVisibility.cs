namespace Tavrin.Network;

/// <summary>Decides, on the server, which clients see its object. Without one, everybody does.</summary>
public abstract class NetworkVisibility : NetworkComponent
{
    /// <summary>
    /// May this client see the object? Asked when the object spawns and when the client is first sent objects. Who says
    /// yes also keeps the connection for its next rebuild.
    /// </summary>
    protected internal virtual bool OnCheckObserver(Connection connection) => true;

    /// <summary>Adds all connections that see the object. The owner need not be among them.</summary>
    protected internal virtual void OnRebuildObservers(HashSet<Connection> observers, bool initial) { }

    /// <summary>Only on a host: its own client begins or ceases to see the object.</summary>
    protected internal virtual void OnSetHostVisibility(bool visible) { }
}
