namespace Tavrin.Engine;

/// <summary>
/// Gives the assets of the packs that are open, and what is built into the program from where it lies. An asset of a
/// closed pack counts as missing, even if it lies somewhere as a file. Packs are opened and closed by others.
/// </summary>
/// <param name="openPackOf">Called on the main thread for an asset that no open pack has. It may open one.</param>
public sealed class PackedContent(IAssetSource builtIn, Action<string>? openPackOf = null) : IAssetSource
{
    const string PackedFolder = "Assets/";

    /// <summary>Replaced as a whole, since other threads read it.</summary>
    Pack[] packs = [];

    public IAssetSource BuiltIn => builtIn;

    public void Add(Pack pack) => packs = [.. packs, pack];

    /// <summary>For whoever is about to close the pack. What was loaded from it is forgotten; whoever holds some of it can go on using it.</summary>
    public void Remove(Pack pack)
    {
        packs = Array.FindAll(packs, p => p != pack);
        foreach (var path in pack.List("")) Assets.Unload(path);
    }

    public ReadOnlyMemory<byte>? Open(string path)
    {
        if (!IsPacked(path)) return builtIn.Open(path);
        if (Read(path) is { } bytes) return bytes;
        if (openPackOf == null || !MainThread.IsCurrent) return null;
        openPackOf(path);
        return Read(path);
    }

    public bool Has(string path) => IsPacked(path) ? Array.Exists(packs, p => p.Has(path)) : builtIn.Has(path);

    public IReadOnlyList<string> List(string folder) =>
        IsPacked(folder + "/") ? [.. packs.SelectMany(p => p.List(folder)).Order(StringComparer.Ordinal)] : builtIn.List(folder);

    ReadOnlyMemory<byte>? Read(string path)
    {
        foreach (var pack in packs)
            if (pack.Read(path) is { } bytes) return bytes;
        return null;
    }

    static bool IsPacked(string path) => path.StartsWith(PackedFolder, StringComparison.OrdinalIgnoreCase);
}
