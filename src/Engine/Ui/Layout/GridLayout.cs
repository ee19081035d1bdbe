/*
 * Lays out children in equal cells, resizing each to the cell and placing it by its index. Layouts
 * settles widths before heights, and the height needs that order: the number of rows follows from
 * the columns that fit the final width. Measure and Arrange share FittingColumns and Extent, so
 * they agree on the size.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Children in cells of one size, row by row from the top left.</summary>
public sealed class GridLayout : LayoutGroup
{
    [Saved] public Vector2 CellSize { get; set { field = value; Mark(); } } = new(100);
    [Saved] public Vector2 Spacing { get; set { field = value; Mark(); } }
    /// <summary>Cells to a row; 0 for as many as fit.</summary>
    [Saved] public int Columns { get; set { field = Math.Max(0, value); Mark(); } }

    public override LayoutSize Measure(int axis)
    {
        var count = GetItems().Count;
        if (axis == 0)
        {
            // Without fixed columns it prefers a near square: 10 items ask for 4 columns, and at
            // least 1.
            var widest = Columns > 0 ? Columns : Math.Max(1, (int)MathF.Ceiling(MathF.Sqrt(count)));
            return new(Extent(0, Math.Max(1, Columns)), Extent(0, widest), -1);
        }
        var height = Extent(1, (count + FittingColumns - 1) / FittingColumns);
        return new(height, height, -1);
    }

    protected internal override void Arrange(int axis)
    {
        var items = GetItems();
        // Capped by the items, so a short single row is aligned by its real width.
        var columns = Math.Min(FittingColumns, Math.Max(1, items.Count));
        var cells = axis == 0 ? columns : (items.Count + columns - 1) / columns;
        var (cell, spacing) = axis == 0 ? (CellSize.X, Spacing.X) : (CellSize.Y, Spacing.Y);
        // Turned round for the height because Put measures from the top.
        var part = axis == 0 ? Align.Part().X : 1 - Align.Part().Y;
        var start = (axis == 0 ? PaddingLeft : PaddingTop) + (Layouts.Length(Rect, axis) - Extent(axis, cells)) * part;
        for (var i = 0; i < items.Count; i++)
        {
            Layouts.SetLength(items[i], axis, cell);
            Put(items[i], axis, start + (axis == 0 ? i % columns : i / columns) * (cell + spacing));
        }
    }

    int FittingColumns
    {
        get
        {
            if (Columns > 0) return Columns;
            var pitch = CellSize.X + Spacing.X;
            // One spacing is added since n cells have n - 1 gaps: 320 wide, cells of 100 and
            // spacing 10 give 330 / 110 = 3.
            return pitch <= 0 ? 1 : Math.Max(1, (int)((Rect.Width - PaddingAlong(0) + Spacing.X + 0.001f) / pitch));
        }
    }

    float Extent(int axis, int cells)
    {
        var (cell, spacing) = axis == 0 ? (CellSize.X, Spacing.X) : (CellSize.Y, Spacing.Y);
        return PaddingAlong(axis) + cells * cell + Math.Max(0, cells - 1) * spacing;
    }
}
