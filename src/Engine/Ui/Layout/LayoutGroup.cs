using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Places the shown children of its object. They are placed by their size, whatever their anchors were.</summary>
public abstract class LayoutGroup : Component, ILayoutSize
{
    readonly List<UiRect> items = [];

    [Saved] public int PaddingLeft { get; set { field = value; Mark(); } }
    [Saved] public int PaddingRight { get; set { field = value; Mark(); } }
    [Saved] public int PaddingTop { get; set { field = value; Mark(); } }
    [Saved] public int PaddingBottom { get; set { field = value; Mark(); } }

    /// <summary>Where the children stand when there is room left.</summary>
    [Saved] public EAlign Align { get; set { field = value; Mark(); } }

    protected UiRect Rect => SceneObject.Rect!;

    public abstract LayoutSize Measure(int axis);

    /// <summary>Called for all widths from the top of the tree down, then for all heights.</summary>
    protected internal abstract void Arrange(int axis);

    protected float PaddingAlong(int axis) => axis == 0 ? PaddingLeft + PaddingRight : PaddingTop + PaddingBottom;

    /// <summary>The children that are shown, in their order.</summary>
    protected List<UiRect> GetItems()
    {
        items.Clear();
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is UiRect { SceneObject.Active: true } child) items.Add(child);
        return items;
    }

    /// <summary>Puts a child at a distance from the left or the top edge.</summary>
    protected static void Put(UiRect child, int axis, float from)
    {
        var corner = new Vector2(0, 1);
        if (child.AnchorMin != corner || child.AnchorMax != corner)
        {
            var size = child.Size;
            child.AnchorMin = corner;
            child.AnchorMax = corner;
            child.Size = size;
        }
        var at = child.AnchoredPosition;
        if (axis == 0) at.X = from + child.Pivot.X * child.Width;
        else at.Y = -from - (1 - child.Pivot.Y) * child.Height;
        child.AnchoredPosition = at;
    }

    protected internal override void OnCreated()
    {
        if (SceneObject.Rect == null) SceneObject.Add<UiRect>();
    }

    protected internal override void OnEnabled() => Mark();

    protected internal override void OnDisabled() => Mark();

    protected void Mark()
    {
        if (SceneObject?.Rect is { } rect) Layouts.Mark(rect);
    }
}
