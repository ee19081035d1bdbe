using System.Numerics;
using static Tavrin.Engine.Tests.UiWorld;

namespace Tavrin.Engine.Tests;

public class LayoutTests
{
    SceneObject canvas => field ??= NewCanvas();

    [Fact]
    public void A_row_shares_its_width()
    {
        var row = Box("row", canvas, default, new(400, 100)).SceneObject.Add<HorizontalLayout>();
        (row.Spacing, row.PaddingLeft, row.PaddingTop, row.ControlsWidth) = (10, 20, 5, true);
        var a = Item(row, 50, 40);
        var b = Item(row, 50, 60);
        var hidden = Item(row, 500, 60);
        hidden.SceneObject.Active = false;
        b.Get<LayoutElement>()!.FlexibleWidth = 1;
        GameWorld.RunFrames(1);
        Near(new(50, 40), a.Size);
        Near(new(320, 60), b.Size);
        Assert.Equal([(-180, 45), (-120, 45)], new[] { a, b }.Select(TopLeft));

        b.Get<LayoutElement>()!.FlexibleWidth = -1;
        row.Align = EAlign.Right;
        GameWorld.RunFrames(1);
        Assert.Equal([(90, 18), (150, 28)], new[] { a, b }.Select(TopLeft));
        row.SceneObject.Rect!.Width = 100;
        GameWorld.RunFrames(1);
        Assert.Equal([35, 35], new[] { a.Width, b.Width });
    }

    [Fact]
    public void A_column_grows_with_the_texts_in_it()
    {
        var column = Box("column", canvas, default, new(300, 0)).SceneObject.Add<VerticalLayout>();
        (column.Spacing, column.PaddingBottom) = (10, 7);
        column.SceneObject.Add<ContentSizeFitter>().Vertical = EFit.Preferred;
        var texts = new List<Text>();
        foreach (var words in new[] { "short", "a text that needs more than one line when it has to fit into three hundred units" })
        {
            var text = new SceneObject("text", column.SceneObject).Add<Text>();
            text.Rect.Width = 300;
            text.SceneObject.Add<ContentSizeFitter>().Vertical = EFit.Preferred;
            text.Value = words;
            texts.Add(text);
        }
        GameWorld.RunFrames(1);
        var line = texts[0].Rect.Height;
        Assert.True(texts[1].Rect.Height >= 3 * line);
        Assert.Equal(line + 10 + texts[1].Rect.Height + 7, column.SceneObject.Rect!.Height, 0.01f);
        Assert.Equal(column.SceneObject.Rect.Area.Max.Y - line - 10, TopLeft(texts[1].Rect).Y, 1f);

        texts[1].Value = "short too";
        Layouts.RebuildNow(column.SceneObject.Rect);
        Assert.Equal(2 * line + 17, column.SceneObject.Rect.Height, 0.01f);
    }

    [Fact]
    public void A_grid_breaks_its_rows()
    {
        var grid = Box("grid", canvas, default, new(320, 400)).SceneObject.Add<GridLayout>();
        (grid.CellSize, grid.Spacing, grid.PaddingLeft) = (new(100, 50), new(10, 20), 10);
        var items = Enumerable.Range(0, 3).Select(_ => Item(grid, 1, 1)).ToList();
        GameWorld.RunFrames(1);
        Assert.Equal([(-150, 200), (-40, 200), (-150, 130)], items.Select(TopLeft));
        Near(new(100, 50), items[0].Size);
    }

    static UiRect Item(LayoutGroup group, float width, float height)
    {
        var rect = Box("item", group.SceneObject, default, new(width, height)).Rect;
        var element = rect.SceneObject.Add<LayoutElement>();
        (element.PreferredWidth, element.PreferredHeight) = (width, height);
        return rect;
    }

    static (int X, int Y) TopLeft(UiRect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return ((int)MathF.Round(corners[1].X), (int)MathF.Round(corners[1].Y));
    }
}
