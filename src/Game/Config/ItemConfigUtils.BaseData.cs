using Tavrin.Engine;

namespace Tavrin.Config;

public static partial class ItemConfigUtils
{
    static Dictionary<int, ItemBaseData>? ItemBaseDataDict;
    static Dictionary<int, ItemBaseData>? ItemBaseAvatarDict;

    static ItemConfigUtils() => Statics.OnReset(() => ItemBaseDataDict = ItemBaseAvatarDict = null);

    /// <summary>Name, icon and model of an item that is no clothing, or null.</summary>
    public static ItemBaseData? GetItemBaseData(int itemID) => GetItemBaseDataDict().GetValueOrDefault(itemID);

    /// <summary>Name, icon and model of a piece of clothing, or null.</summary>
    public static ItemBaseData? GetItemAvatarBaseData(int itemID) => GetItemBaseAvatarDict().GetValueOrDefault(itemID);

    public static Dictionary<int, ItemBaseData> GetItemBaseDataDict()
    {
        if (ItemBaseDataDict == null) InitItemBaseDataDict();
        return ItemBaseDataDict!;
    }

    public static Dictionary<int, ItemBaseData> GetItemBaseAvatarDict()
    {
        if (ItemBaseAvatarDict == null) InitItemBaseAvatarDict();
        return ItemBaseAvatarDict!;
    }

    /// <summary>Fills the item records. An id that several tables hold is described by the last of them.</summary>
    public static void InitItemBaseDataDict()
    {
        var items = ItemBaseDataDict ??= [];
        AddBaseData(items, Configs.Battle_Bag);
        AddBaseData(items, Configs.ItemConfig);
        AddBaseData(items, Configs.Grenade);
        AddBaseData(items, Configs.Slot_Properties);
        AddBaseData(items, Configs.MeleeWeapon);
        AddBaseData(items, Configs.Weapon);
        foreach (var (id, row) in Configs.Material)
        {
            items[id] = new() { Name = DisplayName(row.MaterialNameKey, row.MaterialName), Icon = row.Icon };
        }
    }

    public static void InitItemBaseAvatarDict()
    {
        var clothes = ItemBaseAvatarDict ??= [];
        foreach (var (id, row) in Configs.Avatar)
        {
            clothes[id] = new() { Name = DisplayName(row.NameKey, row.Name), Icon = row.Photo, ModelUrl = $"avatar_{row.ModelID}" };
        }
    }

    /// <summary>Makes all records anew, with their names in the current language.</summary>
    public static void languageChangeReInit()
    {
        ItemBaseDataDict?.Clear();
        InitItemBaseDataDict();
        ItemBaseAvatarDict?.Clear();
        InitItemBaseAvatarDict();
    }

    internal static void AddBaseData<T>(Dictionary<int, ItemBaseData> items, Dictionary<int, T> table, BagItemType bagItemType = BagItemType.none)
        where T : IItemRow
    {
        foreach (var (id, row) in table)
        {
            items[id] = new()
            {
                Name = DisplayName(row.NameKey, row.Name),
                Icon = row.Icon,
                ModelUrl = row.ModelUrl,
                bagItemType = bagItemType,
            };
        }
    }
}
