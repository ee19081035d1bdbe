using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Where the mark of a point of the world stands. It never leaves the window: what lies behind is on the bottom edge.</summary>
/// <param name="Beyond">From the mark toward the point, if that is out of the picture; else zero.</param>
public readonly record struct ScreenMark(Vector2 Pixel, Vector2 Beyond)
{
    /// <summary>From the sides and the bottom of the window, in canvas units: a fine screen has many more pixels to a mark.</summary>
    const float Margin = 90;

    public bool IsAtEdge => Beyond != Vector2.Zero;

    /// <param name="fromPlayer">The way from the player to it.</param>
    public static ScreenMark Of(Vector3 point, Vector3 fromPlayer, Camera camera)
    {
        var forward = camera.Transform.Forward;
        var angle = Maths.Angle(fromPlayer, forward);
        var pixel = camera.WorldToScreen(point);
        // The camera stands behind the player, and so sees some of what lies behind him.
        var isSeen = pixel.Z > 0 && new Rect(0, 0, Screen.Width, Screen.Height).Contains(new(pixel.X, pixel.Y));
        if (angle > 90 && !isSeen) return Behind(angle, isRight: Vector3.Cross(fromPlayer, forward).Y < 0, Screen.Size);
        return cardEdgePos(new(pixel.X, pixel.Y), Screen.Size);
    }

    public static ScreenMark cardEdgePos(Vector2 pixel, Vector2 screen)
    {
        var unitsPerPixel = Canvas.UnitsPerPixelOf(screen);
        var kept = Vector2.Clamp(pixel, new Vector2(Margin) / unitsPerPixel, screen - new Vector2(Margin, HudTile.MarkHeight) / unitsPerPixel);
        return new(kept, pixel - kept);
    }

    /// <summary>Straight behind is the middle; a quarter turn away, the corner on that side.</summary>
    public static ScreenMark Behind(float angle, bool isRight, Vector2 screen)
    {
        var share = (angle - 90) / 180;
        var x = (isRight ? 1 - share : share) * screen.X;
        var margin = Margin / Canvas.UnitsPerPixelOf(screen);
        return new(new(Math.Clamp(x, margin, screen.X - margin), 0), -Vector2.UnitY);
    }
}
