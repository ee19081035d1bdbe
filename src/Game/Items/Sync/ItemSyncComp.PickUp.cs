using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Skills;

namespace Tavrin.Items;

// The server: taking an item into the hands, onto the body or into the bag. The caller has seen that it is free.
public sealed partial class ItemSyncComp
{
    /// <summary>Takes a weapon into a free slot, and in hand if the hands are empty or the first gun finds a melee weapon there. Without such a slot it stays where it is.</summary>
    /// <param name="weaponPos">The holster for a main weapon; <c>NO_WEAPON</c> for the first free one.</param>
    public void Server_PickupWeapon(Item item, BagNoWeaponType weaponPos)
    {
        var index = Array.IndexOf(m_Weapons, null);
        if (index < 0 || !CheckWeapon(item)) return;
        var skinId = OwnerData.GetWeaponSkin(item.ItemId);
        if (skinId != int.MinValue) item.Switch(skinId);

        var weapon = item.Weapon!;
        if (IsBetterThanInHand(weapon)) GetOffAllWeapon();
        var record = Collect<CharEqpItemGun>(item);
        record.WeaponIndex = index;
        record.EqpType = FreeSlotFor(weapon);
        record.isActive = HasHandsFreeFor(weapon) && Core.GetNetComponent<SkillRoleSyncComp>()?.ServerKeepsForLater(index) != true;
        var isHolstered = weapon.weaponPos == WeaponPos.Main && !record.isActive;
        var isPlaceFree = weaponPos != BagNoWeaponType.NO_WEAPON && GetWeapon(weaponPos) == null;
        record.MainWeaponPos = !isHolstered ? BagNoWeaponType.NO_WEAPON : isPlaceFree ? weaponPos : FreeHolster();
        if (BattleHelper.IsGunWeapon(record.EqpType) && item is ItemWeapon gun) record.Bullet = gun.SyncCurAmmo;

        m_Weapons[index] = weapon;
        weapon.SetItemData(record);
        if (record.isActive)
        {
            m_NetCurWeapon = index;
            EventCenter.fire(Events.BUFFER_TRIGGER_CHANGE_WEAPON, NetId, weapon.weaponType);
        }
        Data.ReplaceEqpData(record);
        Server_AutoEquipSlot(item, record.EqpType);
    }

    /// <summary>Fits the best parts of the bag onto a gun that was just taken.</summary>
    void Server_AutoEquipSlot(Item weapon, CharEqpItemType weaponSlot)
    {
        if (weapon.Weapon is not { } gun || !BattleHelper.IsGunWeapon(weaponSlot)) return;
        // Backwards: entries leave on the way, and replaced parts join at the end.
        for (var i = Bag.Count - 1; i >= 0; i--)
        {
            var entry = Bag[i];
            if (entry.IType != ItemType.WeaponSlot || !gun.CanEquipSlot(entry.ItemID)) continue;
            if (Item.Find<Item>(entry.NetID)?.Slot is not { } part) continue;
            var slot = BattleHelper.GetSlotSyncType(weaponSlot, part.PartType);
            var fitted = Worn(slot);
            if (fitted != null && !IsBetterFromBag(part, fitted)) continue;
            OwnerData.RemoveItemFromBag(entry.NetID);
            if (fitted != null) AddItemDataToBag(fitted);
            Data.ReplaceEqpData(BattleHelper.GetEqpTypeData(entry, slot));
        }
    }

    /// <summary>Wears a helmet, armour or bag. The one that it replaces goes to the ground.</summary>
    public void PickUpEquipment(Item item)
    {
        if (ServerOff()) return;
        var record = Collect<CharEqpItemArmor>(item);
        SwitchEquipment(record.EqpType, record, needCheckToBag: true);
    }

    /// <summary>Puts a record into a slot, or empties it for null.</summary>
    /// <param name="needCheckToBag">A weapon part that was there goes into the bag. All else goes to the ground.</param>
    public void SwitchEquipment(CharEqpItemType eqpType, CharEqpItemBase? newData, bool needCheckToBag)
    {
        if (ServerOff()) return;
        var old = Worn(eqpType);
        if (newData == null)
        {
            Data.RemoveEqpData(eqpType);
        }
        else
        {
            OwnerData.RemoveItemFromBag(newData.NetID);
            Data.ReplaceEqpData(newData);
        }
        if (old == null) return;
        if (old.IType == ItemType.WeaponSlot && needCheckToBag)
        {
            AddItemDataToBag(old);
        }
        else if (Item.Find<Item>(old.NetID) is { } item)
        {
            item.OnItemDrop(old);
            CloseAutoPickup(item);
        }
    }

