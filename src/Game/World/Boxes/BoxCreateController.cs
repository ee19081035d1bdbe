using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Puts a treasure box of a drawn level on each open box point.</summary>
public sealed class BoxCreateController : HotZoneStocker<BoxGourpSetting>
{
    /// <summary>Below the lowest level where the area's weights are all 0.</summary>
    public static BoxLevel CalcBoxLevel(BattleArea area) => (BoxLevel)(area == BattleArea.High
        ? RandomExtention.RandomWeight(Config.advancedAreaBoxLevelWeightTotal, Config.advancedAreaBoxLevelWeight)
        : RandomExtention.RandomWeight(Config.normalAreaBoxLevelWeightTotal, Config.normalAreaBoxLevelWeight));

    public override void CalcEnableCount(BoxGourpSetting setting, BuildingSetting buildingSetting)
    {
        foreach (var point in SurvivalGoodsConfigCache.CalcBuildingEnableCount(setting.BoxSettings, setting.RefreshEnable, Config.buildingBoxRefreshEnables))
        {
            var level = CalcBoxLevel(AreaOf(setting));
            var place = InWorld(buildingSetting, point.Position, point.Rotation);
            if (Enum.IsDefined(level)) BoxCreator.CreateBox(RESOURCES_RES_NAME.COMMON_SCENE_BOX, level, place.Position, place.Rotation);
            else EngineLog.Error($"The weights of the box levels give no level for {setting.Name}.");
        }
    }
}
