using System.Collections;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Loads assets by path and counts their users. Whoever loads one hands it back with <see cref="UnloadAssetObject"/>;
/// a load that fails has nothing to hand back. Callbacks are called once, whatever happens, unless the asset's last user
/// goes first.
/// </summary>
public static class ResManager
{
    /// <summary>Seconds of battle between two clean-ups.</summary>
    const float gcIntervalTime = 1800;

    static readonly List<AssetObject> assetObjectsInLoadingList = [];
    static readonly Dictionary<string, AssetObject> assetObjectsInUse = [];
    static readonly Queue<AssetObject> assetObjectPool = [];
    static bool isInit;
    static float gcTimer;
    static bool canUnloadUnusedAssets = true;

    static ResManager() => Statics.OnReset(() =>
    {
        Clear();
        isInit = false;
        canUnloadUnusedAssets = true;
    });

    /// <summary>Until then nothing can be loaded from packs. Single files need no preparation.</summary>
    public static bool IsInit => isInit || !ResConfig.UseBundle;

    public static bool IsLoadFromBundle => true;

    /// <summary>The assets that somebody uses or waits for.</summary>
    public static IReadOnlyCollection<string> UsedAssets => assetObjectsInUse.Keys;

    /// <summary>Whether an asset is among those that were shipped. Asking logs nothing.</summary>
    public static bool Has(string assetPath) => ResConfig.UseBundle ? AssetBundleManager.Has(assetPath) : Assets.Source.Has(assetPath);

    /// <summary>Begins anew, with the content that is on the device now.</summary>
    /// <param name="callBack">Told at once whether the asset index could be read.</param>
    public static void Init(CallBack<bool>? callBack)
    {
        Clear();
        isInit = ResConfig.UseBundle && AssetBundleManager.Init();
        callBack?.Invoke(IsInit);
    }

    /// <summary>Null when it cannot be loaded. An asset that was first loaded as another type gives null, too.</summary>
    public static T? LoadAssetSync<T>(string assetPath) where T : class
    {
        if (!IsInit)
        {
            Log.logError("资源系统还未初始化" + assetPath);
            return null;
        }
        return GetAssetObject(assetPath, typeof(T)).Load() as T;
    }

    /// <summary>The same without blocking. What is there already comes before this returns.</summary>
    public static void LoadAssetAsync<T>(string assetPath, CallBack<T?>? callBack) where T : class
    {
        if (!IsInit)
        {
            Log.logError("资源系统还未初始化" + assetPath);
            callBack?.Invoke(null);
            return;
        }
        var asset = GetAssetObject(assetPath, typeof(T));
        asset.Load(result => callBack?.Invoke(result as T));
        if (asset.IsDispose || asset.IsListed || !asset.IsWaiting) return;
        asset.IsListed = true;
        assetObjectsInLoadingList.Add(asset);
    }

    /// <summary>For one user less. The last one gives the asset's pack back.</summary>
    public static void UnloadAssetObject(string assetPath)
    {
        if (assetObjectsInUse.TryGetValue(assetPath, out var asset)) Release(asset, all: false);
    }

    /// <summary>Forgets what nobody uses, over some frames. Assets that are counted here stay.</summary>
    public static void UnloadAll()
    {
        if (canUnloadUnusedAssets) CoroutineMgr.instance.StartCoroutine("DoUnloadAllUnusedAssets", DoUnloadAllUnusedAssets());
    }

    /// <summary>Once a frame: goes on with the loads that are under way.</summary>
    public static void OnUpdate()
    {
        if (!IsInit) return;
        AssetBundleManager.OnUpdate();
        for (var i = assetObjectsInLoadingList.Count - 1; i >= 0; i--)
        {
            var asset = assetObjectsInLoadingList[i];
            if (!asset.IsDispose) asset.Update();
            if (!asset.IsDispose && asset.IsWaiting) continue;
            assetObjectsInLoadingList.RemoveAt(i);
            asset.IsListed = false;
            if (asset.IsDispose) assetObjectPool.Enqueue(asset);
        }
        if (!BattleSceneHelper.IsInBattleScene) return;
        gcTimer += Time.Delta;
        if (gcTimer < gcIntervalTime) return;
        gcTimer = 0;
        UnloadAll();
    }

    internal static void Release(AssetObject asset, bool all)
    {
        asset.UnLoad(all);
        if (!asset.IsDispose) return;
        assetObjectsInUse.Remove(asset.AssetPath);
        // One that is still listed is driven out of the list first.
        if (!asset.IsListed) assetObjectPool.Enqueue(asset);
    }

    static AssetObject GetAssetObject(string assetPath, Type assetType)
    {
        if (assetObjectsInUse.TryGetValue(assetPath, out var asset)) return asset;
        asset = assetObjectPool.TryDequeue(out var used) ? used : new AssetObject();
        asset.Init(assetPath, assetType);
        assetObjectsInUse.Add(assetPath, asset);
        return asset;
    }

    static IEnumerator DoUnloadAllUnusedAssets()
    {
        canUnloadUnusedAssets = false;
        try
        {
            Guard.Run(static () => LuaHelper.CallLuaFunc("LuaResHelper", "UnloadAll"));
            // Only the young, since this frame has just made or ended a whole battle. The full collection gets a frame of its own.
            GC.Collect(generation: 1);
            yield return Wait.Seconds(1);
            Assets.UnloadUnused();
        }
        finally
        {
            // Also when somebody has stopped all routines.
            canUnloadUnusedAssets = true;
        }
    }

    static void Clear()
    {
        assetObjectsInUse.Clear();
        assetObjectPool.Clear();
        assetObjectsInLoadingList.Clear();
        gcTimer = 0;
    }
}
