using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Stands on a panel. While it is shown, the hints for a new player keep clear of it, and the marks as well.</summary>
public sealed class HudTile : Component
{
    /// <summary>A mark stands on its point. In canvas units.</summary>
    public const float MarkHalfWidth = 36, MarkHeight = 104;

    /// <summary>Near a tile a mark gives way by so many units for each one that it comes nearer, so that it never jumps.</summary>
    const float Slope = 2;

    /// <summary>Between a panel and a hint, in canvas units.</summary>
    const float HintGap = 16;

    static readonly List<HudTile> shown = [];
    static readonly List<Rect> taken = [];

    /// <summary>Whatever has something to read does. Not a place that is only kept free for hints.</summary>
    public bool StopsMarks = true;

    /// <summary>Halfway up the window's left or right edge: a mark finds room beside it. Else it does above or below.</summary>
    public bool IsAtSide;

    static HudTile() => Statics.OnReset(shown.Clear);

    /// <summary>Where a mark that belongs on a pixel stands, in canvas units from the lower left corner.</summary>
    public static Vector2 PlaceMark(Vector2 pixel, float halfWidth = MarkHalfWidth)
    {
        var point = pixel * Canvas.UnitsPerPixel;
        foreach (var tile in shown)
            if (tile is { StopsMarks: true, IsAtSide: false }) point.Y = HeightBeside(point, halfWidth, tile.Area);
        foreach (var tile in shown)
            if (tile is { StopsMarks: true, IsAtSide: true }) point.X = AcrossBeside(point, halfWidth, tile.Area);
        return point;
    }

    /// <summary>The middle of the free place for a hint that is nearest to a point; in canvas units from the lower left corner.</summary>
    public static Vector2 PlaceBeside(Vector2 point, UiRect hint)
    {
        taken.Clear();
        foreach (var tile in shown)
            if (tile.Transform != hint) taken.Add(tile.Area);
        return LayoutRules.NearestFree(point, hint.Size / 2 + new Vector2(HintGap), taken, Canvas.Size);
    }

    protected override void OnEnabled() => shown.Add(this);

    protected override void OnDisabled() => shown.Remove(this);

    /// <summary>Above a tile of the window's lower half, below one of the upper.</summary>
    static float HeightBeside(Vector2 mark, float halfWidth, Rect tile)
    {
        var (min, max) = (tile.Min, tile.Max);
        var slack = Slope * MathF.Max(0, MathF.Max(min.X - mark.X, mark.X - max.X) - halfWidth);
        return min.Y + max.Y < Canvas.Size.Y ? MathF.Max(mark.Y, max.Y - slack) : MathF.Min(mark.Y, min.Y - MarkHeight + slack);
    }

    /// <summary>On the side of a tile that faces the window's middle.</summary>
    static float AcrossBeside(Vector2 mark, float halfWidth, Rect tile)
    {
        var (min, max) = (tile.Min, tile.Max);
        var slack = Slope * MathF.Max(0, MathF.Max(min.Y - MarkHeight - mark.Y, mark.Y - max.Y));
        return min.X + max.X < Canvas.Size.X ? MathF.Max(mark.X, max.X + halfWidth - slack) : MathF.Min(mark.X, min.X - halfWidth + slack);
    }

    /// <summary>From the lower left corner of the window.</summary>
    public static Rect PixelsOf(UiRect rect)
    {
        var min = Canvas.WorldToScreen(rect.TransformPoint(new(rect.Area.Min, 0)));
        return new(min, Canvas.WorldToScreen(rect.TransformPoint(new(rect.Area.Max, 0))) - min);
    }

    /// <summary>In canvas units from the lower left corner.</summary>
    Rect Area
    {
        get
        {
            var pixels = PixelsOf(SceneObject.Rect!);
            return new(pixels.Min * Canvas.UnitsPerPixel, pixels.Size * Canvas.UnitsPerPixel);
        }
    }
}
