using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Battle;

// Equipment slots, and what a pick-up replaces unasked. Each gun's slot is followed by those of its parts.
public static partial class BattleHelper
{
    /// <summary>The bag type of the magazine that replaces any other kind of its quality.</summary>
    const int PreferredMagazineBagType = 342;

    public static bool IsGunWeapon(CharEqpItemType type) =>
        type is CharEqpItemType.WeaponAssist or CharEqpItemType.WeaponMain1 or CharEqpItemType.WeaponMain2;

    /// <summary>Whether what lies in a slot is seen on the character: weapons and their scopes.</summary>
    public static bool IsModelType(CharEqpItemType type) =>
        type == CharEqpItemType.MeleeWeapon || IsGunWeapon(type) || type == GetSlotSyncType(GetWeaponSyncType(type), WeaponPartType.Scope);

    /// <summary>The slot of a part on a gun; none for what is no gun or no part.</summary>
    public static CharEqpItemType GetSlotSyncType(CharEqpItemType weaponType, WeaponPartType partType) =>
        IsGunWeapon(weaponType) && partType is >= 0 and < WeaponPartType.Count ? weaponType + 1 + (int)partType : CharEqpItemType.None;

    /// <summary>The gun that a part's slot belongs to. Whatever is no part of the other two counts as the second main gun's.</summary>
    public static CharEqpItemType GetWeaponSyncType(CharEqpItemType slotType) => slotType switch
    {
        > CharEqpItemType.WeaponAssist and < CharEqpItemType.WeaponMain1 => CharEqpItemType.WeaponAssist,
        > CharEqpItemType.WeaponMain1 and < CharEqpItemType.WeaponMain2 => CharEqpItemType.WeaponMain1,
        _ => CharEqpItemType.WeaponMain2,
    };

    /// <summary>A new record for an item of the bag that goes into a slot.</summary>
    public static CharEqpItemBase GetEqpTypeData(CharItemBase itemBase, CharEqpItemType eqpItemType) => new()
    {
        NetID = itemBase.NetID,
        OwnerNetID = itemBase.OwnerNetID,
        ItemID = itemBase.ItemID,
        IType = itemBase.IType,
        Count = itemBase.Count,
        EqpType = eqpItemType,
    };

    /// <summary>Whether a part that is picked up takes the place of the fitted one.</summary>
    public static bool AutoReplaceSlot(SlotController current, SlotController next)
    {
        if (current.BagItem is not { } fitted || next.BagItem is not { } found) return false;
        if (fitted.Type == found.Type) return found.Quality > fitted.Quality;
        return found.Type == PreferredMagazineBagType && current.PartType == WeaponPartType.Magazine && found.Quality >= fitted.Quality;
    }

    /// <summary>Whether armour on the ground is better than what is worn: of higher quality, or less worn out.</summary>
    public static bool AutoReplaceEquip(CharEqpItemArmor? armor, ItemEquip next, EquipController? current)
    {
        if (armor == null || current?.BagItem is not { } worn) return true;
        if (next.Equip?.BagItem is not { } found) return false;
        return worn.Quality == found.Quality ? armor.Durability < next.Durability : worn.Quality < found.Quality;
    }

    /// <summary>Whether an item gives health or energy.</summary>
    public static bool IsResumeDrug(int configId) => Configs.Battle_Bag.TryGetValue(configId, out var row)
        && (BattleItemType)row.Type is BattleItemType.Power or BattleItemType.Drug or BattleItemType.Food or BattleItemType.EnergyFood;
}
