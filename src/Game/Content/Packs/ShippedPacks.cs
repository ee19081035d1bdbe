using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Sees, on another thread, whether the packs that ship with the program are as they were built.</summary>
public static class ShippedPacks
{
    static Task<string>? check;

    const string Manifest = "resMain.json";

    static ShippedPacks() => Statics.OnReset(() => check = null);

    /// <summary>The names of those that are missing or damaged; empty when all is well. It waits for the check to end.</summary>
    public static string Damaged => check?.Result ?? "";

    public static void Check()
    {
        var folder = ResConfig.AssetBundlePath;
        check = Task.Run(() => string.Join(", ", FindDamaged(folder)));
    }

    /// <summary>Null when it is missing or damaged.</summary>
    public static BundleRoot? ReadManifest() => Read(ResConfig.AssetBundlePath + Manifest);

    static IEnumerable<string> FindDamaged(string folder)
    {
        if (Read(folder + Manifest) is not { bUnits: { } units }) return [Manifest];
        return units.Where(unit => !IsWhole($"{folder}{unit.pName}/{unit.bName}", unit)).Select(static unit => unit.bName!);
    }

    static BundleRoot? Read(string path)
    {
        try
        {
            return BundleRoot.Parse(File.ReadAllText(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static bool IsWhole(string path, BundleUnitModel unit)
    {
        try
        {
            return unit.sha256 == null || FileUtil.sha256File(path) == unit.sha256;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
