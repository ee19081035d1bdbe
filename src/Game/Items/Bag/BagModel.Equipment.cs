/*
 * Copies what the player wears and holds from his character data into fixed records, and tells the
 * screens by events when one changes. An add, change or removal arrives as a slot: RecordFor finds
 * the record that covers it, and PartTypeOf tells which part is meant when the slot is not the
 * gun's own. The record is written first and announced after, so a listener that reads it back
 * finds the new state. Records has to keep the order of WeaponPoinType, because SlotAt, PointOf,
 * Guns and Weapons count on positions in it.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

// The player's equipment slots, flattened to eight records: a gun and its parts are one.
public sealed partial class BagModel
{
    /// <summary>
    /// EqpItemType ties a record to its slot: Announce picks the event by it and PartTypeOf counts
    /// part slots from it. Reset and the copying methods leave it alone.
    /// </summary>
    public readonly WeaponInfo _MainWeaponInfo = new() { EqpItemType = CharEqpItemType.WeaponMain1 };
    public readonly WeaponInfo _ReserveWeaponInfo = new() { EqpItemType = CharEqpItemType.WeaponMain2 };
    readonly WeaponInfo _AssistantWeaponInfo = new() { EqpItemType = CharEqpItemType.WeaponAssist };
    /// <summary>The melee weapon.</summary>
    readonly WeaponInfo _NearWeaponInfo = new() { EqpItemType = CharEqpItemType.MeleeWeapon };
    public readonly WeaponInfo _HeadWeaponInfo = new() { EqpItemType = CharEqpItemType.Helmet };
    public readonly WeaponInfo _BodyWeaponInfo = new() { EqpItemType = CharEqpItemType.Armor };
    public readonly WeaponInfo _BagWeaponInfo = new() { EqpItemType = CharEqpItemType.Bag };
    readonly WeaponInfo _SpecialWeaponInfo = new() { EqpItemType = CharEqpItemType.Special };

    /// <summary>In the order of <see cref="WeaponPoinType"/>.</summary>
    WeaponInfo[] Records => field ??=
    [
        _MainWeaponInfo, _ReserveWeaponInfo, _AssistantWeaponInfo, _NearWeaponInfo,
        _HeadWeaponInfo, _BodyWeaponInfo, _BagWeaponInfo, _SpecialWeaponInfo,
    ];

    /// <summary>
    /// ASSISTANT is 3, so this takes positions 0 to 2: the main, reserve and assistant records.
    /// Empty slots are included, so callers meet records with id 0.
    /// </summary>
    ReadOnlySpan<WeaponInfo> Guns => Records.AsSpan(0, (int)WeaponPoinType.ASSISTANT);

    ReadOnlySpan<WeaponInfo> Weapons => Records.AsSpan(0, (int)WeaponPoinType.MELEE);

    public void AddEquipInfoByType(CharEqpItemType slot) => _AddOrChangeEquipInfoByType(slot);

    public void ChangeEquipInfoByType(CharEqpItemType slot) => _AddOrChangeEquipInfoByType(slot);

    public void RemoveEquipInfoByTpye(CharEqpItemType slot)
    {
        if (RecordFor(slot) is not { } info)
        {
            EngineLog.Info("移除了不存在的枚举类型，装备物品");
            return;
        }
        // The gun's own slot takes its parts along, as Reset empties them too; a part slot clears
        // that one place and leaves the gun.
        if (slot == info.EqpItemType) info.Reset();
        else info.SetPart(PartTypeOf(slot, info), default);
        AnnounceWithLists(info);
    }

    public void ClearAllEquipInfo()
    {
        foreach (var record in Records) record.Reset();
        EventCenter.fire(Events.BAG_GRENADE_LIST_UPDATE);
        EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
        EventCenter.fire(Events.BAG_BEAR_INFO_UPDATE);
        Announce(_BagWeaponInfo);
        Announce(_HeadWeaponInfo);
        Announce(_BodyWeaponInfo);
        Announce(_SpecialWeaponInfo);
        _UpdateBagBear();
    }

    /// <summary>
    /// The getters hand out the live record, not a copy: it changes under whoever keeps it, and
    /// writing to it announces nothing.
    /// </summary>
    public WeaponInfo GetMainWeaponInfo() => _MainWeaponInfo;

    public WeaponInfo GetReserveWeaponInfo() => _ReserveWeaponInfo;

    public WeaponInfo GetAssistantWeaponInfo() => _AssistantWeaponInfo;

    public WeaponInfo GetNearWeaponID() => _NearWeaponInfo;

    public WeaponInfo GetHeadWeaponInfo() => _HeadWeaponInfo;

    public WeaponInfo GetBodyWeaponInfo() => _BodyWeaponInfo;

    public WeaponInfo GetBagWeaponInfo() => _BagWeaponInfo;

    public WeaponInfo GetSpecialWeaponInfo() => _SpecialWeaponInfo;

    /// <summary>The record of a gun or melee weapon.</summary>
    WeaponInfo? GetWeaponInfo(uint netId)
    {
        foreach (var weapon in Weapons)
            if (weapon.weaponNetID == netId) return weapon;
        return null;
    }

    /// <summary>
    /// Without a player, a weapons manager or a weapon in hand the left side is null, which equals
    /// no id, not even the 0 of an empty record.
    /// </summary>
    public bool IsActiveWeapon(uint netId) => Player?.Actor.m_WeaponsManger?.GetActiveWeapon()?.NetId == netId;

    /// <summary>The gun in hand; null for a melee weapon too.</summary>
    public WeaponInfo? GetActiveWeaponInfo()
    {
        foreach (var gun in Guns)
            if (IsActiveWeapon(gun.weaponNetID)) return gun;
        return null;
    }

    /// <summary>Where the gun in hand is; <c>MAIN</c> without one.</summary>
    public WeaponPoinType GetActiveWeaponPointType() => GetActiveWeaponInfo() is { } gun ? PointOf(gun) : WeaponPoinType.MAIN;

    /// <summary>Has the screens draw a weapon anew.</summary>
    public void RefreshWeaponInfo(uint netId)
    {
        if (GetWeaponInfo(netId) is { } weapon) Announce(weapon);
        EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
    }

    /// <inheritdoc cref="GetAmmo"/>
    public int GetWeaponBulletNum(WeaponInfo info) => GetAmmo(info.weaponID);

    /// <summary>The rounds in the bag for a weapon; <see cref="BagRules.Unlimited"/> if they never run out.</summary>
    public int GetAmmo(int weaponId) => Player?.ItemNetComp.GetAmmo(weaponId) ?? 0;

    /// <summary>
    /// Part slots follow their gun's slot in the order of WeaponPartType: the slot right after
    /// WeaponMain1 gives 1 - 1 = 0, the next one 1. The gun's own slot would give -1, so callers
    /// rule it out first.
    /// </summary>
    static WeaponPartType PartTypeOf(CharEqpItemType partSlot, WeaponInfo gun) => (WeaponPartType)(partSlot - gun.EqpItemType - 1);

    static void Announce(WeaponInfo info) => EventCenter.fire(info.EqpItemType switch
    {
        CharEqpItemType.WeaponMain1 => Events.MAIN_WEAPON_INFO_UPDATE,
        CharEqpItemType.WeaponMain2 => Events.RESERVE_WEAPON_INFO_UPDATE,
        CharEqpItemType.WeaponAssist => Events.ASSISTANT_WEAPON_INFO_UPDATE,
        CharEqpItemType.MeleeWeapon => Events.NEAR_WEAPON_INFO_UPDATE,
        CharEqpItemType.Helmet => Events.HEAD_WEAPON_INFO_UPDATE,
        CharEqpItemType.Armor => Events.BODY_WEAPON_INFO_UPDATE,
        CharEqpItemType.Bag => Events.BAG_WEAPON_INFO_UPDATE,
        _ => Events.SPECIAL_WEAPON_INFO_UPDATE,
    });

    /// <summary>Also announces what else shows the record.</summary>
    void AnnounceWithLists(WeaponInfo info)
    {
        Announce(info);
        if (BattleHelper.IsGunWeapon(info.EqpItemType)) EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
        else if (info == _NearWeaponInfo) EventCenter.fire(Events.BAG_GRENADE_LIST_UPDATE);
        else _UpdateBagBear();
    }

    void _AddOrChangeEquipInfoByType(CharEqpItemType slot)
    {
        if (Player is not { } player) return;
        if (RecordFor(slot) is not { } info)
        {
            EngineLog.Info("添加了不存在的枚举类型，装备物品");
            return;
        }
        // The slot only says where to look; the content is read from the character data. A null
        // record matches no branch below, so the slot keeps what it had and no event is fired.
        var record = player.CharData.GetEqpDataOrin(slot);
        var holdsWeapon = slot >= CharEqpItemType.MeleeWeapon;
        if (record != null && slot != info.EqpItemType) CopyPart(info, PartTypeOf(slot, info), record);
        else if (holdsWeapon && record is CharEqpItemGun gun) CopyWeapon(info, gun);
        else if (!holdsWeapon && record is CharEqpItemArmor piece) CopyPiece(info, piece);
        else return;
        AnnounceWithLists(info);
    }

    void CopyPart(WeaponInfo gun, WeaponPartType type, CharEqpItemBase part)
    {
        // Asked before the write: only a part that fills an empty place is heard, one that
        // replaces another is not.
        if (gun.GetPart(type).Id == 0) PlayPickItemSound(part.ItemID);
        gun.SetPart(type, (part.ItemID, part.NetID));
    }

    void CopyWeapon(WeaponInfo info, CharEqpItemGun weapon)
    {
        // Melee weapons come here too. The parts are not touched, as they arrive by their own
        // slots.
        if (info.weaponID == 0) PlayPickWeaponSound(weapon.ItemID);
        info.weaponID = weapon.ItemID;
        info.weaponNetID = weapon.NetID;
        info.bulletNum = weapon.Bullet;
    }

    void CopyPiece(WeaponInfo info, CharEqpItemArmor piece)
    {
        if (info.weaponID == 0 && info != _SpecialWeaponInfo) PlayPickItemSound(piece.ItemID);
        info.weaponID = piece.ItemID;
        info.weaponNetID = piece.NetID;
        info.durability = piece.Durability;
    }

    /// <summary>
    /// The comparison is by reference. A record that is not one of the eight gives -1 + 1 = 0,
    /// which is NONE.
    /// </summary>
    WeaponPoinType PointOf(WeaponInfo record) => (WeaponPoinType)(Array.IndexOf(Records, record) + 1);

    /// <summary>
    /// The inverse of PointOf: MAIN is 1 and reads position 0. NONE and values outside the enum
    /// yield None instead of an index error.
    /// </summary>
    CharEqpItemType SlotAt(WeaponPoinType point) =>
        point is > WeaponPoinType.NONE and <= WeaponPoinType.SPECIAL ? Records[(int)point - 1].EqpItemType : CharEqpItemType.None;

    /// <summary>
    /// A gun's range runs from its own slot to its unique part, so a part slot yields the gun that
    /// carries it. Slots outside give null, which callers must handle.
    /// </summary>
    WeaponInfo? RecordFor(CharEqpItemType slot) => slot switch
    {
        CharEqpItemType.Helmet => _HeadWeaponInfo,
        CharEqpItemType.Armor => _BodyWeaponInfo,
        CharEqpItemType.Bag => _BagWeaponInfo,
        CharEqpItemType.Special => _SpecialWeaponInfo,
        CharEqpItemType.MeleeWeapon => _NearWeaponInfo,
        >= CharEqpItemType.WeaponAssist and <= CharEqpItemType.WeaponAssist_Unique => _AssistantWeaponInfo,
        >= CharEqpItemType.WeaponMain1 and <= CharEqpItemType.WeaponMain1_Unique => _MainWeaponInfo,
        >= CharEqpItemType.WeaponMain2 and <= CharEqpItemType.WeaponMain2_Unique => _ReserveWeaponInfo,
        _ => null,
    };
}
