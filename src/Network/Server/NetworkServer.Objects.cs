using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>The objects that the server shares with its clients.</summary>
public static partial class NetworkServer
{
    static uint lastNetId;

    /// <summary>All spawned objects.</summary>
    public static NetworkObjects Objects => objects;

    /// <summary>Spawned in this frame.</summary>
    internal static List<NetworkIdentity> New { get; } = [];

    /// <summary>With changes that were not sent yet.</summary>
    internal static List<NetworkIdentity> Changed { get; } = [];

    /// <summary>
    /// Puts an object on the network. It gets its number and its server start inside the call; clients see it at the end
    /// of the frame, as it is then.
    /// </summary>
    public static NetworkIdentity? Spawn(SceneObject o, Connection? owner = null)
    {
        if (IsOff(typeof(NetworkServer), nameof(Spawn))) return null;
        var identity = o.GetOrAdd<NetworkIdentity>();
        if (identity.IsServer) return identity;
        if (identity.Template == 0 && !IsHost) EngineLog.Warning($"{o} comes from no registered template, so no client can see it.");
        identity.Spawn(++lastNetId);
        Objects.Add(identity);
        New.Add(identity);
        if (owner != null) identity.TakeOwner(owner);
        identity.StartServer();
        return identity;
    }

    /// <summary>Takes an object off the network, and destroys it at the end of the frame. Its server stop runs inside the call.</summary>
    public static void Destroy(SceneObject? o)
    {
        if (!o.IsAlive() || IsOff(typeof(NetworkServer), nameof(Destroy))) return;
        if (o.Get<NetworkIdentity>() is { IsServer: true } identity) Unspawn(identity);
        o.Destroy();
    }

    /// <summary>
    /// Makes an object the one that a client plays. The former one has no owner then. The first one opens the client's
    /// view of the world: from then on it is sent objects.
    /// </summary>
    public static void SetPlayerObject(Connection connection, NetworkIdentity o)
    {
        if (connection.PlayerObject == o) return;
        if (!o.IsServer)
        {
            EngineLog.Error($"{o} is not spawned and cannot be played by {connection}.");
            return;
        }
        if (o.Owner != connection && !o.TakeOwner(connection)) return;
        connection.PlayerObject?.RemoveOwner();
        connection.PlayerObject = o;
        if (connection.Stream is { } stream)
        {
            // Who plays an object is settled when it starts on the client.
            if (stream.Has(o)) stream.Renew(o);
            o.Show(connection);
            return;
        }
        connection.Stream = stream = new ObjectStream(connection);
        var all = Scratch<List<NetworkIdentity>>.Take();
        all.AddRange(Objects);
        foreach (var each in all) stream.Offer(each);
        all.Clear();
        Scratch<List<NetworkIdentity>>.Return(all);
    }

    /// <summary>The engine destroyed an object that was still on the network.</summary>
    internal static void Forget(NetworkIdentity o)
    {
        foreach (var connection in connections.Values) connection.Stream?.End(o);
        o.ForgetOwner();
        o.EndServer();
        Objects.Remove(o);
    }

    /// <summary>Before a call to all who see an object, they are sent the objects that wait.</summary>
    internal static void SendNewObjectsFor(NetworkIdentity o)
    {
        if (New.Count > 0) OfferNewTo(o.NetId >= New[0].NetId ? connections.Values : o.Observers.Values);
        foreach (var observer in o.Receivers) observer.Stream!.Flush();
    }

    static void OfferNewTo(IEnumerable<Connection> some)
    {
        // Whoever is asked may change who sees what.
        var receivers = Scratch<List<Connection>>.Take();
        receivers.AddRange(some);
        foreach (var connection in receivers) connection.Stream?.OfferNew();
        receivers.Clear();
        Scratch<List<Connection>>.Return(receivers);
    }

    static void Unspawn(NetworkIdentity o)
    {
        if (o.IsEnding) return;
        o.IsEnding = true;
        o.StopClient();
        NetworkClient.Forget(o);
        o.StopServer();
        Forget(o);
    }

    static void DestroyAll()
    {
        // A stop may spawn something again, but not for ever.
        for (var round = 0; Objects.Count > 0 && round < 10; round++)
        {
            foreach (var o in Objects.Reverse().ToArray())
            {
                if (!o.IsServer) continue;
                Unspawn(o);
                o.SceneObject.DestroyNow();
            }
        }
        Objects.Clear();
        New.Clear();
        Changed.Clear();
        lastNetId = 0;
    }

    /// <summary>A disconnect destroys nothing: the objects live on without an owner.</summary>
    static void LoseObjects(Connection connection)
    {
        if (connection.Stream is { } stream)
            foreach (var o in stream.Seen.ToArray()) o.Hide(connection);
        connection.PlayerObject?.ForgetOwner();
        foreach (var o in connection.Owned.ToArray()) o.ForgetOwner();
    }

    static void SendObjects()
    {
        // Whoever is asked what a client sees may close connections.
        var receivers = Scratch<List<Connection>>.Take();
        receivers.AddRange(connections.Values);
        foreach (var connection in receivers) connection.Stream?.EndFrame();
        receivers.Clear();
        Scratch<List<Connection>>.Return(receivers);
        New.Clear();
        Changed.RemoveAll(static o => !o.IsServer || o.SendChanges(evenEarly: false));
    }
}
