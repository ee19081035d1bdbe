/*
 * Gives the paths of what a battle is furnished with, from airdrops and rides to skill effects and
 * gun racks, as constants below one root folder. The compiler joins the pieces, so nothing runs
 * here, and a path that matches no template is noticed only when something tries to load it. One
 * entry names a folder instead of a template, so a file name has to be added before it can be
 * loaded.
 */
namespace Tavrin.App;

/// <summary>The templates of what stands in a battle.</summary>
public static class BATTLE_RES_NAME
{
    /// <summary>
    /// Reaches less deep than the folder of the same name in BATTLE_EFFECT, since the entries below
    /// branch into both Env and Effect.
    /// </summary>
    const string Folder = "Assets/GameAssets/";

    public const string RES_AIRDROP = Folder + "Env/BattleScene/AirdropView/AirdropView.prefab";
    public const string RES_BOMBDRAGON = Folder + "Env/BattleScene/BombDragon/BombDragonDisplay.prefab";
    public const string RES_DECORATEAIRDROPVIEW = Folder + "Env/BattleScene/DecorateAirdrop/DecorateAirdropView.prefab";
    public const string RES_EXPRESSBOXVIEW = Folder + "Env/BattleScene/ExpressBox/ExpressBoxView.prefab";
    public const string RES_SKATEBOARD = Folder + "Env/BattleScene/Skateboard/Skateboard.prefab";
    public const string RES_MAGNET = Folder + "Env/BattleScene/Magnet/Magnet.prefab";
    public const string RES_FERRIS = Folder + "Env/BattleScene/FerrisWheel/FerrisWheelView.prefab";
    public const string RES_FERRIS_CARRIAGE = Folder + "Env/BattleScene/FerrisWheel/FerrisWheelCarriage.prefab";
    public const string RES_ROLLERCOASTER_SPLINE = Folder + "Env/BattleScene/RollerCoasterSpline/RollerCoasterSpline.prefab";
    /// <summary>A folder.</summary>
    public const string RES_CABLEWAY_SPLINE = Folder + "Env/BattleScene/CablewaySpline";
    /// <summary>
    /// The three transfer effects are files 5, 6 and 7 of one series: the effect, its tail and its
    /// display.
    /// </summary>
    public const string RES_FX_SKILL_TRANSFER = Folder + "Effect/Prefabs/Skill/fx_skill_csm5.prefab";
    public const string RES_FX_SKILL_TRANSFER_TAIL = Folder + "Effect/Prefabs/Skill/fx_skill_csm6.prefab";
    public const string RES_FX_SKILL_TRANSFER_DISPLAY = Folder + "Effect/Prefabs/Skill/fx_skill_csm7.prefab";
    public const string RES_FX_INVINCIBLE = Folder + "Effect/Prefabs/BufferEffects/fx_buff_wudi.prefab";
    public const string RES_FX_BUFF_GOODS = Folder + "Effect/Prefabs/Scene/fx_diaoluo_orange.prefab";
    /// <summary>
    /// Lies under Env with the scene's own templates, although its name begins like those of the
    /// effects above.
    /// </summary>
    public const string RES_FX_POISON = Folder + "Env/BattleScene/PoisonCircle/PoisonCircleView.prefab";
    public const string RES_AEROCRAFTBASE_1 = Folder + "Env/BattleScene/AirShips/AerocraftBase_1.prefab";
    public const string RES_BORN_CIRCLE = Folder + "Env/BattleScene/BornCircle/BornCircle.prefab";
    public const string RES_TRANING_TARGET_MODEL = Folder + "Env/BattleScene/Bz1/bz1.prefab";
    public const string RES_TRANING_TARGET = Folder + "Env/BattleScene/Target/Target.prefab";
    public const string TEAMMATE_IDENTITY = Folder + "Env/BattleScene/Teammate/TeammateIdentity.prefab";
    /// <summary>
    /// The same path that BATTLE_EFFECT.fillEffectPath gives for "fx_legendary", so in PoolHelper
    /// both would share one pool.
    /// </summary>
    public const string CONTINUOUSKILL_EFFECT = Folder + "Effect/Prefabs/Battle/fx_legendary.prefab";
    /// <summary>
    /// A separate template from the UIEffect folder; it cannot stand in for the one above under the
    /// same pool key.
    /// </summary>
    public const string HUD_CONTINUOUSKILL_EFFECT = Folder + "Effect/Prefabs/UIEffect/fx_legendary_ui.prefab";
    public const string RES_GUNRACK = Folder + "Env/BattleScene/GunRack/GunRack.prefab";
    /// <summary>
    /// Numbers start at 2 because the first rack's file has none, so a path built from a running
    /// number would miss it.
    /// </summary>
    public const string RES_GUNRACK2 = Folder + "Env/BattleScene/GunRack/GunRack2.prefab";
    public const string RES_GUNRACK3 = Folder + "Env/BattleScene/GunRack/GunRack3.prefab";
    public const string RES_GUNRACK4 = Folder + "Env/BattleScene/GunRack/GunRack4.prefab";
    public const string RES_GUNRACK5 = Folder + "Env/BattleScene/GunRack/GunRack5.prefab";
}
