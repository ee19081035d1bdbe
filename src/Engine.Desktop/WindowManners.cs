using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>What a player expects of a window on his system, and its library does not do.</summary>
abstract class WindowManners
{
    /// <summary>The keys of an American keyboard as its scan codes count them, from 2 on.</summary>
    const string Places = "1234567890-=\0\0QWERTYUIOP[]\0\0ASDFGHJKL;'`\0\\ZXCVBNM,./";

    public static WindowManners OfSystem() => OperatingSystem.IsWindows() ? new WindowsManners() : new X11Manners();

    /// <summary>Fills the monitor, or leaves it. The library would keep the window above all others, also after Alt+Tab.</summary>
    public static void SwitchFullScreen()
    {
        Raylib.ToggleBorderlessWindowed();
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    /// <summary>An input method takes letters for itself. It may do so only while the player writes.</summary>
    public virtual void LetWrite(bool isWriting) { }

    /// <summary>Call it when the window gets the focus: the player may have chosen another keyboard meanwhile.</summary>
    public virtual void ReadKeyboard() { }

    /// <summary>What is printed on the key at the place of this one.</summary>
    public char LetterAt(EKey place)
    {
        var index = Places.IndexOf((char)place);
        // All keyboards have digits there, some above other characters.
        if (index < 0 || char.IsAsciiDigit((char)place)) return (char)place;
        var letter = char.ToUpperInvariant(Letter(index + 2));
        // Who writes in other letters has the American ones on his keys too.
        return letter is > ' ' and < 'Ā' && !char.IsControl(letter) ? letter : (char)place;
    }

    /// <summary>0 for a key that writes nothing.</summary>
    protected abstract char Letter(int scanCode);
}
