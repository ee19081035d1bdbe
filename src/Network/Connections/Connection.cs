using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// One end of a link between a client and the server: on the server a client, on a client the server.
/// What is sent leaves together at the end of the frame.
/// </summary>
public abstract class Connection
{
    /// <summary>Late packets and a short gap are over by then.</summary>
    const float LongestGap = 2;

    static readonly NetworkWriter message = new();
    static int lastId;

    // Large enough for what gathers while the main thread stands still for a moment.
    readonly NetworkWriter reliable = new(PackedMessages.LeastLength);
    readonly NetworkWriter movement = new(2048);
    readonly HashSet<NetworkIdentity> owned = [];
    double lastCut = double.NegativeInfinity;

    /// <summary>Never used twice by a process.</summary>
    public int Id { get; } = ++lastId;

    public abstract string Address { get; }

    /// <summary>The machine, or the network behind one address, without the port.</summary>
    public virtual string Host => Address;

    /// <summary>It links a host's server with its own client.</summary>
    public bool IsLocal => this is LocalConnection;

    public bool IsOpen { get; private set; } = true;

    /// <summary>The authenticator has accepted the other side. Before that most messages close the connection.</summary>
    public bool IsAuthenticated { get; set; }

    /// <summary>Its arrival has been announced.</summary>
    public bool IsReady { get; internal set; }

    /// <summary>On the server: the object that the client plays. The client is sent objects from the first one on.</summary>
    public NetworkIdentity? PlayerObject { get; internal set; }

    /// <summary>On the server: all objects that the client may command, its player object too.</summary>
    public IReadOnlyCollection<NetworkIdentity> Owned => owned;

    /// <summary>On the server: what the client is sent of the objects; null before its first player object.</summary>
    internal ObjectStream? Stream { get; set; }

    /// <summary>It is the server's end. Only clients unpack, so only this end may send rows packed or shortened.</summary>
    internal bool LeadsToClient { get; set; }

    /// <summary>What the server has lately said in order, as this end remembers it.</summary>
    internal RepeatedMessages Repeats => field ??= new();

    /// <summary>Messages that nobody handled. Only the first are logged.</summary>
    internal int Ignored { get; set; }

    /// <summary>Seconds since the other side was last heard.</summary>
    public virtual float Silence => 0;

    /// <summary>The line seems to be cut, long before it counts as lost. It may still come back as if nothing had been. It is the same for a whole frame.</summary>
    public bool IsSilent { get; private set; }

    /// <summary>The line seems to be cut, or was a moment ago: what must arrive for certain comes late. The two sides notice neither a cut nor its end at the same time.</summary>
    internal bool MayMissNews => SecondsSinceCut < LongestGap / 2;

    /// <summary>0 while the line seems to be cut. What must arrive for certain may take some time after that.</summary>
    public double SecondsSinceCut => Time.Wall - lastCut;

    /// <summary>It is heard again, but may still miss news.</summary>
    internal bool IsCatchingUp => MayMissNews && !IsSilent;

    internal virtual int MaxMovementPacket => 1000;

    /// <summary>Sends a message, in order and without loss.</summary>
    public void Send<T>(in T value) where T : struct, INetworkMessage
    {
        message.Clear();
        message.WriteUInt16(Message<T>.Id);
        Wire<T>.Write(message, value);
        Append(message.Written);
    }

    /// <summary>Ends the link at once; what was sent in this frame may be lost.</summary>
    public void Disconnect()
    {
        if (IsOpen) Close();
    }

    public override string ToString() => $"connection {Id} ({Address})";

    internal void MarkClosed() => IsOpen = false;

    internal void NoteSilence()
    {
        IsSilent = Silence > LongestGap;
        if (Silence > LongestGap / 2) lastCut = Time.Wall;
    }

    internal void Own(NetworkIdentity o) => owned.Add(o);

    internal void Disown(NetworkIdentity o)
    {
        owned.Remove(o);
        if (PlayerObject == o) PlayerObject = null;
    }

    /// <summary>Puts a whole message into the stream.</summary>
    internal void Append(ReadOnlySpan<byte> bytes)
    {
        if (!IsOpen) return;
        WriteLength(reliable, bytes.Length);
        reliable.WriteBytes(bytes);
    }

    /// <summary>Puts a record into the packet of movements, which may be lost.</summary>
    internal void AppendMovement(ReadOnlySpan<byte> record)
    {
        if (!IsOpen) return;
        if (movement.Length + record.Length > MaxMovementPacket) FlushMovement();
        if (movement.Length == 0)
        {
            movement.WriteUInt16(0);
            movement.WriteUInt16(MessageIds.Movement);
        }
        movement.WriteBytes(record);
    }

    /// <summary>Sends what has gathered since the last frame.</summary>
    internal void Flush()
    {
        if (IsOpen && reliable.Length > 0) Transmit(Compress(reliable.Written), isReliable: true);
        reliable.Clear();
        FlushMovement();
    }

    private protected abstract void Close();

    private protected abstract void Transmit(ReadOnlySpan<byte> packet, bool isReliable);

    ReadOnlySpan<byte> Compress(ReadOnlySpan<byte> row)
    {
        if (!LeadsToClient) return row;
        if (row.Length > PackedMessages.LeastLength) return PackedMessages.Pack(row);
        return this is PeerConnection ? Repeats.Shorten(row) : row;
    }

    void FlushMovement()
    {
        if (movement.Length == 0) return;
        movement.FillUInt16(0, (ushort)(movement.Length - sizeof(ushort)));
        if (IsOpen) Transmit(movement.Written, isReliable: false);
        movement.Clear();
    }

    /// <summary>Two bytes for most messages; 0 there says that four more follow.</summary>
    static void WriteLength(NetworkWriter writer, int length)
    {
        if (length <= ushort.MaxValue)
        {
            writer.WriteUInt16((ushort)length);
            return;
        }
        writer.WriteUInt16(0);
        writer.WriteInt32(length);
    }
}
