using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Items;

public sealed partial class ItemSyncComp
{
    const float NeverWearsOut = -1;

    /// <summary>
    /// Server: what is left of a hit after helmet or armour. The piece wears by what it took off, and the hit that
    /// breaks it is still reduced.
    /// </summary>
    public float GetDamageReduction(DamagePart part, float damage, float piercingRate)
    {
        if (part is not (DamagePart.Head or DamagePart.Body or DamagePart.Limb)) return damage;
        var isHead = part == DamagePart.Head;
        var slot = isHead ? CharEqpItemType.Helmet : CharEqpItemType.Armor;
        if (Worn(slot) is not CharEqpItemArmor worn || Item.Find<ItemEquip>(worn.NetID)?.Equip is not { } piece) return damage;

        var result = (1 - Math.Max(piece.ReduceRate - piercingRate, 0)) * damage;
        if (worn.Durability == NeverWearsOut) return result;
        worn.Durability -= damage - result;
        if (worn.Durability <= 0)
        {
            OnEquipmentBroke(slot);
            return result;
        }
        Data.SyncEqpData(slot);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_ARMOR_DAMAGE, NetId, isHead ? BattleItemType.Helmet : BattleItemType.Armor);
        return result;
    }
}
