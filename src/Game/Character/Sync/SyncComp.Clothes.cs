using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Character;

// An appearance plan has the pieces that he brought, named by config id, and those that he picked up, named by network id.
public sealed partial class SyncComp
{
    /// <summary>Server: the appearance plan that he wears.</summary>
    void ChangeClothesProject(int canIndex)
    {
        if (!ServerOff()) Data.curUseIndex = canIndex;
    }

    /// <summary>Server: adds a piece from the ground to the plan in use.</summary>
    void PickupClothesItem(uint itemNetId)
    {
        if (ServerOff() || FreeClothes(itemNetId) is not { } item) return;
        item.OnItemCollect(NetId);
        var worn = Data.avatartProjectItemDic.GetValueOrDefault(Data.curUseIndex) ?? [];
        Data.avatartProjectItemDic[Data.curUseIndex] = [.. worn, new ClothesItemData { NetId = itemNetId, ConfigId = item.ItemId }];
        EventCenter.fire(Events.ON_GOODS_PICKUP, item);
        Target_PickupItem(Core.SimulatedBy);
    }

    /// <summary>Server: takes a piece that he brought out of a plan. It falls to the ground, unless everybody has it anyway.</summary>
    void AbandonClothesItem(uint itemId, int canIndex)
    {
        var pieceId = (int)itemId;
        if (ServerOff() || !Configs.Avatar.TryGetValue(pieceId, out var piece)) return;
        if (!Data.avatartProjectDic.TryGetValue(canIndex, out var plan) || !plan.Contains(pieceId)) return;

        var isDefault = ConfigsHelper.Instance.CheckAvatarShow((AvatarPartType)piece.Part, pieceId);
        if (!isDefault && GoodsCreator.SpawnClothesGoods<OnGroundGoodsBehaviour>(pieceId, Transform.Position, Vector3.Zero, count: 0)?.Get<Item>() is { } item)
        {
            item.name = "avatar_" + piece.Name;
            item.OnCreateByCharacter((int)NetId);
            item.OnItemDrop(null);
        }
        var rest = Array.FindAll(plan, id => id != pieceId);
        Array.Resize(ref rest, plan.Length);
        Data.avatartProjectDic[canIndex] = rest;
    }

    /// <summary>Server: drops a piece that he picked up for the plan in use.</summary>
    void AbandonClothesItemNetId(uint itemNetId)
    {
        if (ServerOff() || Item.Find<Item>(itemNetId) is not { } item) return;
        if (!Data.avatartProjectItemDic.TryGetValue(Data.curUseIndex, out var worn) || !worn.Exists(piece => piece.NetId == itemNetId)) return;
        item.OnItemDrop(null);
        Data.avatartProjectItemDic[Data.curUseIndex] = worn.FindAll(piece => piece.NetId != itemNetId);
        EventCenter.fire(Events.ON_GOODS_PUTDOWN, item);
    }

    static Item? FreeClothes(uint itemNetId) => Item.Find<Item>(itemNetId) is { mType: ItemType.Clothes } item && item.CheckCanCollect() ? item : null;

    [Command]
    void OnCmd_ChangeClothesProject(int canIndex) => ChangeClothesProject(canIndex);

    [Command]
    void OnCmd_PickedClothesItem(uint itemNetId, uint changeId, ClothesAbandonType canType)
    {
        if (FreeClothes(itemNetId) is not { } item || !MayTake(item)) return;
        OnCmd_AbandonClothesItem(changeId, Data.curUseIndex, canType);
        PickupClothesItem(itemNetId);
    }

    [Command]
    void OnCmd_AbandonClothesItem(uint itemNetId, int canIndex, ClothesAbandonType canType)
    {
        if (canType == ClothesAbandonType.NetID) AbandonClothesItemNetId(itemNetId);
        if (canType == ClothesAbandonType.ItemID) AbandonClothesItem(itemNetId, canIndex);
    }
}
