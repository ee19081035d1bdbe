using System.Numerics;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using static Tavrin.App.RESOURCES_RES_NAME;
using GoodsPoints = System.Collections.Generic.List<(int Id, System.Numerics.Vector3 Position, System.Numerics.Vector3 EulerAngles)>;

namespace Tavrin.World;

/// <summary>What templates and tables say of the goods of Against, read once.</summary>
public sealed class AgainstGoodsConfigCache
{
    const int RespawnPartsRow = 4, RespawnWeaponRow = 5, HighendWeaponAmmoRow = 6;
    const int WeaponCooldownRow = 7, WeaponIntervalRow = 8, ItemCooldownRow = 9, ItemIntervalRow = 10;
    const int RespawnTimeRow = 14, DeadGazeSwitchRow = 27, InvulnerableDurationRow = 28, RespawnArmorRow = 29, MoveInteruptRow = 31;
    const int AmmoType = 0;

    static AgainstGoodsConfigCache? instance;

    readonly Dictionary<int, GoodsPoints> AgainstMapGoodsMap = [];
    readonly Dictionary<int, List<(GoodsGroupLayout Layout, Vector3 Position, Vector3 EulerAngles)>> AgainstGoodsGroupMap = [];
    readonly List<(GoodsGroupLayoutSetting Setting, GoodsPoints Goods)> AgainstGoodsGroupLayoutMap = [];
    readonly Dictionary<int, List<(AgainstRefreshPointType Type, Vector3 Position, Vector3 EulerAngles)>> AgainstMapGoodsRefreshPointMap = [];
    readonly int[] HighendWeaponWeighArr = GoodsConfigCache.Column(static row => row.HighendWeaponWeight);
    readonly int[] HighendItemWeightArr = GoodsConfigCache.Column(static row => row.HighendItemWeight);

    static AgainstGoodsConfigCache() => Statics.OnReset(Dispose);

    AgainstGoodsConfigCache()
    {
        foreach (var (map, goods) in Templates<AgainstMapSetting, AgainstGoodsSettings>(COMMON_AGAINST_GOODS_POINT_PREFAB))
            AgainstMapGoodsMap.TryAdd(map.MapId, goods.GetGoodsSetting());
        foreach (var (map, rack) in Templates<AgainstMapSetting, GoodsGroupLayoutSetting>(COMMON_AGAINST_GOODS_GROUP_PREFAB))
        {
            AgainstGoodsGroupMap.TryAdd(map.MapId, []);
            AgainstGoodsGroupMap[map.MapId].Add((rack.Layout, rack.Transform.Position, rack.Transform.Euler));
        }
        foreach (var (rack, goods) in Templates<GoodsGroupLayoutSetting, AgainstGoodsSettings>(COMMON_AGAINST_GOODS_GROUP_LAYOUT_PREFAB))
            AgainstGoodsGroupLayoutMap.Add((rack, goods.GetGoodsLocalSetting()));
        foreach (var template in BattleHelper.ResourcesLoadAll<SceneObject>(COMMON_AGAINST_GOODS_REFRESH_POINT_PREFAB))
            if (template.Get<AgainstGoodsRefreshPointSettingBehavior>() is { } map) AgainstMapGoodsRefreshPointMap.TryAdd(map.MapId, map.GetRefreshPoint());

        var rows = Configs.BattleItemRefresh.Values;
        var highendAmmo = rows.Where(static row => row.HighendWeaponWeight > 0).Select(static row => GoodsConfigUtils.GetAmmoId(row.Id));
        NormalWeaponAmmoIds = [.. rows.Where(static row => row.TypeID == AmmoType).Select(static row => row.Id).Except(highendAmmo)];
    }

    public static AgainstGoodsConfigCache Instance => instance ??= new AgainstGoodsConfigCache();

    /// <summary>The ammunition that never runs out: all but that of the high-end weapons.</summary>
    public int[] NormalWeaponAmmoIds { get; }

    /// <summary>The weapon parts that every player is given.</summary>
    public int[] RespawnParts { get; } = AgainstBattleConfigUtils.GetConfigIntArray(RespawnPartsRow) ?? [];

    /// <summary>Every player is given one of these.</summary>
    public int[] RespawnWeapon { get; } = AgainstBattleConfigUtils.GetConfigIntArray(RespawnWeaponRow) ?? [];

