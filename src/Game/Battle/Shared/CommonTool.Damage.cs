using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle;

public static partial class CommonTool
{
    /// <summary>The curve of an explosion is drawn for this many metres, and stretched to others.</summary>
    const float BlastCurveMetres = 11;

    /// <summary>The damage of one bullet: it falls on two slopes, then stays level, and is 0 beyond the gun's range.</summary>
    public static float GetGunDamage(Configs.WeaponItem gun, float metres)
    {
        var marks = gun.WeaponPos;
        if (metres > marks[^1]) return 0;
        if (metres < marks[1]) return gun.Damage - gun.DecDamage * metres;
        return gun.Damage - gun.DecDamage * marks[1] - gun.DecDamage2 * (MathF.Min(metres, marks[2]) - marks[1]);
    }

    /// <summary>The damage of an explosion: 0 at <paramref name="maxDistance"/>, and negative beyond.</summary>
    public static float GetGrenadeDamage(int maxDamage, float distance, int maxDistance)
    {
        var unit = maxDistance / BlastCurveMetres;
        var x = distance / unit;
        var percent = distance <= 3.7f * unit ? 100 - 25 * MathF.Pow(x, 0.9f)
            : distance < 8.7f * unit ? 25 - 2 * MathF.Pow(x, 0.95f)
            : distance <= 10 * unit ? 97 - 24 * MathF.Pow(x, 0.6f)
            : 16.5f - 1.5f * x;
        return percent * maxDamage / 100;
    }

    /// <summary>What a weapon's damage is multiplied by on a part of the body; 1 for anything else.</summary>
    public static float GetDamageRate(int weaponId, DamagePart part)
    {
        switch (ItemConfigUtils.GetWeaponType(weaponId))
        {
            case WeaponType.None:
                return 1;
            case WeaponType.Melee:
                var melee = Configs.MeleeWeapon[weaponId];
                return RateOf(melee.BodyDamageByRate, melee.HeadDamageByRate, melee.LimbDamageByRate);
            default:
                var gun = Configs.Weapon[weaponId];
                return RateOf(gun.BodyDamageByRate, gun.HeadDamageByRate, gun.LimbDamageByRate);
        }

        float RateOf(float body, float head, float limb) => part switch
        {
            DamagePart.Body => body,
            DamagePart.Head => head,
            DamagePart.Limb => limb,
            _ => 1,
        };
    }

    /// <summary>What a bot's damage to a human is multiplied by; 1 between all others.</summary>
    public static float GetBaseDamageRate(CharacterActor? attacker, CharacterActor? target)
    {
        if (!attacker.IsAlive() || !target.IsAlive() || attacker.IsRealPlayer || !target.IsRealPlayer) return 1;
        if (BattleHelper.GetNetManager<AIManager>()?.DataManager.GetAIInfo(attacker.NetId) is not { } bot) return 1;
        return ConfigsHelper.Instance.CanAIDamagePlayer ? Configs.AIConfig[bot.LevelID].DamageRate / 100f : 0;
    }
}
