namespace Tavrin.Combat;

/// <summary>What a character has in hand.</summary>
public enum CurWeaponType
{
    /// <summary>Nothing.</summary>
    Riot = 0,
    Melee = 1,
    Gun = 2,
    Grenade = 3,
}
