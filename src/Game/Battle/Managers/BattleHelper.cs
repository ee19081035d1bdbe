using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Look-ups and small rules that all battle code shares.</summary>
public static partial class BattleHelper
{
    /// <summary>The template under a built-in path; null, with an error in the log, when there is none.</summary>
    public static SceneObject? ResourcesLoad(string path) => ResourcesLoad<SceneObject>(path);

    /// <summary>The same for any kind of asset.</summary>
    public static T? ResourcesLoad<T>(string path) where T : class => ResHelper.LoadBuiltInAsset<T>(path);

    /// <summary>Everything of a type in a built-in folder, sorted by name.</summary>
    public static T[] ResourcesLoadAll<T>(string path) where T : class => [.. Assets.LoadAllBuiltIn<T>(path)];

    /// <summary>A built-in template itself, not a copy.</summary>
    public static SceneObject? LoadResourcesPrefab(string path) => ResourcesLoad<SceneObject>(path);

    /// <summary>A new object from a template that is built into the program.</summary>
    public static SceneObject? CreateResourcePrefab(string path, Transform? parent = null) =>
        LoadResourcesPrefab(path)?.Instantiate(parent?.SceneObject);

    /// <summary>A new networked object from a built-in template; null where no server runs.</summary>
    public static SceneObject? ServerSpawnIdentity(string path)
    {
        if (!NetworkServer.IsActive || CreateResourcePrefab(path) is not { } created) return null;
        NetworkServer.Spawn(created);
        return created;
    }

    /// <summary>The networked object with an id.</summary>
    public static NetworkIdentity? GetNetWorkIdentity(uint netId) => NetworkIdentity.Find(netId);

    /// <summary>A component of the networked object with an id.</summary>
    public static T? GetNetWorkIdentityComp<T>(uint netId) where T : class => GetNetWorkIdentity(netId)?.Get<T>();

    /// <summary>On the server: takes an object away everywhere. An unknown id is ignored.</summary>
    public static void DestoryNetworkIdentity(uint netId) => DestoryNetworkIdentity(GetNetWorkIdentity(netId));

    /// <inheritdoc cref="DestoryNetworkIdentity(uint)"/>
    public static void DestoryNetworkIdentity(NetworkIdentity? identity)
    {
        if (identity.IsAlive()) NetworkServer.Destroy(identity.SceneObject);
    }
}
