using System.Diagnostics;
using System.Text;
using Tavrin.Engine;
using Tavrin.Services.Fleet;

namespace Tavrin.Services;

/// <summary>
/// This program once more, in another role. It ends when its standard input closes, and so with its parent, even a
/// killed one. Its warnings and errors go on in the parent's log.
/// </summary>
public sealed class OwnedProcess : IServerProcess
{
    /// <summary>How an owned process begins the lines that it writes to its standard error.</summary>
    public const string WarningMark = "warning: ", ErrorMark = "error: ";
    /// <summary>Stands for a line break within one entry of the log.</summary>
    public const char LineBreak = '\u001e';

    static readonly TimeSpan patience = TimeSpan.FromSeconds(1.5);

    readonly Process process;

    /// <param name="folder">Its data folder, in which it also runs.</param>
    /// <param name="printed">Hears each line of its standard output, on another thread.</param>
    /// <param name="secret">A variable of its environment, which only this user can read.</param>
    public OwnedProcess(string role, string folder, IEnumerable<string> arguments, Action<string>? printed = null, (string Name, string Value)? secret = null)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [role, "--owned", "--data", folder, .. arguments])
        {
            WorkingDirectory = Directory.CreateDirectory(folder).FullName,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardOutputEncoding = Encoding.UTF8,
            StandardErrorEncoding = Encoding.UTF8,
            CreateNoWindow = true,
        };
        if (secret is var (name, value)) start.Environment[name] = value;
        process = Process.Start(start)!;
        Read(process.StandardOutput, line => printed?.Invoke(line));
        Read(process.StandardError, line => PassOn(role, line));
    }

    public bool HasEnded => process.HasExited;

    public void End() => process.StandardInput.Close();

    public void EndNow()
    {
        End();
        if (!process.WaitForExit(patience)) Kill();
    }

    public void Kill() => process.Kill();

    /// <summary>Reading a pipe blocks, so it takes no thread of the pool.</summary>
    static void Read(StreamReader pipe, Action<string> take) => new Thread(() =>
    {
        while (pipe.ReadLine() is { } line) take(line);
    })
    { IsBackground = true }.Start();

    static void PassOn(string role, string line)
    {
        var text = line.Replace(LineBreak, '\n');
        if (text.StartsWith(WarningMark, StringComparison.Ordinal)) EngineLog.Warning($"{role}: {text[WarningMark.Length..]}");
        else EngineLog.Error($"{role}: {(text.StartsWith(ErrorMark, StringComparison.Ordinal) ? text[ErrorMark.Length..] : text)}");
    }
}
