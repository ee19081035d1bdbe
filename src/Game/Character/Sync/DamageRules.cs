using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>The arithmetic of a hit that no other class keeps.</summary>
public static class DamageRules
{
    const float HealthStep = 0.1f;

    /// <summary>Armour piercing that grows with each full tenth of the attacker's health.</summary>
    public static float PiercingByHealth(float perTenth, float healthShare) => healthShare < 0 ? 0 : perTenth * MathF.Floor(healthShare / HealthStep);

    /// <summary>A bullet's damage to a shield, falling evenly with the distance; null beyond the gun's range.</summary>
    public static float? ToShield(Configs.WeaponItem gun, float metres)
    {
        if (gun.WeaponPos is not [_, var fullUpTo, ..] || metres > gun.WeaponPos[^1]) return null;
        return Math.Max(0, gun.Damage - (Math.Max(0, metres - fullUpTo) * gun.DecDamage));
    }
}
