/*
 * Assigns each asset to a pack by its folder, notes which packs refer to which, and merges those
 * that need each other in a circle. The constructor does all of this; afterwards the plan is only
 * queried. Packs and needs come out in ordinal order, which keeps the results the same from build
 * to build.
 */
namespace Tavrin.ContentBuilder.Packs;

/// <summary>Which asset lies in which pack, and which packs need each other.</summary>
sealed class PackPlan
{
    readonly Dictionary<string, string> packOf = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, SortedSet<string>> needs = new(StringComparer.Ordinal);

    public PackPlan(IReadOnlyCollection<PackedFile> assets)
    {
        foreach (var asset in assets)
        {
            packOf[asset.Path] = FolderPack(asset.Path);
            // A pack without needs gets an entry too, since Packs lists these keys and Reaches
            // looks each pack up.
            needs.TryAdd(packOf[asset.Path], new(StringComparer.Ordinal));
        }
        // A second pass, because a reference may point to an asset that comes later. References to
        // assets outside the plan are left out.
        foreach (var asset in assets)
            foreach (var reference in asset.References)
                if (packOf.TryGetValue(reference, out var other) && other != packOf[asset.Path]) needs[packOf[asset.Path]].Add(other);
        Merge();
    }

    public IEnumerable<string> Packs => needs.Keys;

    public string PackOf(string asset) => packOf[asset];

    /// <summary>
    /// Direct needs only, not those of the needed packs.
    /// </summary>
    public string[] NeedsOf(string pack) => [.. needs[pack]];

    /// <summary>"Assets/GameAssets/UI/…" lies in "ui.ab", what lies in no folder in "common.ab".</summary>
    static string FolderPack(string path)
    {
        var parts = path.Split('/');
        // "Assets/Fonts/a.ttf" gives "fonts.ab"; deeper folders do not count.
        var first = parts.Length > 1 && parts[1] == "GameAssets" ? 2 : 1;
        return (first < parts.Length - 1 ? parts[first].ToLowerInvariant() : "common") + ".ab";
    }

    /// <summary>Packs that need each other become one: neither could ever be closed before the other.</summary>
    void Merge()
    {
        // Each pack maps to the first one of its circle: if a needs b, b needs c and c needs a,
        // all three become a. This must be complete before needs changes, as Reaches reads it.
        var merged = needs.Keys.ToDictionary(static p => p, p => needs.Keys.First(q => q == p || (Reaches(p, q) && Reaches(q, p))));
        foreach (var (asset, pack) in packOf) packOf[asset] = merged[pack];
        // Walks a copy in sorted order, so the pack that gives its name comes before those merged
        // into it. Otherwise Remove would drop needs already gathered under that name.
        foreach (var (pack, others) in needs.ToArray())
        {
            needs.Remove(pack);
            needs.TryAdd(merged[pack], new(StringComparer.Ordinal));
            needs[merged[pack]].UnionWith(others.Select(o => merged[o]));
        }
        // Needs within a merged circle now point at the pack itself.
        foreach (var (pack, others) in needs) others.Remove(pack);
    }

    bool Reaches(string from, string to)
    {
        var seen = new HashSet<string>();
        var open = new Stack<string>([from]);
        while (open.TryPop(out var pack))
            foreach (var next in needs[pack])
            {
                if (next == to) return true;
                // Visits each pack once, so the search ends even in a circle.
                if (seen.Add(next)) open.Push(next);
            }
        return false;
    }
}
