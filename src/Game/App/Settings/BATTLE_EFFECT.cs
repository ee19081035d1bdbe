/*
 * Holds the template paths of battle effects as compile-time constants, so no string is built when
 * one is read. Two private prefixes extend the shared folder, and each constant adds a file name
 * to one of them. fillEffectPath does the same at run time for a name that is known only then.
 * PoolHelper keys its pools by such a string, so an effect loaded through it has to go back under
 * exactly the same path.
 */
namespace Tavrin.App;

/// <summary>The templates of the battle's effects.</summary>
public static class BATTLE_EFFECT
{
    /// <summary>
    /// Ends with a slash, as the prefixes below do, because names are appended directly. It is
    /// internal so that other classes of the assembly can build paths on it.
    /// </summary>
    internal const string Folder = "Assets/GameAssets/Effect/Prefabs/";
    /// <summary>
    /// fillEffectPath uses this prefix too: "fx_bow" gives the same path as ARROW_CHARGE_VFX.
    /// </summary>
    const string Battle = Folder + "Battle/";
    /// <summary>
    /// Out of reach for fillEffectPath, which knows only the Battle folder.
    /// </summary>
    const string Common = Folder + "Common/";

    // Weapons
    public const string ARROW_CHARGE_VFX = Battle + "fx_bow.prefab";
    public const string ARROW_TRAIL_VFX = Battle + "fx_bow_trail.prefab";
    public const string SHRAPNEL_TRAIL_VFX = Battle + "fx_grenade_trail.prefab";
    public const string ENERGY_SWORD_ATTACK_VFX = Battle + "fx_sword_6.prefab";
    public const string ENERGY_SWORD_BODY_VFX = Battle + "fx_sword_7.prefab";
    public const string MUZZLE_FX = Battle + "fx_muzzle.prefab";
    public const string SHELL_VFX = Battle + "fx_danke.prefab";
    public const string BULLET_VFX = Battle + "fx_bullet.prefab";

    // Hits and screen
    public const string HIT_FX = Battle + "fx_hit_human.prefab";
    public const string HIT_WALL_FX = Battle + "fx_hit_ground_s.prefab";
    public const string HIT_WATER_FX = Battle + "fx_hit_water.prefab";
    public const string BLOOD_FX = Battle + "fx_screen_blood.prefab";
    public const string INJURED_FX = Battle + "fx_screen_injured.prefab";

    // Explosions and smoke
    public const string BOMB_VFX = Battle + "fx_bomb_1.prefab";
    public const string BOMB_WATER_VFX = Battle + "fx_bomb_water.prefab";
    /// <summary>
    /// File numbers follow no rule that code could compute: the plain bomb is fx_bomb_1, this one
    /// fx_bomb2 and the next fx_bomb3.
    /// </summary>
    public const string BOMB_BOW_VFX = Battle + "fx_bomb2.prefab";
    public const string BOMB_MGL_VFX = Battle + "fx_bomb3.prefab";
    /// <summary>
    /// The spelling "dargon" is part of the file name; correcting it here alone would break the
    /// path.
    /// </summary>
    public const string BOMB_VFX_DARGON = Battle + "fx_dargonBomb.prefab";
    public const string GASOLINE_BOOM_VFX = Battle + "fx_boom_gasoline.prefab";
    public const string GASOLINE_FIRE_VFX = Battle + "fx_gasoline_fire.prefab";
    public const string SCORCH = Battle + "fx_scorch.prefab";
    public const string SMOKE_BOMB_VFX = Battle + "fx_smoke_bomb.prefab";
    public const string SMOKE_WEAK_VFX = Battle + "fx_smoke_jidao.prefab";
    public const string SMOKE_BANANA_VFX = Battle + "fx_smoke_banana.prefab";
    public const string SMOKE_VFX = Battle + "fx_smoke_yun.prefab";

    // Refresh points
    public const string AGAINST_REFRESH_GOODS_POINT_EFFECT1 = Common + "fx_shuaxin_1.prefab";
    public const string AGAINST_REFRESH_GOODS_POINT_EFFECT2 = Common + "fx_shuaxin_2.prefab";
    public const string AGAINST_REFRESH_GOODS_POINT_COLDTIME_EFFECT = Common + "fx_shuaxin_3.prefab";
    /// <summary>
    /// The files are counted through all four points, so this EFFECT1 is file 4, not file 1.
    /// </summary>
    public const string AGAINST_REFRESH_GOODS_POINT_COLDTIME_EFFECT1 = Common + "fx_shuaxin_4.prefab";

    // Characters
    public const string CHAC_EFFECT = Battle + "chac_effect.prefab";
    public const string CHAC_EFFECT_2 = Battle + "chac_effect_2.prefab";
    public const string ATTACT_EFFECT = Battle + "attack_effect.prefab";
    public const string SWIMING_VFX = Battle + "fx_water_swimming.prefab";
    public const string WATER_DROP = Battle + "fx_water_drop.prefab";
    public const string SPEED_LINE = Battle + "fx_speedline.prefab";
    public const string MOUNT_TIANMA = Battle + "fx_zuojizhaohuan.prefab";
    public const string FX_GHOST = Battle + "fx_ghost2.prefab";
    /// <summary>
    /// Here the number matches the file, while FX_GHOST without a number stands for fx_ghost2.
    /// </summary>
    public const string FX_GHOST3 = Battle + "fx_ghost3.prefab";

    // Airship
    public const string SHIP_FIRE3_VFX_L = Battle + "fx_ship_Base_2_fire3_2.prefab";
    /// <summary>
    /// In the fire3 and fire4 pairs the _L file carries the extra "_2" and the _R file does not.
    /// </summary>
    public const string SHIP_FIRE3_VFX_R = Battle + "fx_ship_Base_2_fire3.prefab";
    public const string SHIP_FIRE4_VFX_L = Battle + "fx_ship_Base_2_fire4_2.prefab";
    public const string SHIP_FIRE4_VFX_R = Battle + "fx_ship_Base_2_fire4.prefab";
    public const string SHIP_WIND1_VFX = Battle + "fx_base_2_wind.prefab";
    public const string SHIP_WIND2_VFX = Battle + "fx_base_2_wind2.prefab";

    /// <summary>The path of a battle effect by its name.</summary>
    public static string fillEffectPath(string effectName) => $"{Battle}{effectName}.prefab";
}
