using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Buffs;

/// <summary>Puts the special item of value2 on him.</summary>
public sealed class BufferGetItemToBag : BufferEffectBase
{
    int itemID;

    public override void OnAdd() => itemID = BuffValues.Whole(value2);

    public override void OnBeginExecute(List<object>? args)
    {
        if (Configs.Battle_Bag.GetValueOrDefault(itemID) is not { Type: (int)BattleItemType.Shrup } row) return;
        Core.ItemNetComp.AddSpecialItem(new CharEqpItemArmor
        {
            OwnerNetID = Core.NetId,
            IType = ItemConfigUtils.GetItemType(itemID),
            ItemID = row.Id,
            EqpType = CharEqpItemType.Special,
            Durability = row.Durability,
        });
    }
}
