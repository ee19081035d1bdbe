using System.Buffers.Binary;

namespace Tavrin.Network.Tests;

/// <summary>A client that answers nothing and keeps what it is sent, message by message.</summary>
sealed class Recorder : Connection
{
    public List<byte[]> Messages { get; } = [];

    /// <summary>How often the server has closed it. It stays open all the same.</summary>
    public int Closings { get; private set; }

    public override string Address => "recorder";

    /// <summary>The messages of a kind, without their numbers, in hexadecimal digits.</summary>
    public string[] Take(string name)
    {
        var id = (ushort)NameHash.Of(name);
        var found = Messages.Where(m => BinaryPrimitives.ReadUInt16LittleEndian(m) == id).Select(m => Convert.ToHexString(m.AsSpan(2))).ToArray();
        Messages.Clear();
        return found;
    }

    private protected override void Close() => Closings++;

    private protected override void Transmit(ReadOnlySpan<byte> packet, bool isReliable)
    {
        while (packet.Length > 0)
        {
            var length = (int)BinaryPrimitives.ReadUInt16LittleEndian(packet);
            packet = packet[2..];
            if (length == 0)
            {
                length = BinaryPrimitives.ReadInt32LittleEndian(packet);
                packet = packet[4..];
            }
            Messages.Add(packet[..length].ToArray());
            packet = packet[length..];
        }
    }
}
