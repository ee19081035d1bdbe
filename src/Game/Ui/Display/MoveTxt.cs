using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Lets a text that is wider than its room run through it, again and again.</summary>
public sealed class MoveTxt : Component
{
    /// <summary>The width of the room.</summary>
    public int txtLen;

    protected override void OnFrame()
    {
        if (SceneObject.Rect is not { } rect) return;
        var at = rect.AnchoredPosition;
        if (rect.Width <= txtLen) at.X = 0;
        else at.X = at.X > -rect.Width ? at.X - 2 : txtLen;
        rect.AnchoredPosition = at;
    }
}
