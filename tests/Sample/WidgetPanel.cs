/*
 * Builds a scrolling column of widgets at the right edge of the canvas and ties each to something
 * visible: the figure, the sun, the drawing quality, the sign or the speed of time. The
 * constructor does all the work and needs a walker with a figure and a main light. Afterwards only
 * IsOpen is used, to show or hide the whole panel.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>A list of every widget. Each does something that one sees.</summary>
sealed class WidgetPanel
{
    const float Width = 620;

    readonly SceneObject panel, list;

    public WidgetPanel(SceneObject canvas, Walker walker, Text sign)
    {
        panel = Widgets.Panel(canvas, new(Width, -180)).SceneObject;
        var rect = panel.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(1, 0), Vector2.One, new(1, 0.5f));
        (rect.AnchoredPosition, rect.SizeDelta) = (new(-40, 30), new(Width, -180));
        var scroll = Widgets.ScrollView(panel, Vector2.Zero);
        scroll.Get<Image>()!.Color = Color.Clear;
        scroll.Get<UiRect>()!.Fill(8);
        list = scroll.Content!.SceneObject;
        var column = list.Add<VerticalLayout>();
        (column.ControlsWidth, column.ExpandsWidth, column.Spacing) = (true, true, 14);
        column.PaddingLeft = column.PaddingRight = column.PaddingTop = column.PaddingBottom = 18;
        // The content grows with its widgets, so there is something to scroll.
        list.Add<ContentSizeFitter>().Vertical = EFit.Preferred;

        Title("Widgets 控件");
        Note("Text can be <b>bold</b>, <size=36>large</size> or <color=#4DA3FF>blue</color>, and it wraps where the panel ends. 中文也可以。");
        Widgets.Button(list, "Greet", walker.Figure.Greet);
        Widgets.Toggle(list, "Another greeting").Changed.Add(_ => walker.Figure.SwapGreeting());

        var sun = Light.Main!.Transform;
        Note("Slider: the sun");
        // The slider begins at the sun's present height and changes only X, so the sun keeps its
        // direction.
        Widgets.Slider(list, 10, 80, sun.Euler.X).Changed.Add(height => sun.Euler = sun.Euler with { X = height });

        Note("Drop-down: how finely it is drawn");
        var quality = Widgets.Dropdown(list, "Fast", "Fair", "Fine", "Finest");
        // Set before the handler is added, so that showing the present level doesn't select it
        // again.
        quality.Value = Quality.Level;
        quality.Changed.Add(Quality.Select);

        Note("Input field: what the sign says");
        var field = Widgets.InputField(list, "Supplies");
        field.MaxLength = 10;
        // An empty field brings the first text back, so the sign is never blank.
        field.Changed.Add(text => sign.Value = text == "" ? "Supplies" : text);

        Note("Toggles in a group: one of them is on");
        var group = list.Add<ToggleGroup>();
        foreach (var (name, scale) in ((string, float)[])[("Normal speed", 1), ("Slow motion", 0.25f)])
        {
            var toggle = Widgets.Toggle(list, name, scale == 1);
            toggle.Group = group;
            // Only the toggle that goes on sets the speed. The one that goes off writes the
            // present value back, so it doesn't matter which of the two is told first.
            toggle.Changed.Add(isOn => Time.Scale = isOn ? scale : Time.Scale);
        }

        Note("Images that fill, polygons, and a model with its own depth");
        Shapes();
        // Hidden only after everything is built; it opens through IsOpen.
        panel.Active = false;
    }

    public bool IsOpen
    {
        get => panel.Active;
        set => panel.Active = value;
    }

    void Title(string text) => Widgets.Label(list, text, 40).IsBold = true;

    void Note(string text) => Widgets.Label(list, text, 26).Color = Color.White.WithAlpha(0.8f);

    void Shapes()
    {
        var row = new SceneObject("shapes", list);
        row.Add<LayoutElement>().PreferredHeight = 130;
        row.Rect!.Size = new(0, 130);
        var grid = row.Add<GridLayout>();
        (grid.CellSize, grid.Spacing, grid.Columns) = (new(120), new(20), 4);
        foreach (var kind in (EFill[])[EFill.Clockwise, EFill.FromBottom])
        {
            var image = Widgets.Panel(row, default);
            (image.Color, image.FillKind, image.Corner) = (kind == EFill.Clockwise ? UiLook.Friend : UiLook.Foe, kind, 0);
            image.Add<Filling>();
        }
        // Ten corners, by turns at distance 1 and 0.45, make a star with five points.
        var star = new SceneObject("star", row).Add<Polygon>();
        (star.Sides, star.Color, star.Distances) = (10, UiLook.Accent, [1, 0.45f, 1, 0.45f, 1, 0.45f, 1, 0.45f, 1, 0.45f]);
        // The grid places its direct children. The crate hangs in a cell of its own, so the layout
        // leaves its scale, turn and position alone.
        var crate = new SceneObject("crate", new SceneObject("cell", row));
        crate.Transform.LocalScale = new(76);
        crate.Transform.LocalEuler = new(-20, 30, 0);
        // The crate stands on its origin and is 76 high here, so moving it down by 40 brings it
        // about to the middle of the cell.
        crate.Transform.LocalPosition = new(0, -40, 0);
        crate.Add<MeshRenderer>().Mesh = Landscape.Crate();
        crate.Add<Turning>();
    }
}
