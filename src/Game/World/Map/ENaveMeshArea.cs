namespace Tavrin.World;

/// <summary>Kinds of ground in a navigation grid. Maps are made of the last two.</summary>
public enum ENaveMeshArea
{
    Walkable = 0,
    NotWalkable = 1,
    Jump = 2,
    Terrain = 3,
    Water = 4,
}
