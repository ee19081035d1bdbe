using System.Numerics;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>No building stands in another or on a road, floats, or is sunk.</summary>
static class BuildingChecks
{
    /// <summary>The kit's plinths reach so far into the ground.</summary>
    const float PlinthMetres = 0.6f;
    /// <summary>Ground that rises more comes through the floor.</summary>
    const float FloorMetres = 0.2f;

    public static IEnumerable<SourceException> Run(Layout layout)
    {
        foreach (var building in layout.Pieces.Where(static placed => placed.Kind != null))
            if (FindFault(building, layout) is { } fault) yield return building.Text.Error($"{building} {fault}.");
    }

    static string? FindFault(Placed building, Layout layout)
    {
        foreach (var point in Samples(building))
        {
            var rise = layout.Terrain.HeightAt(point) - building.Place.M42;
            if (rise < -PlinthMetres) return "floats";
            if (rise > FloorMetres) return "is sunk into the ground";
            if (layout.Landscape.Roads.Exists(road => road.Contains(point))) return "stands on a road";
            if (layout.Near(point, 0.01f).FirstOrDefault(other => other.Kind != null && !ReferenceEquals(other, building)) is { } neighbour) return $"overlaps {neighbour}";
        }
        return null;
    }

    /// <summary>Points all over its footprint, the rim included.</summary>
    static IEnumerable<Vector2> Samples(Placed building)
    {
        const int perSide = 7;
        var footprint = building.Piece.Footprint;
        for (var i = 0; i < perSide * perSide; i++)
            yield return Vector3.Transform(footprint.Min + footprint.Size * new Vector3(i % perSide, 0, i / perSide) / (perSide - 1), building.Place).OnGround();
    }
}
