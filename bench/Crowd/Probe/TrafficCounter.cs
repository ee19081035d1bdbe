/*
 * Breaks the server's outgoing packets down into named kinds, with messages and bytes for each.
 * Keep appends a packet to one buffer and its receiver to a list; Count later walks both in step
 * and picks a way of reading by the packet's message id. Shortened packets are restored from what
 * their receiver was sent earlier, so each packet has to be read once and in the order of sending.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>Sorts what the server sends by kind. In a tick it only copies the packets; they are read afterwards.</summary>
sealed class TrafficCounter
{
    const string Gone = "an object that is gone";

    /// <summary>
    /// One entry for each packet in the buffer, in the same order; both are cleared together.
    /// </summary>
    readonly List<Connection> receivers = [];
    readonly NetworkWriter packets = new(), entry = new();
    readonly NetworkReader reader = new(), entryReader = new();
    /// <summary>What each client remembers.</summary>
    readonly ConditionalWeakTable<Connection, RepeatedMessages> repeats = [];
    /// <summary>Each is made once, so that the probe leaves the server little to collect.</summary>
    readonly Dictionary<(ushort Message, Type Component, byte Call), string> names = [];

    public void Keep(Connection to, ReadOnlySpan<byte> packet)
    {
        receivers.Add(to);
        packets.WriteBytes(packet);
    }

    /// <summary>Adds the packets that were kept since the last call. Each is one message that holds many.</summary>
    public void Count(Dictionary<string, Traffic> kinds)
    {
        reader.Set(packets.Buffer, 0, packets.Length);
        foreach (var receiver in receivers)
        {
            // Each packet starts with its length. BeginPart limits the reader to that packet, so
            // that Remaining ends with it, and EndPart gives back the rest for the next one.
            var rest = reader.BeginPart(MessageReceiver.ReadLength(reader));
            var message = reader.ReadUInt16();
            if (message == MessageIds.Movement) CountMovements(kinds);
            else if (message == MessageIds.Shortened) CountEntries(kinds, repeats.GetOrCreateValue(receiver));
            else Add(kinds, "packed rows", reader.Remaining);
            reader.EndPart(rest);
        }
        receivers.Clear();
        packets.Clear();
    }

    static void Add(Dictionary<string, Traffic> kinds, string kind, int bytes)
    {
        // A new kind starts as zero messages and zero bytes, so the first addition needs no case
        // of its own.
        ref var traffic = ref CollectionsMarshal.GetValueRefOrAddDefault(kinds, kind, out _);
        traffic = new Traffic(traffic.Messages + 1, traffic.Bytes + bytes);
    }

    void CountMovements(Dictionary<string, Traffic> kinds)
    {
        // The size of an entry is what the reader has moved: with 40 bytes left before and 28
        // after, it is 12.
        while (reader.Remaining is > 0 and var before)
        {
            var kind = ReadComponentKind(reader, MessageIds.Movement, reader.ReadVarint());
            // Skips the movement itself, a length byte and that many bytes, to stand at the next
            // entry.
            reader.ReadBytes(reader.ReadByte());
            Add(kinds, kind, before - reader.Remaining);
        }
    }

    void CountEntries(Dictionary<string, Traffic> kinds, RepeatedMessages remembered)
    {
        while (reader.Remaining is > 0 and var before)
        {
            entry.Clear();
            // The restored entry serves only to find the kind. The bytes counted are those taken
            // from the packet, so a message of 30 bytes that was shortened to 6 counts as 6.
            entry.WriteBytes(remembered.ReadEntry(reader));
            entryReader.Set(entry.Buffer, 0, entry.Length);
            Add(kinds, ReadKind(entryReader), before - reader.Remaining);
        }
    }

    string ReadKind(NetworkReader from)
    {
        var message = from.ReadUInt16();
        if (message == MessageIds.Call || message == MessageIds.State) return ReadComponentKind(from, message, from.ReadUInt32());
        if (message == MessageIds.Spawn) return "spawns";
        return message == MessageIds.Unspawn ? "unspawns" : "other messages";
    }

    /// <summary>A state of several components goes by the first.</summary>
    string ReadComponentKind(NetworkReader from, ushort message, uint netId)
    {
        var place = from.ReadByte();
        // The look-up happens after the packet was sent, so the object may have been removed by
        // now. Its bytes are still counted, under one common name.
        if (NetworkServer.Objects.Find(netId)?.All[place] is not { } component) return Gone;
        var isCall = message == MessageIds.Call;
        // A component's calls are told apart by the next byte. It is only peeked at, so that
        // DescribeCall can still read it.
        var key = (message, component.GetType(), isCall ? from.Rest[0] : default);
        if (names.TryGetValue(key, out var name)) return name;
        var what = isCall ? component.DescribeCall(from).Split(' ')[^1] : message == MessageIds.State ? "state" : "movement";
        return names[key] = $"{component.GetType().Name}: {what}";
    }
}
