using LiteNetLib;
using LiteNetLib.Utils;

namespace Tavrin.Network.Tests;

/// <summary>A bare socket that can say anything to a server.</summary>
sealed class RawClient : IDisposable
{
    readonly EventBasedLiteNetListener listener = new();
    readonly LiteNetManager manager;
    LiteNetPeer? peer;

    public RawClient()
    {
        manager = new LiteNetManager(listener) { IPv6Enabled = false, UpdateTime = 1, AutoRecycle = true };
        listener.NetworkReceiveEvent += (_, packet, _) =>
        {
            IsGreeted = true;
            BytesHeard += packet.AvailableBytes;
        };
        listener.PeerDisconnectedEvent += (_, info) => Refusal = info.AdditionalData is { AvailableBytes: > 0 } data ? data.GetByte() : 0;
        manager.Start();
    }

    public bool IsConnected => peer?.ConnectionState == ConnectionState.Connected;

    /// <summary>The server has it on its list.</summary>
    public bool IsGreeted { get; private set; }

    public int BytesHeard { get; private set; }

    /// <summary>The reason that a server gave for its refusal.</summary>
    public int? Refusal { get; private set; }

    public void Connect(ulong layout)
    {
        IsGreeted = false;
        var key = new NetDataWriter();
        key.Put(layout);
        peer = manager.Connect("127.0.0.1", NetworkServer.Port, key);
    }

    public void Send(ReadOnlySpan<byte> packet) => peer!.Send(packet, DeliveryMethod.ReliableOrdered);

    public void Poll() => manager.PollEvents();

    /// <summary>Connects as often as it takes: on a busy machine a client may be sent away before it is on the list.</summary>
    public bool JoinsIn()
    {
        Poll();
        if (peer == null || peer.ConnectionState == ConnectionState.Disconnected) Connect(WireLayout.Hash);
        return IsGreeted && IsConnected;
    }

    public void Dispose() => manager.Stop();
}
