namespace Tavrin.World;

/// <summary>What a refresh point of a battle of two teams yields.</summary>
public enum AgainstRefreshPointType
{
    None = 0,
    Weapon = 1,
    Item = 2,
}
