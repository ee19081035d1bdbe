namespace Tavrin.Tests;

/// <summary>What the tests read of the sources.</summary>
static class Repository
{
    public static string Root { get; } = Find();

    /// <summary>The game's content as it was written, not as it is built.</summary>
    public static string Content { get; } = Path.Combine(Root, "content");

    static string Find()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Tavrin.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
