namespace Tavrin.Buffs;

/// <summary>Puts the special item of value2 on him.</summary>
public sealed class BufferGetItemToBag : BufferEffectBase
{
    int itemID;

    public override void OnAdd() => itemID = BuffValues.Whole(value2);

    public override void OnBeginExecute(List<object>? args) => Core.ItemNetComp.WearSpecialItem(itemID, renews: true);
}
