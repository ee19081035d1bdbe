using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// A list or grid of equal cells that scrolls one way. The scroll view's content carries a <see cref="GridLayout"/>,
/// which is only read, and one child, which becomes the model of all rows.
/// </summary>
public class CScrollView<D, P, T> : CScrollBase<D, P, T> where D : class where T : ScrollItemBase<D, P>, new()
{
    /// <summary>Where the content stood when the list was made: its start.</summary>
    readonly Vector2 start;
    Vector2 m_InitPosition, m_CellSize, m_Spacing;
    int left, top;
    // Along the way that the list scrolls:
    float showLength, cellLength, spacing, paddingStart, paddingEnd;

    public CScrollView(Component host, ScrollView scrollView, P canItemParam) : base(host, scrollView, canItemParam)
    {
        if (!scrollView.Viewport.IsAlive()) EngineLog.Error("[ScrollView] Init GridView的ScrollRect必须设置viewport", host);
        if (m_Content.Get<GridLayout>() == null) EngineLog.Error("[ScrollView] Init Content下必须加入GridLayoutGroup", host);
        for (var i = m_Content.Children.Count - 1; i > 0; i--) m_Content.Children[i].SceneObject.DestroyNow();
        m_FirstItemGo = m_Content.Children is [var first, ..] ? first.SceneObject : null;
        if (m_FirstItemGo == null) EngineLog.Error("[ScrollView] Init Content下必须有一个对象", host);
        if (m_FirstItemGo?.Get<LayoutElement>() != null) EngineLog.Error("[ScrollView] Init Item下不要加入LayoutElement", host);
        if (m_Content.Get<ContentSizeFitter>() != null) EngineLog.Error("[ScrollView] Init content下不要加入ContentSizeFitter", host);
        if (scrollView.Vertical == scrollView.Horizontal) EngineLog.Error("[ScrollView] Init GridView的ScrollRect设置vertical或horizontal有且只能有一个为true", host);

        if (m_FirstItemGo != null) m_FirstItemGo.Active = false;
        m_IsVertical = scrollView.Vertical;
        start = m_Content.AnchoredPosition;
        RefreshSize();
        scrollView.Changed.Add(_ => LayOut());
    }

    /// <summary>Cells side by side.</summary>
    protected int LineSize { get; private set; } = 1;

    /// <summary>Rows or columns, along the way that the list scrolls.</summary>
    protected int LineCount => LineOf(GetDataCount + LineSize - 1);

    /// <summary>From the start of a row or column to that of the next.</summary>
    protected float Pitch => cellLength + spacing;

    /// <summary>How far the content has moved from its start.</summary>
    float Scrolled
    {
        get
        {
            var moved = m_Content.LocalPosition.AsVector2() - m_InitPosition;
            return m_IsVertical ? moved.Y : -moved.X;
        }
    }

    float MostScrolled => MathF.Max(0, (m_IsVertical ? m_Content.Height : m_Content.Width) - showLength);

    /// <summary>Reads the view's size and the grid's settings again. Call it when the view has another size.</summary>
    public void RefreshSize()
    {
        if (m_FirstItemGo == null) return;
        var view = m_ScrollRect.Viewport.IsAlive() ? m_ScrollRect.Viewport : m_ScrollRect.SceneObject.Rect!;
        var corner = new Vector2(0, 1);
        var row = m_FirstItemGo.Rect!;
        m_CellSize = row.Size;
        var (right, bottom) = (0, 0);
        if (m_Content.Get<GridLayout>() is { } grid)
        {
            m_CellSize = grid.CellSize;
            m_Spacing = grid.Spacing;
            left = grid.PaddingLeft;
            top = grid.PaddingTop;
            right = grid.PaddingRight;
            bottom = grid.PaddingBottom;
            grid.Enabled = false;
        }
        row.AnchorMin = corner;
        row.AnchorMax = corner;
        row.Pivot = corner;
        row.Size = m_CellSize;
        (m_Content.AnchorMin, m_Content.AnchorMax, m_Content.Pivot) = m_IsVertical ? (corner, Vector2.One, corner) : (Vector2.Zero, corner, corner);
        // The start is fixed to the view's edge, so it moves when the view grows.
        m_InitPosition = m_Content.LocalPosition.AsVector2() - m_Content.AnchoredPosition + start;

        var room = view.Size - new Vector2(left + right, top + bottom);
        if (m_IsVertical)
        {
            showLength = view.Height;
            cellLength = m_CellSize.Y;
            spacing = m_Spacing.Y;
            paddingStart = top;
            paddingEnd = bottom;
            LineSize = Fitting(room.X, m_CellSize.X, m_Spacing.X);
        }
        else
        {
            showLength = view.Width;
            cellLength = m_CellSize.X;
            spacing = m_Spacing.X;
            paddingStart = left;
            paddingEnd = right;
            LineSize = Fitting(room.Y, m_CellSize.Y, m_Spacing.Y);
        }
        m_ItemDataLastNum = -1;
        LayOut();

        static int Fitting(float room, float cell, float gap) => Math.Max(1, (int)((gap + room) / (gap + cell)));
    }

