using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Render;
using Tavrin.World;

namespace Tavrin.Net;

/// <summary>What a client makes ready before the battle's objects come.</summary>
static class BattlePreload
{
    const string GoodsPreloadPath = "Assets/GameAssets/Config/Settings/GoodsPreload.asset";
    /// <summary>Of the goods on the whole map, a client sees about one in so many at a time.</summary>
    const float GoodsPerCopy = 10;

    static readonly (string Path, int Copies)[] survivalModels =
    [
        (BATTLE_RES_PATH.BANANATREE_MODEL_URL, 1),
        (BATTLE_RES_PATH.FALLBANANA_MODEL_URL, 3),
        (BATTLE_RES_PATH.FOODS_GROUP_TABLE_MODEL_URL, 1),
        (BATTLE_RES_PATH.FOODS_GROUP_BONFIRE_URL, 1),
        (BATTLE_RES_PATH.OILDRUM_MODEL_URL, 3),
        ("Assets/GameAssets/Env/BattleScene/BoxJarBase/Box_Jar_Base_1.prefab", 3),
        ("Assets/GameAssets/Env/BattleScene/BoxJarBase/Box_Jar_Base_2.prefab", 3),
        ("Assets/GameAssets/Env/BattleScene/BoxJarBase/Box_Jar_Base_3.prefab", 3),
        ("Assets/GameAssets/Weapon/Melee/Melee_EnergySword_Base.prefab", 1),
    ];

    /// <summary>The models that Survival puts into the pools in advance.</summary>
    public static List<PreloadResData> GetPreloadResData(EPlayMode mode)
    {
        if (mode != EPlayMode.SurvivalMode) return [];
        var goods = ResHelper.Load<SceneGoodsPreloadSetting>(GoodsPreloadPath)?.GoodsPreloadSettings ?? [];
        return
        [
            .. goods.Select(static each => new PreloadResData(each.url, (int)MathF.Ceiling(each.count / GoodsPerCopy), isPrefab: true)),
            .. survivalModels.Select(static each => new PreloadResData(each.Path, each.Copies, isPrefab: true)),
        ];
    }

    public static void RegisterPreload(EPlayMode mode) => BattleResManager.CollectPreloadAssetsFunc = () => GetPreloadResData(mode);
}