    /// <summary>Fits a part where a slot is empty, else in place of a worse one, the gun in hand first; else bags it.</summary>
    public void PickUpWeaponSlot(Item item)
    {
        if (ServerOff()) return;
        var inHand = GetActiveWeapon();
        var weapons = m_Weapons.OfType<WeaponController>().OrderBy(weapon => weapon != inHand).ThenBy(weapon => weapon.weaponPos).ToList();
        var isFitted = weapons.Exists(weapon => !AlreadyHaveSlot(weapon, item) && WeaponAddSlot(weapon, item))
            || weapons.Exists(weapon => WeaponAddSlot(weapon, item));
        if (!isFitted) PickUpItemToBag(item);
    }

    /// <summary>Fits a part onto one gun, if that can carry it and has no better one.</summary>
    bool WeaponAddSlot(WeaponController weapon, Item item)
    {
        if (!WouldTake(weapon, item)) return false;
        var slot = BattleHelper.GetSlotSyncType(weapon.EqpItemType, item.Slot!.PartType);
        if (Worn(slot) is { } fitted)
        {
            if (m_AutoAbandon) Item.Find<Item>(fitted.NetID)?.OnItemDrop(fitted);
            else AddItemDataToBag(fitted);
        }
        ReplaceSlot(item, slot);
        return true;
    }

    /// <summary>Collects a part into a slot. The caller has seen to the part that was there.</summary>
    void ReplaceSlot(Item item, CharEqpItemType slot)
    {
        var record = BattleHelper.GetEqpTypeData(Collect<CharItemBase>(item), slot);
        record.Count = 1;
        Data.ReplaceEqpData(record);
    }

    public void PickUpItemToBag(Item item)
    {
        if (ServerOff()) return;
        var record = Collect<CharItemBase>(item);
        var column = BagRules.IsBagItem(item.ItemId) ? ItemConfigUtils.GetItemColumn(item) : 1;
        if (column > 1) mergeItem(record, column);
        else AddItemDataToBag(record);
    }

    /// <summary>Fills up one stack of the bag. What is left becomes a new stack, however large.</summary>
    void mergeItem(CharItemBase newData, int column)
    {
        if (!BagRules.IsUnlimited(newData.Count))
        {
            foreach (var entry in Bag)
            {
                if (!HasRoom(entry, newData.ItemID, column)) continue;
                newData.Count -= TopUp(entry, newData.Count, column);
                break;
            }
        }
        if (newData.Count == 0) BattleHelper.DestoryNetworkIdentity(newData.NetID);
        else AddItemDataToBag(newData);
    }

    public void AddItemDataToBag(CharItemBase data)
    {
        if (!ServerOff()) OwnerData.AddItemToBag(data);
    }

    static bool HasRoom(CharItemBase entry, int itemId, int column) =>
        entry.ItemID == itemId && !BagRules.IsUnlimited(entry.Count) && entry.Count < column;

    /// <summary>Gives how many the stack took.</summary>
    int TopUp(CharItemBase entry, int offered, int column)
    {
        var taken = Math.Min(offered, column - entry.Count);
        entry.Count += taken;
        OwnerData.SyncBagData(entry);
        return taken;
    }

    /// <summary>Among scopes of different kinds the stronger one wins.</summary>
    static bool IsBetterFromBag(SlotController part, CharEqpItemBase fitted)
    {
        if (Item.Find<Item>(fitted.NetID)?.Slot is not { } current) return false;
        return part.PartType == WeaponPartType.Scope
            ? Configs.Battle_Bag[current.ConfigId].Type < Configs.Battle_Bag[part.ConfigId].Type
            : BattleHelper.AutoReplaceSlot(current, part);
    }

    /// <summary>Nobody should go into his first fight with a rake. Whoever has a gun already holds one by choice, as he does an energy sword.</summary>
    bool IsBetterThanInHand(WeaponController weapon) =>
        weapon.IsGun
        && GetActiveWeapon() is { weaponType: WeaponType.Melee, ConfigId: not Const.EnergySwordId }
        && !Data.HasGun
        && MayHold(weapon);

    /// <summary>Whoever has put his guns away, to run faster, wants no bat in their place.</summary>
    bool HasHandsFreeFor(WeaponController weapon) =>
        CurWeaponType == CurWeaponType.Riot && MayHold(weapon)
        && !(Data.HasGun && weapon is { weaponType: WeaponType.Melee, ConfigId: not Const.EnergySwordId });

    bool MayHold(WeaponController weapon) =>
        Core.Actor.Server_PoseState != eActorState.Swimming && !OwnerData.checkWeaponUnuseType(weapon.weaponType);

    CharEqpItemType FreeSlotFor(WeaponController weapon) => weapon.weaponPos switch
    {
        WeaponPos.Melee => CharEqpItemType.MeleeWeapon,
        WeaponPos.Assist => CharEqpItemType.WeaponAssist,
        _ => Worn(CharEqpItemType.WeaponMain1) == null ? CharEqpItemType.WeaponMain1 : CharEqpItemType.WeaponMain2,
    };

    BagNoWeaponType FreeHolster() => GetWeapon(BagNoWeaponType.WEAPON_LEFT) == null ? BagNoWeaponType.WEAPON_LEFT : BagNoWeaponType.WEAPON_RIGHT;
}
