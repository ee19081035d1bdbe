/*
 * Prepares resources and bindings that depend on the play mode, once the client's maps are loaded.
 * onClientBattleLoadOver calls RegisterPreload, BindModeClientHandler and RegisterPrefab in that
 * order, after setModelData has set curPlayMode. RegisterPreload only hands over GetPreloadResData
 * as a callback, so the list is built when that callback is invoked, with the mode of that moment.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.World;

namespace Tavrin.Net;

// What is made ready before the battle's objects come.
public sealed partial class TavrinNetworkManager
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
    public List<PreloadResData> GetPreloadResData()
    {
        if (curPlayMode != EPlayMode.SurvivalMode) return [];
        // If the settings asset comes back null, the goods list is empty and the fixed survival
        // models are still returned.
        var goods = ResHelper.Load<SceneGoodsPreloadSetting>(GoodsPreloadPath)?.GoodsPreloadSettings ?? [];
        // Goods counts are rounded up, so that a rare kind still gets a copy: a count of 25 gives
        // 2.5 and so 3 copies, 1 gives 1, and 0 gives 0.
        return
        [
            .. goods.Select(static each => new PreloadResData(each.url, (int)MathF.Ceiling(each.count / GoodsPerCopy), isPrefab: true)),
            .. survivalModels.Select(static each => new PreloadResData(each.Path, each.Copies, isPrefab: true)),
        ];
    }

    void RegisterPreload() => BattleResManager.CollectPreloadAssetsFunc = GetPreloadResData;

    static void BindModeClientHandler(EPlayMode mode)
    {
        // Modes other than AgainstMode and None get the Survival handler. None binds nothing, but
        // InjectHandle still runs.
        if (mode == EPlayMode.AgainstMode) Context.Bind<IActiveQuiteHandler>(Instance<AgainstActiveQuiteHandler>.GetInstance());
        else if (mode != EPlayMode.None) Context.Bind<IActiveQuiteHandler>(Instance<SurvivalActiveQuiteHandler>.GetInstance());
        Context.InjectHandle();
    }

    void RegisterPrefab()
    {
        Log.log("注册网络prefab");
        foreach (var path in BattleTemplates.Of(curPlayMode))
        {
            // A template that cannot be loaded is logged and skipped, so the rest are still
            // registered.
            if (BattleHelper.LoadResourcesPrefab(path) is { } template) NetworkTemplates.Register(path, template);
            else Log.log("待注册的网络物体无法获取，请检查", path);
        }
    }
}
