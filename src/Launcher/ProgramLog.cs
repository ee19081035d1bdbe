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
    /// <summary>Milliseconds until a file that could not be made is tried again.</summary>
    const int RetryPause = 5000;
    const int MostAtATime = 9;

    readonly Lock gate = new();
    readonly bool isOwned, isOnFleet;
    readonly string path;
    StreamWriter? file;
    long nextTry;
    /// <summary>The disk may be full for a moment. It is told once each time.</summary>
    bool fails;

    public ProgramLog(LaunchOptions options)
    {
        isOwned = options.IsOwned;
        isOnFleet = options.IsOnFleet && !isOwned;
        path = isOnFleet ? "" : FindPath(options.Role.Name());
        if (!isOnFleet) Begin();
        EngineLog.Written += Write;
    }

    /// <summary>The log of the last start.</summary>
    public string Last => Path.ChangeExtension(path, ".old.log");

    public void Dispose()
    {
        lock (gate)
        {
            CloseFile();
            nextTry = long.MaxValue;
        }
    }

    /// <summary>Another program that plays the same role in this data folder keeps its log: the second lobby writes "lobby2.log".</summary>
    static string FindPath(string role)
    {
        var paths = Enumerable.Range(1, MostAtATime).Select(number => Path.Combine(Folders.Data, "logs", $"{role}{(number == 1 ? "" : number)}.log")).ToList();
        return paths.Find(static path => !IsInUse(path)) ?? paths[0];
    }

    static bool IsInUse(string path)
    {
        try
        {
            using var trial = File.Exists(path) ? new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null;
            return false;
        }
        catch (IOException)
        {
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            return false;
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
            WriteFile($"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {level,-7} {text}");
            if (level == ELogLevel.Info) return;
            var mark = level == ELogLevel.Error ? OwnedProcess.ErrorMark : OwnedProcess.WarningMark;
            Console.Error.WriteLine(mark + (isOwned ? text.ReplaceLineEndings($"{OwnedProcess.LineBreak}") : text));
        }
    }

    void WriteFile(string line)
    {
        if (file == null && Environment.TickCount64 >= nextTry) Begin();
        if (file == null) return;
        try
        {
            file.WriteLine(line);
            fails = false;
            if (file.BaseStream.Position > MostBytes) Begin();
        }
        catch (IOException error)
        {
            Tell(error);
        }
    }

    void Begin()
    {
        try
        {
            CloseFile();
            Folders.MakePrivate(Path.GetDirectoryName(path)!);
            if (File.Exists(path)) File.Move(path, Last, overwrite: true);
            file = new StreamWriter(path) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            nextTry = Environment.TickCount64 + RetryPause;
            Tell(error);
        }
    }

    void CloseFile()
    {
        try
        {
            file?.Dispose();
        }
        catch (IOException error)
        {
            Tell(error);
        }
        file = null;
    }

    void Tell(Exception error)
    {
        if (!fails) Console.Error.WriteLine($"{OwnedProcess.WarningMark}The log file cannot be written: {error.Message}");
        fails = true;
    }
}
