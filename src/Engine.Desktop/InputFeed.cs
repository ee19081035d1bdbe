using System.Numerics;
using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>Carries keys, mouse and typed text from the window to <see cref="Input"/>.</summary>
sealed class InputFeed
{
    const int SettlingFrames = 2;

    static readonly EKey[] keys = [.. Enum.GetValues<EKey>().Where(static k => k is > EKey.None and < EKey.MouseLeft)];
    static readonly (MouseButton Button, EKey Key)[] buttons =
        [(MouseButton.Left, EKey.MouseLeft), (MouseButton.Right, EKey.MouseRight), (MouseButton.Middle, EKey.MouseMiddle)];

    readonly bool[] isDown = new bool[(int)EKey.MouseMiddle + 1];
    readonly char[] typed = new char[64];
    readonly List<int> pressed = [];
    readonly IMissedClicks? missedClicks = OperatingSystem.IsWindows() ? new WindowsButtons() : RawButtons.Open();
    bool isCaptured;
    /// <summary>Capturing, freeing and a new size put the pointer in the middle of the window, which is no movement of the hand.</summary>
    int unsettledFrames;
    (int Width, int Height) windowSize;

    /// <summary>Reads what has happened since the last frame.</summary>
    public void Update()
    {
        CaptureMouse();
        FeedPressedKeys();
        foreach (var key in keys) Feed(key, IsDown(key));
        FeedButtons();
        FeedMouse();
    }

    /// <summary>
    /// In their order, with what they have typed, since Enter changes what the next ones mean. A key that went down and up,
    /// or up and down again, within one frame is only in this queue.
    /// </summary>
    void FeedPressedKeys()
    {
        var text = ReadText();
        pressed.Clear();
        while (Raylib.GetKeyPressed() is > 0 and var code)
            if (code < (int)EKey.MouseLeft) pressed.Add(code == (int)KeyboardKey.KpEnter ? (int)EKey.Enter : code);

        var enter = pressed.IndexOf((int)EKey.Enter);
        var lettersAfterEnter = enter < 0 ? 0 : Math.Min(text.Length, pressed.Skip(enter).Count(static code => code < (int)EKey.Escape));
        Input.FeedText(text[..^lettersAfterEnter]);
        foreach (var code in pressed)
        {
            if (!Enum.IsDefined((EKey)code)) continue;
            Feed((EKey)code, false);
            Feed((EKey)code, true);
            Feed((EKey)code, IsDown((EKey)code));
        }
        Input.FeedText(text[^lettersAfterEnter..]);
    }

    /// <summary>A large keyboard has a second Enter beside its digits.</summary>
    static bool IsDown(EKey key) => Raylib.IsKeyDown((KeyboardKey)key) || (key == EKey.Enter && Raylib.IsKeyDown(KeyboardKey.KpEnter));

    void Feed(EKey key, bool now)
    {
        if (isDown[(int)key] == now) return;
        isDown[(int)key] = now;
        Input.FeedKey(key, now);
    }

    void FeedButtons()
    {
        missedClicks?.Read();
        var isOurs = Application.IsFocused && (isCaptured || Raylib.IsCursorOnScreen());
        foreach (var (button, key) in buttons)
        {
            bool isDownNow = Raylib.IsMouseButtonDown(button);
            if (missedClicks?.Take(key, isDown[(int)key], isDownNow) == true && isOurs)
            {
                Feed(key, !isDownNow);
                if (key == EKey.MouseLeft) FeedPointer(!isDownNow);
            }
            Feed(key, isDownNow);
        }
    }

    string ReadText()
    {
        var count = 0;
        while (Raylib.GetCharPressed() is > 0 and var character)
            if (character < 0x10000 && count < typed.Length) typed[count++] = (char)character;
        return new string(typed, 0, count);
    }

    void FeedMouse()
    {
        var wheel = Raylib.GetMouseWheelMove();
        if (wheel != 0) Input.FeedScroll(wheel);
        if (windowSize != (Screen.Width, Screen.Height)) unsettledFrames = SettlingFrames;
        windowSize = (Screen.Width, Screen.Height);
        var delta = Raylib.GetMouseDelta();
        if (unsettledFrames > 0) unsettledFrames--;
        else if (delta != Vector2.Zero) Input.FeedLook(delta with { Y = -delta.Y });
        FeedPointer(Raylib.IsMouseButtonDown(MouseButton.Left));
    }

    void FeedPointer(bool isDown)
    {
        if (isCaptured) return;
        var position = Raylib.GetMousePosition();
        Input.FeedPointer(Pointer.Mouse, new Vector2(position.X, Screen.Height - position.Y), isDown);
    }

    void CaptureMouse()
    {
        var wanted = Input.IsMouseCaptured && Application.IsFocused;
        if (wanted == isCaptured) return;
        isCaptured = wanted;
        unsettledFrames = SettlingFrames;
        if (wanted) Raylib.DisableCursor();
        else Raylib.EnableCursor();
    }
}
