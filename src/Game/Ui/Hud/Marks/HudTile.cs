using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Stands on a panel. While it is shown, the hints for a new player keep clear of it, and the marks as well.</summary>
public sealed class HudTile : Component
{
    /// <summary>A mark stands on its point. In canvas units.</summary>
    const float MarkHalfWidth = 36, MarkHeight = 104;

    /// <summary>Beside a tile a mark climbs so many units for one across, so that it never jumps.</summary>
    const float Slope = 2;

    /// <summary>Between a panel and a hint, in canvas units.</summary>
    const float HintGap = 16;

    static readonly List<HudTile> shown = [];
    static readonly List<Rect> taken = [];

    /// <summary>Only for a panel at the window's upper or lower edge, over which or below which a mark finds room.</summary>
    public bool StopsMarks = true;

    static HudTile() => Statics.OnReset(shown.Clear);

    /// <summary>Where a mark that belongs on a pixel stands, in canvas units from the lower left corner.</summary>
    public static Vector2 PlaceMark(Vector2 pixel)
    {
        var point = pixel * Canvas.UnitsPerPixel;
        foreach (var tile in shown)
        {
            if (!tile.StopsMarks) continue;
            var area = tile.Area;
            point.Y = HeightBeside(point, area.Min, area.Max);
        }
        return point;
    }

    /// <summary>The middle of the free place for a hint that is nearest to a point; in canvas units from the lower left corner.</summary>
    public static Vector2 PlaceBeside(Vector2 point, Vector2 size)
    {
        taken.Clear();
        foreach (var tile in shown) taken.Add(tile.Area);
        return LayoutRules.NearestFree(point, size / 2 + new Vector2(HintGap), taken, Canvas.Size);
    }

    protected override void OnEnabled() => shown.Add(this);

    protected override void OnDisabled() => shown.Remove(this);

    /// <summary>Above a tile of the window's lower half, below one of the upper.</summary>
    static float HeightBeside(Vector2 mark, Vector2 min, Vector2 max)
    {
        var aside = MathF.Max(0, MathF.Max(min.X - mark.X, mark.X - max.X) - MarkHalfWidth);
        var isBelowMiddle = min.Y + max.Y < Canvas.Size.Y;
        return isBelowMiddle ? MathF.Max(mark.Y, max.Y - aside * Slope) : MathF.Min(mark.Y, min.Y - MarkHeight + aside * Slope);
    }

    /// <summary>In canvas units from the lower left corner.</summary>
    Rect Area
    {
        get
        {
            var rect = SceneObject.Rect!;
            var min = UnitsOf(rect, rect.Area.Min);
            return new(min, UnitsOf(rect, rect.Area.Max) - min);
        }
    }

    static Vector2 UnitsOf(UiRect rect, Vector2 corner) => Canvas.WorldToScreen(rect.TransformPoint(new(corner, 0))) * Canvas.UnitsPerPixel;
}
