using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// The templates from which clients make the server's objects. Server and client register the same ones under the same
/// paths; an object of any other template cannot appear on a client.
/// </summary>
public static class NetworkTemplates
{
    static readonly Dictionary<uint, SceneObject> byHash = [];

    static NetworkTemplates() => Statics.OnReset(byHash.Clear);

    /// <summary>From now on, copies of the template can be spawned.</summary>
    public static void Register(string path, SceneObject template)
    {
        var hash = NameHash.Of(path);
        template.GetOrAdd<NetworkIdentity>().Template = hash;
        byHash[hash] = template;
    }

    internal static SceneObject? Find(uint hash) => byHash.GetValueOrDefault(hash);
}
