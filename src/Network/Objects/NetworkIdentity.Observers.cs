using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>On the server: whose the object is, and who sees it.</summary>
public sealed partial class NetworkIdentity
{
    /// <summary>Objects without a visibility component are parked below this height, where nobody sees them.</summary>
    const float ParkingHeight = -5000;

    /// <summary>From here on a figure is a few pixels high, and out of the reach of most guns.</summary>
    const float FarMetres = 300;

    /// <summary>Lets a client command the object. It must have no other owner.</summary>
    public void AssignOwner(Connection connection)
    {
        // The new owner is sent the whole of what only owners know, so earlier changes must not follow it.
        if (IsServer) SendChanges(evenEarly: true);
        if (!TakeOwner(connection)) return;
        if (connection.Stream is not { } stream) return;
        if (stream.Has(this)) stream.WriteOwner(this);
        else Show(connection);
    }

    /// <summary>Takes the object back from its owner, who goes on seeing it until the next rebuild.</summary>
    public void RemoveOwner()
    {
        if (Owner is not { } former) return;
        ForgetOwner();
        if (former.Stream?.Has(this) == true) former.Stream.WriteOwner(this);
    }

    /// <summary>The object and its owner forget each other, and the client is told nothing.</summary>
    public void ForgetOwner()
    {
        Owner?.Disown(this);
        Owner = null;
    }

    /// <summary>Shows the object to a client that is sent objects already.</summary>
    public void Show(Connection connection)
    {
        if (!IsServer || !connection.IsOpen || connection.Stream is not { } stream) return;
        if (Template == 0 && connection is not LocalConnection) return;
        if (observers.TryAdd(connection.Id, connection)) stream.Show(this);
    }

    /// <summary>Hides the object from a client, where it is destroyed at once.</summary>
    public void Hide(Connection connection)
    {
        if (observers.Remove(connection.Id)) connection.Stream?.Hide(this);
    }

    /// <summary>Asks anew who sees the object, and shows and hides it accordingly, at once.</summary>
    public void RebuildObservers(bool initial = false)
    {
        if (!IsServer) return;
        var now = Scratch<HashSet<Connection>>.Take();
        GatherObservers(now, initial);
        foreach (var connection in now) Show(connection);
        foreach (var connection in observers.Values)
            if (!now.Contains(connection)) Hide(connection);
        now.Clear();
        Scratch<HashSet<Connection>>.Return(now);
    }

    /// <summary>Adds all who are to see the object, its owner too. Only connections that can be sent objects count.</summary>
    public void GatherObservers(HashSet<Connection> found, bool initial)
    {
        if (Visibility.IsAlive())
        {
            Visibility.OnRebuildObservers(found, initial);
        }
        else if (IsInTheOpen)
        {
            foreach (var connection in NetworkServer.Connections.Values) found.Add(connection);
        }
        if (Owner != null) found.Add(Owner);
        found.RemoveWhere(static c => !c.IsOpen || c.Stream == null);
    }

    /// <summary>Whether the observer's own figure is as far away as that.</summary>
    internal bool IsAt(EDistance distance, Connection observer)
    {
        if (distance == EDistance.Any) return true;
        var isFar = observer.PlayerObject is { } player && Vector3.DistanceSquared(player.Transform.Position, Transform.Position) > FarMetres * FarMetres;
        return isFar == (distance == EDistance.Far);
    }

    internal bool TakeOwner(Connection connection)
    {
        // A closed connection has given up its objects already and would keep this one for ever.
        if (Owner == connection || !connection.IsOpen) return false;
        if (Owner != null)
        {
            EngineLog.Error($"{this} belongs to {Owner} and cannot be given to {connection}.");
            return false;
        }
        Owner = connection;
        connection.Own(this);
        return true;
    }

    /// <summary>Whether a client may begin to see the object.</summary>
    internal bool Admits(Connection connection)
    {
        if (Owner == connection) return true;
        if (connection.PlayerObject == null) return false;
        if (!Visibility.IsAlive()) return IsInTheOpen;
        try
        {
            return Visibility.OnCheckObserver(connection);
        }
        catch (Exception error)
        {
            EngineLog.Error($"Exception in OnCheckObserver: {error}", this);
            return true;
        }
    }

    /// <summary>Without a visibility component, everybody sees the object while it is shown and not parked.</summary>
    internal bool IsInTheOpen => SceneObject.ActiveInScene && Transform.Position.Y > ParkingHeight;

    /// <summary>A host's client sees or no longer sees the object, which lives on either way.</summary>
    internal void SetHostVisibility(bool isVisible)
    {
        if (!HasClientStarted || !Visibility.IsAlive()) return;
        try
        {
            Visibility.OnSetHostVisibility(isVisible);
        }
        catch (Exception error)
        {
            EngineLog.Error(error, this);
        }
    }
}
