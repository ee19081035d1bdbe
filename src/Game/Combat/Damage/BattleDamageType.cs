/*
 * Chooses the damage path in DamageableEntity.TakeDamage; kinds without a case there cost no
 * health.
 */
namespace Tavrin.Combat;

/// <summary>What a hit came from.</summary>
public enum BattleDamageType
{
    None = 0,
    MeleeDamage = 1,
    GunDamage = 2,
    PoisonDamage = 3,
    BoomDamage = 4,
    GrenadeDamege = 5,
    TrueDamage = 6,
    SelfDamage = 7,
    WeakDamage = 8,
    OilDrumDamage = 9,
    GrenadeWeaponDamege = 10,
}
