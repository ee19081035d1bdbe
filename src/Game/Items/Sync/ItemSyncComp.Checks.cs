using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Items;

// The server: whether an item may be taken, and how much of it.
public sealed partial class ItemSyncComp
{
    const int MainWeaponCount = 2;

    /// <summary>Whether the player can take all of an item by hand.</summary>
    public bool CanPickUp(Item item) => item.mType switch
    {
        ItemType.WeaponSlot => CheckPickupSlot(item) || CheckBagBear(item, 0),
        ItemType.Equipment => item.Equip?.PartType != EquipmentType.Knapsack || RoomFor(item) >= 0,
        ItemType.Weapon => CheckWeapon(item),
        _ => CheckBagBear(item, 0),
    };

    /// <summary>Whether all of an item is taken for him as he passes it.</summary>
    public bool AutoCanPickUp(Item item) => item.mType switch
    {
        ItemType.Equipment => CheckEquipment(item),
        // His client asks for both of two that lie side by side, before it knows that he has the first.
        ItemType.Weapon => CheckWeapon(item) && !Array.Exists(m_Weapons, held => held?.OriginId == item.Weapon!.OriginId),
        ItemType.WeaponSlot when CheckPickupSlot(item) => true,
        _ => CheckBagBear(item, 0) && SettingAutoPickup(item, 0),
    };

    /// <summary>False for what he dropped a moment ago.</summary>
    public bool CanAutoPickupItem(Item item) => !ThrewItemList.Contains(item.ItemId);

    /// <summary>Whether a slot of the weapon's kind is free.</summary>
    bool CheckWeapon(Item item)
    {
        if (item.Weapon is not { } wanted) return false;
        var held = 0;
        foreach (var weapon in m_Weapons)
            if (weapon?.weaponPos == wanted.weaponPos) held++;
        return wanted.weaponPos switch
        {
            WeaponPos.Main => held < MainWeaponCount,
            WeaponPos.Assist or WeaponPos.Melee => held == 0,
            _ => true,
        };
    }

    /// <summary>Whether one of his guns would take a part now: into an empty slot, or in place of a worse one.</summary>
    public bool CheckPickupSlot(Item item)
    {
        foreach (var weapon in m_Weapons)
            if (weapon != null && WouldTake(weapon, item)) return true;
        return false;
    }

    /// <summary>Whether the bag can carry so many of an item; 0 stands for its whole stack.</summary>
    public bool CheckBagBear(Item item, int count) => BagRules.Fits(item.ItemId, count == 0 ? item.Count : count, RoomFor(item));

    /// <summary>Whether a piece is better than the one he wears.</summary>
    bool CheckEquipment(Item item)
    {
        if (item is not ItemEquip { Equip: { } piece } next) return false;
        if (Worn(piece.EqpType) is not CharEqpItemArmor worn) return true;
        return Item.Find<Item>(worn.NetID)?.Equip is not { } current || BattleHelper.AutoReplaceEquip(worn, next, current);
    }

    /// <summary>Whether his settings ask for so many more of an item; 0 stands for its whole stack.</summary>
    bool SettingAutoPickup(Item item, int count) =>
        item.mType == ItemType.UnCombat || (m_ItemPickSetting.ContainsKey(item.ItemId) && StillWanted(item) >= (count == 0 ? item.Count : count));

    /// <summary>How many of a stack are taken automatically: what he wants, as far as it fits. Never negative.</summary>
    public int GetAppropriateCount(Item item) =>
        Math.Clamp(StillWanted(item), 0, BagRules.CountThatFits(item.ItemId, item.Count, RoomFor(item)));

    /// <summary>How many of a stack fit; 0 for what cannot be split. Never negative.</summary>
    public int CanPickupPartCount(Item item) => item.Count < 2 ? 0 : BagRules.CountThatFits(item.ItemId, item.Count, RoomFor(item));

    public int GetCapacity() => GetCapacity(candidateId: 0);

    /// <summary>The capacity as it would be with a piece worn in place of the one of its kind.</summary>
    public int GetCapacity(int candidateId) => BagRules.Capacity(
        OwnerData.ExtraBagCapacity,
        Worn(CharEqpItemType.Helmet)?.ItemID ?? 0,
        Worn(CharEqpItemType.Armor)?.ItemID ?? 0,
        Worn(CharEqpItemType.Bag)?.ItemID ?? 0,
        candidateId);

    /// <summary>What lies in the bag. What is worn weighs nothing.</summary>
    public float GetWeight()
    {
        var weight = 0f;
        foreach (var entry in Bag) weight += BagRules.WeightOf(entry.ItemID, entry.Count);
        return weight;
    }

    /// <summary>Whether a gun has a part where this one would go.</summary>
    bool AlreadyHaveSlot(WeaponController weapon, Item item) => item.Slot is { } part && PartOn(weapon, part.PartType) != null;

    bool WouldTake(WeaponController weapon, Item item)
    {
        if (item.Slot is not { } part || !weapon.CanEquipSlot(item.ItemId)) return false;
        if (PartOn(weapon, part.PartType) is not { } fitted) return true;
        return Item.Find<Item>(fitted.NetID)?.Slot is { } current && BattleHelper.AutoReplaceSlot(current, part);
    }

    float RoomFor(Item item) => GetCapacity(item.ItemId) - GetWeight();

    int StillWanted(Item item) => m_ItemPickSetting.GetValueOrDefault(item.ItemId) - Math.Max(0, OwnerData.BagCount(item.ItemId));
}
