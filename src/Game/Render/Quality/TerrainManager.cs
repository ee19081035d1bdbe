using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Shows cheap ground from the air and detailed ground on foot. The cheap one serves once a battle.</summary>
public static class TerrainManager
{
    const int SplitsPerFrame = 6;

    static readonly Dictionary<SceneObject, List<Renderer>> LowTerrainObjs = [];
    static readonly Dictionary<SceneObject, List<Renderer>> HighTerrainObjs = [];

    static TerrainManager() => Statics.OnReset(Clear);

    /// <summary>It stays unseen until it is asked for, or it would poke through the high ground.</summary>
    public static void RegisterLowTerrainObj(SceneObject obj)
    {
        LowTerrainObjs[obj] = obj.GetAllInChildren<Renderer>(hidden: true);
        Show(LowTerrainObjs[obj], isShown: false);
    }

    public static void UnRegisterLowTerrainObj(SceneObject obj) => LowTerrainObjs.Remove(obj);

    public static void RegisterHighTerrainObj(SceneObject obj) => HighTerrainObjs[obj] = obj.GetAllInChildren<Renderer>(hidden: true);

    public static void UnRegisterHighTerrainObj(SceneObject obj) => HighTerrainObjs.Remove(obj);

    public static void Clear()
    {
        LowTerrainObjs.Clear();
        HighTerrainObjs.Clear();
    }

    /// <summary>Going to high destroys the low ground; without that, the high one always shows.</summary>
    public static void ChangeState(bool isHigh)
    {
        foreach (var (low, renderers) in LowTerrainObjs)
        {
            Show(renderers, !isHigh);
            if (!isHigh) continue;
            foreach (var renderer in renderers)
                if (renderer.IsAlive() && renderer.SharedMaterial?.MainTexture is { } texture) ResHelper.UnloadAssetWithRes(texture);
            low.Destroy();
        }
        foreach (var renderers in HighTerrainObjs.Values) Show(renderers, isHigh || LowTerrainObjs.Count == 0);
        if (LowTerrainObjs.Count == 0) return;
        // It comes into view all at once, in mid-flight.
        foreach (var ground in HighTerrainObjs.Values.SelectMany(static renderers => renderers).OfType<TerrainRenderer>()) ground.MostNewSplits = SplitsPerFrame;
    }

    static void Show(List<Renderer> renderers, bool isShown)
    {
        foreach (var renderer in renderers)
            if (renderer.IsAlive()) renderer.Enabled = isShown;
    }
}
