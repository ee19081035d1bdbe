namespace Tavrin.Combat;

/// <summary>The kind of slot that a weapon takes.</summary>
public enum WeaponPos
{
    Main = 0,
    /// <summary>A pistol.</summary>
    Assist = 1,
    Melee = 2,
    Grenade = 3,
}
