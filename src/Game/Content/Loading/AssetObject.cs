using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// An asset in use, with its pack. A synchronous user who comes while it is being loaded waits for nobody: it is loaded
/// at once, and all who wait get it.
/// </summary>
public sealed class AssetObject
{
    Action<object?>? onComplete;
    Operation<object>? request;

    public string AssetPath { get; private set; } = "";

    /// <summary>What the first user asked for.</summary>
    public Type AssetType { get; private set; } = typeof(object);

    /// <summary>How the latest user asked for it.</summary>
    public AssetLoadType LoadType { get; private set; }

    /// <summary>Null while it is being loaded, and when it cannot be.</summary>
    public object? Asset { get; private set; }

    /// <summary>Null while assets are single files.</summary>
    public BundleObject? UsedBundleObject { get; private set; }

    public int References { get; private set; }
    public bool IsDone { get; private set; }

    /// <summary>The last user has gone.</summary>
    public bool IsDispose { get; private set; }

    /// <summary>Its pack is still being opened.</summary>
    internal bool IsWaiting => !IsDone && request == null;

    /// <summary>Driven each frame until its pack is open.</summary>
    internal bool IsListed { get; set; }

    /// <summary>Configs and code name models and their animations by the file that both were drawn in.</summary>
    string BuiltPath => AssetPath.EndsWith(".FBX", StringComparison.OrdinalIgnoreCase)
        ? Path.ChangeExtension(AssetPath, AssetType == typeof(AnimationClip) ? ".clip" : ".model")
        : AssetPath;

    /// <summary>One that does not exist has had its line in the log from whoever looked for it.</summary>
    bool Exists => ResManager.Has(BuiltPath);

    internal void Init(string assetPath, Type assetType)
    {
        AssetPath = assetPath;
        AssetType = assetType;
        References = 0;
        IsDone = IsDispose = false;
    }

    /// <summary>For one more user, at once. Null when it cannot be loaded; then all users are gone.</summary>
    internal object? Load()
    {
        LoadType = AssetLoadType.Sync;
        References++;
        if (IsDone) return Asset;
        Abandon();
        if (ResConfig.UseBundle)
        {
            if (UsedBundleObject == null) UsedBundleObject = AssetBundleManager.LoadBundleSync(AssetBundleManager.GetBundleName(BuiltPath));
            else UsedBundleObject.OpenNow();
        }
        var asset = UsedBundleObject != null || !ResConfig.UseBundle ? Assets.Load(BuiltPath, AssetType) : null;
        if (asset == null && Exists) Log.logError($"资源为空{AssetPath},类型为 ::: {AssetType.FullName}");
        End(asset);
        return asset;
    }

    /// <summary>For one more user, who is called once: at once where it is there already.</summary>
    internal void Load(Action<object?> callBack)
    {
        LoadType = AssetLoadType.Async;
        References++;
        if (IsDone)
        {
            Guard.Run(() => callBack(Asset));
            return;
        }
        onComplete += callBack;
        if (References == 1 && ResConfig.UseBundle)
        {
            UsedBundleObject = AssetBundleManager.LoadBundleAsync(AssetBundleManager.GetBundleName(BuiltPath));
            if (UsedBundleObject == null)
            {
                Log.log("异常情况下直接回调" + AssetPath);
                End(null);
                return;
            }
        }
        Update();
    }

    /// <summary>Begins to load when the pack is open.</summary>
    internal void Update()
    {
        UsedBundleObject?.Update();
        if (!IsWaiting || UsedBundleObject is { IsDone: false }) return;
        var loading = request = Assets.LoadAsync(BuiltPath, AssetType);
        loading.Completed += () =>
        {
            if (loading != request) return;
            if (loading.Result == null && Exists) Log.logError("从ab包中异步加载的资源为空, AssetPath ::: " + AssetPath);
            End(loading.Result);
        };
    }

    /// <summary>For one user less, or for all.</summary>
    internal void UnLoad(bool all)
    {
        References = all ? 0 : References - 1;
        if (References > 0 || IsDispose) return;
        IsDispose = true;
        Abandon();
        onComplete = null;
        Asset = null;
        AssetBundleManager.UnloadBundle(UsedBundleObject);
        UsedBundleObject = null;
    }

    /// <summary>Answers all who wait. They may do anything, so that this object may serve another asset when they are through.</summary>
    void End(object? asset)
    {
        request = null;
        Asset = asset;
        IsDone = true;
        var waiting = onComplete;
        onComplete = null;
        if (asset == null) ResManager.Release(this, all: true);
        foreach (var callBack in Delegate.EnumerateInvocationList(waiting)) Guard.Run(() => callBack(asset));
    }

    void Abandon()
    {
        var abandoned = request;
        request = null;
        abandoned?.Complete();
    }
}
