using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using LiteNetLib.Utils;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// A UDP socket with the peers behind it. It works on threads of its own, so that connections outlive a main thread
/// that stands still; what happens is handed over in <see cref="Poll"/>.
/// </summary>
sealed class Transport : ILiteNetEventListener
{
    const int LongestSilence = 10_000;
    const byte Full = 1, OtherBuild = 2;
    /// <summary>A full server is asked for longer than a client's own dead connection can hold his place there, or strangers the door.</summary>
    const int MostKnocks = 13, KnockPauseMilliseconds = 500;

    readonly LiteNetManager manager;
    readonly Doorman doorman = new();
    /// <summary>Stopped while it hands over events, it drops the rest of them.</summary>
    bool isStopped;
    /// <summary>On a client: how often the server was full, and when and where to ask again.</summary>
    int knocks;
    (long At, IPEndPoint Server)? nextKnock;

    static Transport() => NetDebug.Logger = new TransportLog();

    public Transport() => manager = new LiteNetManager(this, doorman)
    {
        AutoRecycle = true,
        UpdateTime = 5,
        PingInterval = 200,
        DisconnectTimeout = LongestSilence,
        ReconnectDelay = 500,
        MaxConnectAttempts = LongestSilence / 500,
        // Its packets would hold what others have sent before, and go to whoever has shaken hands.
        MtuDiscovery = false,
        MaxFragmentsCount = 1536,
        PacketPoolSize = 20_000,
        IPv6Enabled = Socket.OSSupportsIPv6,
    };

    /// <summary>On a server: whether there is room for one more player.</summary>
    public required Func<bool> HasRoom { get; init; }
    public required Action<PeerConnection> Connected { get; init; }
    public required Action<PeerConnection, DisconnectReason> Disconnected { get; init; }
    /// <summary>On a client: the server could not be reached, or refused.</summary>
    public required Action<string> Failed { get; init; }
    public required Action<SocketError> SocketFailed { get; init; }
    public required MessageReceiver Receiver { get; init; }

    public int Port => manager.LocalPort;

    /// <summary>After so many milliseconds of silence a connection is lost.</summary>
    public int Timeout { set => manager.DisconnectTimeout = value; }

    /// <summary>Waits for clients.</summary>
    public bool Listen(IPAddress address, int port) => manager.Start(address, address.Equals(IPAddress.Any) ? IPAddress.IPv6Any : IPAddress.IPv6Loopback, port);

    /// <summary>Takes any free port, to connect from there.</summary>
    public bool Start() => manager.Start();

    public bool Connect(string address, int port)
    {
        if (address == "") return false;
        try
        {
            var key = new NetDataWriter();
            key.Put(WireLayout.Hash);
            manager.Connect(address, port, key);
            return true;
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            return false;
        }
    }

    /// <summary>So the server said when it refused this client.</summary>
    public bool WasOfOtherBuild { get; private set; }

    public void Poll()
    {
        if (nextKnock is var (at, server) && Environment.TickCount64 >= at)
        {
            nextKnock = null;
            Connect(server.Address.ToString(), server.Port);
        }
        manager.PollEvents();
        doorman.DropSilent();
    }

    /// <summary>Sends at once what would wait for the next turn of the socket's thread.</summary>
    public void Push() => manager.TriggerUpdate();

    public void Stop()
    {
        isStopped = true;
        manager.Stop();
    }

    /// <summary>A refusal is said once, and forgotten: whoever asks may have given another's address. A client asks again.</summary>
    void ILiteNetEventListener.OnConnectionRequest(LiteConnectionRequest request)
    {
        if (!request.Data.TryGetULong(out var layout) || layout != WireLayout.Hash)
        {
            if (TransportLog.MayWrite()) EngineLog.Warning($"A client of another build was refused: {request.RemoteEndPoint}.");
            request.RejectForce([OtherBuild]);
        }
        else if (HasRoom() && doorman.HasRoomFor(request.RemoteEndPoint.Address)) doorman.Watch(request.Accept());
        else request.RejectForce([Full]);
    }

    void ILiteNetEventListener.OnPeerConnected(LiteNetPeer peer)
    {
        if (!isStopped) Connected(new PeerConnection(peer));
    }

    void ILiteNetEventListener.OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo info)
    {
        if (isStopped) return;
        // There is none behind a name that has no address.
        if (peer is null)
        {
            Failed("there is no such address");
            return;
        }
        if (peer.Tag is PeerConnection connection)
        {
            connection.MarkClosed();
            Disconnected(connection, info.Reason);
            return;
        }
        var answer = info.AdditionalData is { AvailableBytes: > 0 } data ? data.GetByte() : 0;
        if (answer == Full && ++knocks < MostKnocks)
        {
            nextKnock = (Environment.TickCount64 + KnockPauseMilliseconds, new IPEndPoint(peer.Address, peer.Port));
            return;
        }
        WasOfOtherBuild = answer == OtherBuild;
        Failed(answer switch
        {
            Full => "the server is full",
            OtherBuild => "the server is of another build",
            _ => info.Reason.ToString(),
        });
    }

    void ILiteNetEventListener.OnNetworkError(IPEndPoint endPoint, SocketError error)
    {
        if (!isStopped) SocketFailed(error);
    }

    void ILiteNetEventListener.OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod method)
    {
        if (peer.Tag is not PeerConnection connection) return;
        if (method == DeliveryMethod.Unreliable) Receiver.ReceiveMovement(connection, reader.RawData, reader.Position, reader.AvailableBytes);
        else Receiver.Receive(connection, reader.RawData, reader.Position, reader.AvailableBytes);
    }

    void ILiteNetEventListener.OnNetworkReceiveUnconnected(IPEndPoint from, NetPacketReader reader, UnconnectedMessageType type) { }

    void ILiteNetEventListener.OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }
}
