namespace Tavrin.Engine;

/// <summary>The two places of the program's files.</summary>
public static class Folders
{
    static string? content, data;

    /// <summary>What ships with the program; never written.</summary>
    public static string Content
    {
        get => content ??= FindContent();
        set => content = Path.GetFullPath(value);
    }

    /// <summary>Settings, saves, updates and logs. It exists.</summary>
    public static string Data
    {
        get => data ??= Directory.CreateDirectory(Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "tavrin")).FullName;
        set => data = Directory.CreateDirectory(value).FullName;
    }

    static string FindContent()
    {
        var beside = Path.Combine(AppContext.BaseDirectory, "content");
        if (Directory.Exists(beside)) return beside;
        // Started from the build tree: artifacts/bin/<project>/<configuration>, with the content in artifacts/content.
        var built = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content"));
        return Directory.Exists(built) ? built : beside;
    }
}
