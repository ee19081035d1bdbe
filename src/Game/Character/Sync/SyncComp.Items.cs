using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Character;

// Picking up, using and dropping. What fits where is the item component's business.
public sealed partial class SyncComp
{
    const int AnyPlace = (int)BagNoWeaponType.NO_WEAPON;
    const int PickupAnimationLayer = 1;
    const int ReceivedText = 1176;
    const int PickupRefusedText = 313;

    /// <summary>Server: takes an item from the ground, or as much of a stack as he can carry.</summary>
    /// <param name="itemNetId">The item.</param>
    /// <param name="pickType">For a main gun, its <see cref="BagNoWeaponType"/>.</param>
    /// <param name="truePick">He bends down for it; otherwise he is told that he has received it.</param>
    public void PickupItem(uint itemNetId, int pickType, bool truePick)
    {
        if (ServerOff() || Item.Find<Item>(itemNetId) is not { } found) return;
        EventCenter.fire(Events.ON_GOODS_PICKUP, found);
        if (!found.CheckCanCollect() || IsDown) return;
        if ((Inventory.CanPickUp(found) ? found : SplitOff(found, Inventory.CanPickupPartCount(found))) is not { } item)
        {
            if (found.mType == ItemType.Equipment) Target_ShowWarnning(Core.PlayedBy);
            return;
        }
        if (truePick) Target_PickupItem(Core.SimulatedBy);
        else Target_GetItem(Core.PlayedBy, item.ItemId);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_PICKUP_ITEM, NetId, item.NetId, item.ItemId);
        Stow(item, (BagNoWeaponType)pickType);
    }

    /// <summary>Server: makes an item and gives it to him.</summary>
    public void GenerateSelfItem(int itemId, uint count)
    {
        if (SpawnOnGround(itemId, Const.OUT_POS, count) is { } item) PickupItem(item.NetId, AnyPlace, truePick: false);
    }

    /// <summary>Server: changes a stack of his bag by a count, which is below 0 for what he used up.</summary>
    public void UsedItem(uint itemNetId, int count)
    {
        if (!ServerOff()) Inventory.UseUp(itemNetId, -count);
    }

    /// <summary>Server: drops some of a stack of his bag, or all of it.</summary>
    public void AbandonItem(uint itemNetId, int canCount)
    {
        if (ServerOff() || canCount < 1) return;
        if (Item.Find<Item>(itemNetId) is not { } item)
        {
            Log.logError("丢弃的物品不存在", itemNetId);
            return;
        }
        if (!MayDrop(item)) return;
        if (item.mType == ItemType.Grenade && ItemConfigUtils.GetGrenadeType(item.ItemId) == GrenadeType.BananaPeel)
        {
            AbandonTrap(item, canCount);
            return;
        }
        if (OwnerData.GetBagData(itemNetId) is not { } stack) return;
        if (canCount < stack.Count)
        {
            Inventory.ChangeItemAmount(itemNetId, -canCount);
            if (AbandonItemPart(OwnerData.GetOriginItemId(item.ItemId), canCount) is { } dropped) Inventory.CloseAutoPickup(dropped);
            return;
        }
        Core.Buffer.OnItemDrop(item);
        Inventory.DropItemFromBag(itemNetId, item);
        DeselectGrenade(itemNetId);
        Inventory.CloseAutoPickup(item);
    }

    /// <summary>Server: lays a new stack at his feet, as dropped by him.</summary>
    public Item? AbandonItemPart(int itemId, int count)
    {
        if (ItemPool.Instance.Get<Item>(itemId) is not { } item) return null;
        item.OnCreateByCharacter((int)NetId);
        item.OnItemDrop(null);
        item.Count = count;
        item.throwId = (int)NetId;
        return item;
    }

    static Item? SpawnOnGround(int itemId, Vector3 position, uint count) =>
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(itemId, position, Vector3.Zero, count)?.Get<Item>();

    /// <summary>A new item with the part of a stack that he gets; null when that part is nothing.</summary>
    Item? SplitOff(Item stack, int count)
    {
        // A whole item that was refused stays refused, and no empty stack is left lying.
        if (count <= 0 || count >= stack.Count || ItemPool.Instance.BagGet<Item>(stack.ItemId) is not { } part) return null;
        part.Count = count;
        stack.Count -= count;
        // The part is new to his client, and may be gone into another stack before it is known there.
        Target_GetItem(Core.PlayedBy, part.ItemId);
        return part;
    }

    /// <summary>The downed and the dead take nothing from the ground.</summary>
    bool MayTake(Item item) => item.CheckCanCollect() && !IsDown && !IsOut;

    bool MayDrop(Item item) => item.mType switch
    {
        ItemType.UnCombat => Configs.NonCombatBag.GetValueOrDefault(item.ItemId)?.DiscardLimit != 0,
        ItemType.Drug => !State.CheckCurSubState(ESubStateType.UseItem) || State.UseItemId != item.ItemId,
        _ => true,
    };

    void Stow(Item item, BagNoWeaponType place)
    {
        switch (item.mType)
        {
            case ItemType.Weapon: Inventory.Server_PickupWeapon(item, place); break;
            case ItemType.Equipment: Inventory.PickUpEquipment(item); break;
            case ItemType.WeaponSlot: Inventory.PickUpWeaponSlot(item); break;
            case ItemType.Shrup: Inventory.SwitchSpecialItem(item.NetId, CharEqpItemType.Special); break;
            default: Inventory.PickUpItemToBag(item); break;
        }
    }

    [Command]
    void OnCmd_PickupItem(uint itemNetId)
    {
        if (!IsOut) PickupItem(itemNetId, AnyPlace, truePick: true);
    }

    [Command]
    void OnCmd_AutoPickupItem(uint itemNetId)
    {
        if (Item.Find<Item>(itemNetId) is not { } found || !MayTake(found)) return;
        if (!Inventory.CanAutoPickupItem(found)) return;
        if ((Inventory.AutoCanPickUp(found) ? found : SplitOff(found, Inventory.GetAppropriateCount(found))) is not { } item) return;
        Target_AutoPickupItem(Core.SimulatedBy);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_PICKUP_ITEM, NetId, item.NetId, item.ItemId);
        EventCenter.fire(Events.ON_GOODS_PICKUP, item);
        Stow(item, BagNoWeaponType.NO_WEAPON);
    }

    [Command]
    void OnCmd_UseItem(uint itemNetId)
    {
        // A second item would take over the running time of the first.
        if (!MayStartAction || State.CheckCurSubState(ESubStateType.UseItem)) return;
        if (OwnerData.GetBagData(itemNetId) == null || Item.Find<Item>(itemNetId) is not { Drug: { } drug } item) return;
        if (!OwnerData.GetItemUseByType((BattleItemType)drug.Type)) return;
        SubState<ServerSubStateUseItem>(ESubStateType.UseItem).drug = item;
        State.UseItemId = item.ItemId;
        StartAction(ESubStateType.UseItem);
    }

    /// <summary>Server: what he was using when it became forbidden has no effect any more.</summary>
    public void StopForbiddenUse()
    {
        if (!State.CheckCurSubState(ESubStateType.UseItem) || SubState<ServerSubStateUseItem>(ESubStateType.UseItem).drug?.Drug is not { } drug) return;
        if (!OwnerData.GetItemUseByType((BattleItemType)drug.Type)) ShutDownCurState();
    }

    [Command]
    void OnCmd_DropEquipment(CharEqpItemType type, uint itemNetID)
    {
        if (Data.GetEqpDataOrin(type) is not { } record)
        {
            Log.logError("要扔掉的装备不存在", type);
            return;
        }
        switch (record.IType)
        {
            case ItemType.Weapon: Inventory.UnEqpWeapon(type); break;
            case ItemType.Equipment: Inventory.UnEqpEquipment(type); break;
            case ItemType.WeaponSlot: Inventory.UnEqpSlotToGround(type); break;
            case ItemType.Shrup: Inventory.DropSpecialItem(type); break;
            default: return;
        }
        // Worn pieces and parts have said so themselves.
        if (record.IType is ItemType.Weapon or ItemType.Shrup && Item.Find<Item>(record.NetID) is { } item) Inventory.CloseAutoPickup(item);
    }

    /// <summary>What a dead man's bag lists lies in his box: he must not drop it a second time.</summary>
    [Command]
    void OnCmd_AbandonItem(uint itemNetId, int count)
    {
        if (!IsOut) AbandonItem(itemNetId, count);
    }

    [Command]
    void OnCmd_TakeSpecialItem(uint canNetId, CharEqpItemType canType)
    {
        var item = Item.Find<Item>(canNetId);
        if (item == null) Log.logError("要装备的特殊道具不存在");
        else if (item.mType != ItemType.Shrup) Log.log("要装备的不是特殊道具");
        else if (canType == CharEqpItemType.Special && !IsOut && (MayTake(item) || OwnerData.GetBagData(canNetId) != null))
        {
            Inventory.SwitchSpecialItem(canNetId, canType);
        }
    }

    [Command]
    void OnCmd_DisTakeSpecialItem(uint canNetId, CharEqpItemType canType)
    {
        if (canType == CharEqpItemType.Special && Data.GetEqpDataOrin(canType)?.NetID == canNetId) Inventory.RemoveSpecialItem(canNetId, canType);
    }

    [TargetCall]
    void OnTarget_PickupItem()
    {
        BendDown();
        Core.TellPlayer(Events.MSG_GUIDE_PICKUP_ITEM);
        Core.TellPlayer(Events.ReloadAction);
    }

    [TargetCall]
    void OnTarget_AutoPickupItem() => BendDown();

    /// <summary>Not while his hands are busy with what he has begun meanwhile, as a reload.</summary>
    void BendDown()
    {
        if (Core.Actor.AgentState == AgentActionFactory.AgentState.Idle) Core.Actor.PlayAnimation("Pickup", PickupAnimationLayer);
    }

    [TargetCall]
    void OnTarget_GetItem(int itemId) =>
        LuaHelper.CallShowFlowMsg(LanguageUtil.GetDescTextByKey(ReceivedText) + ItemConfigUtils.GetItemConfigDisplayName(itemId));

    [TargetCall]
    void OnTarget_ShowWarnning() => LuaHelper.ShowFlowText(PickupRefusedText);
}
