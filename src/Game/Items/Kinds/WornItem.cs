using Tavrin.Network;

namespace Tavrin.Items;

/// <summary>An item that is worn, and wears out.</summary>
public abstract partial class WornItem : Item
{
    /// <summary>While it is worn, its record counts instead.</summary>
    [Synced] public partial float Durability { get; set; }

    /// <summary>Where it is worn.</summary>
    protected abstract CharEqpItemType EqpType { get; }

    public override CharItemBase? GetItemData()
    {
        if (NewRecord<CharEqpItemArmor>() is not { } record) return null;
        record.Durability = Durability;
        record.EqpType = EqpType;
        return record;
    }

    /// <summary>The record is the <see cref="CharEqpItemArmor"/> that the item gave.</summary>
    public override void SetItemData(CharItemBase data)
    {
        base.SetItemData(data);
        Durability = ((CharEqpItemArmor)data).Durability;
    }
}
