/*
 * Gives a test a source folder and a result folder, and runs the content build from one to the
 * other. The usual course is Write, Build, then Assets.Load or Results.
 */
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

/// <summary>Sources in a folder of the test's own, and what is built from them.</summary>
sealed class ContentFolder(bool withPacks)
{
    readonly string root = Path.Combine(Folders.Data, "content-test");

    /// <summary>
    /// Assets.Source is static: the newest folder made this way is the one Assets loads from. The
    /// other constructor leaves it alone.
    /// </summary>
    public ContentFolder() : this(withPacks: false) => Assets.Source = new LooseFolder(To);

    public string From => Path.Combine(root, "from");
    public string To => Path.Combine(root, "to");

    public void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    public void Write(string path, byte[] bytes)
    {
        var file = Path.Combine(From, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    /// <summary>How many steps ran, and the errors as "path(line) message".</summary>
    public (int Built, string Errors) Build()
    {
        // A new ContentBuild for each call, so it carries over nothing of its own from the last
        // one.
        var build = new ContentBuild(From, To) { Protocol = withPacks ? Path.Combine(root, "protocol") : null, Program = Path.Combine(root, "program") };
        build.Run();
        // No errors give an empty string, which tests compare with "".
        return (build.BuiltCount, string.Join("\n", build.Errors.Select(e => $"{Path.GetRelativePath(From, e.File)}({e.Line}) {e.Message}")));
    }

    /// <summary>
    /// Directory.GetFiles throws if the folder is not there, so build first.
    /// </summary>
    public Dictionary<string, byte[]> Results() =>
        Directory.GetFiles(To, "*", SearchOption.AllDirectories).ToDictionary(f => Path.GetRelativePath(To, f), File.ReadAllBytes);
}
