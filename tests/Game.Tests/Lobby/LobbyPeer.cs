using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using TcpSocket;
using TcpSocket.Proto;

namespace Tavrin.Game.Tests.Lobby;

/// <summary>A server that does what a test tells it, a client that talks to it, and the events that the client raises.</summary>
sealed class LobbyPeer : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly BlockingCollection<(string Name, object Data)> events = [];

    public TcpSocketClient Client { get; } = new();
    public Socket Server { get; private set; } = null!;
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public LobbyPeer()
    {
        LuaHelper.TextQueue = (name, text) => events.Add((name, text));
        LuaHelper.ByteQueue = (name, bytes, length) => events.Add((name, bytes[..length]));
        listener.Start();
    }

    public LobbyPeer Connect()
    {
        Assert.True(Client.ConnectServer("127.0.0.1", Port));
        Server = listener.AcceptSocket();
        Server.NoDelay = true;
        Assert.Equal("", Next("onSocketConnect"));
        return this;
    }

    /// <summary>The data of the next event, which must bear this name.</summary>
    public object Next(string name)
    {
        Assert.True(events.TryTake(out var next, Patience), $"No {name} came");
        Assert.Equal("NetworkManager:" + name, next.Name);
        return next.Data;
    }

    /// <summary>The next event must be an error, which the log tells too.</summary>
    public string NextException()
    {
        var message = (string)Next("onSocketException");
        GameWorld.TakeErrors();
        return message;
    }

    public void AssertNoMoreEvents() => Assert.Empty(events);

    public void Send(params byte[] bytes) => Server.Send(bytes);

    /// <summary>Sends a packet and checks that the scripts get it: whatever went before, the link still works.</summary>
    public void AssertReceives(uint cmd, int size = 3)
    {
        var packet = new CmdPacket { Head = new PkgHead { Cmd = cmd }, Body = ByteString.CopyFrom(new byte[size]) }.ToByteArray();
        Send(new BasePackage(packet).Marshal());
        Assert.Equal(packet, Next("onSocketReceiveMsg"));
    }

    /// <summary>The body of the next frame that the client sent.</summary>
    public byte[] Receive()
    {
        using var stream = new NetworkStream(Server);
        var header = new byte[BasePackage.minPackageSize];
        stream.ReadExactly(header.AsSpan());
        var body = new byte[BasePackage.UnmarshalHead(header).Length];
        stream.ReadExactly(body.AsSpan());
        return body;
    }

    public void Dispose()
    {
        Client.CloseSocket();
        Server?.Dispose();
        listener.Dispose();
    }
}
