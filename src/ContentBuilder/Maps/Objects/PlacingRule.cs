/*
 * Answers two questions for the verbs that draw lots: Holds tells whether a point is allowed
 * ground, and HasRoom whether a given entry fits there. The constructor reads the conditions from
 * the verb's text once, and both methods then test them against the layout as it is at that
 * moment. Pieces added between two calls therefore count in the second.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Models;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Where a verb that draws lots may put things: on allowed ground, off what it is to keep 'clear' of, and off all that stands.</summary>
sealed class PlacingRule
{
    public static readonly string[] Words = [.. GroundFilter.Words, "clear", "wet", "on"];

    /// <summary>Around a building, for its doors and its goods.</summary>
    const float YardMetres = 2.5f;
    /// <summary>Clouds and balloons are in nobody's way.</summary>
    const float OverheadMetres = 20;

    readonly Layout layout;
    readonly GroundFilter filter;
    readonly Area[] clear;
    readonly bool mayBeWet;
    /// <summary>The colours that the ground must have; null for any.</summary>
    readonly uint[]? tones;
    /// <summary>
    /// Remembers the answer for each entry, since HasRoom may ask about the same few entries at
    /// thousands of points.
    /// </summary>
    readonly Func<TextNode, (Piece? Piece, bool IsBuilding)> describe;

    public PlacingRule(TextNode text, Layout layout, Kit kit, Vector2 origin)
    {
        this.layout = layout;
        filter = new GroundFilter(text, layout.Terrain, origin);
        clear = text["clear"] is { } areas ? [.. ReadClear(areas, origin)] : [];
        mayBeWet = text["wet"]?.Bool() == true;
        tones = text["on"]?.Items.Select(static tone => Recoloring.None.Of(tone).ToRgba()).ToArray();
        var known = new Dictionary<TextNode, (Piece?, bool)>();
        describe = entry => known.TryGetValue(entry, out var found) ? found : known[entry] = (Kit.IsPiece(entry) ? kit.Read(entry) : null, entry["kind"] != null);
    }

    /// <summary>
    /// Only narrows where points are drawn; each point must still pass Holds.
    /// </summary>
    public Rect Box => filter.Area?.Box ?? layout.Bounds;

    /// <summary>
    /// Ground exactly at water level counts as wet. Where there is no water the level is minus
    /// infinity, so that test passes.
    /// </summary>
    public bool Holds(Vector2 point) =>
        HasTone(point) && filter.Holds(point) && (mayBeWet || layout.Terrain.HeightAt(point) > layout.WaterLevelAt(point));

    public bool HasRoom(TextNode entry, Pose pose)
    {
        var (piece, isBuilding) = describe(entry);
        var point = pose.Position.XZ();
        var radius = (piece?.Radius ?? 1) * pose.Scale.X + (isBuilding ? YardMetres : 0);
        foreach (var area in clear)
            if (area.IsNear(point, radius)) return false;
        // The search reaches 2.5 m beyond the radius, and a building found in that margin refuses
        // the place, while other pieces must come within the radius itself. For a radius of 1, a
        // building 3 m away is too near and a tree 3 m away is not.
        foreach (var other in layout.Near(point, radius + YardMetres))
            if (other.Place.M42 < pose.Position.Y + OverheadMetres && (other.Kind != null || other.DistanceTo(point) <= radius)) return false;
        return !isBuilding || BuildingChecks.FitsGround(piece!, pose.Matrix, layout);
    }

    /// <summary>At all four corners of its cell.</summary>
    bool HasTone(Vector2 point)
    {
        if (tones == null) return true;
        var terrain = layout.Terrain;
        // Clamping gives points beyond the edge the outermost cell and keeps the corner at +1
        // within the grid.
        var cell = Vector2.Clamp((point - terrain.Origin) / terrain.CellSize, Vector2.Zero, new Vector2(terrain.Cells - 1));
        for (var corner = 0; corner < 4; corner++)
        {
            // Corners 0 to 3 give the offsets (0, 0), (1, 0), (0, 1) and (1, 1).
            var paint = terrain.Paint!.Corners[terrain.IndexOf((int)cell.X + corner % 2, (int)cell.Y + corner / 2)];
            if (!tones.Contains(Grains.Mark(terrain.Paint.Colors[paint], EGrain.None))) return false;
        }
        return true;
    }

    IEnumerable<Area> ReadClear(TextNode what, Vector2 origin)
    {
        if (what.IsList) return what.Items.SelectMany(item => ReadClear(item, origin));
        // Only areas written in the text move with the origin; those of the landscape are in map
        // coordinates already.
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
