/*
 * Compares loading the same template bytes through a pack and from memory, and times the opening
 * of a large pack. The packs are first written into a temporary folder, to which the folders and
 * constants of the game are pointed. Each round then measures the three cases in turn and unloads
 * what it loaded, and the medians are printed at the end.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Bench;
using Tavrin.Content;
using Tavrin.Engine;

// Loading small templates from a pack beside building the same from bytes in memory, and opening a pack of many assets.
const int templates = 1000;
var folder = Directory.CreateTempSubdirectory("packs-bench").FullName;
Folders.Data = folder + "/data";
Folders.Content = folder;
ClientConst.RES_STREAMING_PATH = folder + "/";
ClientConst.resLoadType = ResLoadType.AssetBundle;

var type = ComponentType.Find(nameof(Part))!;
// The same bytes go into the pack and the memory source, so the ratio shows only what the way
// through the pack adds.
var built = Enumerable.Range(0, templates).ToDictionary(static i => $"Assets/{i}.prefab", i => new TemplateFormat().ToBytes(MakeTemplate(i)));
Write("parts.ab", built);
// The manifest tells which pack holds which paths. IncludeFields is needed for public fields,
// which the serializer skips by default.
Write("assetinfomanifest.ab", new()
{
    [ClientConst.ASSET_INFO_MANIFEST_PATH] = JsonSerializer.SerializeToUtf8Bytes(
        new AssetBundleInfoManifest { assetBundleInfoList = [new() { bundleName = "parts.ab", assets = [.. built.Keys] }] }, new JsonSerializerOptions { IncludeFields = true }),
});
// Sizes run from 0 to 4999 bytes, about 12.5 MB in all.
Write("many.ab", Enumerable.Range(0, 5000).ToDictionary(static i => $"Assets/Folder/With/A/Name/{i}.bytes", static i => new byte[i]));

var memory = new MemorySource(built);
var (fromMemory, fromPack, opening) = (new List<double>(), new List<double>(), new List<double>());
// By turns, so that a busy machine slows both alike.
for (var round = 0; round < 60; round++)
{
    Assets.Source = memory;
    fromMemory.Add(Measure(LoadFromMemory));
    // Without unloading, the next round could find the templates already loaded and measure no
    // building.
    foreach (var path in built.Keys) Assets.Unload(path);
    // Stands outside Measure, so setting up the manager isn't part of the loading time.
    ResManager.Init(null);
    fromPack.Add(Measure(LoadFromPack));
    foreach (var path in built.Keys) ResManager.UnloadAssetObject(path);
    opening.Add(Measure(() => Pack.Open(folder + "/many.ab")!.Dispose()));
    if (round == 20) Thread.Sleep(150); // the compiler's second pass
}
var ratio = Median(fromPack) / Median(fromMemory);
Console.WriteLine($"Loading {templates} templates from a pack: {Median(fromPack):0.0} ms, building them from memory: {Median(fromMemory):0.0} ms, {ratio:0.00}x (goal: at most 1.5x)");
Console.WriteLine($"Opening a pack of 5000 assets: {Median(opening):0.0} ms");
Directory.Delete(folder, recursive: true);

void LoadFromMemory()
{
    foreach (var path in built.Keys) Assets.Load<SceneObject>(path);
}

void LoadFromPack()
{
    foreach (var path in built.Keys) ResHelper.LoadPrefab(path);
}

// Makes a root with three children. Each child's Owner points back to the root, so loading also
// has to resolve references within the template.
TemplateNode MakeTemplate(int number)
{
    var root = new TemplateNode { Name = "crate" + number };
    for (var i = 0; i < 3; i++)
        root.Children.Add(new TemplateNode
        {
            Name = "part",
            Position = new Vector3(i, number, 0),
            Components = { new TemplateComponent(type) { Values = { ["Weight"] = (float)number, ["Label"] = "part " + i, ["Size"] = Vector3.One, ["Owner"] = root } } },
        });
    return root;
}

void Write(string pack, Dictionary<string, byte[]> assets) => File.WriteAllBytes($"{folder}/{pack}", PackWriter.ToBytes(assets));

static double Measure(Action run)
{
    var start = Stopwatch.GetTimestamp();
    run();
    return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
}

// Leaves out the first 20 rounds as warm-up, so the list must hold more than 20. Of 60 times 40
// remain, and the one at index 20 in order is taken, the upper of the two middle ones.
static double Median(List<double> times) => times[20..].Order().ElementAt((times.Count - 20) / 2);
