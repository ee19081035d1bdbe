using System.Net;
using System.Text;
using LiteNetLib;
using LiteNetLib.Layers;
using LiteNetLib.Utils;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>Shakes hands with the battle server, proves nothing, and keeps every byte that he is sent.</summary>
public sealed class Stranger : PacketLayerBase, IDisposable
{
    readonly LiteNetManager manager;
    readonly MemoryStream heard = new();

    public Stranger() : base(0)
    {
        manager = new LiteNetManager(new EventBasedLiteNetListener(), this) { IPv6Enabled = false, MtuDiscovery = true };
        Assert.True(manager.Start());
        var key = new NetDataWriter();
        key.Put(WireLayout.Hash);
        manager.Connect("127.0.0.1", NetworkServer.Port, key);
    }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        lock (heard) heard.Write(data, 0, length);
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length) { }

    /// <summary>Whether a run of eight bytes of the text has reached him.</summary>
    public bool HasHeardOf(string secret)
    {
        var bytes = Encoding.UTF8.GetBytes(secret);
        lock (heard)
        {
            var all = heard.ToArray().AsSpan();
            for (var start = 0; start + 8 <= bytes.Length; start++)
                if (all.IndexOf(bytes.AsSpan(start, 8)) >= 0) return true;
        }
        return false;
    }

    public void Dispose() => manager.Stop();
}
