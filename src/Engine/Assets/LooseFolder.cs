/*
 * Serves assets straight from disk, looking at the folder anew on each call, so files added later
 * are found.
 */
namespace Tavrin.Engine;

/// <summary>Built assets as files in a folder.</summary>
public sealed class LooseFolder(string root) : IAssetSource
{
    public ReadOnlyMemory<byte>? Open(string path) => Has(path) ? File.ReadAllBytes(Path.Combine(root, path)) : default(ReadOnlyMemory<byte>?);

    public bool Has(string path) => File.Exists(Path.Combine(root, path));

    public IReadOnlyList<string> List(string folder)
    {
        var start = Path.Combine(root, folder);
        if (!Directory.Exists(start)) return [];
        var paths = Directory.GetFiles(start, "*", SearchOption.AllDirectories);
        // Paths start at the root, not at the listed folder, so that Open takes them as they are:
        // "BuiltIn\UI\a.mat" becomes "BuiltIn/UI/a.mat".
        for (var i = 0; i < paths.Length; i++) paths[i] = Path.GetRelativePath(root, paths[i]).Replace('\\', '/');
        Array.Sort(paths, StringComparer.Ordinal);
        return paths;
    }
}
