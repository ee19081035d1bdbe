using Tavrin.Engine;
using Tavrin.Services;

namespace Tavrin.Launcher;

/// <summary>
/// Everything goes into "logs/ROLE.log" in the data folder; the terminal gets warnings and errors. A server on a fleet
/// writes no file: its standard output is the log, as whoever runs containers expects.
/// </summary>
sealed class ProgramLog : IDisposable
{
    /// <summary>Then the file begins anew. The one before is kept, as is that of the last start.</summary>
    const long MostBytes = 10_000_000;

    readonly Lock gate = new();
    readonly bool isOwned, isOnFleet;
    readonly string path;
    StreamWriter? file;

    public ProgramLog(LaunchOptions options)
    {
        isOwned = options.IsOwned;
        isOnFleet = options.IsOnFleet && !isOwned;
        path = isOnFleet ? "" : Path.Combine(Folders.Data, "logs", options.Role.Name() + ".log");
        if (!isOnFleet) Begin();
        EngineLog.Written += Write;
    }

    /// <summary>The log of the last start.</summary>
    public string Last => Path.ChangeExtension(path, ".old.log");

    public void Dispose()
    {
        lock (gate)
        {
            file?.Dispose();
            file = null;
        }
    }

    void Write(ELogLevel level, string text, object? context)
    {
        lock (gate)
        {
            if (isOnFleet)
            {
                Console.WriteLine($"{DateTime.UtcNow:yyyy-MM-ddTHH:mm:ss.fffZ} {level,-7} {text}");
                return;
            }
            WriteFile($"{DateTime.Now:HH:mm:ss.fff} {level,-7} {text}");
            if (level == ELogLevel.Info) return;
            var mark = level == ELogLevel.Error ? OwnedProcess.ErrorMark : OwnedProcess.WarningMark;
            Console.Error.WriteLine(mark + (isOwned ? text.ReplaceLineEndings($"{OwnedProcess.LineBreak}") : text));
        }
    }

    void WriteFile(string line)
    {
        try
        {
            file?.WriteLine(line);
            if (file?.BaseStream.Position > MostBytes) Begin();
        }
        catch (IOException error)
        {
            GiveUp(error);
        }
    }

    void Begin()
    {
        try
        {
            file?.Dispose();
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (File.Exists(path)) File.Move(path, Last, overwrite: true);
            file = new StreamWriter(path) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GiveUp(error);
        }
    }

    void GiveUp(Exception error)
    {
        file = null;
        Console.Error.WriteLine($"{OwnedProcess.WarningMark}There is no log file: {error.Message}");
    }
}
