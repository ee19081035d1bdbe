namespace Tavrin.Engine;

/// <summary>Overrides what its object wants of a layout. Values below zero leave it to the widgets.</summary>
public sealed class LayoutElement : Component, ILayoutSize
{
    [Saved] public float MinWidth { get; set { field = value; Mark(); } } = -1;
    [Saved] public float MinHeight { get; set { field = value; Mark(); } } = -1;
    [Saved] public float PreferredWidth { get; set { field = value; Mark(); } } = -1;
    [Saved] public float PreferredHeight { get; set { field = value; Mark(); } } = -1;
    /// <summary>Its share of the room that is left over.</summary>
    [Saved] public float FlexibleWidth { get; set { field = value; Mark(); } } = -1;
    [Saved] public float FlexibleHeight { get; set { field = value; Mark(); } } = -1;

    public LayoutSize Measure(int axis) => axis == 0
        ? new(MinWidth, PreferredWidth, FlexibleWidth)
        : new(MinHeight, PreferredHeight, FlexibleHeight);

    protected internal override void OnEnabled() => Mark();

    protected internal override void OnDisabled() => Mark();

    void Mark()
    {
        if (SceneObject?.Rect is { } rect) Layouts.Mark(rect);
    }
}
