/*
 * Turns a drop or a button press on an item into the event that asks for the change. EndDrag hands
 * _CheckEndDragPoint the item and the area under it, DropRules.Resolve picks the action from these
 * and the origin of the drag, and the switch fires the event or calls a helper that chooses
 * between several. The redraw comes later, through the update events that Listen subscribes to.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

// What drags and the tips' buttons ask of the player's logic. The screen changes only when the model has.
public sealed partial class BagUI
{
    const int TooFullText = 82, BoundItemText = 1194;

    void _CheckEndDragPoint(BagInfo item, EDropArea area)
    {
        // dragOrigin is still that of the finished drag: CancelDrag, which ran just before, clears
        // the item but not the origin.
        var action = DropRules.Resolve(dragOrigin, BagItems._GetItemTypeByID(item.itemID), item.itemType, area);
        // An area that is neither the main nor the reserve gun yields the assistant gun, so the
        // value has meaning only for a drop on a gun. TakeGun and FitPart alone read it.
        var gun = (area == EDropArea.MainGun ? mainGun : area == EDropArea.ReserveGun ? reserveGun : assistantGun).Gun;
        if (DropLog.Line(action, dragOrigin, area, item.itemType) is { } line) EngineLog.Info(line);
        switch (action)
        {
            case EDropAction.PickUp:
                EventCenter.fire(Events.BAG_PICK_UP_ITEM, item.netID, item.itemNum);
                break;
            case EDropAction.Abandon:
                if (CanSpare(item, TooFullText)) Abandon(item);
                break;
            case EDropAction.WearSpecial:
                WearSpecial(item);
                // The result is ignored, since WearSpecial has already told the player of a
                // refusal.
                break;
            case EDropAction.TakeOff:
                TakeOff(item);
                break;
            case EDropAction.TakeGun:
                EventCenter.fire(Events.BAG_WEAPON_TAKE, gun.EqpItemType, item.netID, item.EqpItemType);
                break;
            case EDropAction.TakeMelee:
                EventCenter.fire(Events.BAG_MELEE_WEAPON_TAKE, item.netID, Bag.GetNearWeaponID().weaponNetID);
                break;
            // A part dropped on an empty gun slot, weaponID 0, matches no case, so nothing is
            // fired.
            case EDropAction.FitPart when gun.weaponID != 0:
                EventCenter.fire(Events.BAG_TAKE_ITEM, gun.EqpItemType, item.netID, item.itemID, item.EqpItemType);
                break;
        }
    }

    /// <summary>Whether all that is carried fits without it. If not, the player is told.</summary>
    static bool CanSpare(BagInfo item, int refusalText)
    {
        if (Bag.CheckAbandonArmorTypeBear(item.itemID)) return true;
        LuaHelper.ShowFlowText(refusalText);
        return false;
    }

    /// <summary>
    /// The order of the tests matters. Clothes are caught first, whatever their EqpItemType, and go
    /// out with the outfit's index; a piece with netID 0 has no net ID to name it, so its itemID is
    /// sent and marked as such. Of the rest, an item in no equipment slot is dropped with its whole
    /// itemNum, and an equipped one is named by its slot.
    /// </summary>
    void Abandon(BagInfo item)
    {
        var preset = (int)_CurSelectClothesIndex;
        if (item is { itemType: ItemType.Clothes, netID: 0 }) EventCenter.fire(Events.BAG_ABANDON_CLOTHES_ITEM, (uint)item.itemID, preset, ClothesAbandonType.ItemID);
        else if (item.itemType == ItemType.Clothes) EventCenter.fire(Events.BAG_ABANDON_CLOTHES_ITEM, item.netID, preset, ClothesAbandonType.NetID);
        else if (item.EqpItemType == CharEqpItemType.None) EventCenter.fire(Events.BAG_ABANDON_ITEM, item.netID, item.itemNum);
        else EventCenter.fire(Events.BAG_DROP_EQUIPMENT, item.EqpItemType, item.netID);
    }

    /// <summary>
    /// The two events take their arguments in opposite order: net ID first for the special slot,
    /// slot first for the others.
    /// </summary>
    static void TakeOff(BagInfo item)
    {
        if (item.EqpItemType == CharEqpItemType.Special) EventCenter.fire(Events.BAG_DIS_TAKE_SPECIAL, item.netID, item.EqpItemType);
        else EventCenter.fire(Events.BAG_DIS_TAKE_ITEM, item.EqpItemType, item.netID);
    }

    /// <returns>False when it was refused.</returns>
    static bool WearSpecial(BagInfo item)
    {
        var isBound = item.IsBound();
        if (isBound) LuaHelper.ShowFlowText(BoundItemText);
        else EventCenter.fire(Events.BAG_TAKE_SPECIAL, item.netID, CharEqpItemType.Special);
        return !isBound;
    }
}
