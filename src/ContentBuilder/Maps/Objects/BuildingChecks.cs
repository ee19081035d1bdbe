using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>No building stands in another or on a road, floats, or is sunk.</summary>
static class BuildingChecks
{
    /// <summary>Most of the kit's plinths reach so far into the ground.</summary>
    const float PlinthMetres = 0.6f;
    /// <summary>Ground that rises more comes through the floor.</summary>
    const float FloorMetres = 0.2f;

    public static IEnumerable<SourceException> Run(Layout layout)
    {
        foreach (var building in layout.Pieces.Where(static placed => placed.Kind != null))
            if (FindFault(building, layout) is { } fault) yield return building.Text.Error($"{building} {fault}.");
    }

    /// <summary>
    /// For one that a verb has placed on uneven ground: its doors can be stepped into, and its goods lie neither in the air nor in the earth.
    /// One whose footing goes deeper than a plinth is entered where its origin is.
    /// </summary>
    public static bool FitsGround(Piece piece, Matrix4x4 place, Layout layout)
    {
        const float doorstepMetres = 0.25f, goodsMetres = 0.06f;
        var lowest = Footing(piece) > PlinthMetres ? Footing(piece) : doorstepMetres;
        return Samples(piece, place).All(point => RiseAt(point, layout) > -lowest && RiseAt(point, layout) < FloorMetres)
            && piece.Points.TrueForAll(point => point.Place.M42 > 0 || MathF.Abs(RiseAt((point.Place * place).Translation, layout)) < goodsMetres);
    }

    static float Footing(Piece piece) => MathF.Max(PlinthMetres, -piece.Footprint.Min.Y);

    static float RiseAt(Vector3 point, Layout layout) => layout.Terrain.HeightAt(point.XZ()) - point.Y;

    static string? FindFault(Placed building, Layout layout)
    {
        foreach (var sample in Samples(building.Piece, building.Place))
        {
            var point = sample.XZ();
            var rise = RiseAt(sample, layout);
            if (rise < -Footing(building.Piece)) return "floats";
            if (rise > FloorMetres) return "is sunk into the ground";
            if (layout.Landscape.Roads.Exists(road => road.Contains(point))) return "stands on a road";
            if (layout.Near(point, 0.01f).FirstOrDefault(other => other.Kind != null && !ReferenceEquals(other, building)) is { } neighbour)
                return $"overlaps {neighbour}";
        }
        return null;
    }

    /// <summary>Points all over its footprint, the rim included.</summary>
    static IEnumerable<Vector3> Samples(Piece piece, Matrix4x4 place)
    {
        const int perSide = 7;
        var footprint = piece.Footprint;
        for (var i = 0; i < perSide * perSide; i++)
            yield return Vector3.Transform(footprint.Min with { Y = 0 } + footprint.Size * new Vector3(i % perSide, 0, i / perSide) / (perSide - 1), place);
    }
}