    /// <summary>Scrolls to a place of the content, at most to an end.</summary>
    public void SetPosition(float canValue) => ScrollTo(m_IsVertical ? canValue - m_InitPosition.Y : m_InitPosition.X - canValue);

    /// <summary>Scrolls just as far as it takes to see the whole row of a record.</summary>
    public void ShowIndex(int canIndex)
    {
        if (canIndex < 0 || canIndex >= GetDataCount) EngineLog.Warning($"[ScrollView] ShowIndex 刷新索引超出范围 index = {canIndex}");
        m_ScrollRect.StopMovement();
        var from = StartOf(LineOf(Math.Max(0, canIndex)));
        var to = from + cellLength;
        if (from < Scrolled) ScrollTo(from);
        else if (to > Scrolled + showLength) ScrollTo(to + (canIndex == GetDataCount - 1 ? paddingEnd : 0) - showLength);
    }

    /// <summary>Scrolls the row of a record to the start of the view.</summary>
    public void SetIndex(int canIndex)
    {
        if (GetDataCount > 0) ScrollTo(StartOf(LineOf(Math.Clamp(canIndex, 0, GetDataCount - 1))));
    }

    /// <summary>Where a row or column begins, from the start of the content.</summary>
    protected virtual float StartOf(int line) => paddingStart + line * Pitch;

    /// <summary>The first and the last row or column between two places of the content.</summary>
    protected virtual (int First, int Last) FindLines(float from, float to)
    {
        from = MathF.Max(0, from - paddingStart);
        return ((int)((from + spacing) / Pitch), (int)MathF.Ceiling((to - paddingStart) / Pitch) - 1);
    }

    protected override void SetContentLength()
    {
        var length = StartOf(LineCount) - (GetDataCount > 0 ? spacing : 0) + paddingEnd;
        m_Content.SizeDelta = m_IsVertical ? new(0, length) : new(length, 0);
    }

    protected override (int Begin, int End) FindRange()
    {
        // Pulled past an end, the list keeps the rows that stand there.
        var from = Math.Clamp(Scrolled, 0, MostScrolled);
        var (first, last) = FindLines(from, from + showLength);
        return (first * LineSize, Math.Min((last + 1) * LineSize, GetDataCount) - 1);
    }

    protected override Vector2 PositionOf(int index)
    {
        var (line, place) = Math.DivRem(index, LineSize);
        return m_IsVertical
            ? new(left + place * (m_CellSize.X + m_Spacing.X), -StartOf(line))
            : new(StartOf(line), -top - place * (m_CellSize.Y + m_Spacing.Y));
    }

    protected override void ScrollToStart() => ScrollTo(0);

    int LineOf(int index) => index / LineSize;

    void ScrollTo(float distance)
    {
        m_ScrollRect.StopMovement();
        distance = Math.Clamp(distance, 0, MostScrolled);
        var at = m_Content.LocalPosition;
        m_Content.LocalPosition = m_IsVertical ? at with { Y = m_InitPosition.Y + distance } : at with { X = m_InitPosition.X - distance };
        LayOut();
    }
}
