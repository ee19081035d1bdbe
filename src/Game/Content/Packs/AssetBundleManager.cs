using System.Text.Json;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Knows which pack holds which asset, and keeps the packs that are in use. An updated pack goes before the shipped one
/// of the same name.
/// </summary>
public static class AssetBundleManager
{
    const string INDEX_BUNDLE = "assetinfomanifest.ab";

    static readonly Dictionary<string, string> assetToBundleMap = [];
    static readonly Dictionary<string, AssetBundleInfo> bundleInfoDict = [];
    static readonly HashSet<string> missedAssets = [];
    static readonly Dictionary<string, string> bundlePathCache = [];
    static readonly Dictionary<string, BundleObject> bundleObjectsInUse = [];
    static readonly List<BundleObject> bundleObjectsInLoadingList = [];
    static readonly Queue<BundleObject> bundleObjectPool = [];
    static PackedContent? content;

    static AssetBundleManager() => Statics.OnReset(() =>
    {
        CloseAll();
        assetToBundleMap.Clear();
        bundleInfoDict.Clear();
        bundlePathCache.Clear();
        missedAssets.Clear();
        content = null;
    });

    /// <summary>The packs that are in use or being opened.</summary>
    public static IReadOnlyCollection<string> OpenBundles => bundleObjectsInUse.Keys;

    /// <summary>Reads the asset index. Packs that are still open are closed. False when there is no index.</summary>
    public static bool Init()
    {
        CloseAll();
        bundlePathCache.Clear();
        content = new PackedContent(Assets.Source is PackedContent before ? before.BuiltIn : Assets.Source, OpenForGood);
        Assets.Source = content;
        using var pack = Pack.Open(GetAssetBundlePath(INDEX_BUNDLE)!);
        try
        {
            if (pack?.Read(ClientConst.ASSET_INFO_MANIFEST_PATH) is not { } text) return false;
            if (JsonSerializer.Deserialize<AssetBundleInfoManifest>(text.Span, FieldJson.Options) is not { } manifest) return false;
            DoAssetBundleInfoManifest(manifest);
            return true;
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Log.logError(error);
            return false;
        }
    }

    /// <summary>Takes an index over. Of what it names twice, the first counts.</summary>
    public static void DoAssetBundleInfoManifest(AssetBundleInfoManifest manifest)
    {
        assetToBundleMap.Clear();
        bundleInfoDict.Clear();
        foreach (var bundle in manifest.assetBundleInfoList ?? [])
        {
            if (!bundleInfoDict.TryAdd(bundle.bundleName, bundle)) Log.logError("bundleInfoDict有重复的key ::: " + bundle.bundleName);
            foreach (var asset in bundle.assets ?? [])
                if (!assetToBundleMap.TryAdd(asset, bundle.bundleName)) Log.logError("assetToBundleMap有重复的key ::: " + asset);
        }
    }

    /// <summary>The file of a pack; null for an empty name.</summary>
    public static string? GetAssetBundlePath(string? bundleName)
    {
        if (string.IsNullOrEmpty(bundleName)) return null;
        if (!bundlePathCache.TryGetValue(bundleName, out var path))
            bundlePathCache[bundleName] = path = UpdatedPacks.Find(ClientConst.AB_SUB_PATH, bundleName) ?? ClientConst.RES_STREAMING_PATH + bundleName;
        return path;
    }

    /// <summary>Whether a pack holds the asset.</summary>
    public static bool Has(string assetPath) => assetToBundleMap.ContainsKey(assetPath);

    /// <summary>The pack that holds an asset; empty when there is none. That is logged once, since each shot may ask again.</summary>
    public static string GetBundleName(string assetPath)
    {
        if (assetToBundleMap.TryGetValue(assetPath, out var bundleName)) return bundleName;
        if (missedAssets.Add(assetPath)) Log.logError("assetToBundleMap中不包含 ::: " + assetPath);
        return "";
    }

    /// <summary>The packs that a pack needs. What those need they tell themselves.</summary>
    public static string[]? GetAllDependencies(string bundleName) => bundleInfoDict.TryGetValue(bundleName, out var bundle) ? bundle.deps : null;

    /// <summary>Opens a pack for one more user, with all that it needs. Whoever asks hands it back with <see cref="UnloadBundle(BundleObject)"/>.</summary>
    public static BundleObject? LoadBundleSync(string bundleName) => Load(bundleName, BundleLoadType.Sync);

    /// <summary>The same without blocking: ask the pack when it is done.</summary>
    public static BundleObject? LoadBundleAsync(string bundleName) => Load(bundleName, BundleLoadType.Async);

    public static void UnloadBundle(string bundleName) => UnloadBundle(bundleObjectsInUse.GetValueOrDefault(bundleName));

    /// <summary>For one user less. The last one closes the pack.</summary>
    public static void UnloadBundle(BundleObject? bundleObj)
    {
        if (bundleObj is not { IsDispose: false }) return;
        bundleObj.UnLoad();
        if (!bundleObj.IsDispose) return;
        bundleObjectsInUse.Remove(bundleObj.BundleName);
        // One that is still listed is driven out of the list first.
        if (!bundleObj.IsListed) bundleObjectPool.Enqueue(bundleObj);
    }

    /// <summary>Once a frame: goes on with what is being opened.</summary>
    public static void OnUpdate()
    {
        for (var i = bundleObjectsInLoadingList.Count - 1; i >= 0; i--)
        {
            var bundle = bundleObjectsInLoadingList[i];
            if (!bundle.IsDispose) bundle.Update();
            if (!bundle.IsDispose && !bundle.IsDone) continue;
            bundleObjectsInLoadingList.RemoveAt(i);
            bundle.IsListed = false;
            if (bundle.IsDispose) bundleObjectPool.Enqueue(bundle);
        }
    }

    /// <summary>From now on the assets of a pack can be loaded.</summary>
    internal static void Add(Pack pack) => content!.Add(pack);

    internal static void Remove(Pack pack) => content!.Remove(pack);

    static BundleObject? Load(string bundleName, BundleLoadType loadType)
    {
        if (!ResManager.IsInit)
        {
            Log.logError("资源系统还未初始化" + bundleName);
            return null;
        }
        if (bundleName == "") return null;
        if (!bundleObjectsInUse.TryGetValue(bundleName, out var bundle))
        {
            bundle = bundleObjectPool.TryDequeue(out var used) ? used : new BundleObject();
            bundle.Init(bundleName);
            bundleObjectsInUse.Add(bundleName, bundle);
        }
        bundle.Load(loadType);
        if (!bundle.IsListed && !bundle.IsDone)
        {
            bundle.IsListed = true;
            bundleObjectsInLoadingList.Add(bundle);
        }
        return bundle;
    }

    /// <summary>Something loads an asset without being its pack's user, as what is built into the program does: nobody will hand the pack back.</summary>
    static void OpenForGood(string assetPath)
    {
        if (!assetToBundleMap.TryGetValue(assetPath, out var bundleName)) return;
        if (bundleObjectsInUse.TryGetValue(bundleName, out var bundle)) bundle.OpenNow();
        else LoadBundleSync(bundleName);
    }

    static void CloseAll()
    {
        foreach (var bundle in bundleObjectsInUse.Values.ToArray())
            while (!bundle.IsDispose) UnloadBundle(bundle);
        bundleObjectsInLoadingList.Clear();
    }
}
