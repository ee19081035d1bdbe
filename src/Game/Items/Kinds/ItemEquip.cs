/*
 * Takes the slot and the starting durability of worn gear from its equipment config; the slot is
 * Bag while there is no config, and Durability stays as it was without a row.
 */
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>A helmet, armour or bag.</summary>
public sealed class ItemEquip : WornItem
{
    protected override CharEqpItemType EqpType => Equip?.EqpType ?? CharEqpItemType.Bag;

    public override void SetId(int uid)
    {
        base.SetId(uid);
        if (Equip?.BagItem is { } row) Durability = row.Durability;
        else EngineLog.Error($"{uid}:BagItem config is not exist.");
    }
}
