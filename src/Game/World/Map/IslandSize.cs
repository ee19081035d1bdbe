using System.Numerics;

namespace Tavrin.World;

/// <summary>The sides of Survival's island, in metres. Its <c>bounds</c> in BirdIsland.map and its <c>MapSize</c> in the table BattleMap say the same.</summary>
public static class IslandSize
{
    public const int Side = 1600;
    public const int Middle = Side / 2;

    /// <summary>So far beyond its sides one can swim and fly. A little farther out the sea has no bed, and no end below.</summary>
    const float SeaMetres = 100;

    /// <summary>The place, or the nearest on that sea.</summary>
    public static Vector3 Keep(Vector3 place) =>
        place with { X = Math.Clamp(place.X, -SeaMetres, Side + SeaMetres), Z = Math.Clamp(place.Z, -SeaMetres, Side + SeaMetres) };
}
