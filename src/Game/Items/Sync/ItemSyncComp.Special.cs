using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Items;

// The server: the special slot. What a skill or buff puts there has no object until it is taken off.
public sealed partial class ItemSyncComp
{
    /// <summary>Wears a special item from the player's own bag or from the ground. The one that he wore goes into the bag.</summary>
    public void SwitchSpecialItem(uint netId, CharEqpItemType type)
    {
        if (ServerOff()) return;
        if (Item.Find<ItemSpecial>(netId) is not { } item)
        {
            Log.logError("要装备的特殊道具不存在");
            return;
        }
        if (OwnerData.GetBagData(netId) == null && !item.CheckCanCollect()) return;
        OwnerData.RemoveItemFromBag(netId);
        if (Worn(type) is CharEqpItemArmor worn)
        {
            if (IsSummoned(worn))
            {
                PickUpItemToBag(item);
                return;
            }
            PutIntoBag(worn);
        }
        var record = Collect<CharEqpItemArmor>(item);
        record.Count = 1;
        record.EqpType = type;
        Data.ReplaceEqpData(record);
    }

    /// <summary>Wears a new item of a row of <c>Battle_Bag</c>; with <paramref name="renews"/>, his own of that kind is made new instead. Nothing happens unless that is a special item.</summary>
    public void WearSpecialItem(int itemId, bool renews = false)
    {
        if (Configs.Battle_Bag.GetValueOrDefault(itemId) is not { Type: (int)BattleItemType.Shrup } row) return;
        if (renews && Worn(CharEqpItemType.Special) is CharEqpItemArmor worn && worn.ItemID == itemId)
        {
            worn.Durability = row.Durability;
            Data.SyncEqpData(CharEqpItemType.Special);
            return;
        }
        AddSpecialItem(new CharEqpItemArmor
        {
            OwnerNetID = NetId,
            IType = ItemConfigUtils.GetItemType(itemId),
            ItemID = itemId,
            Count = 1,
            EqpType = CharEqpItemType.Special,
            Durability = row.Durability,
        });
    }

    /// <summary>Wears what a buff or a skill gives. What a skill had summoned before goes for good.</summary>
    public void AddSpecialItem(CharEqpItemArmor data)
    {
        if (ServerOff()) return;
        if (Worn(data.EqpType) is CharEqpItemArmor worn && !IsSummoned(worn)) PutIntoBag(worn);
        Data.ReplaceEqpData(data);
    }

    /// <summary>Puts the worn special item into the bag.</summary>
    public void RemoveSpecialItem(uint netId, CharEqpItemType type)
    {
        if (ServerOff() || Worn(type) is not CharEqpItemArmor worn) return;
        PutIntoBag(worn);
        Data.RemoveEqpData(type);
    }

    public void DropSpecialItem(CharEqpItemType type)
    {
        if (ServerOff() || Worn(type) is not CharEqpItemArmor worn) return;
        var item = ObjectOf(worn);
        Data.RemoveEqpData(type);
        item?.OnItemDrop(worn);
    }

    /// <summary>Replaces an item's object by a fresh one of the same id and owner.</summary>
    Item Server_AbandonSpecialItem(Item item)
    {
        if (ItemPool.Instance.Get<Item>(item.ItemId) is not { } fresh) return item;
        fresh.ownerId = item.ownerId;
        BattleHelper.DestoryNetworkIdentity(item.NetId);
        return fresh;
    }

    static bool IsSummoned(CharEqpItemArmor worn) => Configs.Battle_Bag.GetValueOrDefault(worn.ItemID)?.Usable == (int)ItemUsable.CannotBeReplaced;

    void PutIntoBag(CharEqpItemArmor worn)
    {
        if (ObjectOf(worn) != null) AddItemDataToBag(worn);
    }

    /// <summary>The player's object for a worn record, as worn out as that, and made now if there is none.</summary>
    ItemSpecial? ObjectOf(CharEqpItemArmor worn)
    {
        var item = Item.Find<ItemSpecial>(worn.NetID) ?? ItemPool.Instance.BagGet<ItemSpecial>(worn.ItemID);
        if (item == null) return null;
        // What never lies in the world has no goods row, and so comes from the pool without an id.
        if (item.ItemId != worn.ItemID) item.SetId(worn.ItemID);
        item.SetItemData(worn);
        worn.NetID = item.NetId;
        if (item.ownerId != NetId) item.OnItemCollect(NetId);
        return item;
    }
}
