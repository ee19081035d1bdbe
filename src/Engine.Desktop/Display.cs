using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Asks what there is to open a window on, since opening one in vain ends the process.</summary>
static partial class Display
{
    public const string OldOpenGl = "The window cannot be opened: the screen's OpenGL is too old. It needs version 3.3, which a newer driver for the graphics card may have.";

    /// <summary>Why no window can be opened, in one line; null when one can.</summary>
    public static string? FindProblem()
    {
        if (!OperatingSystem.IsLinux()) return null;
        try
        {
            var display = XOpenDisplay(0);
            if (display == 0) return "There is no screen to open a window on: is DISPLAY set?";
            // The connection stays: some screens start anew when the last one closes, and refuse the window meanwhile.
            var hasOpenGl = XQueryExtension(display, "GLX", out _, out _, out _) != 0;
            return hasOpenGl ? null : "The window cannot be opened: the screen has no OpenGL.";
        }
        catch (DllNotFoundException)
        {
            return "The window cannot be opened: libX11.so.6 is missing. On Debian and Ubuntu it is in the package libx11-6.";
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int opcode, out int firstEvent, out int firstError);
}
