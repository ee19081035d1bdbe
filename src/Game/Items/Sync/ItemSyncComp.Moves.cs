using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Network;

namespace Tavrin.Items;

// The server: weapons and parts that the player moves about on the bag screen.
public sealed partial class ItemSyncComp
{
    /// <summary>The two main weapons change slots, with their parts.</summary>
    public void Server_SwapTwoWeapon()
    {
        foreach (var weapon in m_Weapons)
            if (weapon?.weaponPos == WeaponPos.Main) MoveToOtherSide(weapon);
        DontShowSlotAnim();
        Data.SwapWeaponEqpData();
    }

    /// <summary>The only main weapon moves to the other main slot, with its parts.</summary>
    public void Server_SwapOneWeapon(uint weaponNetId)
    {
        // With none or with both, moving one is either nothing or an exchange.
        if (GetWeapon(weaponNetId)?.weaponPos == WeaponPos.Main) Server_SwapTwoWeapon();
    }

    /// <summary>The parts that are about to move are no news: the owner's HUD skips their animation.</summary>
    void DontShowSlotAnim()
    {
        if (IsClient) OnTarget_SetAnimSlot();
        else Target_SetAnimSlot(Core.PlayedBy);
    }

    /// <summary>Moves a part onto a gun: from the ground, from the bag or from another gun.</summary>
    /// <param name="targetType">The slot of the gun.</param>
    /// <param name="orinType">The slot that the part is in; <c>None</c> where the client knows of none.</param>
    public void SwitchWeaponPart(CharEqpItemType targetType, uint itemNetId, CharEqpItemType orinType, ItemWeaponSlot item)
    {
        if (item.Slot is not { } part) return;
        var slot = BattleHelper.GetSlotSyncType(targetType, part.PartType);
        if (slot == CharEqpItemType.None) return;
        if (Data.GetEqpData<CharEqpItemBase>(itemNetId) is { } fitted)
        {
            MoveFittedPart(fitted.EqpType, slot);
            return;
        }
        if (orinType != CharEqpItemType.None) return;
        var record = item.CheckCanCollect() ? Collect<CharItemBase>(item) : OwnerData.GetBagData(itemNetId);
        if (record != null) SwitchEquipment(slot, BattleHelper.GetEqpTypeData(record, slot), needCheckToBag: true);
    }

    /// <summary>Sends a record again that was changed in place.</summary>
    public void CallOnChangeEquipmentData(CharEqpItemBase data) => Data.SyncEqpData(data.EqpType);

    /// <summary>The part that is in the way takes the freed place if that gun can carry it, else it goes into the bag.</summary>
    void MoveFittedPart(CharEqpItemType from, CharEqpItemType to)
    {
        if (from == to || Worn(BattleHelper.GetWeaponSyncType(from)) is not { } sourceGun) return;
        if (Worn(to) is { } inTheWay && GetWeapon(sourceGun.NetID)?.CanEquipSlot(inTheWay.ItemID) == true) Data.SwapData(from, to);
        else Data.SwapTwoMayBag(from, to);
    }

    void MoveToOtherSide(WeaponController weapon)
    {
        if (RecordOf(weapon) is not { } record) return;
        if (weapon != GetActiveWeapon())
            record.MainWeaponPos = weapon.MainWeaponPos == BagNoWeaponType.WEAPON_LEFT ? BagNoWeaponType.WEAPON_RIGHT : BagNoWeaponType.WEAPON_LEFT;
        var otherSlot = weapon.EqpItemType == CharEqpItemType.WeaponMain1 ? CharEqpItemType.WeaponMain2 : CharEqpItemType.WeaponMain1;
        weapon.SetItemPos((int)record.MainWeaponPos, (int)otherSlot);
    }

    [TargetCall]
    void OnTarget_SetAnimSlot() => Core.TellPlayer(Events.MSG_PICKUP_SLOT_EQUIP_DONTSHOW);
}
