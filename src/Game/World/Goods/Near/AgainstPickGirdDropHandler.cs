using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.World;

/// <summary>Against: of what is dropped only a loaded high-level weapon can be taken again.</summary>
public sealed class AgainstPickGirdDropHandler : PickDropGirdHandler
{
    public override void PickUp() => goodsGridChecker.RemoveFromGirdAndUpdate();

    public override void PutDown()
    {
        if (Get<Item>() is not { } item) EngineLog.Error("can not get Item component,please check.");
        else if (item is AgainstItemWeapon { SyncCurAmmo: > 0 } && GoodsConfigUtils.CheckHighLevelGoods(item.ItemId)) goodsGridChecker.AddToGird();
        // A client that sees the dropped item for the first time has just entered it.
        else goodsGridChecker.RemoveFromGirdAndUpdate();
    }
}
