namespace Tavrin.World;

/// <summary>The things of a battle that announce themselves to the map and the guidance.</summary>
public enum EntityType
{
    KilledBox = 0,
    BananaTree = 1,
    OilDrum = 2,
    Count = 3,
}
