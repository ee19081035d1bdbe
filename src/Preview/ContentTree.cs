using Tavrin.ContentBuilder.Animation;
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>The sources of the content, found from where the program was built.</summary>
static class ContentTree
{
    static readonly string artifacts = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../.."));
    static readonly string sources = Path.GetFullPath(Path.Combine(artifacts, "../content"));
    static readonly ContentBuild build = new(sources, Path.Combine(artifacts, "content")) { Protocol = Path.Combine(artifacts, "protocol"), Program = Path.GetFullPath(Path.Combine(artifacts, "../src")) };

    /// <summary>Builds what has changed, as the game's build does. False, after a line for each, where texts are wrong.</summary>
    public static bool Build()
    {
        Folders.Content = Path.Combine(artifacts, "content");
        var isComplete = build.Run();
        foreach (var error in build.Errors) Console.Error.WriteLine(error);
        return isComplete;
    }

    /// <summary>The assets that a path means: one for a file, all below a folder. It begins where the caller stands, in content/ or in its Assets/GameAssets.</summary>
    public static IEnumerable<string> AssetsAt(string path)
    {
        string[] places = [path, Path.Combine(sources, path), Path.Combine(sources, "Assets/GameAssets", path)];
        var full = Path.GetFullPath(Array.Find(places, Path.Exists) ?? path);
        if (!Path.Exists(full) && Assets.Source.Has(path)) return [path];
        if (!Path.Exists(full) || !full.StartsWith(sources, StringComparison.Ordinal)) throw new PreviewException($"There is no '{path}' in {sources}.");
        string[] files = Directory.Exists(full) ? Directory.GetFiles(full, "*", SearchOption.AllDirectories) : [full];
        return files.Order(StringComparer.Ordinal).Select(static file => ContentBuild.AssetOf(Path.GetRelativePath(sources, file))).OfType<string>();
    }

    public static List<HeldThing> HeldIn(string clip) => build.HeldIn(clip);

    public static string SourceOf(string asset) => Path.Combine(sources, asset);
}
