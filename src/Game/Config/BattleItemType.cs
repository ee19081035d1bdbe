namespace Tavrin.Config;

/// <summary>The <c>Type</c> of a battle item that is no weapon part.</summary>
public enum BattleItemType
{
    None = 0,
    Grenade = 2,
    Armor = 5,
    Bag = 6,
    Helmet = 7,
    Power = 9,
    Drug = 10,
    Shrup = 11,
    Egg = 12,
    /// <summary>Food that heals.</summary>
    Food = 13,
    EnergyFood = 14,
}
