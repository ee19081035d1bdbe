using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>
/// Whatever ends a program unexpectedly is written into a file of the folder "crashes", in every role, with what somebody
/// needs to look for the cause. The next start says where it lies.
/// </summary>
public static class CrashReports
{
    const int LinesOfLog = 100;
    const string UntoldEnding = ".new.txt";

    static readonly Queue<string> log = [];
    static readonly Lazy<string> commit = new(ReadCommit);
    static string role = "", user = "nobody";
    static FileStream? run;

    /// <summary>Who plays here.</summary>
    internal static string User
    {
        set
        {
            if (value == user) return;
            user = value;
            NoteHead();
        }
    }

    static string Folder => Path.Combine(Folders.Data, "crashes");

    static string Head => $"""
        Tavrin {ClientConst.clientVersion ?? new ClientConfig().clientVersion}, {role}
        commit: {commit.Value}
        player: {user}
        system: {RuntimeInformation.OSDescription}, {RuntimeInformation.OSArchitecture}, {RuntimeInformation.FrameworkDescription}
        graphics: {Device.GraphicsCard}
        """;

    /// <summary>Reports from now on. Call it once, when the data folder is known.</summary>
    public static void Start(string roleName)
    {
        role = roleName;
        EngineLog.Written += static (level, text, _) => Remember($"{DateTime.Now:HH:mm:ss.fff} {level,-7} {text}");
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => Write(e.ExceptionObject);
    }

    /// <summary>
    /// Notes that a run has begun, until it is disposed. A fault in a driver ends the program without an exception: the run
    /// after it finds the note, and makes the report.
    /// </summary>
    /// <param name="lastLog">The log of the run before this one.</param>
    /// <returns>Null if this data folder takes no note, or another program's.</returns>
    public static IDisposable? BeginRun(string lastLog)
    {
        try
        {
            var note = Path.Combine(Folders.MakePrivate(Folder), role + ".running");
            run = new FileStream(note, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0, FileOptions.DeleteOnClose);
            using var reader = new StreamReader(run, leaveOpen: true);
            if (reader.ReadToEnd() is { Length: > 0 } head)
            {
                var report = Write(".txt", head, "It ended without an exception: by a fault outside the game's code, or from outside.", File.Exists(lastLog) ? File.ReadLines(lastLog).TakeLast(LinesOfLog) : []);
                EngineLog.Warning($"The last run was cut off. Its report: {report}");
                BugReportor.CutOffFolder = Folder;
            }
            NoteHead();
            // Also where something ends the program from deep within.
            AppDomain.CurrentDomain.ProcessExit += static (_, _) => run?.Dispose();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            run = null;
        }
        return run;
    }

    /// <summary>The report of a crash of which nobody has been told yet; null without one.</summary>
    public static string? TakeUntold()
    {
        try
        {
            if (!Directory.Exists(Folder) || Directory.GetFiles(Folder, "*" + UntoldEnding) is not { Length: > 0 } untold) return null;
            Array.Sort(untold, StringComparer.Ordinal);
            var told = "";
            foreach (var file in untold) File.Move(file, told = file[..^UntoldEnding.Length] + ".txt", overwrite: true);
            return told;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    internal static void Write(object exception)
    {
        // The note of this run would make a second report.
        run?.Dispose();
        string[] lines;
        lock (log) lines = [.. log];
        Write(UntoldEnding, Head, exception, lines);
    }

    static string Write(string ending, string head, object cause, IEnumerable<string> lines)
    {
        Folders.MakePrivate(Folder);
        var file = Path.Combine(Folder, $"{DateTime.UtcNow.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)} {role}{ending}");
        File.WriteAllText(file, $"""
            {head}

            {cause}

            The last lines of the log:
            {string.Join(Environment.NewLine, lines)}

            """);
        return file;
    }

    static void NoteHead()
    {
        if (run is not { CanWrite: true }) return;
        run.SetLength(0);
        run.Write(Encoding.UTF8.GetBytes(Head));
    }

    static void Remember(string line)
    {
        lock (log)
        {
            log.Enqueue(line);
            if (log.Count > LinesOfLog) log.Dequeue();
        }
    }

    /// <summary>A package has it in a file above the program. In a working copy, git knows it.</summary>
    static string ReadCommit()
    {
        try
        {
            if (Path.Combine(AppContext.BaseDirectory, "..", "commit") is var file && File.Exists(file)) return File.ReadAllText(file).Trim();
            using var git = Process.Start(new ProcessStartInfo("git", ["-C", AppContext.BaseDirectory, "describe", "--always", "--abbrev=40", "--dirty=-changed"]) { RedirectStandardOutput = true, RedirectStandardError = true });
            return git?.StandardOutput.ReadToEnd().Trim() is { Length: > 0 } commit ? commit : "unknown";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            return "unknown";
        }
    }
}
