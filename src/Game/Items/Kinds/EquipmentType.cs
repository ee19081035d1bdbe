namespace Tavrin.Items;

/// <summary>What a piece of equipment is.</summary>
public enum EquipmentType
{
    Helmet,
    Armour,
    Knapsack,
    /// <summary>None of them.</summary>
    Count,
}
