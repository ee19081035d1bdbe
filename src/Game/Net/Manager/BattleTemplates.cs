/*
 * Builds the set of network templates for a play mode and registers them under their asset paths.
 * RegisterPrefab walks the paths from Of, which joins the shared list, the mode's own list and the
 * paths of the mode's managers. A dedicated server runs it once its logic map has loaded and
 * before it spawns the managers. ManagerNames feeds both that registration and the spawning, so
 * the two work from the same names.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Network;
using static Tavrin.App.RESOURCES_RES_NAME;

namespace Tavrin.Net;

/// <summary>The templates that a mode's server may spawn. An object of any other cannot appear on a client.</summary>
public static class BattleTemplates
{
    public const string Player = COMMON_PLAYERS_CHAR;
    public const string AgainstPlayer = COMMON_PLAYERS_CHAR_AGAINST;
    public const string SurvivalBot = COMMON_PLAYERS_AI;

    /// <summary>
    /// Registered whatever the mode, so an entry here need not be repeated in the lists below.
    /// </summary>
    static readonly string[] common =
    [
        COMMON_ENERGY_SWORD_GOODS,
        COMMON_PROJECTILE_ARROW,
        COMMON_PROJECTILE_SHRAPNEL,
        COMMON_SMOKE_CLOUD,
        SKILL_ENTITY_PREFAB_PATH,
        SKILL_HAND_PREFAB_PATH,
    ];

    /// <summary>
    /// A new kind of networked object for Survival must be added here, or it is not registered for
    /// that mode.
    /// </summary>
    static readonly string[] survival =
    [
        COMMON_SURVIVAL_GOODS,
        COMMON_SURVIVAL_WEAPONGOODS,
        COMMON_SURVIVAL_WEAPONSLOTGOODS,
        COMMON_SURVIVAL_EQUIPGOODS,
        COMMON_SURVIVAL_GRENADEGOODS,
        COMMON_TRAPBANANAPEELGOODS,
        COMMON_SURVIVAL_CLOTHESGOODS,
        COMMON_SURVIVAL_SPECIALSGOODS,
        COMMON_AIRDROP,
        COMMON_BOMB_DRAGON,
        COMMON_EXPRESSBOX,
        COMMON_DECORATEAIRDROP,
        COMMON_PARACHUTINGAIRSHIP,
        COMMON_GAMEMODESURVIVAL,
        COMMON_GAMESTATEPREBATTLE,
        COMMON_GAMESTATEBATTLE,
        SurvivalBot,
        Player,
        COMMON_PLAYERS_SOUL,
        COMMON_TEAM_SURVIVAL_MODEL,
        COMMON_SKATEBOARD,
        COMMON_TRACK,
        COMMON_FERRISWHEEL,
        COMMON_WHEEL,
        COMMON_FERRIS_CARRIAGE,
        "Common/Prefabs/battle/mounts/Mount_Tianma",
        COMMON_SCENE_BOX,
        COMMON_SCENE_DRAGON_BOX,
        COMMON_SCENE_OILDRUM,
        COMMON_SCENE_BANANATREE,
        COMMON_SCENE_BONFIRE,
        COMMON_SCENE_FOODS_GROUP,
        COMMON_SCENE_FALLBANANA,
        COMMON_ENTITY_ANIMAL,
    ];

    static readonly string[] against =
    [
        COMMON_AGINST_REFRESHGOODSPOINT,
        COMMON_AGINST_GOODS,
        COMMON_AGINST_WEAPONGOODS,
        COMMON_AGINST_WEAPONSLOTGOODS,
        COMMON_AGINST_EQUIPGOODS,
        COMMON_AGINST_CLOTHESGOODS,
        COMMON_AGINST_SPECIALSGOODS,
        COMMON_AGINST_GRENADEGOODS,
        COMMON_TEAM_AGAGINST_MODEL,
        AgainstPlayer,
        COMMON_PLAYERS_AI_CHAR_AGAINST,
        COMMON_GAMEMODEAGAINST,
        COMMON_GameStateAgainstBattle,
        COMMON_GameStateAgainstPreBattle,
        COMMON_SCENE_GOODSGROUP,
    ];

    /// <summary>The paths among the built-in assets, each once.</summary>
    public static IEnumerable<string> Of(EPlayMode mode)
    {
        // Training has no list of its own: it gets the six common paths and its managers. An
        // unknown mode gets the common paths alone.
        var own = mode switch
        {
            EPlayMode.SurvivalMode => survival,
            EPlayMode.AgainstMode => against,
            _ => [],
        };
        // Managers are listed by name, so each goes through FixNetMgrPath, as it does when the
        // server spawns it; otherwise the registered path and the spawned one could differ.
        // Distinct keeps a path found in two lists from being registered twice.
        return common.Concat(own).Concat(ManagerNames(mode).Select(BattleHelper.FixNetMgrPath)).Distinct();
    }

    /// <summary>From now on, objects of the mode can appear on this side.</summary>
    public static void RegisterPrefab(EPlayMode mode)
    {
        Log.log("注册网络prefab");
        foreach (var path in Of(mode))
        {
            // A template that fails to load is logged and skipped, and the rest are still
            // registered.
            if (BattleHelper.LoadResourcesPrefab(path) is { } template) NetworkTemplates.Register(path, template);
            else Log.log("待注册的网络物体无法获取，请检查", path);
        }
    }

    /// <summary>In the order in which they are spawned.</summary>
    public static IEnumerable<string> ManagerNames(EPlayMode mode) => mode switch
    {
        EPlayMode.SurvivalMode => BattleHelper.SurviveModeManagerList,
        EPlayMode.TrainingMode => BattleHelper.TrainModelManagerList,
        EPlayMode.AgainstMode => BattleHelper.AgainstModelManagerList,
        _ => [],
    };
}
