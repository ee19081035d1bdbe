using System.Text.Json;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// The packs that updates have put into the data folder. Each lies there under its name and its digest, so that an old
/// and a new one can lie side by side. One list says which of them count. It changes in one go, so the game has all of
/// an update or nothing of it. One with which the game does not start is taken back.
/// </summary>
public static class UpdatedPacks
{
    const int DigestLength = 64;

    static Dictionary<string, BundleUnitModel>? units;

    static UpdatedPacks() => Statics.OnReset(Forget);

    static string Root => Folders.Data + "/AssetBundles/";

    static string ListFile => Root + "installed.json";

    /// <summary>The list of the update that was taken back last.</summary>
    static string FailedFile => Root + "failed.json";

    /// <summary>The folder of a set of packs.</summary>
    public static string FolderOf(string set) => $"{Root}{set}/";

    /// <summary>Where the file of a manifest lies, or will lie.</summary>
    public static string PathOf(BundleUnitModel unit) =>
        $"{FolderOf(unit.pName!)}{unit.bName}.{(unit.sha256 is { } digest ? digest[..16] : unit.size.ToString())}";

    /// <summary>The updated file of a pack; null when the shipped one counts.</summary>
    public static string? Find(string set, string name) =>
        (units ??= Load()).TryGetValue($"{set}/{name}", out var unit) ? PathOf(unit) : null;

    /// <summary>Whether a pack holds scripts or what they read the network by. Those are programs: they need a digest, and never run without a fitting one.</summary>
    public static bool IsProgram(BundleUnitModel unit) => unit.bName!.Contains("lua") || unit.bName.Contains("pb_");

    /// <summary>Whether the file of a manifest is there, whole and unchanged.</summary>
    public static bool IsThere(BundleUnitModel unit) =>
        HasLength(PathOf(unit), unit.size) && (unit.sha256 == null || FileUtil.sha256File(PathOf(unit)) == unit.sha256);

    /// <summary>Whether a pack of a manifest has come with the program.</summary>
    /// <param name="shipped">The pack as the shipped manifest lists it.</param>
    public static bool IsShipped(BundleUnitModel unit, BundleUnitModel? shipped) =>
        shipped != null && HasLength(ResConfig.GetAssetBundlePath(unit), unit.size) && (unit.sha256 ?? shipped.sha256) == (shipped.sha256 ?? unit.sha256);

    /// <summary>From now on these manifests count. All their files are there; whatever else lies in the sets' folders goes.</summary>
    public static void Install(IReadOnlyCollection<BundleRoot> manifests)
    {
        // What has come with the program needs no entry, and the game no lists of assets here.
        var list = new InstalledList { shipped = ShippedState(), units = [.. manifests.SelectMany(static m => m.bUnits!).Where(static u => File.Exists(PathOf(u)))] };
        foreach (var unit in list.units) (unit.assets, unit.depens) = (null, null);
        Directory.CreateDirectory(Root);
        using (var file = File.Create(ListFile + ".new"))
        {
            JsonSerializer.Serialize(file, list, FieldJson.Options);
            // After a power cut the new name may be on the disk without the bytes.
            file.Flush(flushToDisk: true);
        }
        if (File.Exists(FailedFile) && File.ReadAllBytes(FailedFile).AsSpan().SequenceEqual(File.ReadAllBytes(ListFile + ".new")))
        {
            Log.logWarning("The game has not started with this update before, so the shipped packs count.");
            File.Delete(ListFile + ".new");
            return;
        }
        File.Move(ListFile + ".new", ListFile, overwrite: true);
        Forget();

        var files = list.units.Select(PathOf).ToHashSet();
        foreach (var manifest in manifests)
            foreach (var file in FilesOf(manifest.name!))
            {
                if (files.Contains(file) || file.EndsWith(".meta", StringComparison.Ordinal)) continue;
                Log.logWarning("删除过时或失效文件", Path.GetFileName(file));
                File.Delete(file);
            }
    }

    /// <summary>The game does not start: if updated packs are at fault, the shipped ones count from the next start on. False when none is in use.</summary>
    public static bool TakeBack()
    {
        if (units is not { Count: > 0 }) return false;
        try
        {
            File.Move(ListFile, FailedFile, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.logError(error);
            return false;
        }
    }

    public static string[] FilesOf(string set) => Directory.Exists(FolderOf(set)) ? Directory.GetFiles(FolderOf(set)) : [];

    /// <summary>Names come from a server and become paths: nothing but plain file names will do.</summary>
    public static bool IsSound(BundleRoot manifest) =>
        IsPlainName(manifest.name) && manifest.bUnits is { } all && all.DistinctBy(static unit => unit?.bName).Count() == all.Length
        && Array.TrueForAll(all, unit => IsSound(unit) && unit.pName == manifest.name);

    public static bool IsPlainName(string? name) =>
        !string.IsNullOrEmpty(name) && name[0] != '.' && name.Length < 128 && name.All(static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or '.');

    static bool IsSound(BundleUnitModel? unit) =>
        unit != null && IsPlainName(unit.pName) && IsPlainName(unit.bName) && unit.size > 0 && (unit.sha256 == null || IsDigest(unit.sha256));

    static bool IsDigest(string text) => text.Length == DigestLength && text.All(char.IsAsciiHexDigitLower);

    static void Forget() => units = null;

    /// <summary>Nothing, when the program has come with other packs since, or when a file is missing or forged: then the shipped ones count.</summary>
    static Dictionary<string, BundleUnitModel> Load()
    {
        try
        {
            if (File.Exists(ListFile) && JsonSerializer.Deserialize<InstalledList>(File.ReadAllText(ListFile), FieldJson.Options) is { units: { } installed } list
                && list.shipped == ShippedState() && Array.TrueForAll(installed, static unit => IsSound(unit) && IsUsable(unit)))
                return installed.DistinctBy(KeyOf).ToDictionary(KeyOf);
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The list of updated packs cannot be read: {error.Message}");
        }
        return [];
    }

    /// <summary>A pack that has come without a digest is checked by those of its assets.</summary>
    static bool IsUsable(BundleUnitModel unit)
    {
        if (IsThere(unit) && (unit.sha256 != null || (!IsProgram(unit) && Pack.IsWhole(PathOf(unit))))) return true;
        Log.logWarning($"The updated pack '{unit.bName}' is missing or damaged: the shipped ones count.");
        return false;
    }

    static string KeyOf(BundleUnitModel unit) => $"{unit.pName}/{unit.bName}";

    static string ShippedState()
    {
        var manifest = ResConfig.AssetBundlePath + "resMain.json";
        return File.Exists(manifest) ? FileUtil.sha256File(manifest) : "";
    }

    static bool HasLength(string path, int length) => new FileInfo(path) is { Exists: true } file && file.Length == length;

    sealed class InstalledList
    {
        public string? shipped;
        public BundleUnitModel[]? units;
    }
}
