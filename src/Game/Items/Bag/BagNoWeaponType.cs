namespace Tavrin.Items;

/// <summary>The back holster of a main weapon.</summary>
public enum BagNoWeaponType
{
    NO_WEAPON = -2,
    WEAPON_LEFT = -1,
    WEAPON_RIGHT = 0,
}
