using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

sealed unsafe partial class X11Manners : WindowManners
{
    const uint CoreKeyboard = 0x100;
    /// <summary>The screen counts the same codes from here.</summary>
    const int FirstKeyCode = 8;
    const int KeyCodes = 64;
    const int FirstWaiting = 0xFE50;

    /// <summary>Accents that wait for a letter: grave, acute, circumflex, tilde, macron, breve, dot, diaeresis.</summary>
    const string Waiting = "`´^~¯˘˙¨";

    readonly char[] letters = new char[KeyCodes];

    /// <summary>By a connection of its own, which does not know the keyboard from before.</summary>
    public override void ReadKeyboard()
    {
        var display = XOpenDisplay(0);
        if (display == 0) return;
        var state = stackalloc byte[64];
        XkbGetState(display, CoreKeyboard, state);
        for (var code = 0; code < KeyCodes; code++) letters[code] = ToLetter((int)XkbKeycodeToKeysym(display, (byte)(code + FirstKeyCode), state[0], 0));
        _ = XCloseDisplay(display);
    }

    protected override char Letter(int scanCode) => letters[scanCode];

    static char ToLetter(int symbol) => symbol switch
    {
        < 0x100 => (char)symbol,
        >= FirstWaiting when symbol - FirstWaiting < Waiting.Length => Waiting[symbol - FirstWaiting],
        _ => '\0',
    };

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XkbGetState(nint display, uint device, byte* state);

    [LibraryImport("libX11.so.6")]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte keyCode, int group, int level);
}
