namespace Tavrin.Config;

/// <summary>The <c>Type</c> of a battle item that is no weapon part.</summary>
public enum BattleItemType
{
    None = 0,
    Grenade = 2,
    Armor = 5,
    Bag = 6,
    Helmet = 7,
    /// <summary>Energy drinks.</summary>
    Power = 9,
    /// <summary>Bandages and the like.</summary>
    Drug = 10,
    /// <summary>The bush that one wears.</summary>
    Shrup = 11,
    /// <summary>The flying egg.</summary>
    Egg = 12,
    /// <summary>Food that heals.</summary>
    Food = 13,
    EnergyFood = 14,
}
