/*
 * Writes an equipment record to the network and reads it back as the same class. The first byte
 * decides which extra fields are present: a gun adds four and armour adds its durability, woven in
 * between the shared ones. Nothing in the stream marks a field, so writer and reader must keep the
 * same order and widths, or each later value is misread.
 */
using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Items;

/// <summary>
/// Equipment on the wire. One dictionary holds records of three classes, so a byte names the class; the fields follow in
/// the order of their names, the two enumerations as single bytes.
/// </summary>
public static class CharEqpItemBaseSerializer
{
    /// <summary>Never written.</summary>
    public const byte ITEM_BASE = 0;
    public const byte ITEM_EQP_BASE = 1;
    public const byte ITEM_EQP_ARMOR = 2;
    public const byte ITEM_EQP_GUN = 3;

    public static void WriteCharEqpItemBase(this NetworkWriter writer, CharEqpItemBase value)
    {
        var gun = value as CharEqpItemGun;
        var armor = value as CharEqpItemArmor;
        // A class derived from the gun or armour record gets its parent's byte, and its own fields
        // are not sent.
        writer.WriteByte(gun != null ? ITEM_EQP_GUN : armor != null ? ITEM_EQP_ARMOR : ITEM_EQP_BASE);
        if (gun != null) writer.WriteInt32(gun.Bullet);
        writer.WriteInt32(value.Count);
        if (armor != null) writer.WriteFloat(armor.Durability);
        // The highest slot is 27, so the cast to a byte loses nothing; a value above 255 would
        // wrap.
        writer.WriteByte((byte)value.EqpType);
        if (gun != null) writer.WriteBool(gun.isActive);
        writer.WriteInt32(value.ItemID);
        writer.WriteByte((byte)value.IType);
        // Unlike EqpType and IType, this enumeration takes a full Int32, and the reader expects
        // the same.
        if (gun != null) writer.WriteInt32((int)gun.MainWeaponPos);
        writer.WriteUInt32(value.NetID);
        writer.WriteUInt32(value.OwnerNetID);
        if (gun != null) writer.WriteInt32(gun.WeaponIndex);
    }

    /// <summary>An unknown class is read as plain equipment.</summary>
    public static CharEqpItemBase ReadCharEqpItemBase(this NetworkReader reader)
    {
        var kind = reader.ReadByte();
        var gun = kind == ITEM_EQP_GUN ? new CharEqpItemGun() : null;
        var armor = kind == ITEM_EQP_ARMOR ? new CharEqpItemArmor() : null;
        // At most one of the two is set, so value is the same object as gun or armor, and fields
        // set through either name land in one record.
        var value = gun ?? armor ?? new CharEqpItemBase();
        if (gun != null) gun.Bullet = reader.ReadInt32();
        value.Count = reader.ReadInt32();
        if (armor != null) armor.Durability = reader.ReadFloat();
        value.EqpType = (CharEqpItemType)reader.ReadByte();
        if (gun != null) gun.isActive = reader.ReadBool();
        value.ItemID = reader.ReadInt32();
        value.IType = (ItemType)reader.ReadByte();
        if (gun != null) gun.MainWeaponPos = (BagNoWeaponType)reader.ReadInt32();
        value.NetID = reader.ReadUInt32();
        value.OwnerNetID = reader.ReadUInt32();
        if (gun != null) gun.WeaponIndex = reader.ReadInt32();
        return value;
    }
}
