using System.Numerics;

namespace Tavrin.Ui;

/// <summary>The square window of the corner map. It keeps the player in its middle until the map's edge comes. Its points count from its lower left corner.</summary>
/// <param name="Size">Its width.</param>
/// <param name="Player">His point of the map.</param>
public readonly record struct LittleMap(float Size, Vector2 Player)
{
    /// <summary>How much it enlarges the map.</summary>
    public const float InitLittleMapRate = 1.3f;

    /// <summary>Pointers to what lies outside stand this far in.</summary>
    const float NearBorder = 30, FarBorder = 15;

    /// <summary>Where the map's lower left corner lies.</summary>
    public Vector2 Offset => Vector2.Clamp(new Vector2(Size / 2) - Player * InitLittleMapRate, new(Size - BattleMap.Height * InitLittleMapRate), Vector2.Zero);

    public Vector2 ToWindow(Vector2 mapPoint) => mapPoint * InitLittleMapRate + Offset;

    public Vector2 ToMap(Vector2 windowPoint) => (windowPoint - Offset) / InitLittleMapRate;

    public bool Shows(Vector2 mapPoint) => ToWindow(mapPoint) is var point && point == Vector2.Clamp(point, Vector2.Zero, new(Size));

    /// <summary>Where the way from the player to a point outside meets the inner border, and which way is out there.</summary>
    public (Vector2 Point, Vector2 Outward) BorderToward(Vector2 mapPoint)
    {
        Vector2 min = new(NearBorder), max = new(Size - FarBorder);
        var start = Vector2.Clamp(ToWindow(Player), min, max);
        var way = mapPoint - Player;
        var toSide = Steps(start.X, way.X, min.X, max.X);
        var toEnd = Steps(start.Y, way.Y, min.Y, max.Y);
        if (way == Vector2.Zero) return (start, Vector2.UnitY);
        return toSide <= toEnd ? (start + way * toSide, new(MathF.Sign(way.X), 0)) : (start + way * toEnd, new(0, MathF.Sign(way.Y)));

        static float Steps(float from, float step, float low, float high) => step == 0 ? float.PositiveInfinity : ((step > 0 ? high : low) - from) / step;
    }
}
