using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Tavrin.Engine;
using Tavrin.Lobby;
using TcpSocket.Proto;

namespace Tavrin.Services.Lobby;

/// <summary>
/// A lobby for one machine: it takes a player from login into a battle and forgets everything when it ends. It checks
/// no tokens, so it listens to this machine only.
/// </summary>
public sealed class LobbyServer : IDisposable
{
    const uint MaxRequest = 1 << 20;

    readonly TcpListener listener;
    readonly LobbyState state;

    /// <param name="port">0 takes a free one.</param>
    /// <param name="battle">Where the battle server waits that all matches lead to.</param>
    public LobbyServer(int port, IPEndPoint battle)
    {
        state = new LobbyState(battle);
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = Accept();
    }

    public int Port { get; }

    public void Dispose() => listener.Dispose();

    async Task Accept()
    {
        try
        {
            while (true) _ = Serve(await listener.AcceptTcpClientAsync());
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The listener was closed.
        }
    }

    async Task Serve(TcpClient client)
    {
        using var connection = client;
        client.NoDelay = true;
        var visitor = new LobbyVisitor(state);
        try
        {
            var stream = client.GetStream();
            var header = new byte[BasePackage.minPackageSize];
            while (true)
            {
                await stream.ReadExactlyAsync(header);
                var length = BasePackage.UnmarshalHead(header).Length;
                if (length > MaxRequest) throw new InvalidDataException($"A request of {length} bytes");

                var body = new byte[length];
                await stream.ReadExactlyAsync(body);
                var reply = visitor.Answer(CmdPacket.Parser.ParseFrom(body));
                await stream.WriteAsync(new BasePackage(reply.ToByteArray()).Marshal());
            }
        }
        catch (EndOfStreamException)
        {
            // The client has left.
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            EngineLog.Warning($"A lobby connection ended: {e.Message}");
        }
    }
}
