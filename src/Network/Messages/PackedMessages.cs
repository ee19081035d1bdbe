using System.IO.Compression;

namespace Tavrin.Network;

/// <summary>
/// A long row of messages travels as one message that holds them compressed: all that follows waits until the last piece
/// has arrived. A client's first view of the world is such a row.
/// </summary>
static class PackedMessages
{
    /// <summary>Shorter rows are sent as they are.</summary>
    public const int LeastLength = 16_384;

    const int MostUnpacked = 64 << 20;

    static readonly NetworkWriter packet = new();

    /// <summary>Gives a packet that is valid until the next call.</summary>
    public static ReadOnlySpan<byte> Pack(ReadOnlySpan<byte> messages)
    {
        packet.Clear();
        packet.WriteUInt16(0);
        var length = packet.Reserve();
        packet.WriteUInt16(MessageIds.Packed);
        packet.WriteInt32(messages.Length);
        var room = packet.Extend(BrotliEncoder.GetMaxCompressedLength(messages.Length));
        if (!BrotliEncoder.TryCompress(messages, room, out var written, quality: 2, window: 20)) throw new InvalidOperationException("The packet could not be compressed.");
        packet.Truncate(packet.Length - room.Length + written);
        packet.FillWithLength(length);
        return packet.Written;
    }

    /// <summary>Only clients unpack, since they trust the server.</summary>
    public static byte[] Unpack(NetworkReader reader)
    {
        var size = reader.ReadInt32();
        if (size is < 0 or > MostUnpacked) throw new WireException($"Packed messages claim {size} bytes.");
        var messages = new byte[size];
        if (!BrotliDecoder.TryDecompress(reader.Rest, messages, out var length) || length != messages.Length) throw new WireException("Packed messages cannot be unpacked.");
        return messages;
    }
}
