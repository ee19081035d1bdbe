using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.World;

/// <summary>Lights bonfires at a share of its markers when the battle begins.</summary>
public sealed partial class BonfireManager() : PropSpawner(RESOURCES_RES_NAME.COMMON_SCENE_BONFIRE)
{
    const int PercentRow = 73;
    const int FoodCountsRow = 74;

    /// <summary>How many foods a bonfire may have.</summary>
    public static List<int> refreshEnables => BattleConfigUtils.GetBattleConfigInt(FoodCountsRow);

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_START_BATTLE, LightBonfires);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_START_BATTLE, LightBonfires);

    void LightBonfires()
    {
        var percent = BattleConfigUtils.GetBattleConfigInt(PercentRow) is [var first, ..] ? first : 100;
        var markers = Markers;
        var count = (int)Math.Ceiling(markers.Count * percent / 100.0);
        if (count > 0 && markers.RandomPick(count) is { } lit) SpawnAt(lit);
    }
}
