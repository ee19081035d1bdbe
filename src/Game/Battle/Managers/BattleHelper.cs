using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Look-ups that all battle code shares.</summary>
public static partial class BattleHelper
{
    /// <summary>A new object from a template that is built into the program.</summary>
    public static SceneObject? CreateResourcePrefab(string path, Transform? parent = null) => ResHelper.LoadBuiltIn(path, parent);

    /// <summary>The networked object with an id.</summary>
    public static NetworkIdentity? GetNetWorkIdentity(uint netId) => NetworkIdentity.Find(netId);
}
