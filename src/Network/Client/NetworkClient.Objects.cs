using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// What the server says of its objects. On a host they are the server's own: they are not made, filled or destroyed
/// here, but get their client start and stop.
/// </summary>
public static partial class NetworkClient
{
    /// <summary>
    /// Objects that came one right after the other, with their states. All exist before the first state is read, so that
    /// they can name each other, and all have their states before the first one starts.
    /// </summary>
    static readonly List<(NetworkIdentity Object, ArraySegment<byte> State)> arrived = [];
    static readonly NetworkReader states = new() { Objects = objects };

    /// <summary>The objects that this client has.</summary>
    public static NetworkObjects Objects => objects;

    /// <summary>The object that this client plays; null before it has one.</summary>
    public static NetworkIdentity? LocalPlayer { get; private set; }

    /// <summary>The object is gone although the server did not take it away.</summary>
    internal static void Forget(NetworkIdentity o)
    {
        objects.Remove(o);
        if (LocalPlayer == o) LocalPlayer = null;
    }

    static void ReceiveSpawn(Connection from, NetworkReader reader)
    {
        var netId = reader.ReadUInt32();
        var template = reader.ReadUInt32();
        var flags = reader.ReadByte();
        var isLocal = from is LocalConnection;
        if ((isLocal ? NetworkServer.Objects.Find(netId) : Make(netId, template, reader)) is not { } o) return;
        var (isOwned, isLocalPlayer) = ReadFlags(flags);
        if (isLocal) o.SetFlags(isOwned, isLocalPlayer);
        else o.Arrive(netId, isOwned, isLocalPlayer);
        if (isLocalPlayer) LocalPlayer = o;
        objects.Add(o);
        arrived.Add((o, reader.Rest));
    }

    static NetworkIdentity? Make(uint netId, uint template, NetworkReader reader)
    {
        var position = reader.ReadVector3();
        var rotation = reader.ReadQuaternion();
        var scale = reader.ReadVector3();
        if (NetworkTemplates.Find(template) is not { } found)
        {
            EngineLog.Error($"Object #{netId} cannot appear: no template {template:X8} is registered.");
            return null;
        }
        var o = found.Instantiate(position, rotation);
        o.Transform.LocalScale = scale;
        return o.Get<NetworkIdentity>();
    }

    static void StartArrived()
    {
        if (arrived.Count == 0) return;
        var batch = arrived.ToArray();
        arrived.Clear();
        foreach (var (o, state) in batch)
        {
            if (state.Count == 0) continue;
            states.Set(state.Array!, state.Offset, state.Count);
            try
            {
                o.ReadState(states, full: true);
            }
            catch (Exception error) when (error is not WireException)
            {
                EngineLog.Error(error, o);
            }
        }
        foreach (var (o, _) in batch)
        {
            // Each start may end the client, or objects that come after.
            if (!o.IsAlive() || objects.Find(o.NetId) != o) continue;
            if (o.IsServer) o.RunStartHooks();
            else o.RunHooks();
            o.StartClient();
            if (o.IsServer && !NetworkServer.IsSeenOnHost(o)) o.SetHostVisibility(false);
        }
    }

    static void ReceiveUnspawn(Connection from, NetworkReader reader)
    {
        if (objects.Find(reader.ReadUInt32()) is { } o) Remove(o);
    }

    static void ReceiveState(Connection from, NetworkReader reader)
    {
        if (objects.Find(reader.ReadUInt32()) is not { } o) return;
        o.ReadState(reader, full: false);
        o.RunHooks();
    }

    static void ReceiveOwner(Connection from, NetworkReader reader)
    {
        if (objects.Find(reader.ReadUInt32()) is not { } o) return;
        var (isOwned, isLocalPlayer) = ReadFlags(reader.ReadByte());
        o.ReadState(reader, full: true);
        o.RunHooks();
        if (LocalPlayer == o && !isLocalPlayer) LocalPlayer = null;
        o.ChangeOwner(isOwned, isLocalPlayer);
    }

    static void ReceiveCall(Connection from, NetworkReader reader) =>
        Find(reader)?.ReceiveCall(reader);

    static void RefuseCommand(Connection from, NetworkReader reader)
    {
        if (Find(reader) is { } component) EngineLog.Error($"{component.DescribeCall(reader)} called on client.");
    }

    static void ReceiveMovement(Connection from, NetworkReader reader)
    {
        while (reader.Remaining > 0)
        {
            var o = objects.Find(reader.ReadVarint());
            var place = reader.ReadByte();
            var rest = reader.BeginPart(reader.ReadByte());
            if (o != null && place < o.All.Length) o.All[place].ReadMovement(reader);
            reader.EndPart(rest);
        }
    }

    static NetworkComponent? Find(NetworkReader reader)
    {
        var o = objects.Find(reader.ReadUInt32());
        var place = reader.ReadByte();
        return o?.LiveComponentAt(place);
    }

    /// <summary>Stops the object on this client and, unless a host's server has it, destroys it.</summary>
    static void Remove(NetworkIdentity o)
    {
        o.StopClient();
        Forget(o);
        if (!o.IsServer && o.IsAlive()) o.SceneObject.DestroyNow();
    }

    static void RemoveAll()
    {
        arrived.Clear();
        foreach (var o in objects.Reverse().ToArray()) Remove(o);
        LocalPlayer = null;
    }

    static (bool IsOwned, bool IsLocalPlayer) ReadFlags(byte flags) => ((flags & 1) != 0, (flags & 2) != 0);
}
