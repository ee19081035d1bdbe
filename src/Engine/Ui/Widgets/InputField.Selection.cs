using System.Numerics;

namespace Tavrin.Engine;

/// <summary>What is selected lies between the caret and its anchor, and goes to and from the clipboard.</summary>
public partial class InputField
{
    static readonly Color selectionColor = new(0.35f, 0.6f, 1, 0.45f);

    readonly List<Image> marks = [];
    int anchor;
    (int First, int End) marked;
    double clickedAt = double.NegativeInfinity;

    static bool IsShiftDown => Input.IsDown(EKey.LeftShift) || Input.IsDown(EKey.RightShift);

    static bool IsControlDown => Input.IsDown(EKey.LeftControl) || Input.IsDown(EKey.RightControl);

    (int First, int End) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    /// <summary>Sets the caret; a second click takes the word.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        Focus();
        // The end of a drag.
        if (!IsFocused || e.IsDragging) return;
        MoveCaret(IndexAt(e.Position, e), IsShiftDown);
        if (Time.Real - clickedAt < LastClick.DoubleClickSeconds) (anchor, caret) = (WordBefore(caret), WordAfter(caret));
        clickedAt = Time.Real;
    }

    public void OnBeginDrag(PointerEvent e)
    {
        Focus();
        MoveCaret(IndexAt(e.PressPosition, e), extends: false);
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsFocused) MoveCaret(IndexAt(e.Position, e), extends: true);
    }

    /// <summary>What is typed next takes the place of all.</summary>
    public void SelectAll()
    {
        Focus();
        (anchor, caret) = (0, Text.Length);
    }

    int IndexAt(Vector2 screen, PointerEvent e) =>
        Label.IsAlive() && Label.Rect.ScreenToLocal(screen, out var at, e.Camera) ? Math.Min(Label.GetIndex(at), Text.Length) : caret;

    void MoveCaret(int to, bool extends)
    {
        focusedAt = Time.Real;
        caret = to;
        if (!extends) anchor = to;
    }

    /// <returns>Ctrl is held, so that this frame's letters are no text.</returns>
    bool ReadShortcuts()
    {
        // Right Alt comes with Ctrl on some keyboards, and types letters.
        if (!IsControlDown || Input.IsDown(EKey.RightAlt)) return false;
        if (Input.WasPressed(EKey.A)) SelectAll();
        if (Input.WasPressed(EKey.C) || Input.WasPressed(EKey.X)) CopySelected();
        if (Input.WasPressed(EKey.X)) Replace("");
        if (Input.WasPressed(EKey.V)) Replace(Device.Clipboard.ReplaceLineEndings(" "));
        return true;
    }

    void CopySelected()
    {
        var (first, end) = Selection;
        if (first < end) Device.Clipboard = Text[first..end];
    }

    /// <summary>One character back, or with Ctrl one word. Characters outside the basic plane are two of a string's.</summary>
    int Before(int index) => IsControlDown ? WordBefore(index) : index > 1 && char.IsLowSurrogate(Text[index - 1]) ? index - 2 : Math.Max(0, index - 1);

    int After(int index) => IsControlDown ? WordAfter(index) : index + 1 < Text.Length && char.IsHighSurrogate(Text[index]) ? index + 2 : Math.Min(Text.Length, index + 1);

    int WordBefore(int index)
    {
        while (index > 0 && char.IsWhiteSpace(Text[index - 1])) index--;
        while (index > 0 && !char.IsWhiteSpace(Text[index - 1])) index--;
        return index;
    }

    int WordAfter(int index)
    {
        while (index < Text.Length && !char.IsWhiteSpace(Text[index])) index++;
        while (index < Text.Length && char.IsWhiteSpace(Text[index])) index++;
        return index;
    }

    /// <summary>A coloured bar over each selected line.</summary>
    void ShowSelection()
    {
        if (marked == Selection || !Label.IsAlive()) return;
        marked = Selection;
        foreach (var mark in marks) mark.SceneObject.Active = false;
        var (lines, row) = (0, Vector2.Zero);
        for (var i = marked.First; i <= marked.End && marked.First < marked.End; i++)
        {
            var (foot, height) = Label.GetCaret(i);
            if (lines == 0 || foot.Y != row.Y)
            {
                if (lines > 0) Widen(marks[lines - 1], Label.Rect.Area.Max.X - row.X);
                row = foot;
                if (lines == marks.Count) marks.Add(NewMark());
                var mark = marks[lines++];
                mark.SceneObject.Active = true;
                mark.Rect.AnchoredPosition = foot - Label.Rect.Area.Center;
                mark.Rect.Height = height;
            }
            Widen(marks[lines - 1], foot.X - row.X);
        }

        static void Widen(Image mark, float width) => mark.Rect.Width = width;
    }

    Image NewMark()
    {
        var mark = new SceneObject("selection", Label!.SceneObject).Add<Image>();
        mark.TakesHits = false;
        mark.Color = selectionColor;
        mark.Rect.Pivot = Vector2.Zero;
        return mark;
    }
}
