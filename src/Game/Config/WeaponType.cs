namespace Tavrin.Config;

/// <summary>The class of a weapon. A thousandth of the item id gives it.</summary>
public enum WeaponType
{
    Assault,
    DMR,
    Sniper,
    LMG,
    SMG,
    ShotGun,
    Special,
    Pistol,
    Melee,
    None,
}
