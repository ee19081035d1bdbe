using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>
/// Keys, pointers and typed text of the current frame. The window feeds it at the start of a frame, and so do
/// tests: what is fed between two frames counts for the next one.
/// </summary>
public static class Input
{
    static readonly HashSet<EKey> down = [];
    static readonly List<EKey> pressed = [];
    /// <summary>Keys and typed text, in their order.</summary>
    static readonly List<(EKey Key, bool Down, string Text)> fed = [];
    static readonly List<Pointer> pointers = [];
    static readonly List<(int Id, Vector2 Position, bool Down)> fedPointers = [];
    static float fedScroll;
    static Vector2 fedLook;
    /// <summary>How far a fine wheel is on its way to the next click, and when it last turned.</summary>
    static float scrollRest;
    static double lastScroll;

    static Input() => Statics.OnReset(Clear);

    /// <summary>The mouse, if there is one, and all fingers that touch or have just left.</summary>
    public static IReadOnlyList<Pointer> Pointers => pointers;

    /// <summary>Characters typed since the last frame.</summary>
    public static string Text { get; private set; } = "";

    /// <summary>Turns of the mouse wheel, away from the player is positive.</summary>
    public static float Scroll { get; private set; }

    /// <summary>The same for what goes on by one row or weapon: whole clicks of the wheel. A fine one turns by parts of them.</summary>
    public static int ScrollClicks { get; private set; }

    /// <summary>Movement of the mouse in pixels, y up, also while it is captured.</summary>
    public static Vector2 Look { get; private set; }

    /// <summary>The mouse is hidden and held in the window, so that it turns the view.</summary>
    public static bool IsMouseCaptured { get; set; }

    /// <summary>What is printed on a letter key of the player's keyboard. The window tells.</summary>
    public static Func<EKey, char>? KeyLetter { get; set; }

    /// <summary>When the player last touched anything, by <see cref="Time.Real"/>.</summary>
    public static double LastUsed { get; private set; }

    /// <summary>Keys are places, and bear the names of an American keyboard. On the player's own, another letter may be there.</summary>
    public static char LetterOf(EKey key) => KeyLetter?.Invoke(key) ?? (char)key;

    public static bool IsDown(EKey key) => down.Contains(key);

    /// <summary>What went down in this frame, in its order.</summary>
    public static ReadOnlySpan<EKey> PressedKeys => CollectionsMarshal.AsSpan(pressed);

    public static bool WasPressed(EKey key) => pressed.Contains(key);

    public static void FeedKey(EKey key, bool isDown) => fed.Add((key, isDown, ""));

    public static void FeedPointer(int id, Vector2 position, bool isDown) => fedPointers.Add((id, position, isDown));

    public static void FeedText(string text) => fed.Add((EKey.None, false, text));

    public static void FeedScroll(float turns) => fedScroll += turns;

    public static void FeedLook(Vector2 pixels) => fedLook += pixels;

    /// <summary>Takes over what was fed. Runs once a frame, before everything that reads input.</summary>
    internal static void Update()
    {
        pressed.Clear();
        TakeKeysAndText();
        (Scroll, fedScroll) = (fedScroll, 0);
        (Look, fedLook) = (fedLook, Vector2.Zero);
        CountClicks();

        for (var i = pointers.Count - 1; i >= 0; i--)
        {
            var pointer = pointers[i];
            if (pointer is { WasReleased: true, IsDown: false, Id: not Pointer.Mouse })
            {
                pointers.RemoveAt(i);
                continue;
            }
            pointer.Delta = Vector2.Zero;
            pointer.WasPressed = pointer.WasReleased = false;
            pointers[i] = pointer;
        }
        foreach (var (id, position, isDown) in fedPointers) Move(id, position, isDown);
        fedPointers.Clear();
        if (down.Count > 0 || pressed.Count > 0 || Text != "" || Scroll != 0 || Look != Vector2.Zero || AnyPointerMoved()) LastUsed = Time.Real;
    }

    /// <summary>Enter opens a field, and sends what is in it. What follows it is meant for that field or for none, and waits for the next frame.</summary>
    static void TakeKeysAndText()
    {
        Text = "";
        var count = fed.FindIndex(static each => each is { Key: EKey.Enter, Down: true }) is >= 0 and var enter ? enter + 1 : fed.Count;
        foreach (var (key, isDown, text) in fed.Take(count))
        {
            Text += text;
            if (key == EKey.None || !(isDown ? down.Add(key) : down.Remove(key))) continue;
            if (isDown) pressed.Add(key);
        }
        fed.RemoveRange(0, count);
    }

    static void CountClicks()
    {
        const double Pause = 0.5;
        ScrollClicks = 0;
        if (Scroll == 0) return;
        if (Time.Real - lastScroll > Pause || MathF.Sign(scrollRest) != MathF.Sign(Scroll)) scrollRest = 0;
        lastScroll = Time.Real;
        // Eight eighths of a click may add up to a little less.
        ScrollClicks = (int)(scrollRest + Scroll + MathF.CopySign(0.01f, Scroll));
        scrollRest += Scroll - ScrollClicks;
    }

    /// <summary>A mouse that moves is in <see cref="Look"/> too. Its pointer also jumps when a screen frees it, and nobody's hand has done that.</summary>
    static bool AnyPointerMoved()
    {
        foreach (var pointer in pointers)
            if (pointer.IsDown || (pointer.Id != Pointer.Mouse && pointer.Delta != Vector2.Zero)) return true;
        return false;
    }

    static void Move(int id, Vector2 position, bool isDown)
    {
        var index = pointers.Count - 1;
        while (index >= 0 && pointers[index].Id != id) index--;
        if (index < 0)
        {
            pointers.Add(new Pointer { Id = id, Position = position });
            index = pointers.Count - 1;
        }
        var pointer = pointers[index];
        pointer.Delta += position - pointer.Position;
        pointer.Position = position;
        pointer.WasPressed |= isDown && !pointer.IsDown;
        pointer.WasReleased |= !isDown && pointer.IsDown;
        pointer.IsDown = isDown;
        pointers[index] = pointer;
    }

    static void Clear()
    {
        down.Clear();
        pressed.Clear();
        fed.Clear();
        pointers.Clear();
        fedPointers.Clear();
        Text = "";
        Scroll = fedScroll = scrollRest = 0;
        (ScrollClicks, lastScroll) = (0, 0);
        Look = fedLook = Vector2.Zero;
        IsMouseCaptured = false;
        KeyLetter = null;
        LastUsed = 0;
    }
}
