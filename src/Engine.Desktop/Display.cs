using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Asks whether there is a screen, since opening a window without one ends the process.</summary>
static partial class Display
{
    public static bool IsPresent()
    {
        if (!OperatingSystem.IsLinux()) return true;
        try
        {
            var display = XOpenDisplay(0);
            if (display == 0) return false;
            XCloseDisplay(display);
            return true;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
