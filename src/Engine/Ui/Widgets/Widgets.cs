/*
 * Builds small trees of scene objects for panels, buttons, toggles, sliders, input fields, scroll
 * views and dropdowns, and returns the component that the caller works with. New makes an object
 * with a rect, Plain puts a coloured image on it, and Inside lays a label over it; Stick and
 * Stretch then place the parts by their anchors. A control is added once its parts exist, and the
 * parts are then assigned to it. Sizes are given before anchors are changed, so the order of these
 * steps matters.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Makes finished widgets in the game's look, for panels that are written in code.</summary>
public static class Widgets
{
    static readonly Vector2 lineSize = new(320, 64);

    /// <summary>A canvas that fills the window.</summary>
    public static SceneObject NewCanvas(string name = "Canvas")
    {
        var o = new SceneObject(name) { Layer = ELayer.UI };
        o.Add<UiRect>();
        o.Add<Canvas>();
        return o;
    }

    public static Image Panel(SceneObject parent, Vector2 size) => Plain("panel", parent, size, UiLook.Panel);

    /// <summary>A text that takes no pointers.</summary>
    public static Text Label(SceneObject parent, string text, float fontSize = 28)
    {
        var label = New("label", parent, lineSize).Add<Text>();
        label.Value = text;
        label.FontSize = fontSize;
        label.Align = EAlign.Left;
        label.TakesHits = false;
        return label;
    }

    public static Button Button(SceneObject parent, string text, Action? clicked = null)
    {
        var face = Plain("button", parent, lineSize, UiLook.Accent);
        // The label takes no hits, so a press on the text reaches the face, which carries the
        // Button.
        var label = Inside(face.SceneObject, text, 0);
        label.Align = EAlign.Center;
        label.Color = UiLook.Dark;
        label.IsBold = true;
        var button = face.SceneObject.Add<Button>();
        if (clicked != null) button.Clicked.Add(clicked);
        return button;
    }

    public static Toggle Toggle(SceneObject parent, string text, bool isOn = false)
    {
        var o = New("toggle", parent, lineSize);
        // The whole line can be pressed.
        o.Add<Image>().Color = Color.Clear;
        var box = Plain("box", o, new(40), UiLook.Dark);
        Stick(box.Rect, new(0, 0.5f), new(28, 0));
        var mark = Plain("mark", box.SceneObject, new(24), UiLook.Accent);
        box.TakesHits = false;
        mark.TakesHits = false;
        mark.Corner = 4;
        // Shifts the label as a whole to the right of the box; it keeps the width of the line.
        Inside(o, text, 0).Rect.AnchoredPosition += new Vector2(60, 0);
        var toggle = o.Add<Toggle>();
        toggle.Face = box;
        toggle.Mark = mark;
        // With isOn false this changes nothing and returns at once; assigning Mark above has
        // already hidden the mark.
        toggle.IsOn = isOn;
        return toggle;
    }

    public static Slider Slider(SceneObject parent, float min = 0, float max = 1, float value = 0)
    {
        var o = New("slider", parent, lineSize);
        o.Add<Image>().Color = Color.Clear;
        var track = Plain("track", o, Vector2.Zero, UiLook.Dark);
        Stretch(track.Rect, 12);
        var bar = Plain("bar", track.SceneObject, Vector2.Zero, UiLook.Accent);
        // Filling sets the bar across the track as well as along it. The slider later moves only
        // the anchors on its own axis, so the height set here stays.
        bar.Rect.Fill();
        var handle = Plain("handle", track.SceneObject, new(28, 40), Color.White);
        // Only the 0.5 in Y lasts: the slider overwrites the X of both anchors with the value's
        // part of the way.
        Stick(handle.Rect, new(0, 0.5f), Vector2.Zero);
        // Track, bar and handle let the pointer through to the clear image, which lies on the same
        // object as the Slider and covers the whole line.
        track.TakesHits = false;
        bar.TakesHits = false;
        handle.TakesHits = false;
        track.Corner = bar.Corner = 6;
        var slider = o.Add<Slider>();
        slider.Face = handle;
        slider.Bar = bar.Rect;
        slider.Handle = handle.Rect;
        // Both ends come before the value. Set first, a value of 15 for a range of 10 to 20 could
        // be clamped to the default end of 1, and then be raised to 10 by the new Min.
        slider.Min = min;
        slider.Max = max;
        slider.Value = value;
        return slider;
    }

    public static InputField InputField(SceneObject parent, string placeholder = "")
    {
        var face = Plain("input", parent, lineSize, UiLook.Dark);
        face.SceneObject.Add<RectMask>();
        var hint = Inside(face.SceneObject, placeholder, 16);
        hint.Color = Color.White with { A = 0.4f };
        // Has the same margin as the hint, so that typed text begins where the placeholder did.
        var label = Inside(face.SceneObject, "", 16);
        label.Wraps = false;
        var field = face.SceneObject.Add<InputField>();
        field.Label = label;
        field.Placeholder = hint;
        return field;
    }

    /// <summary>A view onto a content that hangs at its top, as wide as the view and grows downward.</summary>
    public static ScrollView ScrollView(SceneObject parent, Vector2 size)
    {
        var face = Plain("scroll", parent, size, UiLook.Panel);
        face.SceneObject.Add<RectMask>();
        var content = New("content", face.SceneObject, Vector2.Zero).Rect!;
        content.AnchorMin = new(0, 1);
        content.AnchorMax = new(1, 1);
        content.Pivot = new(0.5f, 1);
        // With the anchors at 0 and 1 in X, a width delta of 0 means exactly the view's width. The
        // height starts at 0, and because the pivot is at the top, any height it gains goes
        // downward.
        content.SizeDelta = Vector2.Zero;
        var scroll = face.SceneObject.Add<ScrollView>();
        scroll.Content = content;
        scroll.Horizontal = false;
        return scroll;
    }

    public static Dropdown Dropdown(SceneObject parent, params IEnumerable<string> options)
    {
        const float rowHeight = 52;
        var face = Plain("dropdown", parent, lineSize, UiLook.Dark);
        var caption = Inside(face.SceneObject, "", 16);
        var arrow = New("arrow", face.SceneObject, new(22)).Add<Polygon>();
        arrow.Sides = 3;
        arrow.Color = UiLook.Accent;
        arrow.TakesHits = false;
        Stick(arrow.Rect, new(1, 0.5f), new(-28, 0));
        arrow.Rect.LocalEuler = new(0, 0, 180);

        var list = Plain("list", face.SceneObject, new(0, rowHeight), UiLook.Dark);
        // The anchors lie on the lower edge of the face and the pivot on the list's own top, so
        // the list hangs below the face with a gap of 4.
        list.Rect.AnchorMin = Vector2.Zero;
        list.Rect.AnchorMax = new(1, 0);
        list.Rect.Pivot = new(0.5f, 1);
        list.Rect.AnchoredPosition = new(0, -4);
        var column = list.SceneObject.Add<VerticalLayout>();
        column.ControlsWidth = true;
        column.ExpandsWidth = true;
        // The height follows from the rows in the column, so the rowHeight given to the list above
        // is only a start.
        list.SceneObject.Add<ContentSizeFitter>().Vertical = EFit.Preferred;
        // The dropdown is handed the list but not this row, which it can reach only as a child of
        // the list.
        var rowFace = Plain("row", list.SceneObject, new(0, rowHeight), UiLook.Dark);
        // 36 high in a row of 52, which makes it a narrow bar at the left edge.
        var mark = Plain("mark", rowFace.SceneObject, new(8, rowHeight - 16), UiLook.Accent);
        Stick(mark.Rect, new(0, 0.5f), new(8, 0));
        mark.TakesHits = false;
        mark.Corner = 0;
        var row = rowFace.SceneObject.Add<DropdownRow>();
        row.Label = Inside(rowFace.SceneObject, "", 24);
        row.Toggle = rowFace.SceneObject.Add<Toggle>();
        row.Toggle.Mark = mark;
        // The list is closed until something activates it.
        list.SceneObject.Active = false;

        var dropdown = face.SceneObject.Add<Dropdown>();
        dropdown.Caption = caption;
        dropdown.List = list.SceneObject;
        dropdown.AddOptions(options);
        return dropdown;
    }

    /// <summary>
    /// Uses the rect that the object already has, and adds one only if there is none.
    /// </summary>
    static SceneObject New(string name, SceneObject parent, Vector2 size)
    {
        var o = new SceneObject(name, parent);
        (o.Rect ?? o.Add<UiRect>()).Size = size;
        return o;
    }

    /// <summary>
    /// The corner is the common one of the look; callers that want another set it afterwards, as
    /// the marks do.
    /// </summary>
    static Image Plain(string name, SceneObject parent, Vector2 size, Color color)
    {
        var image = New(name, parent, size).Add<Image>();
        image.Color = color;
        image.Corner = UiLook.Corner;
        return image;
    }

    /// <summary>A text over the whole of a widget.</summary>
    static Text Inside(SceneObject parent, string text, float margin)
    {
        var label = Label(parent, text);
        // A margin of 16 gives a width delta of -32, so on a line of 320 the text has 288.
        label.Rect.Fill(margin);
        // The margin is for the sides: a line needs all of the height.
        label.Rect.SizeDelta = new(-2 * margin, 0);
        return label;
    }

    /// <summary>
    /// Both anchors on one point keep the size independent of the parent, and the position counts
    /// from that point: (1, 0.5) with -28 lies 28 inward from the right edge.
    /// </summary>
    static void Stick(UiRect rect, Vector2 anchor, Vector2 at)
    {
        rect.AnchorMin = anchor;
        rect.AnchorMax = anchor;
        rect.AnchoredPosition = at;
    }

    /// <summary>From one side to the other, at half height.</summary>
    static void Stretch(UiRect rect, float height)
    {
        rect.AnchorMin = new(0, 0.5f);
        rect.AnchorMax = new(1, 0.5f);
        // 28 is also the width of the slider's handle. On a line of 320 the track is 292 wide,
        // which, with centred pivots, leaves 14 at each side for half a handle at either end.
        rect.SizeDelta = new(-28, height);
        rect.AnchoredPosition = Vector2.Zero;
    }
}
