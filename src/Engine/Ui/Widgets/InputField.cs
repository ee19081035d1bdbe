using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A line or more of text that the player types. While one has the focus, the keys belong to it.</summary>
public class InputField : Control, IPointerClick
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
            caret = Math.Min(caret, value.Length);
            ShowText();
            Changed.Invoke(value);
        }
    } = "";

    /// <summary>Shows what was typed.</summary>
    [Saved] public Text? Label { get; set { field = value; ShowText(); } }
    /// <summary>Shown while the field is empty.</summary>
    [Saved] public Graphic? Placeholder { get; set { field = value; ShowText(); } }
    [Saved] public EInputKind Kind { get; set { field = value; ShowText(); } }
    /// <summary>In characters; 0 for no limit.</summary>
    [Saved] public int MaxLength { get; set; }
    /// <summary>Enter begins a new line instead of ending the editing.</summary>
    [Saved] public bool IsMultiline { get; set; }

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
        caret = Text.Length;
        focusedAt = Time.Real;
    }

    public void Unfocus()
    {
        if (!IsFocused) return;
        Focused = null;
        if (caretRect.IsAlive()) caretRect.SceneObject.Active = false;
        if (Label.IsAlive()) Label.Rect.AnchoredPosition = home;
        Ended.Invoke(Text);
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        Focus();
        if (IsFocused && Label.IsAlive() && Label.Rect.ScreenToLocal(e.Position, out var at, e.Camera)) caret = Math.Min(Label.GetIndex(at), Text.Length);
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

    protected internal override void OnFrame()
    {
        if (!IsFocused) return;
        if (!IsUsable)
        {
            Unfocus();
            return;
        }
        foreach (var letter in Input.Text)
            if (Accepts(letter)) Insert(letter);
        if (Input.WasPressed(EKey.Home)) caret = 0;
        if (Input.WasPressed(EKey.End)) caret = Text.Length;
        foreach (var key in repeating)
            if (IsStruck(key)) Edit(key);
        ShowCaret();

        if (Input.WasPressed(EKey.Escape))
        {
            Text = before;
            Unfocus();
        }
        else if (Input.WasPressed(EKey.Enter))
        {
            if (IsMultiline)
            {
                Insert('\n');
                return;
            }
            Submitted.Invoke(Text);
            Unfocus();
        }
    }

    void Insert(char letter)
    {
        if (MaxLength > 0 && Text.Length >= MaxLength) return;
        caret++;
        Text = Text.Insert(caret - 1, letter.ToString());
    }

    bool Accepts(char letter) => Kind switch
    {
        EInputKind.Integer => char.IsAsciiDigit(letter) || (letter == '-' && caret == 0 && !Text.StartsWith('-')),
        EInputKind.Decimal => char.IsAsciiDigit(letter) || (letter == '-' && caret == 0 && !Text.StartsWith('-')) || (letter == '.' && !Text.Contains('.')),
        _ => !char.IsControl(letter),
    };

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
        // Characters outside the basic plane are two of a string's.
        var back = caret > 1 && char.IsLowSurrogate(Text[caret - 1]) ? 2 : Math.Min(1, caret);
        var ahead = caret + 1 < Text.Length && char.IsHighSurrogate(Text[caret]) ? 2 : Math.Min(1, Text.Length - caret);
        switch (key)
        {
            case EKey.Left: caret -= back; break;
            case EKey.Right: caret += ahead; break;
            case EKey.Delete: Text = Text.Remove(caret, ahead); break;
            case EKey.Backspace:
                caret -= back;
                Text = Text.Remove(caret, back);
                break;
        }
    }

    void ShowText()
    {
        if (Placeholder.IsAlive()) Placeholder.Enabled = Text == "";
        if (!Label.IsAlive()) return;
        Label.HasTags = false;
        Label.Value = Kind == EInputKind.Password ? new string('•', Text.Length) : Text;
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
        if (IsMultiline) return;
        // A line longer than the field moves so that the caret stays in sight.
        var past = foot.X - Label.Rect.Area.Max.X;
        Label.Rect.AnchoredPosition = home - new Vector2(MathF.Max(0, past), 0);
    }
}
