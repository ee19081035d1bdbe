using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>All that the stocking of a Survival map reads. A missing row of BattleConfig is an empty list, which draws nothing.</summary>
public sealed class SurvivalGoodsConfigCache
{
    const int RefreshTimesRow = 6;
    const int RefreshEnablesRow = 7;
    const int BoxRefreshEnablesRow = 62;
    const int NormalBoxLevelsRow = 63;
    const int AdvancedBoxLevelsRow = 64;
    const int HighAreaRefreshTimesRow = 68;

    static SurvivalGoodsConfigCache? instance;

    /// <summary>The weights of one, two … goods at a point.</summary>
    public readonly int[] refreshTimes = Row(RefreshTimesRow);
    /// <inheritdoc cref="refreshTimes"/>
    public readonly int[] highAreaRefreshTimes = Row(HighAreaRefreshTimesRow);
    /// <summary>By <see cref="RefreshEnable"/>: the percent of goods points and food tables that open.</summary>
    public readonly int[] refreshEnables = Row(RefreshEnablesRow);
    /// <summary>By <see cref="RefreshEnable"/>: the percent of box points that open.</summary>
    public readonly int[] buildingBoxRefreshEnables = Row(BoxRefreshEnablesRow);
    /// <summary>By <see cref="BoxLevel"/>.</summary>
    public readonly int[] normalAreaBoxLevelWeight = Row(NormalBoxLevelsRow);
    /// <inheritdoc cref="normalAreaBoxLevelWeight"/>
    public readonly int[] advancedAreaBoxLevelWeight = Row(AdvancedBoxLevelsRow);
    public readonly int[] normalItemWeightArr = GoodsConfigCache.Column(row => row.NormalItemWeight);
    public readonly int[] hightItemWeightArr = GoodsConfigCache.Column(row => row.HeightItemWeight);
    public readonly int[] boxLevel1ItemWeightArr = GoodsConfigCache.Column(row => row.BoxItemWeight1);
    public readonly int[] boxLevel2ItemWeightArr = GoodsConfigCache.Column(row => row.BoxItemWeight2);
    public readonly int[] boxLevel3ItemWeightArr = GoodsConfigCache.Column(row => row.BoxItemWeight3);
    public readonly int[] boxLevel4ItemWeightArr = GoodsConfigCache.Column(row => row.BoxItemWeight4);
    public readonly int[] tmmBuffItemWeightArr = GoodsConfigCache.Column(row => row.MMBoxItemweight);

    public readonly int refreshTimesTotal;
    public readonly int highAreaRefreshTimesTotal;
    public readonly int normalAreaBoxLevelWeightTotal;
    public readonly int advancedAreaBoxLevelWeightTotal;
    public readonly int goodsNormalWeigthTotal;
    public readonly int goodsHighWeigthTotal;
    public readonly int boxLevel1GoodsRefreshWeightTotal;
    public readonly int boxLevel2GoodsRefreshWeightTotal;
    public readonly int boxLevel3GoodsRefreshWeightTotal;
    public readonly int boxLevel4GoodsRefreshWeightTotal;
    public readonly int tmmBuffGoodsRefreshWeightTotal;

    /// <summary>Where the buildings of each kind stand. It is shared: nobody changes it.</summary>
    public readonly Dictionary<string, List<BuildingSetting>> BuildingSettingDict;

    static SurvivalGoodsConfigCache() => Statics.OnReset(() => instance = null);

    SurvivalGoodsConfigCache()
    {
        refreshTimesTotal = refreshTimes.Sum();
        highAreaRefreshTimesTotal = highAreaRefreshTimes.Sum();
        normalAreaBoxLevelWeightTotal = normalAreaBoxLevelWeight.Sum();
        advancedAreaBoxLevelWeightTotal = advancedAreaBoxLevelWeight.Sum();
        goodsNormalWeigthTotal = normalItemWeightArr.Sum();
        goodsHighWeigthTotal = hightItemWeightArr.Sum();
        boxLevel1GoodsRefreshWeightTotal = boxLevel1ItemWeightArr.Sum();
        boxLevel2GoodsRefreshWeightTotal = boxLevel2ItemWeightArr.Sum();
        boxLevel3GoodsRefreshWeightTotal = boxLevel3ItemWeightArr.Sum();
        boxLevel4GoodsRefreshWeightTotal = boxLevel4ItemWeightArr.Sum();
        tmmBuffGoodsRefreshWeightTotal = tmmBuffItemWeightArr.Sum();
        var buildings = BattleHelper.ResourcesLoad<BuildingGroupSetting>(RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING_BUILDINGS)?.BuildingSettings ?? [];
        BuildingSettingDict = buildings.GroupBy(building => building.Name).ToDictionary(kind => kind.Key, kind => kind.ToList());
    }

    public static SurvivalGoodsConfigCache Instace => instance ??= new SurvivalGoodsConfigCache();

    /// <summary>The percent of a refresh class; 0 for one that the list lacks.</summary>
    public static int CalcOpenCountWeight(RefreshEnable refreshEnable, int[]? refreshEnables) =>
        refreshEnable <= RefreshEnable.E ? refreshEnables.GetIndex((int)refreshEnable) : 0;

    /// <summary>Draws the settings that open: the percent of the class, rounded up.</summary>
    public static List<T> CalcBuildingEnableCount<T>(List<T> settings, RefreshEnable refreshEnable, int[]? refreshEnables)
    {
        var count = (int)MathF.Ceiling(CalcOpenCountWeight(refreshEnable, refreshEnables) * settings.Count / 100f);
        return settings.RandomPick(count) ?? [];
    }

    /// <summary>Draws the hot zone of a battle; null where the map has none.</summary>
    public HotZonePosition? HandleHotZonePositionSetting() =>
        BattleHelper.ResourcesLoadAll<HotZonePositionsSetting>(RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING)
            .FirstOrDefault(setting => setting.HotZonePositions.Count > 0)?.HotZonePositions.RandomPick();

    public List<(int Id, int Count)> RandomGoodsIdByBoxLevel(int count, BoxLevel level)
    {
        var (weights, total) = level switch
        {
            BoxLevel.Level1 => (boxLevel1ItemWeightArr, boxLevel1GoodsRefreshWeightTotal),
            BoxLevel.Level2 => (boxLevel2ItemWeightArr, boxLevel2GoodsRefreshWeightTotal),
            BoxLevel.Level3 => (boxLevel3ItemWeightArr, boxLevel3GoodsRefreshWeightTotal),
            BoxLevel.Level4 => (boxLevel4ItemWeightArr, boxLevel4GoodsRefreshWeightTotal),
            _ => throw new ArgumentOutOfRangeException(nameof(level)),
        };
        return GoodsConfigCache.Instace.RandomGoodsId(count, weights, total);
    }

    /// <summary>Draws what the item-dropping buff leaves.</summary>
    public List<(int Id, int Count)> RandomGoodsIdByTmmBuffWeigth(int count) =>
        GoodsConfigCache.Instace.RandomGoodsId(count, tmmBuffItemWeightArr, tmmBuffGoodsRefreshWeightTotal);

    /// <summary>The same placements in lists that the caller may change.</summary>
    public Dictionary<string, List<BuildingSetting>> GetBuildingSettingDictClone() =>
        BuildingSettingDict.ToDictionary(kind => kind.Key, kind => kind.Value.ToList());

    /// <summary>The next use reads the tables anew.</summary>
    public void Dispose() => instance = null;

    static int[] Row(int id) => BattleConfigUtils.GetConfigInt(id) ?? [];
}
