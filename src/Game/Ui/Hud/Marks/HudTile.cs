using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Stands on a panel at the window's upper or lower edge. Marks keep clear of it while it is shown.</summary>
public sealed class HudTile : Component
{
    /// <summary>A mark stands on its point. In canvas units.</summary>
    const float MarkHalfWidth = 36, MarkHeight = 104;

    /// <summary>Beside a tile a mark climbs so many units for one across, so that it never jumps.</summary>
    const float Slope = 2;

    static readonly List<UiRect> shown = [];

    static HudTile() => Statics.OnReset(shown.Clear);

    /// <summary>Where a mark that belongs on a pixel stands, in canvas units from the lower left corner.</summary>
    public static Vector2 PlaceMark(Vector2 pixel)
    {
        var point = pixel * Canvas.UnitsPerPixel;
        foreach (var tile in shown) point.Y = HeightBeside(point, UnitsOf(tile, tile.Area.Min), UnitsOf(tile, tile.Area.Max));
        return point;
    }

    protected override void OnEnabled() => shown.Add(SceneObject.Rect!);

    protected override void OnDisabled() => shown.Remove(SceneObject.Rect!);

    /// <summary>Above a tile of the window's lower half, below one of the upper.</summary>
    static float HeightBeside(Vector2 mark, Vector2 min, Vector2 max)
    {
        var aside = MathF.Max(0, MathF.Max(min.X - mark.X, mark.X - max.X) - MarkHalfWidth);
        var isBelowMiddle = min.Y + max.Y < Canvas.Size.Y;
        return isBelowMiddle ? MathF.Max(mark.Y, max.Y - aside * Slope) : MathF.Min(mark.Y, min.Y - MarkHeight + aside * Slope);
    }

    static Vector2 UnitsOf(UiRect tile, Vector2 corner) => Canvas.WorldToScreen(tile.TransformPoint(new(corner, 0))) * Canvas.UnitsPerPixel;
}
