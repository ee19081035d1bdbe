/*
 * Starts the running executable again as a client process, writes commands to its input and
 * gathers the lines it prints.
 */
using System.Diagnostics;

namespace Tavrin.Network.Tests;

/// <summary>The test's end of a <see cref="ClientProcess"/>.</summary>
sealed class TestClient : IDisposable
{
    readonly Process process;
    readonly BadLine? line;
    readonly List<string> heard = [];

    public TestClient(int port, BadLine? line)
    {
        this.line = line;
        // With a bad line the client is given the line's port instead of the server's, so its
        // traffic goes through there.
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["--client", (line?.Port ?? port).ToString()])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        process = Process.Start(start)!;
        // This runs on another thread than the test's, hence the lock. Null marks the end of the
        // output.
        process.OutputDataReceived += (_, e) =>
        {
            if (e.Data == null) return;
            lock (heard) heard.Add(e.Data);
        };
        process.BeginOutputReadLine();
    }

    /// <summary>What it has printed so far.</summary>
    public string[] Heard
    {
        // Hands out a copy, so a test can go through it while more lines come in.
        get
        {
            lock (heard) return [.. heard];
        }
    }

    public void Do(string command) => process.StandardInput.WriteLine(command);

    /// <summary>Ends it without a farewell, as a crash would.</summary>
    public void Kill() => process.Kill();

    /// <summary>
    /// Kill returns before the process has ended, so it is waited for. The line belongs to this
    /// object and goes last.
    /// </summary>
    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        line?.Dispose();
    }
}
