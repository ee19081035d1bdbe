using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Windows keeps in mind whether a button has been pressed since one last asked.</summary>
sealed partial class WindowsButtons : IMissedClicks
{
    const short WasPressed = 1;
    const int AreSwapped = 23;

    readonly bool[] isBegun = new bool[3];

    public void Read() { }

    public bool Take(EKey button, bool wasDown, bool isDown)
    {
        var index = button - EKey.MouseLeft;
        // This counts the buttons of the mouse itself, from 1: left, right, middle.
        var physical = index < 2 && GetSystemMetrics(AreSwapped) != 0 ? 1 - index : index;
        var state = GetAsyncKeyState(physical switch { 0 => 1, 1 => 2, _ => 4 });
        isBegun[index] = wasDown == isDown && (isBegun[index] || (state & WasPressed) != 0);
        // What it does now, the window will still show.
        if (!isBegun[index] || state < 0 != isDown) return false;
        isBegun[index] = false;
        return true;
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int which);
}
