using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Tavrin.Engine;

/// <summary>
/// Loads templates, pictures, sounds and the like by path. Each is loaded once and shared. What is missing or
/// damaged gives null and one line in the log.
/// </summary>
public static partial class Assets
{
    const string BuiltInFolder = "BuiltIn/";

    static readonly ConcurrentDictionary<string, object> loaded = new(StringComparer.OrdinalIgnoreCase);

    static Assets() => Statics.OnReset(() =>
    {
        loaded.Clear();
        Source = null!;
        LoadsInBackground = true;
    });

    /// <summary>Where the bytes come from; the folder of the shipped content, unless somebody sets another.</summary>
    public static IAssetSource Source
    {
        get => field ??= new LooseFolder(Folders.Content);
        set;
    }

    /// <summary>Loads by path with extension, "Assets/GameAssets/UI/Row.prefab". A template comes as its <see cref="SceneObject"/>.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    /// <summary>The same for a type that is known at run time. An asset of another kind gives null.</summary>
    public static object? Load(string path, Type type) => Load(path, type, "");

    /// <summary>Loads something built into the program, by path without extension: "Common/Prefabs/Arrow".</summary>
    public static T? LoadBuiltIn<T>(string path) where T : class
    {
        foreach (var format in AssetFormats.All)
        {
            if (!format.Gives(typeof(T))) continue;
            var full = BuiltInFolder + path + format.Extension;
            if (loaded.ContainsKey(full) || Source.Has(full)) return Load<T>(full);
        }
        EngineLog.Error($"There is no built-in {typeof(T).Name} '{path}'.");
        return null;
    }

    /// <summary>Everything of a type in a built-in folder and below it, sorted by name.</summary>
    public static List<T> LoadAllBuiltIn<T>(string folder) where T : class
    {
        var found = new List<T>();
        foreach (var path in Source.List(BuiltInFolder + folder))
            if (AssetFormats.Of(path) is { } format && format.Gives(typeof(T)) && Load<T>(path) is { } asset) found.Add(asset);
        return found;
    }

    public static bool IsLoaded(string path) => loaded.ContainsKey(path);

    /// <summary>Forgets an asset, so that the next load reads it anew. Whoever holds it can go on using it.</summary>
    public static void Unload(string path) => loaded.TryRemove(path, out _);

    /// <summary>Forgets all assets that nobody holds any more. It takes a full garbage collection.</summary>
    public static void UnloadUnused()
    {
        var known = LetGo();
        GC.Collect();
        foreach (var (path, asset) in known)
            if (asset.TryGetTarget(out var held)) loaded.TryAdd(path, held);
    }

    /// <summary>What another asset names: a magenta stand-in takes the place of what is missing.</summary>
    internal static object? LoadReferenced(string path, Type type, string by) => Load(path, type, $" '{by}' names it.") ?? StandIns.For(type);

    /// <summary>An asset whose own parts may name it is known from here on, before it is read to its end.</summary>
    internal static void Announce(string path, object asset) => loaded[path] = asset;

    /// <summary>A fresh copy that nobody shares; null when it is missing or damaged.</summary>
    /// <param name="note">What the log should add to its line.</param>
    internal static object? Read(string path, AssetFormat format, string note = "")
    {
        try
        {
            if (prepared?.Take(path) is { } asset) return asset;
            if ((prepared?.TakeBytes(path) ?? Source.Open(path)) is { } bytes) return Read(path, format, bytes);
            EngineLog.Error($"There is no asset '{path}'.{note}");
        }
        catch (Exception error)
        {
            EngineLog.Error($"Asset '{path}' is damaged: {error.Message}{note}");
        }
        return null;
    }

    static object Read(string path, AssetFormat format, ReadOnlyMemory<byte> bytes)
    {
        var asset = format.ReadAny(new AssetReader(path, bytes, format.IsRaw));
        if (asset is Asset named) named.Path = path;
        return asset;
    }

    // On its own, so that no local of the caller holds an asset.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static List<(string Path, WeakReference<object> Asset)> LetGo()
    {
        var known = new List<(string, WeakReference<object>)>(loaded.Count);
        foreach (var (path, asset) in loaded) known.Add((path, new WeakReference<object>(asset)));
        loaded.Clear();
        return known;
    }

    static object? Load(string path, Type type, string note)
    {
        if (AssetFormats.Of(path) is not { } format)
        {
            EngineLog.Error($"'{path}' is no asset: nothing has this extension.{note}");
            return null;
        }
        if (!loaded.TryGetValue(path, out var asset))
        {
            asset = Read(path, format, note);
            if (asset != null) loaded[path] = asset;
            else loaded.TryRemove(path, out _);
        }
        return asset == null ? null : format.As(type, asset);
    }
}
