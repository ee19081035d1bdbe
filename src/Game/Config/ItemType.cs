namespace Tavrin.Config;

/// <summary>The kind of an item as a battle handles it.</summary>
public enum ItemType
{
    None,
    /// <summary>Guns, pistols and melee weapons.</summary>
    Weapon,
    /// <summary>Ammunition.</summary>
    Charger,
    /// <summary>Armour, helmets and bags.</summary>
    Equipment,
    /// <summary>Medicine, drinks and food.</summary>
    Drug,
    Grenade,
    /// <summary>A part that is fitted to a gun.</summary>
    WeaponSlot,
    Clothes,
    /// <summary>Special items that take an equipment slot of their own.</summary>
    Shrup,
    /// <summary>An item that is carried out of the battle.</summary>
    UnCombat,
}
