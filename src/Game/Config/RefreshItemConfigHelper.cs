using Tavrin.Engine;
using static Tavrin.Config.Configs;

namespace Tavrin.Config;

/// <summary>
/// Item records straight from the config file: a copy of its own, with the table that each item came from.
/// A missing file is an exception.
/// </summary>
public sealed class RefreshItemConfigHelper : Component
{
    Dictionary<int, ItemBaseData> ItemBaseDataDict = [];
    readonly Dictionary<int, Battle_BagItem> Battle_Bag = [];
    readonly Dictionary<int, BattleItemRefreshItem> BattleItemRefresh = [];
    readonly Dictionary<int, ItemConfigItem> ItemConfig = [];
    readonly Dictionary<int, GrenadeItem> Grenade = [];
    readonly Dictionary<int, Slot_PropertiesItem> Slot_Properties = [];
    readonly Dictionary<int, MeleeWeaponItem> MeleeWeapon = [];
    readonly Dictionary<int, WeaponItem> Weapon = [];
    string configString = "";

    /// <summary>The records by item id, read at the first call that finds any.</summary>
    public Dictionary<int, ItemBaseData> GetItemBaseData()
    {
        if (ItemBaseDataDict.Count > 0) return ItemBaseDataDict;

        GetConfigString();
        Init(Battle_Bag, nameof(Battle_Bag));
        Init(ItemConfig, nameof(ItemConfig));
        Init(Grenade, nameof(Grenade));
        Init(Slot_Properties, nameof(Slot_Properties));
        Init(MeleeWeapon, nameof(MeleeWeapon));
        Init(Weapon, nameof(Weapon));
        Init(BattleItemRefresh, nameof(BattleItemRefresh));
        InitItemBaseDataDict();
        return ItemBaseDataDict;
    }

    public void GetConfigString() => configString = File.ReadAllText(TextPath);

    public void Init<T>(Dictionary<int, T> dict, string tablename) where T : IConfigRow, new() =>
        ReadText(dict, tablename, configString);

    /// <summary>Makes the records anew. An id that several tables hold is described by the last of them.</summary>
    public void InitItemBaseDataDict()
    {
        ItemBaseDataDict = [];
        ItemConfigUtils.AddBaseData(ItemBaseDataDict, Battle_Bag, BagItemType.Battle_Bag);
        ItemConfigUtils.AddBaseData(ItemBaseDataDict, ItemConfig, BagItemType.ItemConfig);
        ItemConfigUtils.AddBaseData(ItemBaseDataDict, Grenade, BagItemType.Grenade);
        ItemConfigUtils.AddBaseData(ItemBaseDataDict, Slot_Properties, BagItemType.Slot_Properties);
        ItemConfigUtils.AddBaseData(ItemBaseDataDict, MeleeWeapon, BagItemType.MeleeWeapon);
        ItemConfigUtils.AddBaseData(ItemBaseDataDict, Weapon, BagItemType.Weapon);
    }
}
