using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>The templates that a mode's server may spawn. An object of any other cannot appear on a client.</summary>
public static class BattleTemplates
{
    const string Folder = "Common/Prefabs/";
    public const string Player = Folder + "battle/players/Male_Player";
    public const string AgainstPlayer = Folder + "battle/players/Male_Player_Against";
    public const string SurvivalBot = Folder + "battle/players/Male_AI";

    static readonly string[] common =
    [
        Folder + "GoodsConfigPrefab/EnergySwordGoods",
        Folder + "battle/items/ProjectileArrow",
        Folder + "battle/items/ProjectileShrapnel",
        Folder + "battle/Skill/SkillEntity",
        Folder + "battle/Skill/SkillHandObj",
    ];

    static readonly string[] survival =
    [
        Folder + "GoodsConfigPrefab/SurvivalGoods/Goods",
        Folder + "GoodsConfigPrefab/SurvivalGoods/WeaponGoods",
        Folder + "GoodsConfigPrefab/SurvivalGoods/WeaponSlotGoods",
        Folder + "GoodsConfigPrefab/SurvivalGoods/EquipGoods",
        Folder + "GoodsConfigPrefab/SurvivalGoods/GrenadeGoods",
        Folder + "GoodsConfigPrefab/TrapBananaPeelGoods",
        Folder + "GoodsConfigPrefab/SurvivalGoods/ClothesGoods",
        Folder + "GoodsConfigPrefab/SurvivalGoods/SpecialGoods",
        Folder + "battle/items/Airdrop",
        Folder + "battle/items/BombDragon",
        Folder + "battle/items/ExpressBox",
        Folder + "battle/items/DecorateAirdrop",
        Folder + "battle/items/ParachutingAirship",
        Folder + "GameModePrefab/GameModeSurvival",
        Folder + "GameStatePrefab/GameStatePreBattle",
        Folder + "GameStatePrefab/GameStateBattle",
        SurvivalBot,
        Player,
        Folder + "battle/players/Male_Soul",
        Folder + "TeamModel/TeamSurvivalModel",
        Folder + "battle/items/Skateboard",
        Folder + "battle/items/Track",
        Folder + "battle/items/FerrisWheel",
        Folder + "battle/items/Wheel",
        Folder + "battle/items/FerrisCarriage",
        Folder + "battle/mounts/Mount_Tianma",
        Folder + "GoodsConfigPrefab/SceneBox",
        Folder + "GoodsConfigPrefab/SceneDragonBox",
        Folder + "GoodsConfigPrefab/SceneOilDrum",
        Folder + "GoodsConfigPrefab/SceneBananaTree",
        Folder + "GoodsConfigPrefab/SceneBonfire",
        Folder + "GoodsConfigPrefab/SceneFoodsGroup",
        Folder + "GoodsConfigPrefab/FallBanana",
        Folder + "battle/Entities/monsters/Animal",
    ];

    static readonly string[] against =
    [
        Folder + "GoodsConfigPrefab/AgainstRefreshGoodsPoint",
        Folder + "GoodsConfigPrefab/AgainstGoods/Goods",
        Folder + "GoodsConfigPrefab/AgainstGoods/WeaponGoods",
        Folder + "GoodsConfigPrefab/AgainstGoods/WeaponSlotGoods",
        Folder + "GoodsConfigPrefab/AgainstGoods/EquipGoods",
        Folder + "GoodsConfigPrefab/AgainstGoods/ClothesGoods",
        Folder + "GoodsConfigPrefab/AgainstGoods/SpecialGoods",
        Folder + "GoodsConfigPrefab/AgainstGoods/GrenadeGoods",
        Folder + "TeamModel/TeamAgainstModel",
        AgainstPlayer,
        Folder + "battle/players/Male_AI_Against",
        Folder + "GameModePrefab/GameModeAgainst",
        Folder + "GameStatePrefab/GameStateAgainstBattle",
        Folder + "GameStatePrefab/GameStateAgainstPreBattle",
        Folder + "GoodsConfigPrefab/SceneGoodsGroup",
    ];

    /// <summary>The paths among the built-in assets, each once.</summary>
    public static IEnumerable<string> Of(EPlayMode mode)
    {
        var own = mode switch
        {
            EPlayMode.SurvivalMode => survival,
            EPlayMode.AgainstMode => against,
            _ => [],
        };
        return common.Concat(own).Concat(ManagerNames(mode).Select(BattleHelper.FixNetMgrPath)).Distinct();
    }

    /// <summary>From now on, objects of the mode can appear on this side.</summary>
    public static void RegisterPrefab(EPlayMode mode)
    {
        Log.log("注册网络prefab");
        foreach (var path in Of(mode))
        {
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
