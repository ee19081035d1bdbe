using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Game.Tests;

/// <summary>A scroll view as the screens set it up for a list.</summary>
static class ListView
{
    public static ScrollView New(Vector2 size, Vector2 cell, Vector2 spacing = default, int padding = 0, bool isVertical = true, SceneObject? parent = null)
    {
        var scroll = Widgets.ScrollView(parent ?? Widgets.NewCanvas(), size);
        (scroll.Viewport, scroll.Vertical, scroll.Horizontal) = (scroll.SceneObject.Rect, isVertical, !isVertical);
        var grid = scroll.Content!.SceneObject.Add<GridLayout>();
        (grid.CellSize, grid.Spacing) = (cell, spacing);
        grid.PaddingLeft = grid.PaddingRight = grid.PaddingTop = grid.PaddingBottom = padding;
        new SceneObject("row", scroll.Content.SceneObject).Add<Button>();
        return scroll;
    }
}
