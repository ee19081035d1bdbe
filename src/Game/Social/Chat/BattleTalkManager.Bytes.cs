/*
 * Turns one chat record into bytes and back. _SendTeamMsg writes them, the server reads them to
 * compare the sender and relays the same array, and each receiving client reads them again.
 * Nothing in the bytes marks a field, so both methods must keep the same fields, types and order.
 */
using Tavrin.Network;

namespace Tavrin.Social;

// The only form in which a record travels.
public sealed partial class BattleTalkManager
{
    public static byte[] _SerializeItem(BattleTalkInfo record)
    {
        var writer = new NetworkWriter();
        writer.WriteInt32((int)record.m_Type);
        writer.WriteInt32(record.m_Guid);
        writer.WriteText(record.m_Content);
        writer.WriteInt32(record.m_MarkId);
        writer.WriteUInt32(record.m_PlayerNetId);
        writer.WriteText(record.m_PlayerUID);
        writer.WriteText(record.m_PlayerName);
        writer.WriteInt32(record.m_ItemId);
        writer.WriteUInt32(record.m_ItemNetId);
        writer.WriteVector3(record.Position);
        writer.WriteBool(record.hasRead);
        return writer.Written.ToArray();
    }

    /// <summary>Null unless the bytes are exactly one record.</summary>
    public static BattleTalkInfo? _DeserializeItem(byte[] bytes)
    {
        var reader = new NetworkReader(bytes);
        try
        {
            // An initializer runs its assignments in the order written, so these lines are the
            // reading order and cannot be rearranged freely.
            var record = new BattleTalkInfo
            {
                m_Type = (TalkInfoType)reader.ReadInt32(),
                m_Guid = reader.ReadInt32(),
                m_Content = reader.ReadText(),
                m_MarkId = reader.ReadInt32(),
                m_PlayerNetId = reader.ReadUInt32(),
                m_PlayerUID = reader.ReadText(),
                m_PlayerName = reader.ReadText(),
                m_ItemId = reader.ReadInt32(),
                m_ItemNetId = reader.ReadUInt32(),
                Position = reader.ReadVector3(),
                hasRead = reader.ReadBool(),
            };
            // Bytes left over mean that the layout differs, so the record is refused even though
            // every field could be read.
            return reader.Remaining == 0 ? record : null;
        }
        catch (WireException)
        {
            // Data that the reader rejects becomes null, which both callers drop without an error.
            return null;
        }
    }
}
