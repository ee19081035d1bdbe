using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tavrin.Engine.Desktop;

sealed unsafe partial class WindowsManners : WindowManners
{
    const uint ScanCodeToKey = 1, KeyToCharacter = 2, UsualContext = 0x10;

    /// <summary>A window begins with the input method's context.</summary>
    bool canWrite = true;

    public override void LetWrite(bool isWriting)
    {
        if (isWriting == canWrite) return;
        canWrite = isWriting;
        ImmAssociateContextEx((nint)Raylib.GetWindowHandle(), 0, isWriting ? UsualContext : 0);
    }

    // The highest bit says that the character waits for a letter to stand above.
    protected override char Letter(int scanCode) => (char)MapVirtualKeyW(MapVirtualKeyW((uint)scanCode, ScanCodeToKey), KeyToCharacter);

    [LibraryImport("imm32")]
    private static partial int ImmAssociateContextEx(nint window, nint context, uint flags);

    [LibraryImport("user32")]
    private static partial uint MapVirtualKeyW(uint code, uint mapping);
}
