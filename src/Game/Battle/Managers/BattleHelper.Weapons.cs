using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Battle;

// What a weapon's id says of it. A skin counts as the weapon that it dresses.
public static partial class BattleHelper
{
    const int AutoFireText = 887;
    const int SingleFireText = 888;
    const int BurstFireText = 889;

    /// <summary>The weapon that a skin dresses; an id without a row stays as it is.</summary>
    public static int GetOriginWeapon(int weaponSkinId)
    {
        if (ItemConfigUtils.GetWeaponType(weaponSkinId) == WeaponType.Melee)
            return Configs.MeleeWeapon.TryGetValue(weaponSkinId, out var melee) ? melee.WeaponLink : weaponSkinId;
        return Configs.Weapon.TryGetValue(weaponSkinId, out var gun) ? gun.WeaponLink : weaponSkinId;
    }

    public static bool IsKarSniperType(int weaponId) => GetOriginWeapon(weaponId) == Const.Kar98KId;

    public static bool IsS686Type(int weaponId) => GetOriginWeapon(weaponId) == Const.S686Id;

    static bool IsRevolverType(int weaponId) => GetOriginWeapon(weaponId) == Const.R1895Id;

    public static bool IsDesertEagleType(int weaponId) => GetOriginWeapon(weaponId) == Const.DesertEagleId;

    static bool IsMP5KType(int weaponId) => GetOriginWeapon(weaponId) == Const.MP5KId;

    public static bool IsMGLSpecialType(int weaponId) => GetOriginWeapon(weaponId) == Const.MGLId;

    public static bool IsBowSpecialType(int weaponId) => GetOriginWeapon(weaponId) == Const.BowId;

    /// <summary>The number by which the body's animator picks how a weapon is held.</summary>
    public static int GetWeaponAnim(int weaponId) => ItemConfigUtils.GetWeaponType(weaponId) switch
    {
        WeaponType.None => -1,
        WeaponType.Sniper => 2,
        WeaponType.Pistol => 6,
        WeaponType.Melee => 7,
        WeaponType.Special when IsBowSpecialType(weaponId) => 8,
        _ => 0,
    };

    /// <summary>The number by which the body's animator picks a reload.</summary>
    public static int GetReloadTypeValue(int weaponId) => ItemConfigUtils.GetWeaponType(weaponId) switch
    {
        WeaponType.Sniper => IsKarSniperType(weaponId) ? 98 : 1,
        WeaponType.LMG => 4,
        WeaponType.SMG when IsMP5KType(weaponId) => 5,
        WeaponType.ShotGun => IsS686Type(weaponId) ? 86 : 2,
        WeaponType.Special when IsMGLSpecialType(weaponId) => 40,
        WeaponType.Pistol => IsRevolverType(weaponId) ? 95 : 3,
        _ => 0,
    };

    /// <summary>How the next round is chambered by hand: 2 is a pump, 1 a bolt.</summary>
    public static int GetManualReloadTypeValue(int weaponId) => ItemConfigUtils.GetWeaponType(weaponId) == WeaponType.ShotGun ? 2 : 1;

    /// <summary>Whether the gun changes hands while it is loaded round by round.</summary>
    public static bool SingleReloadChangeHand(int weaponId) => !IsRevolverType(weaponId) && !IsMGLSpecialType(weaponId);

    /// <summary>In the player's language; empty for a mode that the HUD does not name.</summary>
    public static string GetFireModeName(FireMode fireMode) => fireMode switch
    {
        FireMode.auto => LanguageUtil.GetDescTextByKey(AutoFireText),
        FireMode.single => LanguageUtil.GetDescTextByKey(SingleFireText),
        FireMode.burst => LanguageUtil.GetDescTextByKey(BurstFireText),
        _ => "",
    };
}
