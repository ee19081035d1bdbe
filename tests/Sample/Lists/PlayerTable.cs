/*
 * Builds a scrolling table of made-up players and moves it up and down. Build lays out the scroll
 * view and a row, adds this component and calls Show at once, because OnFrame needs the list and
 * the length that Show sets.
 */
using System.Globalization;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Sample.Lists;

/// <summary>A table of many players that scrolls by itself until somebody drags it.</summary>
sealed class PlayerTable : Component
{
    static readonly string[] names = ["Ash", "Birch", "Clover", "Dune", "Ember", "Flint", "Grove", "Heath", "Isle", "Juniper", "石", "林", "风"];

    /// <summary>Canvas units a second.</summary>
    public float Speed = 600;

    CScrollView<PlayerRecord, int, PlayerRow> list = null!;
    ScrollView scroll = null!;
    float start, length;
    bool isPulled;

    /// <summary>Adds the table at the right edge of a canvas.</summary>
    public static PlayerTable Build(SceneObject canvas, int records)
    {
        var scroll = Widgets.ScrollView(canvas, new(640, 900));
        var view = scroll.SceneObject.Rect!;
        (view.AnchorMin, view.AnchorMax, view.Pivot, view.AnchoredPosition) = (new(1, 0.5f), new(1, 0.5f), new(1, 0.5f), new(-60, 0));
        scroll.Viewport = view;
        var grid = scroll.Content!.SceneObject.Add<GridLayout>();
        (grid.CellSize, grid.Spacing) = (new(600, 64), new(0, 6));
        grid.PaddingLeft = grid.PaddingTop = grid.PaddingBottom = 20;

        var row = new SceneObject("row", scroll.Content.SceneObject);
        row.Rect!.Size = grid.CellSize;
        row.Add<Image>().Corner = UiLook.Corner;
        row.Add<Button>();
        // PlayerRow.Init looks the texts up by these names, so both must change together.
        Write(row, "place", -220, 120, EAlign.Left);
        Write(row, "name", 0, 280, EAlign.Left);
        Write(row, "score", 200, 160, EAlign.Right);

        var table = scroll.SceneObject.Add<PlayerTable>();
        table.Show(scroll, records);
        return table;
    }

    protected override void OnFrame()
    {
        // Any movement of the scroll view counts as a pull, and it is never forgotten.
        isPulled |= scroll.Velocity != Vector2.Zero;
        if (isPulled) return;
        // Goes there and back. With a length of 1000 and a speed of 600, second 1 gives 600, and
        // second 2.5 gives 1500, which is folded back to 500.
        var way = (float)Time.Now * Speed % (2 * length);
        list.SetPosition(start + (way < length ? way : 2 * length - way));
    }

    void Show(ScrollView scroll, int records)
    {
        this.scroll = scroll;
        list = new(this, scroll, 0);
        // Player 1 is "Heath 37" with a score of 1,999,827. Scores would fall below zero after
        // 11,560 records.
        list.AddArray([.. Enumerable.Range(1, records).Select(static i =>
            new PlayerRecord(Format(i), names[i * 7 % names.Length] + " " + Format(i * 37 % 1000), Format(2_000_000 - i * 173)))]);
        start = list.GetPosition();
        // At least 1, or the remainder in OnFrame would divide by zero when the content just fits.
        length = MathF.Max(1, scroll.Content!.Height - scroll.SceneObject.Rect!.Height);
    }

    static string Format(int number) => number.ToString("N0", CultureInfo.InvariantCulture);

    static void Write(SceneObject row, string name, float at, float width, EAlign align)
    {
        var text = Widgets.Label(row, "", 28);
        text.SceneObject.Name = name;
        (text.Align, text.Wraps, text.Rect.SizeDelta, text.Rect.AnchoredPosition) = (align, false, new(width, 40), new(at, 0));
    }
}
