/*
 * Finds clicks that begin and end between two frames by listening to raw press and release events
 * of the X server. Open connects and subscribes, or gives null, and InputFeed then does without.
 * Once a frame, Read empties the event queue into one Clicks state per button; after it, Take
 * compares that state with what the window shows and reports a missed click once.
 */
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Listens to the button events of a Linux screen, on a connection of its own. They come for all windows.</summary>
sealed unsafe partial class RawButtons : IMissedClicks
{
    const int GenericEvent = 35, RawPress = 15, RawRelease = 16, AllMasterDevices = 1;
    // Places within an event and within its data, in bytes.
    const int EventSize = 192, KindOffset = 36, DataOffset = 48, ButtonOffset = 56;

    readonly nint display;
    /// <summary>
    /// Indexed by button - EKey.MouseLeft: left, right, middle.
    /// </summary>
    readonly Clicks[] clicks = new Clicks[3];

    RawButtons(nint display) => this.display = display;

    /// <summary>Null where the screen has no such events.</summary>
    public static RawButtons? Open()
    {
        try
        {
            var display = XOpenDisplay(0);
            int major = 2, minor = 2;
            if (display == 0 || XIQueryVersion(display, ref major, ref minor) != 0) return null;
            // Each kind of event is the bit of its own number, so 15 and 16 give 0x18000, which
            // fits the four bytes that the mask announces.
            var wanted = 1 << RawPress | 1 << RawRelease;
            var mask = new EventMask(AllMasterDevices, sizeof(int), (nint)(&wanted));
            _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
            return new RawButtons(display);
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    public void Read()
    {
        var e = stackalloc byte[EventSize];
        while (XPending(display) > 0)
        {
            _ = XNextEvent(display, e);
            if (*(int*)e != GenericEvent || XGetEventData(display, e) == 0) continue;
            // The screen counts left, middle, right from 1.
            var index = *(int*)(*(byte**)(e + DataOffset) + ButtonOffset) switch { 1 => 0, 3 => 1, 2 => 2, _ => -1 };
            if (index >= 0) clicks[index].Note(isPress: *(int*)(e + KindOffset) == RawPress);
            XFreeEventData(display, e);
        }
    }

    public bool Take(EKey button, bool wasDown, bool isDown)
    {
        ref var state = ref clicks[button - EKey.MouseLeft];
        // The window shows this change itself, so counting starts again from the new state.
        // Otherwise an ordinary press and its later release would pass for a missed click.
        if (wasDown != isDown) state = new() { IsShownDown = isDown };
        var isMissed = state.IsComplete;
        state.IsComplete = false;
        return isMissed;
    }

    struct Clicks
    {
        public bool IsShownDown;
        /// <summary>It has changed, which the window has not shown yet.</summary>
        public bool IsBegun;
        /// <summary>It has changed back as well.</summary>
        public bool IsComplete;

        public void Note(bool isPress)
        {
            // While the button is shown up, a press sets IsBegun, and the release, equal to
            // IsShownDown again, completes it. This must come before the next line, which clears
            // IsBegun.
            IsComplete |= IsBegun && isPress == IsShownDown;
            IsBegun = isPress != IsShownDown;
        }
    }

    readonly record struct EventMask(int Device, int Length, nint Bits);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, byte* e);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, byte* e);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, byte* e);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
