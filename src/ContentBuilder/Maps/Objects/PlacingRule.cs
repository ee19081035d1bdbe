using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Where a verb that draws lots may put things: on allowed ground, off what it is to keep 'clear' of, and off all that stands.</summary>
sealed class PlacingRule
{
    public static readonly string[] Words = [.. GroundFilter.Words, "clear", "wet"];

    /// <summary>Around a building, for its doors and its goods.</summary>
    const float YardMetres = 2.5f;
    /// <summary>Clouds and balloons are in nobody's way.</summary>
    const float OverheadMetres = 20;

    readonly Layout layout;
    readonly GroundFilter filter;
    readonly Area[] clear;
    readonly bool mayBeWet;
    readonly Func<TextNode, (Piece? Piece, bool IsBuilding)> describe;

    public PlacingRule(TextNode text, Layout layout, Kit kit, Vector2 origin)
    {
        this.layout = layout;
        filter = new GroundFilter(text, layout.Terrain, origin);
        clear = text["clear"] is { } areas ? [.. ReadClear(areas, origin)] : [];
        mayBeWet = text["wet"]?.Bool() == true;
        var known = new Dictionary<TextNode, (Piece?, bool)>();
        describe = entry => known.TryGetValue(entry, out var found) ? found : known[entry] = (Kit.IsPiece(entry) ? kit.Read(entry) : null, entry["kind"] != null);
    }

    public Rect Box => filter.Area?.Box ?? layout.Bounds;

    public bool Holds(Vector2 point) => filter.Holds(point) && (mayBeWet || layout.Terrain.HeightAt(point) > layout.WaterLevelAt(point));

    public bool HasRoom(TextNode entry, Pose pose)
    {
        var (piece, isBuilding) = describe(entry);
        var point = pose.Position.OnGround();
        var radius = (piece?.Radius ?? 1) * pose.Scale.X + (isBuilding ? YardMetres : 0);
        foreach (var area in clear)
            if (area.IsNear(point, radius)) return false;
        foreach (var other in layout.Near(point, radius + YardMetres))
            if (other.Place.M42 < pose.Position.Y + OverheadMetres && (other.Kind != null || other.DistanceTo(point) <= radius)) return false;
        return !isBuilding || BuildingChecks.FitsGround(piece!, pose.Matrix, layout);
    }

    IEnumerable<Area> ReadClear(TextNode what, Vector2 origin)
    {
        if (what.IsList) return what.Items.SelectMany(item => ReadClear(item, origin));
        if (!what.IsText) return [Area.Read(what).Moved(origin)];
        return what.Text switch
        {
            "flats" => layout.Landscape.Flats,
            "roads" => layout.Landscape.Roads,
            "fields" => layout.Landscape.Fields.Select(static field => field.Area),
            _ => throw what.Error("One keeps clear of flats, roads, fields or an area."),
        };
    }
}
