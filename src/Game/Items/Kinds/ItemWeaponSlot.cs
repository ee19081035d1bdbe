namespace Tavrin.Items;

/// <summary>A part for a gun.</summary>
public sealed class ItemWeaponSlot : Item
{
    public override CharItemBase? GetItemData() => NewRecord<CharEqpItemBase>();
}
