using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>
/// The base of every networked object of the battle. It turns the notices of the network into hooks with a fixed order,
/// one family for the server and one for clients; on a host both run on the same object. Remove and clear hooks run at
/// most once, whether the object leaves the network first or is destroyed. The hooks are public because a player's hub
/// runs those of the components beside it.
/// </summary>
public abstract class NetWorkBehaviourBase : NetworkComponent
{
    string cachedName = "";
    bool hasDoCommonInit;
    bool hasDoServerRemoveEvent;
    bool hasDoServerClear;
    bool hasDoClientRemoveEvent;
    bool hasDoClientClear;
    bool hasDoLocalClientRemoveEvent;
    bool hadDoCommonClear;

    // What the object was when its sides started. The clear hooks go by these, whatever the network says by then.
    protected bool isServerTemp;
    protected bool isClientTemp;
    protected bool isLocalPlayerTemp;

    /// <summary>The object's name, as it was first read or last set here.</summary>
    public string name
    {
        get
        {
            if (string.IsNullOrWhiteSpace(cachedName)) cachedName = SceneObject.Name;
            return cachedName;
        }
        set => cachedName = SceneObject.Name = value;
    }

    protected override void OnServerStart()
    {
        base.OnServerStart();
        isServerTemp = IsServer;
        onServerDressUp();
        onServerInit();
        if (First(ref hasDoCommonInit)) onCommonInit();
        onServerAddListener();
        onServerStart();
    }

    protected override void OnClientStart()
    {
        base.OnClientStart();
        isLocalPlayerTemp = IsLocalPlayer;
        isClientTemp = IsClient;
        onClientDreeUp();
        onClientInit();
        if (First(ref hasDoCommonInit)) onCommonInit();
        onClientAddListener();
        if (IsLocalPlayer) onClientAddListenerLocal();
        onClientStart();
    }

    protected override void OnServerStop()
    {
        base.OnServerStop();
        if (First(ref hasDoServerRemoveEvent)) onServerRemoveListener();
        onServerStop();
        if (First(ref hasDoServerClear)) onServerClear();
    }

    protected override void OnClientStop()
    {
        base.OnClientStop();
        if (First(ref hasDoClientRemoveEvent)) onClientRemoveListener();
        if (isLocalPlayerTemp && First(ref hasDoLocalClientRemoveEvent)) onClientRemoveListenerLocal();
        onClientStop();
        if (First(ref hasDoClientClear)) onClientClear();
    }

    protected override void OnDestroyed()
    {
        if (isServerTemp)
        {
            if (First(ref hasDoServerRemoveEvent)) onServerRemoveListener();
            if (First(ref hasDoServerClear)) onServerClear();
        }
        if (isClientTemp)
        {
            if (First(ref hasDoClientRemoveEvent)) onClientRemoveListener();
            if (First(ref hasDoClientClear)) onClientClear();
        }
        if (isLocalPlayerTemp && First(ref hasDoLocalClientRemoveEvent)) onClientRemoveListenerLocal();
        if (First(ref hadDoCommonClear)) onCommonClear();
    }

    /// <summary>Work that both sides share; once, on a host too.</summary>
    public virtual void onCommonInit() { }

    /// <summary>Undoes <see cref="onCommonInit"/>, when the object is destroyed.</summary>
    public virtual void onCommonClear() { }

    /// <summary>What the object needs before anything else: components, models.</summary>
    public virtual void onServerDressUp() { }

    public virtual void onServerInit() { }

    public virtual void onServerAddListener() { }

    public virtual void onServerStart() { }

    public virtual void onServerRemoveListener() { }

    public virtual void onServerStop() { }

    /// <summary>Releases data and pooled objects.</summary>
    public virtual void onServerClear() { }

    /// <inheritdoc cref="onServerDressUp"/>
    public virtual void onClientDreeUp() { }

    public virtual void onClientInit() { }

    public virtual void onClientAddListener() { }

    /// <summary>For what only the local player's object listens to: input and HUD events.</summary>
    public virtual void onClientAddListenerLocal() { }

    public virtual void onClientStart() { }

    public virtual void onClientRemoveListener() { }

    public virtual void onClientRemoveListenerLocal() { }

    public virtual void onClientStop() { }

    /// <inheritdoc cref="onServerClear"/>
    public virtual void onClientClear() { }

    static bool First(ref bool hasRun)
    {
        if (hasRun) return false;
        return hasRun = true;
    }
}
