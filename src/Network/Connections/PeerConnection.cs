using LiteNetLib;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>A connection over UDP.</summary>
sealed class PeerConnection : Connection
{
    readonly LiteNetPeer peer;

    public PeerConnection(LiteNetPeer peer)
    {
        this.peer = peer;
        peer.Tag = this;
        // A lost packet holds up all behind it, so it is sent again early.
        peer.ResendRttMultiplier = 1.3f;
        peer.ResendFixedDelay = 20;
    }

    /// <summary>For who measures the traffic: is shown each packet that leaves.</summary>
    internal static Action<Connection, ReadOnlySpan<byte>>? Tap { get; set; }

    public override string Address => peer.ToString();

    public override string Host => peer.Address.ToString();

    public override float Silence => peer.TimeSinceLastPacket / 1000f;

    internal override int MaxMovementPacket => peer.GetMaxSinglePacketSize(DeliveryMethod.Unreliable);

    private protected override void Close()
    {
        MarkClosed();
        peer.Disconnect();
    }

    private protected override void Transmit(ReadOnlySpan<byte> packet, bool isReliable)
    {
        Tap?.Invoke(this, packet);
        try
        {
            peer.Send(packet, isReliable ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);
        }
        catch (TooBigPacketException error)
        {
            EngineLog.Error($"Closing {this}, which would miss a packet of {packet.Length} bytes: {error.Message}");
            Disconnect();
        }
    }
}
