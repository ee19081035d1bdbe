/*
 * Lists the paths of templates that come into a battle while it runs, such as bullets, marks,
 * props and slot animations, all constants below one root folder. They are plain strings without
 * any check, so moving or renaming a template means changing its entry here as well.
 */
namespace Tavrin.App;

/// <summary>The templates of what a battle adds as it goes on.</summary>
public static class BATTLE_RES_PATH
{
    /// <summary>
    /// Private, and repeated with the same value in BATTLE_RES_NAME; if the root moves, both have
    /// to change.
    /// </summary>
    const string Folder = "Assets/GameAssets/";

    public const string PLAYER_CONTROLLER = Folder + "Config/PlayerController.prefab";
    public const string BULLET_HOLE = Folder + "Effect/Prefabs/Battle/BulletHole.prefab";
    /// <summary>
    /// File 4 of the sword series; files 6 and 7, for attack and body, are in BATTLE_EFFECT.
    /// </summary>
    public const string ENERGY_SWORD_DRAW_VFX = Folder + "Effect/Prefabs/Battle/fx_sword_4.prefab";
    public const string BALLOON_MODEL_URL = Folder + "Env/BattleScene/Balloon/Decorate_Balloon.prefab";
    public const string QUICK_MARK = Folder + "Config/Map/QuickMark.prefab";
    public const string ITEM_MARK = Folder + "Config/Map/ItemMark.prefab";
    public const string ARROW_MODEL_URL = Folder + "Weapon/Arrow/Launcher_Arrow_Base_0.prefab";
    public const string SHRAPNEL_MODEL_URL = Folder + "Weapon/LauncherGrenade/Launcher_Grenade_Base_0.prefab";
    public const string OILDRUM_MODEL_URL = Folder + "Prop/BombDrum/BombDrum.prefab";
    public const string BANANATREE_MODEL_URL = Folder + "Env/BattleScene/BananaTree/BananaTreeModel.prefab";
    public const string FALLBANANA_MODEL_URL = Folder + "Prop/FallBanana/FallBananaModel.prefab";
    public const string FOODS_GROUP_TABLE_MODEL_URL = Folder + "Env/BattleScene/FoodsGroupTable/FoodsGroupTableModel.prefab";
    public const string FOODS_GROUP_BONFIRE_URL = Folder + "Env/BattleScene/FoodsGroupBonfire/FoodsGroupBonfireModel.prefab";
    public const string BULLET_PREFAB = Folder + "Weapon/ProjectileCommon/ProjectileCommon.prefab";
    public const string SLOT_ANIM_06_PATH = Folder + "Effect/Prefabs/UIEffect/fx_ui_06.prefab";
    /// <summary>
    /// The "_2" and "_3" endings belong to the file names, so 08_2 and 08_3 are two separate
    /// templates.
    /// </summary>
    public const string SLOT_ANIM_07_2_PATH = Folder + "Effect/Prefabs/UIEffect/fx_ui_07_2.prefab";
    public const string SLOT_ANIM_08_2_PATH = Folder + "Effect/Prefabs/UIEffect/fx_ui_08_2.prefab";
    public const string SLOT_ANIM_08_3_PATH = Folder + "Effect/Prefabs/UIEffect/fx_ui_08_3.prefab";
}
