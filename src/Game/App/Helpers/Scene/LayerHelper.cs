using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Sets the layers of objects, and makes the masks of layers that rays meet. Scripts use it too.</summary>
public static class LayerHelper
{
    const int Ground = 1 << (int)ELayer.Default | 1 << (int)ELayer.Water | 1 << (int)ELayer.Terrain;

    /// <summary>What stops a shot. Players and animals are beside it: <c>PlayerRaycast</c>.</summary>
    static readonly int hitMask = GetLayerMask(
        [ELayer.Damageable, ELayer.Default, ELayer.Water, ELayer.IgonreRaycast, ELayer.FerrisWheel, ELayer.Carriage, ELayer.Terrain]);
    static readonly int bombMask = GetLayerMask(
        [ELayer.Water, ELayer.Damageable, ELayer.Default, ELayer.IgonreRaycast, ELayer.RollerCoaster, ELayer.Carriage, ELayer.Terrain, ELayer.FerrisWheel]);
    static readonly int airshipMask = GetLayerMask(
        [ELayer.Default, ELayer.Terrain, ELayer.Water, ELayer.RollerCoaster, ELayer.Carriage, ELayer.Cableway]);

    public static bool CompareLayer(SceneObject obj, ELayer layer) => obj.Layer == layer;

    /// <summary>Sets the layer of an object and everything shown below it. Without <paramref name="recursive"/> nothing changes.</summary>
    public static void SetObjLayer(SceneObject? obj, ELayer layer, bool recursive)
    {
        if (!recursive || !obj.IsAlive()) return;
        foreach (var transform in obj.GetAllInChildren<Transform>()) transform.SceneObject.Layer = layer;
    }

    /// <summary>Sets the layer of those parts of an object that show something.</summary>
    public static void SetObjRenderLayer(SceneObject? obj, ELayer layer)
    {
        if (!obj.IsAlive()) return;
        foreach (var renderer in obj.GetAllInChildren<Renderer>()) renderer.SceneObject.Layer = layer;
    }

    public static void ChangeObjLayerToUI(SceneObject? obj) => SetObjRenderLayer(obj, ELayer.UI);

    public static int GetLayerMask(ELayer a) => 1 << (int)a;

    public static int GetLayerMask(ELayer a, ELayer b) => GetLayerMask(a) | GetLayerMask(b);

    public static int GetLayerMask(ELayer a, ELayer b, ELayer c) => GetLayerMask(a, b) | GetLayerMask(c);

    public static int GetLayerMask(ELayer a, ELayer b, ELayer c, ELayer d) => GetLayerMask(a, b, c) | GetLayerMask(d);

    public static int GetLayerMask(ELayer a, ELayer b, ELayer c, ELayer d, ELayer e) => GetLayerMask(a, b, c, d) | GetLayerMask(e);

    public static int GetLayerMask(ELayer a, ELayer b, ELayer c, ELayer d, ELayer e, ELayer f) => GetLayerMask(a, b, c, d, e) | GetLayerMask(f);

    /// <summary>Layers without a name don't count.</summary>
    public static int GetLayerMask(ELayer[]? layers)
    {
        var mask = 0;
        foreach (var layer in layers ?? [])
            if (Enum.IsDefined(layer)) mask |= GetLayerMask(layer);
        return mask;
    }

    public static int GetEverythingMask() => -1;

    public static int GetNothingMask() => 0;

    public static int GetDefaultMask() => 1 << (int)ELayer.Default;

    /// <summary>What stands around: ground and buildings.</summary>
    public static int GetEnviromentLayerMask() => 1 << (int)ELayer.Default | 1 << (int)ELayer.Terrain;

    public static int GetParachutingLandMask() => Ground;

    public static int GetGoodsGroundLayerMask() => Ground;

    public static int GetLandLayerMask() => Ground;

    /// <summary>What hides a target from the aim assistance.</summary>
    public static int GetAutoAimLayerMask() =>
        GetLayerMask(ELayer.Default, ELayer.RollerCoaster, ELayer.Cableway, ELayer.Carriage, ELayer.FerrisWheel, ELayer.Terrain);

    /// <summary>What a shot meets on the server.</summary>
    public static int GetHitLayerMask() => hitMask;

    public static int GetBombLayerMask() => bombMask;

    public static int GetAirshipCheckLayerMask() => airshipMask;
}
