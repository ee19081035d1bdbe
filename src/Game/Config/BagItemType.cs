namespace Tavrin.Config;

/// <summary>The table that an item comes from.</summary>
public enum BagItemType
{
    none,
    Weapon,
    MeleeWeapon,
    Grenade,
    Slot_Properties,
    Battle_Bag,
    ItemConfig,
    Avatar,
}
