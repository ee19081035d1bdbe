/*
 * Runs a built program as a child process, gathers its two output streams as they arrive and
 * returns its exit code and trimmed text once it has ended. The program is looked up in the build
 * output next to that of the tests, and a run that outlasts the patience is killed and fails the
 * test.
 */
using System.Diagnostics;
using System.Text;

namespace Tavrin.EndToEnd.Tests;

/// <summary>A program of this repository in a process of its own, with or without a virtual screen.</summary>
sealed class ProgramRun
{
    static readonly TimeSpan patience = TimeSpan.FromMinutes(6);

    ProgramRun(int exitCode, string output, string errors) => (ExitCode, Output, Errors) = (exitCode, output, errors);

    public int ExitCode { get; }
    public string Output { get; }
    public string Errors { get; }

    /// <summary>Runs a program to its end. <paramref name="name"/> is its project, slash, its file.</summary>
    public static ProgramRun Run(string name, bool hasScreen, params ReadOnlySpan<string> arguments)
    {
        // Beside this test's own folder: artifacts/bin/<project>/<configuration>.
        var here = new DirectoryInfo(AppContext.BaseDirectory.TrimEnd('/'));
        var (project, file) = (name.Split('/')[0], name.Split('/')[1]);
        // Two folders up and down again: from bin/EndToEnd.Tests/debug, "Launcher/tavrin" leads to
        // bin/Launcher/debug/tavrin.
        var path = Path.Combine(here.Parent!.Parent!.FullName, project, here.Name, file);
        var start = new ProcessStartInfo(hasScreen ? "xvfb-run" : path) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (hasScreen)
        {
            // With -a, xvfb-run looks for a free display number, so runs side by side do not
            // collide. The path comes last, since what follows it goes to the program.
            foreach (var argument in (string[])["-a", "-s", "-screen 0 1280x720x24", path]) start.ArgumentList.Add(argument);
        }
        else
        {
            start.Environment.Remove("DISPLAY");
            start.Environment.Remove("WAYLAND_DISPLAY");
        }
        foreach (var argument in arguments) start.ArgumentList.Add(argument);

        using var process = Process.Start(start)!;
        var (output, errors) = (new StringBuilder(), new StringBuilder());
        process.OutputDataReceived += (_, line) => output.AppendLine(line.Data);
        process.ErrorDataReceived += (_, line) => errors.AppendLine(line.Data);
        // Both streams are drained while it runs, or a full pipe would block it.
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        if (!process.WaitForExit(patience))
        {
            process.Kill(entireProcessTree: true);
            Assert.Fail($"{name} did not end.\n{output}\n{errors}");
        }
        // The wait with a time limit can return before the last lines have been handled; this one
        // waits for the end of both streams.
        process.WaitForExit();
        return new ProgramRun(process.ExitCode, output.ToString().Trim(), errors.ToString().Trim());
    }
}
