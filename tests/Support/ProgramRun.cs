using System.Collections.Concurrent;
using System.Diagnostics;
using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>A program of this repository in a process of its own, with or without a virtual screen.</summary>
sealed class ProgramRun : IDisposable
{
    public const string Tavrin = "Launcher/tavrin";

    static readonly TimeSpan patience = TimeSpan.FromMinutes(25);

    static bool keepsTogether;

    readonly Process process;
    readonly ConcurrentQueue<string> output = [], errors = [];
    readonly Thread[] readers;

    /// <summary>Starts a program. <paramref name="name"/> is its project, slash, its file; or the whole path of another.</summary>
    public ProgramRun(string name, bool hasScreen, params string[] arguments)
    {
        var path = PathOf(name);
        var start = hasScreen ? new ProcessStartInfo("xvfb-run", ["-a", "-s", "-screen 0 1280x720x24", path, .. arguments]) : new ProcessStartInfo(path, arguments);
        start.RedirectStandardOutput = start.RedirectStandardError = true;
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        // Programs speak English to the tests, whatever the machine speaks.
        start.Environment["LC_ALL"] = "C.UTF-8";
        if (keepsTogether) start.Environment["TAVRIN_PACE"] = DataOf("pace");
        process = Process.Start(start)!;
        readers = [Read(process.StandardOutput, output), Read(process.StandardError, errors)];
    }

    static ProgramRun() => Statics.OnReset(static () => keepsTogether = false);

    public int ExitCode => process.ExitCode;
    public bool HasEnded => process.HasExited;
    public string Output => string.Join('\n', output).Trim();
    /// <summary>Without a server's word that a frame takes ten seconds: on a busy machine it may, and a test whose server really hangs does not end.</summary>
    public string Errors => string.Join('\n', errors.Where(static line => !line.Contains("The server hangs"))).Trim();

    /// <summary>The fast programs that this test starts from now on wait for the slowest, as if one had started the others. None may be frozen.</summary>
    public static void KeepTogether()
    {
        Directory.CreateDirectory(Folders.Data);
        keepsTogether = true;
    }

    /// <summary>Runs a program to its end.</summary>
    public static ProgramRun Run(string name, bool hasScreen, params string[] arguments) => new ProgramRun(name, hasScreen, arguments).WaitForEnd();

    /// <summary>Starts a client without a window that a script of tests/Drives plays.</summary>
    /// <param name="player">Its data folder: the same name is the same player.</param>
    public static ProgramRun Drive(string script, string player, params string[] options) =>
        new(Tavrin, false, ["--headless", "--seed", "1", "--data", DataOf(player), "--drive", Path.Combine(Repository.Root, "tests", "Drives", script), .. options]);

    /// <summary>Starts a lobby that matches so many players, and gives the options with which a client joins it.</summary>
    public static ProgramRun Lobby(int players, string[] options, out string[] join)
    {
        var lobby = new ProgramRun(Tavrin, false, ["lobby", "--port", "0", "--data", DataOf("lobby"), "--wait-for", $"{players}", .. options]);
        join = ["--join", "127.0.0.1:" + lobby.WaitForLine("listens on port "), .. options];
        return lobby;
    }

    /// <summary>Beside this test's own folder: artifacts/bin/&lt;project&gt;/&lt;configuration&gt;.</summary>
    public static string PathOf(string name)
    {
        var here = new DirectoryInfo(AppContext.BaseDirectory.TrimEnd('/'));
        return Path.IsPathRooted(name) ? name : Path.Combine(here.Parent!.Parent!.FullName, name.Split('/')[0], here.Name, name.Split('/')[1]);
    }

    public static string DataOf(string who) => Path.Combine(Folders.Data, who);

    /// <summary>What a player's drive has shot, as PNG.</summary>
    public static byte[] PictureOf(string who, string name) => File.ReadAllBytes(Assert.Single(Directory.GetFiles(DataOf(who), name + ".png", SearchOption.AllDirectories)));

    /// <summary>For the drives. Whole or not at all, since a script may look at any moment.</summary>
    public static void WriteNote(string name, string text)
    {
        var path = DataOf(name + ".note");
        Directory.CreateDirectory(Folders.Data);
        File.WriteAllText(path + ".new", text);
        File.Move(path + ".new", path, overwrite: true);
    }

    /// <summary>What a drive has left for the others. Null until it has.</summary>
    public static string? ReadNote(string name) => File.Exists(DataOf(name + ".note")) ? File.ReadAllText(DataOf(name + ".note")) : null;

    /// <summary>The running processes of a role whose data folder lies in that of <paramref name="owner"/>.</summary>
    public static List<Process> Find(string owner, string role = "") =>
        [.. Process.GetProcessesByName("tavrin").Where(each => CommandLine(each) is var line && line.Contains(DataOf(owner)) && line.Contains($"tavrin\0{role}"))];

    public ProgramRun WaitForEnd()
    {
        if (!process.WaitForExit(patience))
        {
            Dispose();
            Assert.Fail($"The program did not end.\n{Output}\n{Errors}");
        }
        foreach (var reader in readers) reader.Join();
        return this;
    }

    public void AssertSuccess() => Assert.True(WaitForEnd().ExitCode == 0, Errors);

    /// <summary>Fails when the program has ended without saying it.</summary>
    public bool HasSaid(string text)
    {
        var hasEnded = !readers.Any(static reader => reader.IsAlive);
        if (LineWith(text) != null) return true;
        Assert.False(hasEnded, $"The program never said '{text}'.\n{Errors}");
        return false;
    }

    /// <summary>Gives what follows the text in the first line that holds it.</summary>
    public string WaitForLine(string text)
    {
        Assert.True(SpinWait.SpinUntil(() => HasSaid(text), patience), $"The program has not said '{text}'.\n{Errors}");
        return LineWith(text)!.Split(text)[1];
    }

    /// <summary>This process alone, without a chance to say goodbye.</summary>
    public void Kill() => process.Kill();

    /// <summary>This process stands still, and so falls silent on all its sockets.</summary>
    public void Freeze() => Signal("STOP");

    public void Thaw() => Signal("CONT");

    /// <summary>As a machine that goes down asks its programs to end.</summary>
    public void AskToEnd() => Signal("TERM");

    /// <summary>As a terminal that closes.</summary>
    public void HangUp() => Signal("HUP");

    public void Dispose() => process.Kill(entireProcessTree: true);

    string? LineWith(string text) => output.Concat(errors).FirstOrDefault(line => line.Contains(text));

    void Signal(string name) => Process.Start("sh", ["-c", $"kill -{name} {process.Id}"]).WaitForExit();

    static Thread Read(StreamReader pipe, ConcurrentQueue<string> lines)
    {
        var reader = new Thread(() =>
        {
            while (pipe.ReadLine() is { } line) lines.Enqueue(line);
        });
        reader.IsBackground = true;
        reader.Start();
        return reader;
    }

    static string CommandLine(Process process)
    {
        try
        {
            return File.ReadAllText($"/proc/{process.Id}/cmdline");
        }
        catch (IOException)
        {
            return "";
        }
    }
}
