using System.Runtime.CompilerServices;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// A component that the server and its clients share. Its <see cref="SyncedAttribute"/> properties and synchronised
/// collections follow the server; its calls run on the other side. The class is partial: the rest is generated.
/// </summary>
public abstract partial class NetworkComponent : Component
{
    /// <summary>Whether all observers or only the owner are sent the state. Set it before the spawn.</summary>
    public ESyncMode SyncMode;

    /// <summary>The least seconds between two updates of the state.</summary>
    public float SyncInterval;

    /// <summary>
    /// Of a state that changes all the time, observers who are far away get one update of so many, and always the last.
    /// Not for collections: each of their changes builds on the one before.
    /// </summary>
    public int FarStateStride = 1;

    /// <summary>Set by the spawn. A component that came to the object later stays out of the traffic, since it has no place there.</summary>
    NetworkIdentity? identity;

    public NetworkIdentity Identity => identity ?? NetworkIdentity.Of(SceneObject);

    /// <inheritdoc cref="NetworkIdentity.NetId"/>
    public uint NetId => Identity.NetId;

    /// <inheritdoc cref="NetworkIdentity.IsServer"/>
    public bool IsServer => Identity.IsServer;

    /// <inheritdoc cref="NetworkIdentity.IsClient"/>
    public bool IsClient => Identity.IsClient;

    /// <inheritdoc cref="NetworkIdentity.IsLocalPlayer"/>
    public bool IsLocalPlayer => Identity.IsLocalPlayer;

    /// <inheritdoc cref="NetworkIdentity.HasAuthority"/>
    public bool HasAuthority => Identity.HasAuthority;

    /// <summary>On the server: the client that may command the object; null for none, and for one that is offline.</summary>
    public Connection? Owner => Identity.Owner;

    /// <summary>The component's place on its object, the same on all sides.</summary>
    internal byte Place { get; private set; }

    /// <summary>The object was spawned on the server.</summary>
    protected internal virtual void OnServerStart() { }

    /// <summary>The object was taken off the network, or the server stops.</summary>
    protected internal virtual void OnServerStop() { }

    /// <summary>The object is there on a client, with its state.</summary>
    protected internal virtual void OnClientStart() { }

    /// <summary>The server took the object away from this client, or the client stops.</summary>
    protected internal virtual void OnClientStop() { }

    /// <summary>After the client start of the object that this client plays.</summary>
    protected internal virtual void OnLocalPlayerStart() { }

    /// <summary>This client may command the object from now on.</summary>
    protected internal virtual void OnAuthorityStart() { }

    protected internal virtual void OnAuthorityEnd() { }

    /// <summary>
    /// The first line of an operation that only a server may run: <c>if (ServerOff()) return;</c>. Logs a warning where
    /// no server is active.
    /// </summary>
    protected bool ServerOff([CallerMemberName] string caller = "") => NetworkServer.IsOff(GetType(), caller);

    /// <summary>The same for an operation that only a client may run.</summary>
    protected bool ClientOff([CallerMemberName] string caller = "") => NetworkClient.IsOff(GetType(), caller);

    internal void Join(NetworkIdentity to, byte place)
    {
        identity = to;
        Place = place;
        var all = Collections;
        for (var i = 0; i < all.Length; i++) all[i].Join(this, i);
    }

    internal void LogError(string text) => EngineLog.Error(text, this);

    protected internal void LogError(Exception error) => EngineLog.Error(error, this);
}
