using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Says why the program cannot start: in the terminal or, after a double click, in a box of the system's.</summary>
public static partial class StartNotice
{
    const string Title = "Tavrin";
    const uint IsError = 0x10, ComesToFront = 0x10000;

    /// <summary>What shows a text on a Linux desktop, with the arguments before it. The first that there is does.</summary>
    static readonly (string Program, string[] Arguments)[] boxes =
    [
        ("zenity", ["--error", "--no-markup", "--title", Title, "--text"]),
        ("kdialog", ["--title", Title, "--error"]),
        ("xmessage", ["-center"]),
        ("notify-send", [Title]),
    ];

    /// <summary>A terminal, or a program that has started this one.</summary>
    static bool HasReader
    {
        get
        {
            if (OperatingSystem.IsWindows()) return GetConsoleWindow() != 0;
            // A desktop gives its own log, or nothing.
            return File.ResolveLinkTarget("/proc/self/fd/2", returnFinalTarget: false)?.Name is { } target
                && (target.StartsWith("pipe:", StringComparison.Ordinal) || !Console.IsErrorRedirected);
        }
    }

    public static void Tell(string text)
    {
        Console.Error.WriteLine(text);
        Show(text);
    }

    /// <summary>For what the terminal has already.</summary>
    public static void Show(string text)
    {
        if (HasReader) return;
        if (OperatingSystem.IsWindows()) _ = MessageBoxW(0, text, Title, IsError | ComesToFront);
        else if (Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }) Array.Exists(boxes, box => Show(box.Program, [.. box.Arguments, text]));
    }

    static bool Show(string program, string[] arguments)
    {
        try
        {
            // It stays when this program ends.
            using var box = Process.Start(program, arguments);
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    [LibraryImport("kernel32")]
    private static partial nint GetConsoleWindow();

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
