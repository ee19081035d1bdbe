using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>Where OpenGL is too old, the window's library reports it, and then crashes in the attempt to go on without a window.</summary>
static unsafe partial class WindowErrors
{
    const string Report = "GLFW: Error: %i Description: %s";
    const int LongestText = 1000;

    /// <summary>OpenGL, its version or a format for its pictures is missing.</summary>
    static readonly string[] codes = ["65542", "65543", "65545"];

    /// <summary>From now on such an error ends the program with a word on why, until the library is told to be silent.</summary>
    public static void EndProgram()
    {
        Raylib.SetTraceLogCallback(&Listen);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Listen(int level, sbyte* format, sbyte* values)
    {
        if (new string(format) != Report) return;
        var text = stackalloc byte[LongestText];
        _ = OperatingSystem.IsWindows() ? PrintWindows(text, LongestText - 1, format, values) : Print(text, LongestText, format, values);
        var error = Marshal.PtrToStringUTF8((nint)text)!;
        if (!Array.Exists(codes, error.Contains)) return;
        StartNotice.Tell($"{Display.OldOpenGl} {error[(error.LastIndexOf("Description: ", StringComparison.Ordinal) + 13)..]}");
        Environment.Exit(1);
    }

    [LibraryImport("libc", EntryPoint = "vsnprintf")]
    private static partial int Print(byte* text, nuint size, sbyte* format, sbyte* values);

    [LibraryImport("msvcrt", EntryPoint = "_vsnprintf")]
    private static partial int PrintWindows(byte* text, nuint size, sbyte* format, sbyte* values);
}
