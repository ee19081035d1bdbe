namespace Tavrin.Items;

/// <summary>A helmet, armour or bag. It has no model of its own: the body is assembled anew with it.</summary>
public sealed class CharEqpNodeArmor : CharEqpNodeBase
{
    EquipController? equip;

    public override void OnEqpAdd(CharEqpItemBase itemData)
    {
        base.OnEqpAdd(itemData);
        OnEqpSwap(itemData);
    }

    public override void OnEqpSwap(CharEqpItemBase itemData)
    {
        CharCore.Actor.AvatarChanged();
        equip = new EquipController(itemData.ItemID);
        equip.SetItemData(itemData);
        equip.DataInit();
        Weapons?.AddEquipment(equip);
    }

    public override void OnRemove(CharEqpItemBase? itemData)
    {
        base.OnRemove(itemData);
        if (Weapons is { } weapons)
        {
            CharCore.Actor.AvatarChanged();
            if (equip != null) weapons.RemoveEquipment(equip.PartType);
        }
        equip = null;
    }
}
