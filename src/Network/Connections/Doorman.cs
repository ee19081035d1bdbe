using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Stands in front of the players. Who has yet to prove who he is takes none of their places: he waits at the door, where
/// there is room for a few, and for fewer from one address. And no datagram in a player's name throws him out.
/// </summary>
sealed class Doorman() : PacketLayerBase(extraPacketSizeForLayer: 0)
{
    const int MostWaiting = 48, MostFromOneAddress = 16;
    /// <summary>A proof takes one message, and on a very busy machine some seconds. Who has waited for longer makes room for the next.</summary>
    const int ProofMilliseconds = 5000;
    /// <summary>Who was heard so lately has neither started again nor been forgotten.</summary>
    const int FreshMilliseconds = 3000;
    /// <summary>Of the library's datagrams: the kind stands in the lowest bits of the first byte.</summary>
    const int KindBits = 0x1F, ConnectRequest = 6, PeerNotFound = 15;

    /// <summary>The longest waiting first.</summary>
    readonly List<(LiteNetPeer Peer, IPAddress Address, long Since)> waiting = [];

    /// <summary>Whether one more may wait. Ask on the main thread.</summary>
    public bool HasRoomFor(IPAddress caller)
    {
        DropSilent();
        var address = AddressBlock.Of(caller);
        var isCrowded = waiting.Count(each => each.Address.Equals(address)) >= MostFromOneAddress;
        if (!isCrowded && waiting.Count < MostWaiting) return true;
        var (first, _, since) = waiting.Find(each => !isCrowded || each.Address.Equals(address));
        if (Environment.TickCount64 - since < ProofMilliseconds) return false;
        first.Disconnect();
        return true;
    }

    /// <summary>Forgets those who answer nothing. A farewell would be sent again and again, and whoever knocked may have given another's address.</summary>
    public void DropSilent()
    {
        foreach (var (peer, _, _) in waiting)
            if (!IsProven(peer) && peer.TimeSinceLastPacket > ProofMilliseconds) peer.NetManager.DisconnectPeerForce(peer);
        waiting.RemoveAll(static each => each.Peer.ConnectionState != ConnectionState.Connected || IsProven(each.Peer));
    }

    public void Watch(LiteNetPeer peer) => waiting.Add((peer, AddressBlock.Of(peer.Address), Environment.TickCount64));

    /// <summary>
    /// Runs on the socket's thread. A new request to connect replaces a connection inside the library, and a word that the
    /// other side knows of none ends it.
    /// </summary>
    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        if ((data[0] & KindBits) is ConnectRequest or PeerNotFound && endPoint is LiteNetPeer { TimeSinceLastPacket: < FreshMilliseconds } peer && IsProven(peer)) length = 0;
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length) { }

    static bool IsProven(LiteNetPeer peer) => peer is { ConnectionState: ConnectionState.Connected, Tag: PeerConnection { IsAuthenticated: true } };
}
