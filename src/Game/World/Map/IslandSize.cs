namespace Tavrin.World;

/// <summary>The sides of Survival's island, in metres. Its <c>bounds</c> in BirdIsland.map and its <c>MapSize</c> in the table BattleMap say the same.</summary>
public static class IslandSize
{
    public const int Side = 1600;
    public const int Middle = Side / 2;
}
