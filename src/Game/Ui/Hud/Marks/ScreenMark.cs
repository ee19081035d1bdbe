using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Where the mark of a point of the world stands. It never leaves the window: what lies behind is on the bottom edge.</summary>
/// <param name="Beyond">From the mark toward the point, if that is out of the picture; else zero.</param>
public readonly record struct ScreenMark(Vector2 Pixel, Vector2 Beyond)
{
    public const float MarginPixels = 50;

    public bool IsAtEdge => Beyond != Vector2.Zero;

    /// <param name="fromPlayer">The way from the player to it.</param>
    public static ScreenMark Of(Vector3 point, Vector3 fromPlayer, Camera camera, float topMarginPixels)
    {
        var forward = camera.Transform.Forward;
        var angle = Maths.Angle(fromPlayer, forward);
        var pixel = camera.WorldToScreen(point);
        // The camera stands behind the player, and so sees some of what lies behind him.
        var isSeen = pixel.Z > 0 && new Rect(0, 0, Screen.Width, Screen.Height).Contains(new(pixel.X, pixel.Y));
        if (angle > 90 && !isSeen) return Behind(angle, isRight: Vector3.Cross(fromPlayer, forward).Y < 0, Screen.Size);
        return cardEdgePos(new(pixel.X, pixel.Y), Screen.Size, topMarginPixels);
    }

    public static ScreenMark cardEdgePos(Vector2 pixel, Vector2 screen, float topMarginPixels)
    {
        var kept = Vector2.Min(Vector2.Max(pixel, new(MarginPixels)), screen - new Vector2(MarginPixels, topMarginPixels));
        return new(kept, pixel - kept);
    }

    /// <summary>Straight behind is the middle; a quarter turn away, the corner on that side.</summary>
    public static ScreenMark Behind(float angle, bool isRight, Vector2 screen)
    {
        var share = (angle - 90) / 180;
        var x = (isRight ? 1 - share : share) * screen.X;
        return new(new(MathF.Min(MathF.Max(x, MarginPixels), screen.X - MarginPixels), 0), -Vector2.UnitY);
    }
}
