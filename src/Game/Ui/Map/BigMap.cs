using System.Numerics;

namespace Tavrin.Ui;

/// <summary>How the map lies in the big panel, which is as large as the unzoomed map. No gap ever shows at an edge.</summary>
/// <param name="Corner">The map's lower left corner, counted from the panel's.</param>
public readonly record struct BigMap(float Scale, Vector2 Corner)
{
    public const float MaxRate = 8;

    /// <summary>Zooming out to below this shows the whole map.</summary>
    const float RestScale = 1.05f;

    public static readonly BigMap Whole = new(1, Vector2.Zero);
    public static readonly Vector2 Centre = new(BattleMap.Height / 2);

    public Vector2 ToPanel(Vector2 mapPoint) => mapPoint * Scale + Corner;

    public Vector2 ToMap(Vector2 panelPoint) => (panelPoint - Corner) / Scale;

    /// <summary>The flag keeps its place, if there is one in sight; else the panel's centre does.</summary>
    public BigMap ZoomedTo(float scale, Vector2? flag)
    {
        scale = Math.Clamp(scale, 1, MaxRate);
        if (scale < Scale && scale < RestScale) return Whole;
        var focus = flag is { } point && Shows(point) ? ToPanel(point) : Centre;
        return WithoutGap(scale, focus - ToMap(focus) * scale);
    }

    public BigMap DraggedBy(Vector2 panelUnits) => WithoutGap(Scale, Corner + panelUnits);

    public BigMap CentredOn(Vector2 mapPoint) => WithoutGap(Scale, Centre - mapPoint * Scale);

    static BigMap WithoutGap(float scale, Vector2 corner) => new(scale, Vector2.Clamp(corner, new(BattleMap.Height * (1 - scale)), Vector2.Zero));

    bool Shows(Vector2 mapPoint) => ToPanel(mapPoint) is { X: >= 0 and <= BattleMap.Height, Y: >= 0 and <= BattleMap.Height };
}
