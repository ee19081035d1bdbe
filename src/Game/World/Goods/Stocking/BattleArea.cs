namespace Tavrin.World;

/// <summary>How good the loot of a place is.</summary>
public enum BattleArea
{
    Normal,
    /// <summary>Inside the hot zone.</summary>
    High,
}
