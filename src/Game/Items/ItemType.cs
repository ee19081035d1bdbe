namespace Tavrin.Items;

/// <summary>The kind of an item; it follows from the item's config id.</summary>
public enum ItemType
{
    None = 0,
    Weapon = 1,
    Charger = 2,
    Equipment = 3,
    Drug = 4,
    Grenade = 5,
    WeaponSlot = 6,
    Clothes = 7,
    Shrup = 8,
    UnCombat = 9,
}
