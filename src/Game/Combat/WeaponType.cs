namespace Tavrin.Combat;

/// <summary>The class of a weapon; it follows from the weapon's config id.</summary>
public enum WeaponType
{
    Assault = 0,
    DMR = 1,
    Sniper = 2,
    LMG = 3,
    SMG = 4,
    ShotGun = 5,
    Special = 6,
    Pistol = 7,
    Melee = 8,
    None = 9,
}
