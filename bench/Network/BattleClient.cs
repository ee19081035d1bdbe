/*
 * Simulates one walking player over LiteNetLib and measures the traffic it gets back. The
 * constructor registers the handlers and connects. After that Frame must be called again and
 * again, since it polls the socket, runs the handlers, walks and flushes. Ready leads to Play,
 * which asks for a player and starts the clock, and the spawn that carries the own id lets Walk
 * begin. Ten seconds after the bind the byte counts start over, and Print reports from there. The
 * static writers are shared by the clients of a process, so their frames have to run one after
 * another on one thread.
 */
using System.Numerics;
using LiteNetLib;
using LiteNetLib.Utils;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>
/// A client without a world: it sends what a walking player sends, and counts what it gets. Many fit into a process.
/// </summary>
sealed class BattleClient
{
    const int Things = 1000;

    static readonly NetworkWriter writer = new(), restored = new();

    readonly LiteNetManager manager;
    readonly MessageReceiver receiver = new(new NetworkObjects());
    PeerConnection? connection;
    double bindTime;
    /// <summary>
    /// Stays infinite if the objects never all arrive, which then shows as an infinite maximum in
    /// the server's report.
    /// </summary>
    double allSeenAfter = double.PositiveInfinity;
    double countedSince;
    int seen;
    uint ownId;
    long movementBytes;
    long bytesBefore;

    public BattleClient(int port)
    {
        var listener = new EventBasedLiteNetListener();
        manager = new LiteNetManager(listener) { AutoRecycle = true, UpdateTime = 5, IPv6Enabled = false, EnableStatistics = true };
        receiver.Register(MessageIds.Spawn, ReceiveSpawn, needsAuthentication: false);
        // Movements that came packed or shortened reach this handler already restored, so they
        // count at full size, while the manager's statistics count what the socket received.
        receiver.Register(MessageIds.Movement, (_, reader) => movementBytes += reader.Remaining + 4, needsAuthentication: false);
        receiver.Register(MessageIds.Packed, ReceivePacked, needsAuthentication: false);
        receiver.Register(MessageIds.Shortened, ReceiveShortened, needsAuthentication: false);
        // Their content is dropped, but their bytes still show in the manager's total.
        foreach (var id in new[] { MessageIds.Call, MessageIds.State, MessageIds.Unspawn }) receiver.Register(id, static (_, _) => { }, needsAuthentication: false);
        receiver.Register(MessageIds.Ready, Play, needsAuthentication: false);
        listener.PeerConnectedEvent += peer => connection = new PeerConnection(peer);
        listener.PeerDisconnectedEvent += (_, _) =>
        {
            // Sent away before it was on the server's list, it tries again, as the game's client does.
            if (bindTime == 0) Connect(port);
            else IsLost = true;
        };
        // AutoRecycle takes the reader back when this handler returns, so nothing may hold on to
        // RawData afterwards.
        listener.NetworkReceiveEvent += (_, reader, _) => receiver.Receive(connection!, reader.RawData, reader.Position, reader.AvailableBytes);
        manager.Start();
        Connect(port);
    }

    public bool IsLost { get; private set; }

    /// <summary>
    /// Polling comes first, so a spawn that arrives now already lets the player walk in this frame;
    /// Flush comes after everything is appended.
    /// </summary>
    public void Frame()
    {
        manager.PollEvents();
        if (connection == null) return;
        if (ownId != 0) Walk();
        connection.Flush();
        // Runs through once: with a bind at 3 s, the first frame at 13 s or later sets the
        // baselines, which keeps the burst of first spawns out of the rates.
        if (countedSince != 0 || bindTime == 0 || Time.Real < bindTime + 10) return;
        (countedSince, movementBytes, bytesBefore) = (Time.Real, 0, manager.Statistics.BytesReceived);
    }

    /// <summary>Seconds from the bind to the last object; bytes of movements and of everything a second.</summary>
    public void Print()
    {
        // BattleServer splits the line at spaces and takes the numbers by position, so their order
        // and count are fixed.
        var seconds = Time.Real - countedSince;
        Console.WriteLine($"{allSeenAfter} {movementBytes / seconds:0} {(manager.Statistics.BytesReceived - bytesBefore) / seconds:0}");
    }

    void Connect(int port)
    {
        var key = new NetDataWriter();
        key.Put(WireLayout.Hash);
        manager.Connect("127.0.0.1", port, key);
    }

    void Play(Connection server, NetworkReader reader)
    {
        server.Send(new PlayMessage());
        bindTime = Time.Real;
    }

    /// <summary>
    /// The own id shifts the angle, so players don't move in step. The circle has a radius of 200
    /// and the angle is divided by 40, which gives 5 units a second and a round in about 251 s.
    /// </summary>
    void Walk()
    {
        var angle = (float)Time.Real + ownId;
        var turn = Quaternion.CreateFromYawPitchRoll(angle, 0, 0);
        writer.Clear();
        writer.WriteUInt16(MessageIds.Command);
        writer.WriteUInt32(ownId);
        writer.WriteByte(0);
        writer.WriteByte(0);
        writer.WriteBool(true);
        writer.WriteQuaternion(turn);
        connection!.Append(writer.Written);
        // The command goes out each frame, the movements only when the clock is due.
        if (!MovementClock.IsDue) return;

        // Places 1 and 2 follow the order in which Templates adds the networked components:
        // Walker, NetworkTransform, NetworkAnimator.
        SendMovement(1, () =>
        {
            writer.WritePlace(new Vector3(200 * MathF.Cos(angle / 40), 1, 200 * MathF.Sin(angle / 40)));
            writer.WriteTurn(turn);
            writer.WriteByte(0);
        });
        SendMovement(2, () =>
        {
            for (byte i = 0; i < 2; i++)
            {
                writer.WriteByte(i);
                writer.WriteUInt16(BitConverter.HalfToUInt16Bits((Half)MathF.Sin(angle + i)));
            }
        });
    }

    /// <summary>
    /// Writes a zero where the length belongs and fills it in once the body is known. The length is
    /// one byte, so clock number and body may take 255 bytes at most; two parameters make 1 + 2 * 3
    /// = 7. The callback has to write into the shared writer.
    /// </summary>
    void SendMovement(byte place, Action write)
    {
        writer.Clear();
        writer.WriteVarint(ownId);
        writer.WriteByte(place);
        writer.WriteByte(0);
        var start = writer.Length;
        writer.WriteByte(MovementClock.Number);
        write();
        writer.Buffer[start - 1] = (byte)(writer.Length - start);
        connection!.AppendMovement(writer.Written);
    }

    void ReceivePacked(Connection from, NetworkReader reader)
    {
        var messages = PackedMessages.Unpack(reader);
        receiver.Receive(from, messages, 0, messages.Length);
    }

    /// <summary>
    /// The repeats belong to the connection, whereas the restored bytes lie in a shared buffer that
    /// the next shortened message overwrites.
    /// </summary>
    void ReceiveShortened(Connection from, NetworkReader reader)
    {
        from.Repeats.Restore(reader, restored);
        receiver.Receive(from, restored.Buffer, 0, restored.Length);
    }

    /// <summary>
    /// Only the start of the message is read. Bit 2 of the flags marks the own player, and the
    /// 1001st spawn stops the clock, whatever object it is for.
    /// </summary>
    void ReceiveSpawn(Connection from, NetworkReader reader)
    {
        var id = reader.ReadUInt32();
        reader.ReadUInt32();
        if ((reader.ReadByte() & 2) != 0) ownId = id;
        if (++seen == Things + 1) allSeenAfter = Time.Real - bindTime;
    }
}
