namespace Tavrin.Network;

/// <summary>
/// What one client is sent of the server's objects, in a single order. New objects wait for the end of the frame; but
/// before a call is written, all that wait are written, the lowest number first, as they are at that moment.
/// </summary>
sealed class ObjectStream(Connection connection)
{
    static readonly NetworkWriter message = new();

    readonly bool isLocal = connection is LocalConnection;
    readonly HashSet<NetworkIdentity> seen = [];
    readonly HashSet<NetworkIdentity> waiting = [];
    readonly HashSet<NetworkIdentity> written = [];
    int asked;

    /// <summary>The client knows the object, or will by the time it reads what is written next.</summary>
    public bool Has(NetworkIdentity o) => written.Contains(o);

    public IReadOnlyCollection<NetworkIdentity> Seen => seen;

    /// <summary>Asks whether the client sees the object. A host's client gets every object, seen or not.</summary>
    public void Offer(NetworkIdentity o)
    {
        if (!o.IsServer || seen.Contains(o)) return;
        if (o.Admits(connection)) o.Show(connection);
        else if (isLocal && !written.Contains(o)) waiting.Add(o);
    }

    /// <summary>Offers the objects spawned in this frame that were not offered yet.</summary>
    public void OfferNew()
    {
        while (asked < NetworkServer.New.Count) Offer(NetworkServer.New[asked++]);
    }

    public void Show(NetworkIdentity o)
    {
        seen.Add(o);
        if (!written.Contains(o)) waiting.Add(o);
        else if (isLocal) o.SetHostVisibility(true);
    }

    public void Hide(NetworkIdentity o)
    {
        seen.Remove(o);
        if (isLocal) o.SetHostVisibility(false);
        else if (!waiting.Remove(o)) Forget(o);
    }

    /// <summary>Takes the object from the client, if it has it.</summary>
    public void Forget(NetworkIdentity o)
    {
        waiting.Remove(o);
        if (!written.Remove(o)) return;
        message.Clear();
        message.WriteUInt16(MessageIds.Unspawn);
        message.WriteUInt32(o.NetId);
        connection.Append(message.Written);
    }

    /// <summary>The object is gone from the server. A host's client has been told already.</summary>
    public void End(NetworkIdentity o)
    {
        seen.Remove(o);
        if (isLocal) written.Remove(o);
        Forget(o);
    }

    /// <summary>Gives the client the object anew, so that it starts once more.</summary>
    public void Renew(NetworkIdentity o)
    {
        Forget(o);
        waiting.Add(o);
    }

    /// <summary>Writes all objects that wait.</summary>
    public void Flush()
    {
        OfferNew();
        if (waiting.Count == 0) return;
        var batch = Scratch<List<NetworkIdentity>>.Take();
        batch.AddRange(waiting);
        batch.Sort(static (a, b) => a.NetId.CompareTo(b.NetId));
        foreach (var o in batch) WriteSpawn(o);
        batch.Clear();
        Scratch<List<NetworkIdentity>>.Return(batch);
    }

    /// <summary>The last flush of a frame also asks again about the objects that were refused earlier in it.</summary>
    public void EndFrame()
    {
        asked = 0;
        Flush();
        asked = 0;
    }

    /// <summary>The client became or ceased to be the owner of an object that it has.</summary>
    public void WriteOwner(NetworkIdentity o)
    {
        var isOwner = o.Owner == connection;
        message.Clear();
        message.WriteUInt16(MessageIds.Owner);
        message.WriteUInt32(o.NetId);
        message.WriteByte(Flags(o));
        if (isOwner && !isLocal) o.WriteOwned(message);
        connection.Append(message.Written);
    }

    void WriteSpawn(NetworkIdentity o)
    {
        // Whoever has the object gets its changes first: then the state written here holds nothing that follows once more.
        o.SendChanges(evenEarly: true);
        waiting.Remove(o);
        if (o.IsDestroyed) return;
        written.Add(o);
        message.Clear();
        message.WriteUInt16(MessageIds.Spawn);
        message.WriteUInt32(o.NetId);
        message.WriteUInt32(o.Template);
        message.WriteByte(Flags(o));
        if (!isLocal)
        {
            message.WriteVector3(o.Transform.Position);
            message.WriteQuaternion(o.Transform.Rotation);
            message.WriteVector3(o.Transform.WorldScale);
            o.WriteAll(message, o.Owner == connection);
        }
        connection.Append(message.Written);
    }

    byte Flags(NetworkIdentity o) => (byte)((o.Owner == connection ? 1 : 0) | (connection.PlayerObject == o ? 2 : 0));
}
