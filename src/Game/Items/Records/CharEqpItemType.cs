/*
 * Numbers the equipment slots. The serializer sends these values as a byte, so both sides of a
 * connection must agree on them.
 */
namespace Tavrin.Items;

/// <summary>An equipment slot. Each gun slot is followed by the slots of its six attachments.</summary>
public enum CharEqpItemType
{
    None = 0,
    Helmet = 1,
    Armor = 2,
    Bag = 3,
    Special = 4,
    Grenade = 5,
    MeleeWeapon = 6,
    WeaponAssist = 7,
    /// <summary>
    /// Gun slots are the multiples of 7 from here on, and an attachment is its gun plus 1 to 6: a
    /// scope is plus 4, so 11, 18 and 25.
    /// </summary>
    WeaponAssist_Muzzle = 8,
    WeaponAssist_Wrap = 9,
    WeaponAssist_Magazine = 10,
    WeaponAssist_Scope = 11,
    WeaponAssist_Stock = 12,
    WeaponAssist_Unique = 13,
    WeaponMain1 = 14,
    WeaponMain1_Muzzle = 15,
    WeaponMain1_Wrap = 16,
    WeaponMain1_Magazine = 17,
    WeaponMain1_Scope = 18,
    WeaponMain1_Stock = 19,
    WeaponMain1_Unique = 20,
    WeaponMain2 = 21,
    WeaponMain2_Muzzle = 22,
    WeaponMain2_Wrap = 23,
    WeaponMain2_Magazine = 24,
    WeaponMain2_Scope = 25,
    WeaponMain2_Stock = 26,
    WeaponMain2_Unique = 27,
}
