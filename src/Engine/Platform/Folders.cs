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

    /// <summary>Settings, saves, updates and logs. It exists. One that was there before keeps its rights, unless it is the usual one.</summary>
    public static string Data
    {
        get => data ??= MakePrivate(UsualData);
        set => data = Directory.Exists(value) && Path.GetFullPath(value) != UsualData ? Path.GetFullPath(value) : MakePrivate(value);
    }

    /// <summary>The player's own folder, if it cannot be written: then <see cref="Data"/> is one that goes with the program.</summary>
    public static string? Unwritable { get; private set; }

    static string UsualData =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "tavrin");

    /// <summary>Takes a folder for <see cref="Data"/>; without one the usual, or a temporary one with the player's settings where that cannot be written.</summary>
    /// <exception cref="IOException">Nothing can be written there.</exception>
    /// <exception cref="UnauthorizedAccessException">Nor here.</exception>
    public static void OpenData(string? folder)
    {
        try
        {
            Data = folder ?? UsualData;
            using var trial = new FileStream(Path.Combine(Data, Path.GetRandomFileName()), FileMode.CreateNew, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (Exception error) when (folder == null && error is IOException or UnauthorizedAccessException)
        {
            Unwritable = UsualData;
            Data = Directory.CreateTempSubdirectory("tavrin-").FullName;
            DeviceFile.Copy(Unwritable, Data);
            AppDomain.CurrentDomain.ProcessExit += static (_, _) => RemoveData();
        }
    }

    /// <summary>
    /// Makes a folder, if it isn't there, into which no other user of this machine can look: logs hold what people write to
    /// each other, and their addresses. Gives its full path.
    /// </summary>
    public static string MakePrivate(string folder)
    {
        var made = Directory.CreateDirectory(folder).FullName;
        try
        {
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(made, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It is another user's, who decides about it.
        }
        return made;
    }

    static void RemoveData()
    {
        try
        {
            Directory.Delete(Data, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The system clears its temporary files too.
        }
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
