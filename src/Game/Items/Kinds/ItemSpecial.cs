using Tavrin.Config;

namespace Tavrin.Items;

/// <summary>An item for the special slot, such as the bush.</summary>
public sealed class ItemSpecial : WornItem
{
    const float DefaultDurability = 100;

    protected override CharEqpItemType EqpType => CharEqpItemType.Special;

    public override void SetId(int uid)
    {
        base.SetId(uid);
        Durability = Configs.Battle_Bag.TryGetValue(uid, out var row) ? row.Durability : DefaultDurability;
    }
}
