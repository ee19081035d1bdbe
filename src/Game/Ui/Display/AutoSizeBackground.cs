/*
 * Polls the target's size each frame and, only when it differs from the last one seen, gives its
 * own rectangle that size plus the offsets.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Keeps a background somewhat larger than what stands on it.</summary>
public sealed class AutoSizeBackground : Component
{
    public float xOffset = 30, yOffset = 30;
    public UiRect? target;

    Vector2 lastSize;

    public void RefreshSize(float width, float height)
    {
        if (SceneObject.Rect is { } rect) rect.Size = new(width + xOffset, height + yOffset);
    }

    protected override void OnCreated()
    {
        // Only notes the starting size, so the background keeps its own until the target first
        // changes.
        if (target.IsAlive()) lastSize = target.Size;
    }

    protected override void OnFrame()
    {
        if (!target.IsAlive() || target.Size == lastSize) return;
        lastSize = target.Size;
        RefreshSize(lastSize.X, lastSize.Y);
    }
}
