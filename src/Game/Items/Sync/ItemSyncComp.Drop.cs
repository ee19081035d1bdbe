using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.World;

namespace Tavrin.Items;

// The server: how items leave a player.
public sealed partial class ItemSyncComp
{
    /// <summary>The text that a drop shows tells it too.</summary>
    public const int NoAutoPickupMilliseconds = 30_000;

    /// <summary>Drops a whole entry of the bag at the player's feet.</summary>
    public void DropItemFromBag(uint itemNetID, Item? item)
    {
        if (ServerOff()) return;
        item ??= Item.Find<Item>(itemNetID);
        if (item == null || OwnerData.GetBagData(itemNetID) is not { } entry)
        {
            Log.logError("要丢弃的物品数据不存在");
            return;
        }
        OwnerData.RemoveItemFromBag(itemNetID);
        item.OnItemDrop(entry);
    }

    /// <summary>Removes an entry. Its object is the caller's to see to.</summary>
    public void RemoveItemFromBag(uint itemNetID)
    {
        if (ServerOff()) return;
        if (OwnerData.GetBagData(itemNetID) != null) OwnerData.RemoveItemFromBag(itemNetID);
        else Log.logError("要删除的物品数据不存在");
    }

    /// <summary>Drops a helmet, armour or bag.</summary>
    public void UnEqpEquipment(CharEqpItemType type) => SwitchEquipment(type, null, needCheckToBag: true);

    public void UnEqpSlotToBag(CharEqpItemType type) => SwitchEquipment(type, null, needCheckToBag: true);

    public void UnEqpSlotToGround(CharEqpItemType type) => SwitchEquipment(type, null, needCheckToBag: false);

    /// <summary>Puts a weapon down. Its parts go into the bag, and the mode decides on its rounds.</summary>
    public void UnEqpWeapon(CharEqpItemType type)
    {
        if (ServerOff() || GiveUpWeapon(type) is not var (item, record)) return;
        if (item.ItemId == Const.EnergySwordId && item.throwId < 0)
        {
            if (!MatchRules.IsTraining)
            {
                BattleHelper.DestoryNetworkIdentity(item.NetId);
                GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(
                    Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, SceneRaycastHelper.GetGroundBelow(Transform), Vector3.Zero, 0);
                return;
            }
            item = Server_AbandonSpecialItem(item);
        }
        item.OnItemDrop(record);
    }

    /// <summary>Takes all parts off a gun, into the bag.</summary>
    void Server_AbandonWeaponSlot(CharEqpItemType type)
    {
        if (!BattleHelper.IsGunWeapon(type)) return;
        for (var part = WeaponPartType.Muzzle; part < WeaponPartType.Count; part++) UnEqpSlotToBag(BattleHelper.GetSlotSyncType(type, part));
    }

    /// <summary>Empties a weapon's slot, and hands its rounds to the mode.</summary>
    void Server_AbandonWeapon(Item item, CharEqpItemGun data)
    {
        var plainId = BattleHelper.GetOriginWeapon(item.ItemId);
        if (plainId != item.ItemId) item.Switch(plainId);
        var index = IndexOfWeapon(item.NetId);
        if (index == NoWeapon) return;
        if (index == m_NetCurWeapon)
        {
            m_NetCurWeapon = NoWeapon;
            Core.SyncNetComp.StopReloading();
            EventCenter.fire(Events.BUFFER_TRIGGER_CHANGE_WEAPON, NetId, WeaponType.None);
        }
        Data.RemoveEqpData(data.EqpType);
        m_Weapons[index] = null;
        remainAmmoHandler?.HandleRemainAmmo(this, item, data);
    }

    /// <summary>A worn piece is used up: it goes, with its object.</summary>
    public void OnEquipmentBroke(CharEqpItemType type)
    {
        if (ServerOff() || Worn(type) is not CharEqpItemArmor worn) return;
        Data.RemoveEqpData(type);
        BattleHelper.DestoryNetworkIdentity(worn.NetID);
    }

    /// <summary>Items of this one's id are not picked up automatically for half a minute.</summary>
    public void CloseAutoPickup(Item item)
    {
        ThrewItemList.Add(item.ItemId);
        TimerManager.instance.Once(NoAutoPickupMilliseconds, UndoAutoClosePickup);
    }

    /// <summary>Every timer runs equally long, so the one that ends belongs to the oldest entry.</summary>
    void UndoAutoClosePickup()
    {
        if (ThrewItemList.Count > 0) ThrewItemList.RemoveAt(0);
    }

    (Item Item, CharEqpItemGun Record)? GiveUpWeapon(CharEqpItemType type)
    {
        Server_AbandonWeaponSlot(type);
        if (Worn(type) is not CharEqpItemGun record || Item.Find<Item>(record.NetID) is not { } item) return null;
        Server_AbandonWeapon(item, record);
        return (item, record);
    }
}
