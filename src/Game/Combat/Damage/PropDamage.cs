using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>What a hit does to a thing that has neither armour nor limbs: a box, a drum, a tree, a target.</summary>
public static class PropDamage
{
    /// <summary>The thing itself has to work out what such a hit is worth.</summary>
    public static bool IsByWeapon(this DamageData data) => data.DamageType is BattleDamageType.MeleeDamage or BattleDamageType.GunDamage;

    public static bool IsByGrenade(this DamageData data) =>
        data.DamageType is BattleDamageType.GrenadeDamege or BattleDamageType.GrenadeWeaponDamege;

    /// <summary>A player's blast or burst, which brings its damage along.</summary>
    public static bool IsByBlast(this DamageData data) => data.IsByGrenade() || data.DamageType == BattleDamageType.TrueDamage;

    /// <summary>Null for what is no weapon, and for a gun beyond its range. A swing ignores the hit's rate.</summary>
    public static float? OfWeapon(DamageData data, CharacterNetCore attacker, Transform prop) => Of(data, attacker, prop, CommonTool.GetGunDamage);

    /// <summary>The same for a tree, on which a bullet has its full force up to the gun's first mark.</summary>
    public static float? OfWeaponOnTree(DamageData data, CharacterNetCore attacker, Transform tree) => Of(data, attacker, tree, GunDamageOnTree);

    /// <summary>Health is lost in whole points.</summary>
    public static int Points(float damage) => (int)MathF.Ceiling(damage);

    static float GunDamageOnTree(Configs.WeaponItem gun, float metres) =>
        metres > gun.WeaponPos[^1] ? 0 : gun.Damage - MathF.Max(0, metres - gun.WeaponPos[1]) * gun.DecDamage;

    static float? Of(DamageData data, CharacterNetCore attacker, Transform prop, Func<Configs.WeaponItem, float, float> gunDamage)
    {
        var type = ItemConfigUtils.GetWeaponType(data.WeaponId);
        if (type == WeaponType.Melee)
            return Configs.MeleeWeapon.TryGetValue(data.WeaponId, out var blade) ? attacker.CharDataOwner.WithOwnBonus(blade.Damage, type) : null;
        if (!Configs.Weapon.TryGetValue(data.WeaponId, out var gun)) return null;
        var damage = gunDamage(gun, Vector3.Distance(attacker.Transform.Position, prop.Position));
        return damage > 0 ? attacker.CharDataOwner.WithOwnBonus(damage, type) * data.DamageRate : null;
    }
}
