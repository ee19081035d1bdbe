/*
 * Turns the end of a drag into one EDropAction, without state or side effects. Resolve takes out
 * the refusals and the broad areas first, so its closing switch sees only areas from Weapons on,
 * where the kind of item decides and two helpers check the gun cards. The order of the tests
 * matters, as each relies on what those above it have taken out.
 */
using Tavrin.Config;
using static Tavrin.Ui.BagDragCheckType;

namespace Tavrin.Ui;

/// <summary>What a drag on the bag screen means, by where it began, what it carries and where it ends.</summary>
public static class DropRules
{
    /// <param name="type">That of the dragged row; only clothes and special items differ by it.</param>
    public static EDropAction Resolve(BagDragCheckType origin, BagItemType kind, ItemType type, EDropArea area)
    {
        if (origin == ClothesScroll || area == EDropArea.None) return EDropAction.None;
        if (area is EDropArea.Abandon or EDropArea.NearList) return origin == NearScroll ? EDropAction.None : EDropAction.Abandon;
        // Must come after the drop test: worn gear and clothes can be dragged out to be dropped,
        // but no other move is open to them.
        if (origin is Head or Body or Bag or ClothesParts || type == ItemType.Clothes) return EDropAction.None;
        if (area == EDropArea.BagList) return IntoBag(origin);
        // A special item from the near list goes on to the switch, where the kind Battle_Bag gives
        // PickUp.
        if (type == ItemType.Shrup && origin != NearScroll) return origin == BagScroll ? EDropAction.WearSpecial : EDropAction.None;
        return kind switch
        {
            BagItemType.Weapon when _CheckDragWeapon(area, origin) => EDropAction.TakeGun,
            BagItemType.MeleeWeapon when origin != NearWeapon => EDropAction.TakeMelee,
            BagItemType.Slot_Properties when _CheckDragWeaponParts(area, origin) => EDropAction.FitPart,
            BagItemType.Battle_Bag or BagItemType.ItemConfig => EDropAction.PickUp,
            _ => EDropAction.None,
        };
    }

    static EDropAction IntoBag(BagDragCheckType origin) => origin switch
    {
        BagScroll => EDropAction.None,
        NearScroll => EDropAction.PickUp,
        // No weapon goes into a bag.
        MainWeapon or ReserveWeapon or AssistantWeapon or NearWeapon => EDropAction.Abandon,
        _ => EDropAction.TakeOff,
    };

    static bool _CheckDragWeapon(EDropArea area, BagDragCheckType origin) => area switch
    {
        EDropArea.MainGun => origin is NearScroll or ReserveWeapon,
        EDropArea.ReserveGun => origin is NearScroll or MainWeapon,
        EDropArea.AssistantGun => origin is NearScroll,
        _ => false,
    };

    /// <summary>
    /// A part may come from anywhere but the same card, so one from MainParts fits ReserveGun but
    /// is refused over MainGun.
    /// </summary>
    static bool _CheckDragWeaponParts(EDropArea area, BagDragCheckType origin) => area switch
    {
        EDropArea.MainGun => origin != MainParts,
        EDropArea.ReserveGun => origin != ReserveParts,
        EDropArea.AssistantGun => origin != AssistantParts,
        _ => false,
    };
}
