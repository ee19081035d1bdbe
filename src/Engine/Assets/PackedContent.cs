namespace Tavrin.Engine;

/// <summary>
/// Gives the assets of the packs that are open, and what is built into the program from where it lies. An asset of a
/// closed pack counts as missing, even if it lies somewhere as a file.
/// </summary>
public sealed class PackedContent(IAssetSource builtIn) : IAssetSource
{
    const string PackedFolder = "Assets/";

    /// <summary>Replaced as a whole, since other threads read it.</summary>
    Pack[] packs = [];

    public void Add(Pack pack) => packs = [.. packs, pack];

    /// <summary>Closes a pack. What was loaded from it is forgotten; whoever holds some of it can go on using it.</summary>
    public void Close(Pack pack)
    {
        packs = Array.FindAll(packs, p => p != pack);
        foreach (var path in pack.List("")) Assets.Unload(path);
        pack.Dispose();
    }

    public ReadOnlyMemory<byte>? Open(string path)
    {
        if (!IsPacked(path)) return builtIn.Open(path);
        foreach (var pack in packs)
            if (pack.Read(path) is { } bytes) return bytes;
        return null;
    }

    public bool Has(string path) => IsPacked(path) ? Array.Exists(packs, p => p.Has(path)) : builtIn.Has(path);

    public IReadOnlyList<string> List(string folder) =>
        IsPacked(folder + "/") ? [.. packs.SelectMany(p => p.List(folder)).Order(StringComparer.Ordinal)] : builtIn.List(folder);

    static bool IsPacked(string path) => path.StartsWith(PackedFolder, StringComparison.OrdinalIgnoreCase);
}