    /// <summary>What every player is given to wear.</summary>
    public int[] RespawnArmor { get; } = AgainstBattleConfigUtils.GetConfigIntArray(RespawnArmorRow) ?? [];

    /// <summary>How many magazines' worth a high-level weapon comes with.</summary>
    public int HighendWeaponAmmo { get; } = AgainstBattleConfigUtils.GetFirstInt(HighendWeaponAmmoRow);

    /// <summary>Seconds until a refresh point first delivers.</summary>
    public int HighendWeaponCooldown { get; } = AgainstBattleConfigUtils.GetFirstInt(WeaponCooldownRow);

    /// <inheritdoc cref="HighendWeaponCooldown"/>
    public int HighendItemCooldown { get; } = AgainstBattleConfigUtils.GetFirstInt(ItemCooldownRow);

    /// <summary>Seconds from a pick-up to the next delivery.</summary>
    public int HighendWeaponRefreshInterval { get; } = AgainstBattleConfigUtils.GetFirstInt(WeaponIntervalRow);

    /// <inheritdoc cref="HighendWeaponRefreshInterval"/>
    public int HighendItemRefreshInterval { get; } = AgainstBattleConfigUtils.GetFirstInt(ItemIntervalRow);

    /// <summary>Milliseconds from a death to the respawn.</summary>
    public int RespawnTime { get; } = AgainstBattleConfigUtils.GetFirstInt(RespawnTimeRow);

    /// <summary>1 where the dead look at their killers.</summary>
    public int DeadGazeSwitch { get; } = AgainstBattleConfigUtils.GetFirstInt(DeadGazeSwitchRow);

    /// <summary>The most seconds of invincibility after a respawn.</summary>
    public int InvulnerableDuration { get; } = AgainstBattleConfigUtils.GetFirstInt(InvulnerableDurationRow);

    /// <summary>The metres of walking that end the invincibility.</summary>
    public int MoveInterupt { get; } = AgainstBattleConfigUtils.GetFirstInt(MoveInteruptRow);

    /// <summary>The next use reads everything anew.</summary>
    public static void Dispose() => instance = null;

    /// <summary>The single goods of a map; null where it has none.</summary>
    public GoodsPoints? GetGoodsPoint(int mapId) => AgainstMapGoodsMap.GetValueOrDefault(mapId);

    /// <summary>The gun racks of a map; null where it has none.</summary>
    public List<(GoodsGroupLayout Layout, Vector3 Position, Vector3 EulerAngles)>? GetGoodsGroup(int mapId) => AgainstGoodsGroupMap.GetValueOrDefault(mapId);

    /// <summary>The refresh points of a map; null where it has none.</summary>
    public List<(AgainstRefreshPointType Type, Vector3 Position, Vector3 EulerAngles)>? GetGoodsRefreshPoint(int mapId) =>
        AgainstMapGoodsRefreshPointMap.GetValueOrDefault(mapId);

    /// <summary>What a kind of rack holds; null where no template says.</summary>
    public (GoodsGroupLayoutSetting Setting, GoodsPoints Goods)? GetAgainstGoodsGroupLayout(GoodsGroupLayout layout) =>
        AgainstGoodsGroupLayoutMap.FindIndex(rack => rack.Setting.Layout == layout) is >= 0 and var index ? AgainstGoodsGroupLayoutMap[index] : null;

    public List<(int Id, int Count)> RandomRefreshWeaponId(int count) => Draw(count, HighendWeaponWeighArr);

    public List<(int Id, int Count)> RandomRefreshItemId(int count) => Draw(count, HighendItemWeightArr);

    static List<(int Id, int Count)> Draw(int count, int[] weights) => GoodsConfigCache.Instace.RandomGoodsId(count, weights, weights.Sum());

    /// <summary>The templates of a folder that have both components.</summary>
    static IEnumerable<(T1, T2)> Templates<T1, T2>(string folder) where T1 : Component where T2 : Component
    {
        foreach (var template in BattleHelper.ResourcesLoadAll<SceneObject>(folder))
            if (template.Get<T1>() is { } first && template.Get<T2>() is { } second) yield return (first, second);
    }
}
