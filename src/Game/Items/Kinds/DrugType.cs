namespace Tavrin.Items;

/// <summary>How something is taken.</summary>
public enum DrugType
{
    Popcan,
    Bandage,
    FlyEgg,
    HpFood,
    SpFood,
}
