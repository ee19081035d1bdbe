using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A transform with a rectangle that is anchored in its parent's.</summary>
public sealed class UiRect : Transform
{
    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);
    public Vector2 Pivot { get; set; } = new(0.5f);
    /// <summary>Place of the pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition { get; set; }
    /// <summary>Size beyond that of the anchors.</summary>
    public Vector2 SizeDelta { get; set; } = new(100);

    internal void CopyLayout(UiRect from)
    {
        (AnchorMin, AnchorMax, Pivot) = (from.AnchorMin, from.AnchorMax, from.Pivot);
        (AnchoredPosition, SizeDelta) = (from.AnchoredPosition, from.SizeDelta);
    }
}
