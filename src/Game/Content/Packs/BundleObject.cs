using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// A pack in use. It alone opens and closes the file: for the first user, and after the last one. It is itself a user of
/// the packs that it needs.
/// A synchronous user who comes while it is being opened waits for nobody: it is opened at once, for all.
/// </summary>
public sealed class BundleObject
{
    static int lastVisit;

    readonly List<BundleObject> dependencies = [];
    Operation<Pack>? request;
    bool hasEnded;
    int visit;

    public string BundleName { get; private set; } = "";

    /// <summary>Null while it is being opened, and when it cannot be.</summary>
    public Pack? AB { get; private set; }

    /// <summary>How the latest user asked for it.</summary>
    public BundleLoadType LoadType { get; private set; }

    public int References { get; private set; }

    /// <summary>The last user has gone.</summary>
    public bool IsDispose { get; private set; }

    /// <summary>It is open with everything that it needs, or has failed.</summary>
    public bool IsDone => IsDoneIn(++lastVisit);

    /// <summary>Driven each frame until it is done.</summary>
    internal bool IsListed { get; set; }

    internal void Init(string bundleName)
    {
        BundleName = bundleName;
        References = 0;
        hasEnded = IsDispose = false;
    }

    /// <summary>For one more user.</summary>
    internal void Load(BundleLoadType loadType)
    {
        LoadType = loadType;
        var isFirst = References++ == 0;
        if (isFirst && loadType == BundleLoadType.Async) request = Pack.OpenAsync(AssetBundleManager.GetAssetBundlePath(BundleName)!);
        if (loadType == BundleLoadType.Sync) OpenNow();
        if (!isFirst) return;
        foreach (var name in AssetBundleManager.GetAllDependencies(BundleName) ?? [])
            if ((loadType == BundleLoadType.Sync ? AssetBundleManager.LoadBundleSync(name) : AssetBundleManager.LoadBundleAsync(name)) is { } other)
                dependencies.Add(other);
    }

    /// <summary>Ends a pending opening of this pack and of those that it needs.</summary>
    internal void OpenNow() => OpenNow(++lastVisit);

    internal void Update()
    {
        if (!hasEnded && request is { IsDone: true }) End(request.Result);
    }

    /// <summary>For one user less.</summary>
    internal void UnLoad()
    {
        if (--References > 0 || IsDispose) return;
        IsDispose = true;
        Abandon();
        if (AB != null)
        {
            AssetBundleManager.Remove(AB);
            AB.Dispose();
            AB = null;
        }
        foreach (var other in dependencies) AssetBundleManager.UnloadBundle(other);
        dependencies.Clear();
    }

    void End(Pack? pack)
    {
        request = null;
        hasEnded = true;
        AB = pack;
        if (pack != null) AssetBundleManager.Add(pack);
    }

    /// <summary>Whatever a pending opening still gives is closed again.</summary>
    void Abandon()
    {
        if (request is { } abandoned) abandoned.Completed += () => abandoned.Result?.Dispose();
        request = null;
    }

    // Packs may need each other, so both walks visit each pack once.
    void OpenNow(int walk)
    {
        if (visit == walk) return;
        visit = walk;
        if (AB == null)
        {
            Abandon();
            End(Pack.Open(AssetBundleManager.GetAssetBundlePath(BundleName)!));
        }
        foreach (var other in dependencies) other.OpenNow(walk);
    }

    bool IsDoneIn(int walk)
    {
        if (visit == walk) return true;
        visit = walk;
        return hasEnded && dependencies.TrueForAll(other => other.IsDoneIn(walk));
    }
}
