/*
 * Sends rows through a pair of RepeatedMessages, one shortening and one restoring, and compares
 * what comes out with what went in. Add collects rows in a shared writer, and Send passes them on
 * and empties it. Both ends remember earlier rows, so what the server shortens must reach the
 * client once and in the same order.
 */
using System.Numerics;

namespace Tavrin.Network.Tests;

public class RepeatedMessagesTests
{
    readonly RepeatedMessages server = new(), client = new();
    readonly NetworkWriter row = new(), restored = new();

    [Fact]
    public void Rows_arrive_as_they_were_also_when_more_kinds_repeat_than_are_remembered()
    {
        var random = new Random(3);
        ushort[] messages = [MessageIds.Call, MessageIds.State, MessageIds.Spawn];
        // With the eight bytes that Add counts in, 504 and 505 give row lengths of 512 and 513.
        int[] lengths = [0, 1, 2, 3, 16, 29, 504, 505];
        for (var frame = 0; frame < 2000; frame++)
        {
            for (var i = random.Next(1, 20); i > 0; i--)
            {
                var arguments = new byte[lengths[random.Next(lengths.Length)]];
                // Bytes before the random start stay zero, so rows are partly alike.
                random.NextBytes(arguments.AsSpan(random.Next(arguments.Length)));
                Add(messages[random.Next(messages.Length)], netId: (uint)random.Next(100), arguments);
            }
            Send();
        }
    }

    [Fact]
    public void A_call_that_repeats_with_numbers_nearby_takes_a_third_of_its_bytes()
    {
        var whole = SendAim(new Vector3(850, 12, 760));
        Assert.InRange(SendAim(new Vector3(850.3f, 12, 760.2f)), 1, whole / 3);

        int SendAim(Vector3 point)
        {
            var arguments = new NetworkWriter();
            arguments.WriteBool(true);
            arguments.WriteVector3(point);
            arguments.WriteFloat(1);
            Add(MessageIds.Call, netId: 7, arguments.Written);
            return Send();
        }
    }

    void Add(ushort message, uint netId, ReadOnlySpan<byte> arguments)
    {
        // Id, object number and the empty field make eight; the length itself is not counted. An
        // aim has 17 bytes of arguments, so 25 is written.
        row.WriteUInt16((ushort)(8 + arguments.Length));
        row.WriteUInt16(message);
        row.WriteUInt32(netId);
        row.WriteUInt16(0);
        row.WriteBytes(arguments);
    }

    /// <summary>Sees that the row arrives, and gives the bytes that its entries took.</summary>
    int Send()
    {
        // Restore wants the entries without the four bytes in front of them.
        var entries = server.Shorten(row.Written)[4..].ToArray();
        client.Restore(new NetworkReader(entries), restored);
        Assert.Equal(row.Written, restored.Written);
        row.Clear();
        return entries.Length;
    }
}
