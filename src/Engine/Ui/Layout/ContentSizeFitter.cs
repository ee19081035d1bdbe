/*
 * Sets its rectangle's width or height to what Layouts.Measure finds, when Layouts arranges that
 * axis, and marks the layout whenever a setting or its enabled state changes.
 */
namespace Tavrin.Engine;

/// <summary>Gives its rectangle the size that its text, picture or layout group wants.</summary>
public sealed class ContentSizeFitter : Component
{
    [Saved] public EFit Horizontal { get; set { field = value; Mark(); } }
    [Saved] public EFit Vertical { get; set { field = value; Mark(); } }

    internal void Fit(int axis)
    {
        var fit = axis == 0 ? Horizontal : Vertical;
        if (fit == EFit.None || SceneObject.Rect is not { } rect) return;
        var wanted = Layouts.Measure(rect, axis);
        Layouts.SetLength(rect, axis, fit == EFit.Min ? wanted.Min : wanted.Preferred);
    }

    protected internal override void OnEnabled() => Mark();

    protected internal override void OnDisabled() => Mark();

    void Mark()
    {
        // Without an object or a rectangle there is nothing to mark.
        if (SceneObject?.Rect is { } rect) Layouts.Mark(rect);
    }
}
