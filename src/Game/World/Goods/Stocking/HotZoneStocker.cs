using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A stocker whose loot is better for every kind of building of which one stands in the hot zone.</summary>
public abstract class HotZoneStocker<TGroup> : BuildingStocker<TGroup> where TGroup : HotZoneKindSetting
{
    readonly HashSet<TGroup> liftedGroups = [];
    HotZonePosition? hotZonePosition;

    /// <summary>The whole stocking of a battle.</summary>
    public virtual void Create(IReadOnlyList<TGroup> settings, HotZonePosition? hotZone)
    {
        hotZonePosition = hotZone;
        SetGoodsSettingEnablesInHotZone(settings);
        Stock(settings);
    }

    /// <summary>The area of a kind in this battle.</summary>
    public BattleArea AreaOf(TGroup setting) => liftedGroups.Contains(setting) ? BattleArea.High : setting.BattleArea;

    void SetGoodsSettingEnablesInHotZone(IEnumerable<TGroup> settings)
    {
        foreach (var (group, building) in BuildingsOf(settings)) UpgradeEnablesInHotZone(group, building);
    }

    void UpgradeEnablesInHotZone(TGroup setting, BuildingSetting buildingSetting)
    {
        if (hotZonePosition is not { } zone)
        {
            EngineLog.Error(GetType().Name + "CheckInHotZone configCache.HotZonePosition is null.");
            return;
        }
        var way = (buildingSetting.Position - zone.Position) with { Y = 0 };
        if (way.LengthSquared() <= zone.Radius * zone.Radius) liftedGroups.Add(setting);
    }
}
