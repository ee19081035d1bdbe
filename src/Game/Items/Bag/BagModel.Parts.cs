using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;

namespace Tavrin.Items;

// Which part fits which gun, and which gun should get it.
public sealed partial class BagModel
{
    /// <summary>Whether an item is a gun's ammunition, or a part that it accepts.</summary>
    bool CheckSlotUseBoo(Configs.Battle_BagItem item, WeaponInfo weapon) =>
        weapon.weaponID != 0 && SlotsOf(weapon.weaponID) is { } slots && (item.Id == slots.AmmoID || slots.Takes(item));

    /// <inheritdoc cref="CheckSlotUseBoo"/>
    public bool CheckSlotUseBooById(int itemId, WeaponInfo weapon) => Configs.Battle_Bag.TryGetValue(itemId, out var item) && CheckSlotUseBoo(item, weapon);

    /// <summary>Whether a row is a part or ammunition for one of the player's guns.</summary>
    public bool CheckBagSlotInfoUseBoo(BagInfo info) => Configs.Battle_Bag.TryGetValue(info.itemID, out var item) && _FinnalReturn(item) != null;

    /// <summary>Whether a row is a part that one of the player's guns accepts, and has none of its kind yet.</summary>
    public bool HasFreePlaceFor(BagInfo info)
    {
        if (!Configs.Battle_Bag.TryGetValue(info.itemID, out var item)) return false;
        var type = ItemConfigUtils.GetWeaponPartType(item.Type);
        if (type == WeaponPartType.Count) return false;
        foreach (var gun in Guns)
            if (HasFreePlace(gun, item, type)) return true;
        return false;
    }

    /// <summary>Whether he has a part of this make, on a gun or in the bag.</summary>
    public bool HasPart(int itemId)
    {
        foreach (var gun in Guns)
            for (var type = (WeaponPartType)0; type < WeaponPartType.Count; type++)
                if (gun.GetPart(type).Id == itemId) return true;
        return _BagInfoList.Exists(entry => entry.itemID == itemId);
    }

    /// <summary>Whether a gun can take a scope.</summary>
    public bool CheckMirrorShow(int weaponId) => SlotsOf(weaponId)?.Scope is not (null or [] or [0]);

    public BagMirrorType CheckIsActiveWeaponMirror(uint netId)
    {
        foreach (var gun in Guns)
            if (gun.mirrorNetID == netId) return IsActiveWeapon(gun.weaponNetID) ? BagMirrorType.ACTIVE_WEAPON : BagMirrorType.NO_ACTIVE_WEAPON;
        return BagMirrorType.BAG;
    }

    /// <summary>A new list with one row for each kind of scope: that of the gun in hand, the bag's, those of the other guns.</summary>
    public List<BagInfo> GetBagMirrorInfoList()
    {
        var rows = new List<BagInfo>();
        if (GetActiveWeaponInfo() is { } inHand) rows.Add(SwitchWeaponMirrorInfo(inHand, PointOf(inHand)));
        rows.AddRange(_BagMirrorDic.Values);
        foreach (var gun in Guns) rows.Add(SwitchWeaponMirrorInfo(gun, PointOf(gun)));
        return [.. rows.Where(row => row.itemID != 0).DistinctBy(row => row.itemID)];
    }

    /// <summary>Asks for a part of the bag to be fitted: where its slot is empty, the gun in hand first; else in place of another.</summary>
    public void TakePart(BagInfo info, Configs.Battle_BagItem item, WeaponPartType type)
    {
        if (GunFor(item, type) is { } gun) EventCenter.fire(Events.BAG_TAKE_ITEM, gun.EqpItemType, info.netID, info.itemID, CharEqpItemType.None);
    }

    /// <summary>The first gun that accepts a part, whether or not it has one there.</summary>
    WeaponInfo? _FinnalReturn(Configs.Battle_BagItem item)
    {
        foreach (var gun in Guns)
            if (CheckSlotUseBoo(item, gun)) return gun;
        return null;
    }

    static Configs.Weapon_SlotItem? SlotsOf(int weaponId) => Configs.Weapon_Slot.GetValueOrDefault(BattleHelper.GetOriginWeapon(weaponId));

    WeaponInfo? GunFor(Configs.Battle_BagItem item, WeaponPartType type)
    {
        var inHand = GetActiveWeaponInfo();
        if (inHand != null && HasFreePlace(inHand, item, type)) return inHand;
        foreach (var gun in Guns)
            if (HasFreePlace(gun, item, type)) return gun;
        if (inHand == null) return _FinnalReturn(item);
        return CheckSlotUseBoo(item, inHand) ? inHand : null;
    }

    bool HasFreePlace(WeaponInfo gun, Configs.Battle_BagItem item, WeaponPartType type) => gun.GetPart(type).Id == 0 && CheckSlotUseBoo(item, gun);
}
