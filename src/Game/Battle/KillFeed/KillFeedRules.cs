/*
 * Maps combat results to the feed's enums by two pure switches, without any state.
 */
using Tavrin.Combat;

namespace Tavrin.Battle;

/// <summary>What the kill feed calls a hit.</summary>
public static class KillFeedRules
{
    /// <summary>
    /// Several causes share one label, such as thrown grenades and oil drums under ZOOM, while
    /// grenade weapons count as WEAPON. A type not listed falls to BLOOD.
    /// </summary>
    public static KillDamageType CauseOf(BattleDamageType type) => type switch
    {
        BattleDamageType.GunDamage or BattleDamageType.GrenadeWeaponDamege => KillDamageType.WEAPON,
        BattleDamageType.MeleeDamage or BattleDamageType.TrueDamage => KillDamageType.MELLEE_WEAPON,
        BattleDamageType.GrenadeDamege or BattleDamageType.OilDrumDamage => KillDamageType.ZOOM,
        BattleDamageType.BoomDamage => KillDamageType.BOOM,
        BattleDamageType.PoisonDamage => KillDamageType.LIGHT,
        _ => KillDamageType.BLOOD,
    };

    /// <summary>
    /// The four pairs cover every input, so no default is needed.
    /// </summary>
    public static KillDieType EndOf(bool isDowned, bool byHead) => (isDowned, byHead) switch
    {
        (true, false) => KillDieType.DOWN,
        (true, true) => KillDieType.HEAD_DOWN,
        (false, false) => KillDieType.DIE,
        (false, true) => KillDieType.HEAD_DIE,
    };
}
