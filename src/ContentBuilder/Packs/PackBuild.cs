/*
 * Run gathers the built files, lets PackPlan share the assets out, and has Build write each pack
 * whose files differ from the old record. Scripts and protocol files go into packs of fixed names.
 * WriteLists comes last, since it needs the full list of packs, the final BuiltCount and the packs
 * on disk. Old is only read, while record collects the outputs and states that the next build
 * compares with.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Packs;

/// <summary>
/// Puts built assets, scripts and the protocol's descriptions together as the packs that the game loads, and writes
/// the lists that name them. Packs whose files are the same as last time stay.
/// </summary>
/// <param name="mark">Of this build.</param>
sealed class PackBuild(string to, string protocol, string mark, BuildRecord old, BuildRecord record)
{
    const string Root = "android";
    const string Folder = "AssetBundles/" + Root + "/";
    const string IndexPack = "assetinfomanifest.ab";
    const string IndexPath = "Assets/GameAssets/AssetInfoManifest.json";
    /// <summary>
    /// Lies outside Folder, so its entry in the record, which holds the mark, does not get into
    /// oldStates.
    /// </summary>
    const string Manifest = "AssetBundles/resMain.json";

    /// <summary>
    /// State of each packed file by its path in the pack, whichever pack held it, so an asset that
    /// moves to another pack still has its references known.
    /// </summary>
    readonly Dictionary<string, string> oldStates = old.Steps.Where(static s => s.Key.StartsWith(Folder, StringComparison.Ordinal))
        .SelectMany(static s => s.Value).DistinctBy(static s => s.Key).ToDictionary();

    /// <summary>How many packs had to be written.</summary>
    public int BuiltCount { get; private set; }

    /// <param name="built">The built files, as paths in the folder of results.</param>
    public void Run(IEnumerable<string> built)
    {
        // The fixed order matters: Build compares states in sequence, and a mere change of order
        // would rewrite a pack.
        var files = built.Where(f => File.Exists(Path.Combine(to, f))).Order(StringComparer.Ordinal).ToList();
        // Files are read in parallel, but AsOrdered keeps the sorted order.
        PackedFile[] assets = [.. files.Where(static f => f.StartsWith("Assets/", StringComparison.Ordinal)).AsParallel().AsOrdered().Select(f => Find(f, f))];
        var plan = new PackPlan(assets);
        var packs = assets.ToLookup(a => plan.PackOf(a.Path));
        var list = plan.Packs.Select(p => Build(p, packs[p], plan.NeedsOf(p))).ToList();

        var scripts = files.FindAll(static f => f.StartsWith("Lua/", StringComparison.Ordinal));
        // Both widths hold the same script files and differ only in the folder of their paths. The
        // table script gets a pack of its own.
        foreach (var width in (int[])[32, 64])
        {
            list.Add(Build($"gamelua{width}.ab", scripts.Where(static s => s != BuildSteps.TableScript).Select(s => FindScript(s, $"platform_{width}/gamelua")), []));
            list.Add(Build($"lua{width}.ab", scripts.Where(static s => s == BuildSteps.TableScript).Select(s => FindScript(s, $"platform_{width}/lua")), []));
        }
        list.Add(Build("pb_32_64.ab", Directory.GetFiles(protocol, "*.bytes").Order(StringComparer.Ordinal).Select(f => Find("Assets/ScriptsLua/PB/" + Path.GetFileName(f), f)), []));
        WriteLists(list);
    }

    /// <summary>Writes the asset index, in a pack of its own, and the manifest of all files.</summary>
    void WriteLists(List<AssetBundleInfo> packs)
    {
        record.Outputs.UnionWith([Folder + IndexPack, Manifest]);
        record.Steps[Manifest] = [KeyValuePair.Create(nameof(mark), mark)];
        var isMarked = old.Steps.TryGetValue(Manifest, out var last) && last.SequenceEqual(record.Steps[Manifest]);
        // The lists stay only if the mark, the packs and the set of outputs are unchanged. The set
        // matters when a pack vanishes: nothing is written then, yet the old lists would still
        // name it.
        if (isMarked && BuiltCount == 0 && old.Outputs.SetEquals(record.Outputs) && File.Exists(FileOf(IndexPack)) && File.Exists(Path.Combine(to, Manifest))) return;

        packs.Sort(static (a, b) => string.CompareOrdinal(a.bundleName, b.bundleName));
        var index = JsonSerializer.SerializeToUtf8Bytes(new AssetBundleInfoManifest { assetBundleInfoList = [.. packs] }, FieldJson.Options);
        // Must be written before Describe reads it back for its size and hash.
        ContentBuild.Write(FileOf(IndexPack), PackWriter.ToBytes([KeyValuePair.Create(IndexPath, index)]));
        // Added after the index was serialized, so the index does not list its own pack, but the
        // manifest does.
        packs.Add(new AssetBundleInfo { bundleName = IndexPack, assets = [IndexPath], deps = [] });
        var manifest = new BundleRoot { name = Root, ver = mark, bUnits = [.. packs.AsParallel().AsOrdered().Select(Describe)] };
        ContentBuild.Write(Path.Combine(to, Manifest), Encoding.UTF8.GetBytes(manifest.ToJson()));
    }

    BundleUnitModel Describe(AssetBundleInfo pack)
    {
        // Read from disk, because a pack that stayed was not put together in this run.
        var bytes = File.ReadAllBytes(FileOf(pack.bundleName));
        return new BundleUnitModel
        {
            pName = Root,
            bName = pack.bundleName,
            size = bytes.Length,
            sha256 = Convert.ToHexStringLower(SHA256.HashData(bytes)),
            assets = [.. pack.assets!.Select(static a => new AssetUnitModel
            {
                obName = Path.GetFileNameWithoutExtension(a),
                refName = $"{Path.GetFileName(Path.GetDirectoryName(a))}/{Path.GetFileNameWithoutExtension(a)}",
                path = a,
            })],
            depens = pack.deps,
        };
    }

    /// <summary>
    /// Writes the pack if it is missing or if the paths, states or order of its files changed. The
    /// needs go into the lists only and do not cause a write.
    /// </summary>
    AssetBundleInfo Build(string pack, IEnumerable<PackedFile> from, string[] needs)
    {
        // Enumerated once, as the sequence may be lazy and would call Find again on each pass.
        var files = from.ToArray();
        var states = Array.ConvertAll(files, static f => KeyValuePair.Create(f.Path, f.State));
        if (!File.Exists(FileOf(pack)) || !old.Steps.TryGetValue(Folder + pack, out var oldFiles) || !oldFiles.SequenceEqual(states))
        {
            ContentBuild.Write(FileOf(pack), PackWriter.ToBytes(files.Select(static f => KeyValuePair.Create(f.Path, File.ReadAllBytes(f.File)))));
            BuiltCount++;
        }
        record.Outputs.Add(Folder + pack);
        // Recorded for a pack that stayed too, or the next build would find no old state and write
        // it again.
        record.Steps[Folder + pack] = states;
        return new AssetBundleInfo { bundleName = pack, assets = Array.ConvertAll(files, static f => f.Path), deps = needs };
    }

    string FileOf(string pack) => Path.Combine(to, Folder + pack);

    /// <summary>
    /// "Lua/UI/Main.lua" becomes "Assets/GameAssets/Lua/platform_32/gamelua/UI/Main.bytes" for the
    /// folder "platform_32/gamelua".
    /// </summary>
    PackedFile FindScript(string script, string folder) =>
        Find($"Assets/GameAssets/Lua/{folder}/{Path.ChangeExtension(script["Lua/".Length..], ".bytes")}", script);

    /// <summary>What a file names is read from it once, and then stands beside its state in the record.</summary>
    PackedFile Find(string path, string file)
    {
        // Path.Combine returns an absolute second path as it is, so a file outside the folder of
        // results can be given by its full path.
        file = Path.Combine(to, file);
        var info = new FileInfo(file);
        // Length and write time stand for the content, which spares reading unchanged files.
        var state = $"{info.Length} {info.LastWriteTimeUtc.Ticks}";
        var references = oldStates.TryGetValue(path, out var known) && known.Split('\n') is var lines && lines[0] == state
            ? lines[1..]
            : [.. AssetFormats.ReferencesOf(path, File.ReadAllBytes(file))];
        // The first line is the length and time, each further line a reference; the lookup above
        // splits it the same way.
        return new PackedFile(path, file, string.Join('\n', (string[])[state, .. references]), references);
    }
}
