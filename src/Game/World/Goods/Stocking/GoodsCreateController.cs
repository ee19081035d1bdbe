/*
 * Fills buildings with loose goods. For each building, CalcEnableCount picks the points that open,
 * draws goods ids for each by the weights of the building's area, and lets Lay spawn them at the
 * places of the layout for that number. Create has to run first, because it loads the layouts that
 * Lay looks up. Apart from this, StatisticsGenerate keeps a tally that PrintStatistics writes to
 * the log.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Lays a handful of goods around each open goods point, in the layout for their number.</summary>
public sealed class GoodsCreateController : HotZoneStocker<GoodsGourpSetting>
{
    public const int LAYOUT_MAX_COUNT = 6;

    /// <summary>By the number of goods: their places, from the template's last child to its first.</summary>
    readonly Dictionary<int, List<Placement>> LayoutMap = [];
    readonly Dictionary<Configs.BattleItemRefreshItem, int> generateGoods = [];

    public override void Create(IReadOnlyList<GoodsGourpSetting> settings, HotZonePosition? hotZone)
    {
        // Comes before the base call, so that the layouts are there as soon as stocking begins.
        InitLayoutMap();
        base.Create(settings, hotZone);
    }

    /// <summary>How many draws a point gets.</summary>
    public static int GetRefreshCount(BattleArea battleArea) => 1 + (battleArea == BattleArea.High
        ? RandomExtention.RandomWeight(Config.highAreaRefreshTimesTotal, Config.highAreaRefreshTimes)
        : RandomExtention.RandomWeight(Config.refreshTimesTotal, Config.refreshTimes));

    /// <summary>Draws the points that open.</summary>
    public static List<GoodsSetting> CalcGoodsGroupEnableCount(List<GoodsSetting> settings, RefreshEnable refreshEnable) =>
        SurvivalGoodsConfigCache.CalcBuildingEnableCount(settings, refreshEnable, Config.refreshEnables);

    /// <summary>So many draws; each gun is followed by its ammunition.</summary>
    public static List<int> RandomGoodsId(int count, BattleArea battleArea)
    {
        var goods = GoodsConfigCache.Instace;
        var drawn = battleArea == BattleArea.High
            ? goods.RandomGoodsId(count, Config.hightItemWeightArr, Config.goodsHighWeigthTotal)
            : goods.RandomGoodsId(count, Config.normalItemWeightArr, Config.goodsNormalWeigthTotal);
        var ids = new List<int>();
        foreach (var (id, _) in drawn)
        {
            ids.Add(id);
            // A magazine size above 0 marks a gun. If two packs are drawn, it adds three ids: the
            // gun and its ammunition twice. The result can thus be longer than count.
            if (GoodsConfigUtils.CheckNeedBulletCount(id) > 0) ids.AddRange(goods.GetAmmoIds(id));
        }
        return ids;
    }

    public override void CalcEnableCount(GoodsGourpSetting setting, BuildingSetting buildingSetting)
    {
        // Found once from the group, so all points of the building draw from the same weights.
        var area = AreaOf(setting);
        foreach (var point in CalcGoodsGroupEnableCount(setting.GoodsSettings, setting.RefreshEnable))
            Lay(RandomGoodsId(GetRefreshCount(area), area), InWorld(buildingSetting, point.Position, point.Rotation));
    }

    /// <summary>Counts goods for <see cref="PrintStatistics"/>, for whoever tunes the weights.</summary>
    public void StatisticsGenerate(int goodsId)
    {
        // An id without a goods row is not counted.
        if (Configs.BattleItemRefresh.TryGetValue(goodsId, out var row)) generateGoods[row] = generateGoods.GetValueOrDefault(row) + 1;
    }

    public void PrintStatistics()
    {
        foreach (var (row, count) in generateGoods) EngineLog.Info($"SurvivalGoods ID:{row.Id} Name:{row.Name} Count:{count}");
    }

    void InitLayoutMap()
    {
        for (var count = 1; count <= LAYOUT_MAX_COUNT; count++)
        {
            var path = $"{RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING_GOODSLAYOUT}/Layout{count}";
            // A template that is missing leaves a gap in the map, and points with that number of
            // goods stay empty.
            if (BattleHelper.LoadResourcesPrefab(path) is { } layout) LayoutMap[count] = [.. Enumerable.Reverse(Placement.OfChildren(layout))];
            else EngineLog.Error($"layoutPrefab is not exist Layout{path}");
        }
    }

    void Lay(List<int> ids, Placement point)
    {
        // Of eight ids only the first six are laid; the rest are dropped.
        var count = Math.Min(ids.Count, LAYOUT_MAX_COUNT);
        // Also fails for a count of 0, when no draw gave an id.
        if (!LayoutMap.TryGetValue(count, out var layout))
        {
            EngineLog.Error($"layoutPrefab is not exist Layout{count}");
            return;
        }
        // Id i takes place i, so the layout must have at least count children. The first id is
        // spawned last, at the template's last child.
        for (var i = count - 1; i >= 0; i--)
        {
            var place = point.Apply(layout[i]);
            GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(ids[i], place.Position, place.Euler, count: 0);
        }
    }
}
