/*
 * Loads each path once and gives out the same Spline for the same template from then on. When the
 * component is destroyed, the paths that are still alive go too.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The paths that a vehicle has run on. They go with it.</summary>
public sealed class SplineCache : Component
{
    readonly Dictionary<string, Spline> splinesDict = [];

    public Spline? BuildCablewaySpline(string name)
    {
        var path = Load($"{BATTLE_RES_NAME.RES_CABLEWAY_SPLINE}/{name}.prefab");
        if (path == null) EngineLog.Error($"轨道数据加载失败:{name}");
        return path;
    }

    public Spline? Load(string template)
    {
        if (splinesDict.TryGetValue(template, out var known)) return known;
        // A failed load is not kept, so the next call tries again.
        return ResHelper.LoadGameObject(template)?.Get<Spline>() is { } path ? splinesDict[template] = path : null;
    }

    protected override void OnDestroyed()
    {
        foreach (var path in splinesDict.Values)
            if (path.IsAlive()) path.SceneObject.Destroy();
    }
}
