using Tavrin.App;

namespace Tavrin.World;

/// <summary>Sets up the food tables. The hot zone does nothing for them.</summary>
public sealed class FoodsCreateController : BuildingStocker<FoodsTableGroupSetting>
{
    /// <summary>Draws a level as for a box. Tables have none.</summary>
    public static BoxLevel CalcBoxLevel(BattleArea area) => BoxCreateController.CalcBoxLevel(area);

    /// <summary>The whole stocking of a battle.</summary>
    public void Create(IReadOnlyList<FoodsTableGroupSetting> settings) => Stock(settings);

    /// <summary>A group opens its tables as it would goods points; then each of them has its own chance.</summary>
    public override void CalcEnableCount(FoodsTableGroupSetting setting, BuildingSetting buildingSetting)
    {
        foreach (var table in SurvivalGoodsConfigCache.CalcBuildingEnableCount(setting.FoodsTableSettings, setting.RefreshEnable, Config.refreshEnables))
        {
            var place = InWorld(buildingSetting, table.Position, table.Rotation);
            FoodsCreator.CreateFoodsGroup(RESOURCES_RES_NAME.COMMON_SCENE_FOODS_GROUP, table.RefreshEnable, table.Layout, place.Position, place.Rotation);
        }
    }
}
