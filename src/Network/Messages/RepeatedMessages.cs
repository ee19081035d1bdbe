using System.Runtime.InteropServices;

namespace Tavrin.Network;

/// <summary>
/// Most of what a server says in order, it has said a moment ago with slightly other numbers: the same call or state of
/// the same object. Both ends of a connection remember the last of each, so that only the differences travel. Nothing
/// is lost or rounded.
/// <code>
/// an entry  0, length, message               one that is not remembered
///           slot × 2, length, message        remembered in this slot from now on
///           slot × 2 + 1, mask, differences  like the slot's last, but for the words of four bytes that the mask names
/// </code>
/// </summary>
sealed class RepeatedMessages
{
    const int Slots = 1024, LongestRemembered = 512;
    /// <summary>Message, object, component and call.</summary>
    const int HeaderBytes = sizeof(ulong);

    static readonly NetworkWriter packet = new();
    static readonly uint[] scratch = new uint[LongestRemembered / sizeof(uint)];

    /// <summary>The first stays empty.</summary>
    readonly Slot[] slots = new Slot[Slots];
    /// <summary>Only the sender chooses slots.</summary>
    readonly Dictionary<(ulong Header, int Length), int> slotOf = [];
    int lastTaken;

    /// <summary>Makes one message of a row that is too short to be packed. The packet is valid until the next call.</summary>
    public ReadOnlySpan<byte> Shorten(ReadOnlySpan<byte> row)
    {
        packet.Clear();
        packet.WriteUInt16(0);
        packet.WriteUInt16(MessageIds.Shortened);
        while (!row.IsEmpty)
        {
            var message = row.Slice(sizeof(ushort), MemoryMarshal.Read<ushort>(row));
            WriteEntry(message);
            row = row[(sizeof(ushort) + message.Length)..];
        }
        packet.FillUInt16(0, checked((ushort)(packet.Length - sizeof(ushort))));
        return packet.Written;
    }

    /// <summary>Reads all entries, and gives the row as it was. Only clients restore, since they trust the server.</summary>
    public void Restore(NetworkReader reader, NetworkWriter row)
    {
        row.Clear();
        while (reader.Remaining > 0)
        {
            var message = ReadEntry(reader);
            row.WriteUInt16((ushort)message.Length);
            row.WriteBytes(message);
        }
    }

    /// <summary>Gives a message that is valid until the next call.</summary>
    public ReadOnlySpan<byte> ReadEntry(NetworkReader reader)
    {
        var (number, isRepeat) = Math.DivRem(reader.ReadVarint(), 2);
        if (number >= Slots) throw new WireException($"There is no slot {number} for a repeated message.");
        ref var slot = ref slots[number];
        if (isRepeat == 1)
        {
            ReadDifferences(reader, slot.Words);
            return slot.Message;
        }
        var message = reader.ReadBytes((int)reader.ReadVarint());
        if (number != 0) slot.Keep(message);
        return message;
    }

    static bool MayRepeat(ReadOnlySpan<byte> message) =>
        message.Length is >= HeaderBytes and <= LongestRemembered && MemoryMarshal.Read<ushort>(message) is var id && (id == MessageIds.Call || id == MessageIds.State);

    /// <summary>The arguments stand last, and most have four bytes. So the words are counted from the end.</summary>
    static Span<uint> SplitIntoWords(ReadOnlySpan<byte> message, uint[] room)
    {
        var words = room.AsSpan(0, CountWords(message.Length));
        if (!words.IsEmpty) words[0] = 0;
        message.CopyTo(MemoryMarshal.AsBytes(words)[^message.Length..]);
        return words;
    }

    static int CountWords(int bytes) => (bytes + sizeof(uint) - 1) / sizeof(uint);

    static int CountMaskBytes(int words) => (words + 7) / 8;

    /// <summary>Floats that are near each other have bits that are, read as whole numbers.</summary>
    static void WriteDifferences(ReadOnlySpan<uint> now, Span<uint> last)
    {
        var mask = packet.Length;
        packet.Extend(CountMaskBytes(now.Length)).Clear();
        for (var i = 0; i < now.Length; i++)
        {
            if (now[i] == last[i]) continue;
            packet.Buffer[mask + i / 8] |= (byte)(1 << (i % 8));
            packet.WriteSignedVarint((int)(now[i] - last[i]));
            last[i] = now[i];
        }
    }

    static void ReadDifferences(NetworkReader reader, Span<uint> words)
    {
        var mask = reader.ReadBytes(CountMaskBytes(words.Length));
        for (var i = 0; i < words.Length; i++)
            if ((mask[i / 8] & (1 << (i % 8))) != 0) words[i] += (uint)reader.ReadSignedVarint();
    }

    void WriteEntry(ReadOnlySpan<byte> message)
    {
        var number = 0;
        if (MayRepeat(message))
        {
            var key = (MemoryMarshal.Read<ulong>(message), message.Length);
            if (slotOf.TryGetValue(key, out number))
            {
                packet.WriteVarint((uint)number * 2 + 1);
                WriteDifferences(SplitIntoWords(message, scratch), slots[number].Words);
                return;
            }
            slotOf[key] = number = FreeOldestSlot();
            slots[number].Keep(message);
        }
        packet.WriteVarint((uint)number * 2);
        packet.WriteVarint((uint)message.Length);
        packet.WriteBytes(message);
    }

    int FreeOldestSlot()
    {
        lastTaken = lastTaken % (Slots - 1) + 1;
        if (slots[lastTaken].Message is { IsEmpty: false } old) slotOf.Remove((MemoryMarshal.Read<ulong>(old), old.Length));
        return lastTaken;
    }

    struct Slot
    {
        uint[]? room;
        int length;

        public readonly Span<uint> Words => room.AsSpan(0, CountWords(length));

        public readonly ReadOnlySpan<byte> Message => MemoryMarshal.AsBytes(Words)[^length..];

        public void Keep(ReadOnlySpan<byte> message)
        {
            length = message.Length;
            if (room == null || room.Length < CountWords(length)) room = new uint[CountWords(length)];
            SplitIntoWords(message, room);
        }
    }
}
