using System.Diagnostics;
using Tavrin.Tests;

namespace Tavrin.Bench;

/// <summary>The shipped program. It ends when its standard input closes, and so with the bench, even a killed one.</summary>
sealed class GameProcess : IDisposable
{
    static readonly string program = Path.Combine(Repository.Root, "artifacts/bin/Launcher/release/tavrin");
    static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    readonly Process process;

    /// <param name="niceness">0 to 19: how readily it leaves the processor to others.</param>
    /// <param name="printed">Hears each line of its output and its warnings and errors, on another thread.</param>
    public GameProcess(string folder, int niceness, IEnumerable<string> arguments, Dictionary<string, string> environment, Action<string> printed)
    {
        var start = new ProcessStartInfo("nice", [$"-n{niceness}", program, "--owned", "--data", folder, .. arguments])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        foreach (var (name, value) in environment) start.Environment[name] = value;
        process = Process.Start(start)!;
        foreach (var pipe in new[] { process.StandardOutput, process.StandardError })
            new Thread(() => Read(pipe, printed)) { IsBackground = true }.Start();
    }

    public bool HasEnded => process.HasExited;

    /// <summary>Asks it to end, and does not wait.</summary>
    public void End() => process.StandardInput.Close();

    public void Dispose()
    {
        End();
        if (!process.WaitForExit(patience)) process.Kill();
    }

    static void Read(StreamReader pipe, Action<string> printed)
    {
        while (pipe.ReadLine() is { } line) printed(line);
    }
}
