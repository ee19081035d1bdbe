using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Config;

/// <summary>
/// What an item id says. A hundred-thousandth of the id is its kind, whose row in ItemIdx names the item's table;
/// a thousandth is its class, which tells a rifle from a shotgun.
/// </summary>
public static partial class ItemConfigUtils
{
    const string DefaultArrow = "Assets/GameAssets/Weapon/Arrow/Launcher_Arrow_Base_0.prefab";

    public static ItemType GetItemType(int itemID)
    {
        var kind = itemID / 100_000;
        var type = !Configs.ItemIdx.ContainsKey(kind) ? ItemType.None : kind switch
        {
            101 or 102 or 103 => ItemType.Weapon,
            104 => ItemType.Grenade,
            201 => ItemType.WeaponSlot,
            301 or 302 or 303 => ItemType.Equipment,
            304 => ItemType.Shrup,
            306 or 402 or 403 or 404 => ItemType.Drug,
            401 => ItemType.Charger,
            500 or 501 => ItemType.Clothes,
            _ => ItemType.None,
        };
        if (type != ItemType.None) return type;
        if (Configs.NonCombatBag.ContainsKey(itemID)) return ItemType.UnCombat;

        LogUnknown(itemID);
        return ItemType.None;
    }

    /// <summary>The item's name in the current language: empty when its table lacks it, null when no table can hold it.</summary>
    public static string? GetItemConfigDisplayName(int itemID)
    {
        if (!Configs.ItemIdx.TryGetValue(itemID / 100_000, out var kind))
        {
            LogUnknown(itemID);
            return null;
        }

        if (kind.ExcelName == "Avatar") return Configs.Avatar.TryGetValue(itemID, out var clothes) ? DisplayName(clothes.NameKey, clothes.Name) : "";
        if (!FindRow(kind.ExcelName, itemID, out var row)) return null;
        return row == null ? "" : DisplayName(row.NameKey, row.Name);
    }

    /// <summary>The template of the item's model: empty when its table lacks it, null when no table can hold it.</summary>
    public static string? GetItemConfigModelUrl(int itemID)
    {
        if (GetItemType(itemID) == ItemType.UnCombat) return Configs.NonCombatBag[itemID].ModelUrl;
        if (!Configs.ItemIdx.TryGetValue(itemID / 100_000, out var kind))
        {
            LogUnknown(itemID);
            return null;
        }

        if (kind.ExcelName == "Avatar") return ClothesModel(Configs.Avatar.GetValueOrDefault(itemID)?.Part);
        return FindRow(kind.ExcelName, itemID, out var row) ? row?.ModelUrl ?? "" : null;
    }

    /// <summary>The bag load of one unit. The item must exist.</summary>
    public static float GetItemWeight(int itemId) => GetItemWeight(GetItemType(itemId), itemId);

    /// <inheritdoc cref="GetItemWeight(int)"/>
    public static float GetItemWeight(Item item) => GetItemWeight(item.mType, item.ItemId);

    static float GetItemWeight(ItemType type, int itemId) =>
        type == ItemType.UnCombat ? Configs.NonCombatBag[itemId].Weight : Configs.Battle_Bag[itemId].Weight;

    /// <summary>The most units that one entry of a bag holds. The item must exist.</summary>
    public static int GetItemColumn(int itemId) => GetItemColumn(GetItemType(itemId), itemId);

    /// <inheritdoc cref="GetItemColumn(int)"/>
    public static int GetItemColumn(Item item) => GetItemColumn(item.mType, item.ItemId);

    static int GetItemColumn(ItemType type, int itemId) =>
        type == ItemType.UnCombat ? Configs.NonCombatBag[itemId].Column : Configs.Battle_Bag[itemId].Column;

    /// <summary>The arrow that belongs to a bow's look.</summary>
    public static string GetArrowModelURL(int weaponId) =>
        Configs.Weapon.TryGetValue(weaponId, out var bow) ? bow.ModelUrl.Replace("Bow", "Arrow") : DefaultArrow;

    public static string GetIcon(int id) => Configs.ItemConfig[id].Icon;

    /// <summary>The row of an item in the table of that name, or null. False when there is no such item table.</summary>
    static bool FindRow(string table, int id, out IItemRow? row)
    {
        switch (table)
        {
            case "Battle_Bag": row = Configs.Battle_Bag.GetValueOrDefault(id); return true;
            case "Grenade": row = Configs.Grenade.GetValueOrDefault(id); return true;
            case "ItemConfig": row = Configs.ItemConfig.GetValueOrDefault(id); return true;
            case "MeleeWeapon": row = Configs.MeleeWeapon.GetValueOrDefault(id); return true;
            case "Slot_Properties": row = Configs.Slot_Properties.GetValueOrDefault(id); return true;
            case "Weapon": row = Configs.Weapon.GetValueOrDefault(id); return true;
            default: row = null; return false;
        }
    }

    /// <summary>The bundle that clothes of a part lie on the ground as.</summary>
    static string ClothesModel(int? part)
    {
        var name = part switch
        {
            1 => "Head_Base",
            2 => "Face_1",
            3 => "FaceDecoration_Base",
            4 => "Jacket_Base",
            5 => "Gloves_Base",
            6 => "Trouser_Base",
            7 => "Shoe_Base",
            8 => "Back_Base",
            10 => "Set_Base",
            _ => "",
        };
        return name.Length == 0 ? "" : $"Assets/GameAssets/Prop/Clothes/Avatar_{name}_Mod/Avatar_{name}_Mod.prefab";
    }

    internal static string DisplayName(int nameKey, string name) => nameKey != 0 ? LanguageUtil.GetLanguageByKey(nameKey) : name;

    static void LogUnknown(int itemID) => EngineLog.Error($"itemID:{itemID} is error");
}
