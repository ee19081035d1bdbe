using System.Net;
using System.Net.Sockets;
using System.Text;
using Google.Protobuf;
using Tavrin.Content;
using Tavrin.Scripting;
using Tavrin.Lobby;
using TcpSocket.Proto;

namespace Tavrin.Game.Tests.Lobby;

/// <summary>A server that does what a test tells it, a client that talks to it, and scripts that note what they hear.</summary>
sealed class LobbyPeer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ScriptState scripts = new(_ => null);
    readonly Queue<(string Name, byte[] Data)> events = [];

    public TcpSocketClient Client { get; } = TcpSocketClient.GetInstance();
    public Socket Server { get; private set; } = null!;
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public LobbyPeer()
    {
        listener.Start();
        LuaBinder.Bind(scripts);
        using var listen = scripts.Run<ScriptFunction>("""
            return function(note)
                for _, name in ipairs { "onSocketConnect", "onSocketDisconnect", "onSocketException", "onSocketReceiveMsg" } do
                    LuaFuncManager.Instance:addCustomListener("NetworkManager:" .. name, function(data) note(name, data) end)
                end
            end
            """);
        listen.Call((string name, byte[] data) => events.Enqueue((name, data)));
    }

    public LobbyPeer Connect()
    {
        Assert.True(Client.ConnectServer("127.0.0.1", Port));
        return Accept();
    }

    public LobbyPeer Accept()
    {
        Server = listener.AcceptSocket();
        Server.NoDelay = true;
        Assert.Equal("", NextText("onSocketConnect"));
        return this;
    }

    /// <summary>The data of the scripts' next event, which must bear this name.</summary>
    public byte[] Next(string name)
    {
        var came = SpinWait.SpinUntil(() => HasEvents, TimeSpan.FromSeconds(60));
        Assert.True(came, $"No {name} came");
        var next = events.Dequeue();
        Assert.Equal(name, next.Name);
        return next.Data;
    }

    public string NextText(string name) => Encoding.UTF8.GetString(Next(name));

    /// <summary>The next event must be an error, which the log tells too.</summary>
    public string NextException()
    {
        var message = NextText("onSocketException");
        GameWorld.TakeErrors();
        return message;
    }

    public void Run(string script) => scripts.Run(script);

    public void AssertNoMoreEvents() => Assert.False(HasEvents);

    bool HasEvents
    {
        get
        {
            if (events.Count == 0) LuaFuncManager.Instance.Update();
            return events.Count > 0;
        }
    }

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
        scripts.Dispose();
    }
}
