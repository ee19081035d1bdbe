using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Networked objects that stand in a scene's file. They are found at the start of the frame after the scene was loaded,
/// when whoever waited for the scene has had his turn, and before their own first frame.
/// </summary>
static class PlacedObjects
{
    static readonly HashSet<Scene> known = [];

    static PlacedObjects() => Statics.OnReset(known.Clear);

    /// <summary>Passes on the objects of the scenes that are new since the last call.</summary>
    public static void Find(Action<NetworkIdentity> found)
    {
        for (var i = 0; i < Scenes.Loaded.Count; i++)
        {
            var scene = Scenes.Loaded[i];
            if (scene.Path == "" || !known.Add(scene)) continue;
            foreach (var component in scene.Roots.ToArray().SelectMany(static r => r.SceneObject.GetAllInChildren<NetworkComponent>(hidden: true)))
                if (component.IsAlive() && component.Identity is { NetId: 0 } o) found(o);
        }
    }

    /// <summary>A new session meets the loaded scenes anew.</summary>
    public static void Forget() => known.Clear();
}
