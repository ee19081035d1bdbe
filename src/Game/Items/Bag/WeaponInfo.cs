/*
 * Holds the plain values of one slot and gives the part places a common access by WeaponPartType,
 * so that callers can loop over parts instead of naming fields. GetPart and SetPart have to cover
 * the same types, and Reset relies on SetPart to empty them. Nothing here raises events: whoever
 * writes to a record has to announce it.
 */
using Tavrin.Config;

namespace Tavrin.Items;

/// <summary>One equipment slot as the screens see it: the piece, and for a gun its six parts. An id of 0 is an empty place.</summary>
public sealed class WeaponInfo
{
    public int weaponID;
    public uint weaponNetID;
    public int weaponType;
    public int mirrorID;
    public uint mirrorNetID;
    public int muzzleID;
    public uint muzzleNetID;
    public int gripID;
    public uint gripNetID;
    public int clipID;
    public uint clipNetID;
    public int ButtID;
    public uint ButtNetID;
    public int UniqueID;
    public uint UniqueNetID;
    public float durability;
    public int bulletNum;
    public int reserveBulletNum;
    public CharEqpItemType EqpItemType;

    /// <summary>
    /// A type outside the six, such as Count, reads as (0, 0), the same as an empty place.
    /// </summary>
    public (int Id, uint NetId) GetPart(WeaponPartType type) => type switch
    {
        WeaponPartType.Muzzle => (muzzleID, muzzleNetID),
        WeaponPartType.Wrap => (gripID, gripNetID),
        WeaponPartType.Magazine => (clipID, clipNetID),
        WeaponPartType.Scope => (mirrorID, mirrorNetID),
        WeaponPartType.Stock => (ButtID, ButtNetID),
        WeaponPartType.Unique => (UniqueID, UniqueNetID),
        _ => default,
    };

    public void SetPart(WeaponPartType type, (int Id, uint NetId) part)
    {
        // Id and net id are set as one pair, so they stay in step; default empties the place.
        // Other types are ignored.
        switch (type)
        {
            case WeaponPartType.Muzzle: (muzzleID, muzzleNetID) = part; break;
            case WeaponPartType.Wrap: (gripID, gripNetID) = part; break;
            case WeaponPartType.Magazine: (clipID, clipNetID) = part; break;
            case WeaponPartType.Scope: (mirrorID, mirrorNetID) = part; break;
            case WeaponPartType.Stock: (ButtID, ButtNetID) = part; break;
            case WeaponPartType.Unique: (UniqueID, UniqueNetID) = part; break;
        }
    }

    /// <summary>Empties it. It keeps its slot.</summary>
    public void Reset()
    {
        // EqpItemType is not cleared, as Announce and PartTypeOf need it on an empty record too.
        weaponID = 0;
        weaponNetID = 0;
        weaponType = 0;
        durability = 0;
        bulletNum = 0;
        reserveBulletNum = 0;
        for (var type = WeaponPartType.Muzzle; type < WeaponPartType.Count; type++) SetPart(type, default);
    }
}
