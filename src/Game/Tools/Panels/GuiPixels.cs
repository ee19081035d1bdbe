using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>For panels that are laid out in pixels, while <see cref="DebugGui"/> counts canvas units.</summary>
static class GuiPixels
{
    public static float Length(float pixels) => pixels * Canvas.UnitsPerPixel;

    /// <summary>An area without a backdrop, from the top left of the window.</summary>
    public static DebugGui.Scope Area(Rect pixels)
    {
        var bottomLeft = Canvas.ScreenToWorld(new Vector2(pixels.X, Screen.Height - pixels.Y - pixels.Height));
        return DebugGui.ClearArea(new Rect(bottomLeft.AsVector2(), pixels.Size * Canvas.UnitsPerPixel));
    }
}
