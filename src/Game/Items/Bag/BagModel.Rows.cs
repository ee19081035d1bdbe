/*
 * Turns equipment records into BagInfo rows for the screens, and takes over records that a caller
 * supplies. On the way out, a record and a point go through FillRow, which writes the item and its
 * slot; the slot comes from the point, so the record passed in need not be one of the model's own.
 * On the way in, the Update methods copy values into the fixed record and announce it, leaving its
 * slot as it was.
 */
using Tavrin.Battle;
using Tavrin.Config;

namespace Tavrin.Items;

// The equipment records as rows, each with the slot that it stands for; and records that are copied in from outside.
public sealed partial class BagModel
{
    public BagInfo GetMainWeaponBagInfo() => SwitchWeaponWeaponInfo(_MainWeaponInfo, WeaponPoinType.MAIN);

    public BagInfo GetReserveWeaponBagInfo() => SwitchWeaponWeaponInfo(_ReserveWeaponInfo, WeaponPoinType.RESERVE);

    public BagInfo GetAssistantWeaponBagInfo() => SwitchWeaponWeaponInfo(_AssistantWeaponInfo, WeaponPoinType.ASSISTANT);

    public BagInfo GetNearWeaponBagInfo() => SwitchWeaponWeaponInfo(_NearWeaponInfo, WeaponPoinType.MELEE);

    public BagInfo GetHeadWeaponBagInfo() => SwitchWeaponWeaponInfo(_HeadWeaponInfo, WeaponPoinType.HEAD);

    public BagInfo GetBodyWeaponBagInfo() => SwitchWeaponWeaponInfo(_BodyWeaponInfo, WeaponPoinType.BODY);

    public BagInfo GetBagWeaponBagInfo() => SwitchWeaponWeaponInfo(_BagWeaponInfo, WeaponPoinType.BAG);

    public BagInfo GetSpecialWeaponBagInfo() => SwitchWeaponWeaponInfo(_SpecialWeaponInfo, WeaponPoinType.SPECIAL);

    /// <summary>The row of the weapon or piece itself.</summary>
    public BagInfo SwitchWeaponWeaponInfo(WeaponInfo info, WeaponPoinType point) =>
        FillRow(_GetBagInfoByPool(), (info.weaponID, info.weaponNetID), SlotAt(point));

    /// <summary>
    /// Records and part types use different words for the same place: mirror is Scope, grip is
    /// Wrap, clip is Magazine and butt is Stock, as in WeaponInfo.GetPart.
    /// </summary>
    BagInfo SwitchWeaponMirrorInfo(WeaponInfo info, WeaponPoinType point) => GetPartRow(info, point, WeaponPartType.Scope);

    public BagInfo SwitchWeaponMuzzleInfo(WeaponInfo info, WeaponPoinType point) => GetPartRow(info, point, WeaponPartType.Muzzle);

    public BagInfo SwitchWeaponGripInfo(WeaponInfo info, WeaponPoinType point) => GetPartRow(info, point, WeaponPartType.Wrap);

    public BagInfo SwitchWeaponClipInfo(WeaponInfo info, WeaponPoinType point) => GetPartRow(info, point, WeaponPartType.Magazine);

    public BagInfo SwitchWeaponButtInfo(WeaponInfo info, WeaponPoinType point) => GetPartRow(info, point, WeaponPartType.Stock);

    public BagInfo SwitchWeaponUniqueInfo(WeaponInfo info, WeaponPoinType point) => GetPartRow(info, point, WeaponPartType.Unique);

    /// <summary>The row of one part of a gun.</summary>
    public BagInfo GetPartRow(WeaponInfo info, WeaponPoinType point, WeaponPartType type) =>
        FillRow(new BagInfo(), info.GetPart(type), BattleHelper.GetSlotSyncType(SlotAt(point), type));

    public void UpdateMainWeaponInfo(WeaponInfo info) => UpdateGun(_MainWeaponInfo, info);

    public void UpdateReserveWeaponInfo(WeaponInfo info) => UpdateGun(_ReserveWeaponInfo, info);

    public void UpdateAssistantWeaponInfo(WeaponInfo info) => UpdateGun(_AssistantWeaponInfo, info);

    public void UpdateHeadWeaponInfo(WeaponInfo info) => UpdatePiece(_HeadWeaponInfo, info);

    public void UpdateBodyWeaponInfo(WeaponInfo info) => UpdatePiece(_BodyWeaponInfo, info);

    public void UpdateBagWeaponInfo(WeaponInfo info) => UpdatePiece(_BagWeaponInfo, info);

    public void UpdateSpecialWeaponInfo(WeaponInfo info) => UpdatePiece(_SpecialWeaponInfo, info);

    public void UpdateNearWeaponID(int id, uint netId)
    {
        _NearWeaponInfo.weaponID = id;
        _NearWeaponInfo.weaponNetID = netId;
        Announce(_NearWeaponInfo);
    }

    public void SwapMainReserveInfo()
    {
        // Swap copies one way only, so the main record is saved first. With A in main and B in
        // reserve, the spare gets A, main gets B and reserve gets A. Without the spare, B would
        // end up in both.
        var main = new WeaponInfo();
        Swap(main, _MainWeaponInfo);
        Swap(_MainWeaponInfo, _ReserveWeaponInfo);
        Swap(_ReserveWeaponInfo, main);
        // Announced only once both are written, so no listener finds the same gun in both slots.
        Announce(_MainWeaponInfo);
        Announce(_ReserveWeaponInfo);
    }

    /// <summary>Copies a gun and its parts, without its rounds. The pistol's record takes no grip and no stock.</summary>
    public void Swap(WeaponInfo target, WeaponInfo source)
    {
        target.weaponID = source.weaponID;
        target.weaponNetID = source.weaponNetID;
        target.weaponType = source.weaponType;
        // Parts are copied as value pairs, so the two records share nothing afterwards. For a
        // skipped type the pistol's record keeps the value it had.
        for (var type = WeaponPartType.Muzzle; type < WeaponPartType.Count; type++)
            if (target != _AssistantWeaponInfo || type is not (WeaponPartType.Wrap or WeaponPartType.Stock)) target.SetPart(type, source.GetPart(type));
    }

    static BagInfo FillRow(BagInfo row, (int Id, uint NetId) item, CharEqpItemType slot)
    {
        row.itemID = item.Id;
        row.netID = item.NetId;
        // Set to 1 even for an empty place: itemID 0 is what marks a row as empty, and
        // GetBagMirrorInfoList drops rows by it.
        row.itemNum = 1;
        row.EqpItemType = slot;
        return row;
    }

    void UpdateGun(WeaponInfo target, WeaponInfo source)
    {
        Swap(target, source);
        // Swap leaves the rounds out, so they are copied here, before the event.
        target.bulletNum = source.bulletNum;
        target.reserveBulletNum = source.reserveBulletNum;
        Announce(target);
    }

    void UpdatePiece(WeaponInfo target, WeaponInfo source)
    {
        target.weaponID = source.weaponID;
        target.weaponNetID = source.weaponNetID;
        target.durability = source.durability;
        // The wider announcement is used because a change of a worn piece also has to reach
        // _UpdateBagBear.
        AnnounceWithLists(target);
    }
}
