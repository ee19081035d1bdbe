using System.Numerics;
using System.Text;

namespace Tavrin.Engine;

/// <summary>A text that the player types. While one has the focus, the keys belong to it.</summary>
public sealed partial class InputField : Control, IPointerClick, IBeginDrag, IDrag
{
    const float RepeatAfter = 0.4f, RepeatEvery = 0.04f, Blink = 0.5f;

    static readonly EKey[] repeating = [EKey.Backspace, EKey.Delete, EKey.Left, EKey.Right];

    string before = "";
    int caret;
    UiRect? caretRect;
    double focusedAt, repeatAt;
    Vector2 home;

    static InputField() => Statics.OnReset(() => Focused = null);

    /// <summary>The field that gets the keys; null when they belong to the game.</summary>
    public static InputField? Focused { get; private set; }

    /// <summary>A field had the focus when the frame began, so this frame's keys are its own, also those that end the typing.</summary>
    public static bool WasTyping { get; internal set; }

    [Saved]
    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (MaxLength > 0 && value.Length > MaxLength) value = value[..MaxLength];
            if (field == value) return;
            field = value;
            (caret, anchor) = (Math.Min(caret, value.Length), Math.Min(anchor, value.Length));
            ShowText();
            Changed.Invoke(value);
        }
    } = "";

    /// <summary>Shows what was typed.</summary>
    [Saved] public Text? Label { get; set { field = value; ShowText(); } }
    /// <summary>Shown while the field is empty.</summary>
    [Saved] public Graphic? Placeholder { get; set { field = value; ShowText(); } }
    [Saved] public EInputKind Kind { get; set; }
    /// <summary>In characters; 0 for no limit.</summary>
    [Saved] public int MaxLength { get; set; }

    public Signal<string> Changed { get; } = new();
    /// <summary>The focus left, in whatever way.</summary>
    public Signal<string> Ended { get; } = new();
    /// <summary>The player pressed Enter.</summary>
    public Signal<string> Submitted { get; } = new();

    public bool IsFocused => Focused == this;

    public void Focus()
    {
        if (IsFocused || !IsUsable) return;
        Focused?.Unfocus();
        Focused = this;
        before = Text;
        caret = anchor = Text.Length;
        focusedAt = Time.Real;
    }

    public void Unfocus()
    {
        if (!IsFocused) return;
        Focused = null;
        if (caretRect.IsAlive()) caretRect.SceneObject.Active = false;
        anchor = caret;
        ShowSelection();
        if (Label.IsAlive()) Label.Rect.AnchoredPosition = home;
        Ended.Invoke(Text);
    }

    /// <summary>A press beside the field that has the focus takes it away.</summary>
    internal static void OnPressed(SceneObject? target)
    {
        if (Focused is { } field && (target == null || !target.Transform.IsBelow(field.Transform))) field.Unfocus();
    }

    protected internal override void ForgetListeners()
    {
        Changed.Clear();
        Ended.Clear();
        Submitted.Clear();
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        if (Label.IsAlive()) home = Label.Rect.AnchoredPosition;
        ShowText();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Unfocus();
    }

    /// <summary>What was typed counts, though the window is closed first.</summary>
    protected internal override void OnApplicationQuit() => Unfocus();

    protected internal override void OnFrame()
    {
        if (!IsFocused) return;
        if (!IsUsable)
        {
            Unfocus();
            return;
        }
        if (!ReadShortcuts()) TypeText(Input.Text);
        if (Input.WasPressed(EKey.Home)) MoveCaret(0, IsShiftDown);
        if (Input.WasPressed(EKey.End)) MoveCaret(Text.Length, IsShiftDown);
        foreach (var key in repeating)
            if (IsStruck(key)) Edit(key);
        ShowSelection();
        ShowCaret();

        if (Input.WasPressed(EKey.Escape))
        {
            Text = before;
            Unfocus();
        }
        else if (Input.WasPressed(EKey.Enter))
        {
            Submitted.Invoke(Text);
            Unfocus();
        }
    }

    /// <summary>Letter by letter, as whoever listens expects it of typing.</summary>
    void TypeText(string letters)
    {
        foreach (var letter in letters.EnumerateRunes())
            if (!Rune.IsControl(letter)) Replace(letter.ToString());
    }

    /// <summary>Puts what the field accepts of a text in the place of what is selected.</summary>
    void Replace(string with)
    {
        var (first, end) = Selection;
        var text = new StringBuilder(Text).Remove(first, end - first);
        foreach (var letter in with.EnumerateRunes())
        {
            if (MaxLength > 0 && text.Length + letter.Utf16SequenceLength > MaxLength) break;
            if (!Accepts(letter, text, first)) continue;
            text.Insert(first, letter.ToString());
            first += letter.Utf16SequenceLength;
        }
        // What is typed over goes only if something comes for it.
        if (first == Selection.First && with != "") return;
        caret = anchor = first;
        Text = text.ToString();
    }

    bool Accepts(Rune letter, StringBuilder text, int at) =>
        Kind == EInputKind.Integer ? (letter.IsAscii && Rune.IsDigit(letter)) || IsSign(letter, text, at) : !Rune.IsControl(letter);

    static bool IsSign(Rune letter, StringBuilder text, int at) => letter.Value == '-' && at == 0 && !(text.Length > 0 && text[0] == '-');

    /// <summary>Pressed in this frame, or held long enough to count again.</summary>
    bool IsStruck(EKey key)
    {
        if (Input.WasPressed(key))
        {
            repeatAt = Time.Real + RepeatAfter;
            return true;
        }
        if (!Input.IsDown(key) || Time.Real < repeatAt) return false;
        repeatAt = Time.Real + RepeatEvery;
        return true;
    }

    void Edit(EKey key)
    {
        focusedAt = Time.Real;
        var (first, end) = Selection;
        switch (key)
        {
            case EKey.Left:
                MoveCaret(first < end && !IsShiftDown ? first : Before(caret), IsShiftDown);
                break;
            case EKey.Right:
                MoveCaret(first < end && !IsShiftDown ? end : After(caret), IsShiftDown);
                break;
            default:
                if (first == end) anchor = key == EKey.Delete ? After(caret) : Before(caret);
                Replace("");
                break;
        }
    }

    void ShowText()
    {
        if (Placeholder.IsAlive()) Placeholder.Enabled = Text == "";
        if (!Label.IsAlive()) return;
        Label.HasTags = false;
        Label.Value = Text;
    }

    void ShowCaret()
    {
        if (!Label.IsAlive()) return;
        if (!caretRect.IsAlive())
        {
            var image = new SceneObject("caret", Label.SceneObject).Add<Image>();
            image.TakesHits = false;
            image.Color = Label.Color;
            caretRect = image.Rect;
            caretRect.Pivot = new(0.5f, 0);
        }
        var (foot, height) = Label.GetCaret(caret);
        caretRect.SceneObject.Active = (Time.Real - focusedAt) % (2 * Blink) < Blink;
        caretRect.Size = new(2, height);
        // Its anchors are the middle of the label.
        caretRect.AnchoredPosition = foot - Label.Rect.Area.Center;
        // A line longer than the field moves so that the caret stays in sight.
        var past = foot.X - Label.Rect.Area.Max.X;
        Label.Rect.AnchoredPosition = home - new Vector2(MathF.Max(0, past), 0);
    }
}
