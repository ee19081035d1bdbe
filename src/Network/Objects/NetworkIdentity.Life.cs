using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>From the spawn to the end, on either side.</summary>
public sealed partial class NetworkIdentity
{
    /// <summary>Makes it an object of the server. Its notices come with <see cref="StartServer"/>.</summary>
    internal void Spawn(uint netId)
    {
        NetId = netId;
        IsServer = true;
        IsEnding = false;
        Join();
    }

    /// <summary>Makes it a client's copy of the server's object.</summary>
    internal void Arrive(uint netId, bool isOwned, bool isLocalPlayer)
    {
        NetId = netId;
        IsRemote = true;
        SetFlags(isOwned, isLocalPlayer);
        Join();
    }

    internal void SetFlags(bool isOwned, bool isLocalPlayer) => (HasAuthority, IsLocalPlayer) = (isOwned, isLocalPlayer);

    internal void StartServer() => Tell(static c => c.OnServerStart());

    internal void StopServer() => Tell(static c => c.OnServerStop());

    /// <summary>
    /// A host's object meets the host's client: the hooks of all fields run that differ from a new component's, as
    /// they would on a remote client.
    /// </summary>
    internal void RunStartHooks()
    {
        HasClientStarted = true;
        foreach (var component in All) component.CompareWithNew();
        RunHooks();
    }

    internal void StartClient()
    {
        HasClientStarted = true;
        Tell(static c => c.OnClientStart());
        if (IsLocalPlayer) Tell(static c => c.OnLocalPlayerStart());
        if (HasAuthority) Tell(static c => c.OnAuthorityStart());
    }

    internal void StopClient()
    {
        if (!HasClientStarted) return;
        HasClientStarted = false;
        Tell(static c => c.OnClientStop());
    }

    /// <summary>The server changed whose object it is.</summary>
    internal void ChangeOwner(bool isOwned, bool isLocalPlayer)
    {
        var had = HasAuthority;
        SetFlags(isOwned, isLocalPlayer);
        if (had == isOwned) return;
        if (isOwned) Tell(static c => c.OnAuthorityStart());
        else Tell(static c => c.OnAuthorityEnd());
    }

    /// <summary>The server has no such object any more.</summary>
    internal void EndServer() => IsServer = false;

    void Join()
    {
        for (var i = 0; i < All.Length; i++) All[i].Join(this, (byte)i);
    }

    /// <summary>Notices reach the components in their order; a failing one is logged and the others still get theirs.</summary>
    void Tell(Action<NetworkComponent> notice)
    {
        foreach (var component in All)
        {
            if (!component.IsAlive()) continue;
            try
            {
                notice(component);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, component);
            }
        }
    }
}
