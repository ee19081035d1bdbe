using Tavrin.Items;

namespace Tavrin.Buffs;

/// <summary>The first item of value1 turns into the second as he picks it up.</summary>
public sealed class BufferExplosiveMaster : BufferEffectBase
{
    int checkVal1 = -1, swappedId = -1;

    public override void OnAdd()
    {
        if (BuffValues.Wholes(value1) is not [var plain, var swapped, ..]) return;
        checkVal1 = plain;
        swappedId = swapped;
        if (!Data.BufferPickupDic.ContainsKey(swapped)) Data.BufferPickupDic.Add(swapped, plain);
    }

    public override void OnAlwaysBeginExecute(List<object>? args)
    {
        if (args is not [uint netId, int itemId, ..] || itemId != checkVal1) return;
        if (Item.Find<Item>(netId) is { } item && item.ItemId == checkVal1) item.Switch(swappedId);
    }

    /// <summary>Turns an item back that leaves his bag.</summary>
    public void Reset(Item item)
    {
        if (item.ItemId == swappedId) item.Switch(checkVal1);
    }
}
