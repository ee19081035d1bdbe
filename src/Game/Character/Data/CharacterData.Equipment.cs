using Tavrin.Items;
using Tavrin.Net;

namespace Tavrin.Character;

public sealed partial class CharacterData
{
    /// <summary>A gun's slot and the six of its attachments, which follow it.</summary>
    const int SlotsOfAGun = CharEqpItemType.WeaponMain2 - CharEqpItemType.WeaponMain1;

    public bool HasGun => FirstGun != null;

    CharEqpItemBase? FirstGun =>
        GetEqpDataOrin(CharEqpItemType.WeaponMain1) ?? GetEqpDataOrin(CharEqpItemType.WeaponMain2) ?? GetEqpDataOrin(CharEqpItemType.WeaponAssist);

    public CharEqpItemBase? GetEqpDataOrin(CharEqpItemType slot) => eqpItemData.TryGetValue(slot, out var record) ? record : null;

    /// <summary>Null for an empty slot, and for a record of another class.</summary>
    public T? GetEqpData<T>(CharEqpItemType slot) where T : CharEqpItemBase => GetEqpDataOrin(slot) as T;

    /// <summary>The record of an item, in whichever slot it is.</summary>
    public T? GetEqpData<T>(uint netId) where T : CharEqpItemBase
    {
        foreach (var (_, record) in eqpItemData)
        {
            if (record.NetID == netId) return record as T;
        }
        return null;
    }

    /// <summary>The gun of the first filled gun slot, if it is in hand. The other slots are not looked at.</summary>
    public CharEqpItemGun? GetActiveEqpData() => FirstGun is CharEqpItemGun { isActive: true } gun ? gun : null;

    /// <summary>The gun that the battle's report names for him, or none.</summary>
    public PlayerWeapon[] GetPlayerWeaponData() => FirstGun is { } gun ? [createWeaponData(gun.ItemID)] : [];

    /// <summary>Puts a record into the slot that it names.</summary>
    public void ReplaceEqpData(CharEqpItemBase eqpData)
    {
        if (ServerOff()) return;
        Core.CharDataOwner.OnGetItem(eqpData.ItemID);
        eqpItemData[eqpData.EqpType] = eqpData;
    }

    /// <summary>Sends a slot's record again, after it was changed in place.</summary>
    public void SyncEqpData(CharEqpItemType type)
    {
        if (!ServerOff() && eqpItemData.ContainsKey(type)) eqpItemData.Resend(type);
    }

    /// <summary>Puts a record in the place of the one in its slot; an empty slot stays empty.</summary>
    public void SyncEqpData(CharEqpItemBase data)
    {
        if (!ServerOff() && eqpItemData.ContainsKey(data.EqpType)) eqpItemData[data.EqpType] = data;
    }

    public void RemoveEqpData(CharEqpItemType type)
    {
        if (!ServerOff()) eqpItemData.Remove(type);
    }

    public void RemoveAllEqpData()
    {
        if (!ServerOff()) eqpItemData.Clear();
    }

    /// <summary>The records of two slots trade places; either may be empty.</summary>
    public void SwapData(CharEqpItemType type1, CharEqpItemType type2)
    {
        if (ServerOff()) return;
        var first = TakeOut(type1);
        var second = TakeOut(type2);
        PutIn(second, type1);
        PutIn(first, type2);
    }

    /// <summary>Moves a record to an empty slot. Should that be filled after all, the two trade places, so that none is lost.</summary>
    void SwapOnlyOne(CharEqpItemType type1, CharEqpItemType type2)
    {
        if (!ServerOff() && eqpItemData.ContainsKey(type1)) SwapData(type1, type2);
    }

    /// <summary>The two main guns trade places, with their attachments.</summary>
    public void SwapWeaponEqpData()
    {
        if (ServerOff()) return;
        for (var i = 0; i < SlotsOfAGun; i++) SwapData(CharEqpItemType.WeaponMain1 + i, CharEqpItemType.WeaponMain2 + i);
    }

    /// <summary>The only main gun moves to the other main slot, with its attachments.</summary>
    public void SwapOneWeaponEqpData()
    {
        if (ServerOff()) return;
        var (from, to) = eqpItemData.ContainsKey(CharEqpItemType.WeaponMain1)
            ? (CharEqpItemType.WeaponMain1, CharEqpItemType.WeaponMain2)
            : (CharEqpItemType.WeaponMain2, CharEqpItemType.WeaponMain1);
        for (var i = 0; i < SlotsOfAGun; i++) SwapOnlyOne(from + i, to + i);
    }

    /// <summary>Moves a record to another slot; what was there goes into the bag.</summary>
    public void SwapTwoMayBag(CharEqpItemType originType, CharEqpItemType targetType)
    {
        if (ServerOff()) return;
        var moved = TakeOut(originType);
        if (TakeOut(targetType) is { } displaced) Core.ItemNetComp.AddItemDataToBag(displaced);
        PutIn(moved, targetType);
    }

    static PlayerWeapon createWeaponData(int weaponId) => new() { WeaponId = weaponId };

    CharEqpItemBase? TakeOut(CharEqpItemType slot)
    {
        var record = GetEqpDataOrin(slot);
        eqpItemData.Remove(slot);
        return record;
    }

    void PutIn(CharEqpItemBase? record, CharEqpItemType slot)
    {
        if (record == null) return;
        record.EqpType = slot;
        eqpItemData[slot] = record;
    }
}
