using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// What an object is on the network: its number, whose it is, and who sees it. It sits on the root of the object, one
/// for all networked components on it and below it.
/// </summary>
public sealed partial class NetworkIdentity : Component
{
    readonly Dictionary<int, Connection> observers = [];
    NetworkComponent[]? components;

    /// <summary>The template that clients make the object from: the hash of its path.</summary>
    public uint Template;

    /// <summary>The same on all sides; 0 before the spawn.</summary>
    public uint NetId { get; private set; }

    /// <summary>On the server: the client that may command the object.</summary>
    public Connection? Owner { get; private set; }

    /// <summary>On the server: the clients that are sent the object, by their connections' ids.</summary>
    public IReadOnlyDictionary<int, Connection> Observers => observers;

    /// <summary>Spawned by the server of this process.</summary>
    public bool IsServer { get; private set; }

    /// <summary>Made by a client, or spawned on a host, which is a client as well.</summary>
    public bool IsClient => IsRemote || (IsServer && NetworkServer.IsHost);

    /// <summary>On a client: the object that this client plays.</summary>
    public bool IsLocalPlayer { get; private set; }

    /// <summary>On a client: this client may command the object.</summary>
    public bool HasAuthority { get; private set; }

    /// <summary>On a client: it is among the observers. A host's client also has the objects that it does not see.</summary>
    public bool IsSeenByLocalClient => IsRemote || NetworkServer.IsSeenOnHost(this);

    /// <summary>Decides who sees the object; null for one that everybody sees.</summary>
    public NetworkVisibility? Visibility { get; private set; }

    /// <summary>The networked components on the object and below it, depth first. Their places here travel.</summary>
    public IReadOnlyList<NetworkComponent> Components => All;

    /// <summary>The components, for loops that allocate nothing.</summary>
    internal NetworkComponent[] All => components ??= CollectComponents();

    /// <summary>The observers, for loops that allocate nothing.</summary>
    internal Dictionary<int, Connection>.ValueCollection Receivers => observers.Values;

    /// <summary>Made by a pure client.</summary>
    internal bool IsRemote { get; private set; }

    /// <summary>Its last notices are on their way.</summary>
    internal bool IsEnding { get; set; }

    /// <summary>Its client start has begun.</summary>
    internal bool HasClientStarted { get; private set; }

    /// <summary>The object with an id on this side: the server's where there is one, else the client's.</summary>
    public static NetworkIdentity? Find(uint netId) =>
        netId == 0 ? null : NetworkServer.IsActive ? NetworkServer.Objects.Find(netId) : NetworkClient.Objects.Find(netId);

    /// <summary>The identity above a component. Where there is none yet, the topmost networked object gets one.</summary>
    internal static NetworkIdentity Of(SceneObject o)
    {
        if (o.GetInParents<NetworkIdentity>() is { } found) return found;
        var root = o;
        for (var above = o.Parent; above != null; above = above.Parent)
            if (above.Get<NetworkComponent>() != null) root = above;
        return root.Add<NetworkIdentity>();
    }

    public override string ToString() => $"{SceneObject} #{NetId}";

    /// <summary>The component that a message names by its place.</summary>
    internal NetworkComponent ComponentAt(int place) => place < All.Length ? All[place] : throw new WireException($"{this} has no component {place}.");

    /// <summary>The same; null for one that is destroyed.</summary>
    internal NetworkComponent? LiveComponentAt(int place) => ComponentAt(place) is var component && component.IsAlive() ? component : null;

    protected override void OnDestroyed() => Leave();

    /// <summary>The only notice of its end that an object gets which was never shown.</summary>
    protected override void ForgetListeners() => Leave();

    void Leave()
    {
        if (IsServer) NetworkServer.Forget(this);
        if (IsRemote || HasClientStarted) NetworkClient.Forget(this);
    }

    NetworkComponent[] CollectComponents()
    {
        var found = new List<NetworkComponent>();
        Collect(SceneObject);
        if (found.Count > byte.MaxValue + 1) throw new InvalidOperationException($"{SceneObject} has {found.Count} networked components; 256 can be told apart.");
        Visibility = found.OfType<NetworkVisibility>().FirstOrDefault();
        return [.. found];

        void Collect(SceneObject o)
        {
            o.GetAll(found);
            foreach (var child in o.Transform.Children)
                if (child.SceneObject.Get<NetworkIdentity>() == null) Collect(child.SceneObject);
        }
    }
}
