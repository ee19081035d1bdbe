/*
 * Accepts TCP connections and runs one loop for each until the client leaves, falls silent or
 * sends a broken frame. Accept starts Serve without awaiting it; Serve passes CallerLimit, gets a
 * visitor from the welcome delegate, and then waits for whichever comes first, a request from the
 * stream or a notice from the visitor's channel. Requests are answered under state.Gate, the lock
 * that guards all lobby state, but written after it is released. Dispose cancels one token to
 * which every connection's own is linked.
 */
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Tavrin.Engine;
using Tavrin.Lobby;
using TcpSocket.Proto;

namespace Tavrin.Services.Lobby;

/// <summary>The lobby's door: takes connections, and carries their frames to a visitor each.</summary>
sealed class LobbyServer : IDisposable
{
    /// <summary>The longest tells who a player is and all that he has.</summary>
    const uint MaxRequest = 1 << 16;

    /// <summary>Clients send a heartbeat every few seconds. One that is silent for so long has gone without a word, and his friends wait for him.</summary>
    static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(30);

    readonly TcpListener listener;
    readonly LobbyState state;
    readonly Func<IPAddress, IPAddress, LobbyVisitor> welcome;
    readonly CancellationTokenSource ending = new();
    readonly CallerLimit limit = new();

    /// <param name="port">0 takes a free one.</param>
    /// <param name="welcome">Takes the visitor's address, and that by which he has reached this machine.</param>
    /// <exception cref="IOException">The port is taken.</exception>
    public LobbyServer(IPAddress address, int port, LobbyState state, Func<IPAddress, IPAddress, LobbyVisitor> welcome)
    {
        this.state = state;
        this.welcome = welcome;
        listener = new TcpListener(address, port);
        // Lets the IPv6 socket take IPv4 callers too. It has to be set before Start binds the
        // socket.
        if (address.Equals(IPAddress.IPv6Any)) listener.Server.DualMode = true;
        try
        {
            listener.Start();
        }
        catch (SocketException)
        {
            throw new IOException($"The lobby cannot listen on port {port}.");
        }
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        // Runs unawaited until Dispose, so whatever the loop uses must be set before this line.
        _ = Accept();
    }

    public int Port { get; }

    public void Dispose()
    {
        // Cancelled before the listener closes, so that Accept finds its loop condition false
        // instead of failing on a closed listener again and again.
        ending.Cancel();
        listener.Dispose();
    }

    async Task Accept()
    {
        while (!ending.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await listener.AcceptTcpClientAsync(ending.Token).ConfigureAwait(false));
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException or OperationCanceledException)
            {
                // The listener was closed, or this caller has gone again.
            }
        }
    }

    async Task Serve(TcpClient client)
    {
        // This overload owns the client and closes it when limit.Serve has finished, however that
        // ends.
        using var connection = client;
        var caller = (IPEndPoint)client.Client.RemoteEndPoint!;
        await limit.Serve(caller, () => Serve(client, caller.Address)).ConfigureAwait(false);
    }

    async Task Serve(TcpClient client, IPAddress caller)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
        client.NoDelay = true;
        var reachedAt = ((IPEndPoint)client.Client.LocalEndPoint!).Address;
        // On a dual-mode socket an IPv4 address appears in its IPv6-mapped form. The visitor hands
        // this address out to clients, so it is turned back into plain IPv4.
        var visitor = welcome(caller, reachedAt.IsIPv4MappedToIPv6 ? reachedAt.MapToIPv4() : reachedAt);
        try
        {
            var stream = client.GetStream();
            var request = ReadRequest(stream, silence.Token);
            var notice = visitor.Notices.ReadAsync(silence.Token).AsTask();
            silence.CancelAfter(longestSilence);
            while (true)
            {
                CmdPacket packet;
                // Both tasks stay pending across rounds, and only the one that finished is
                // replaced, so no half-read frame is lost. If both are done, the notice goes
                // first.
                if (await Task.WhenAny(notice, request).ConfigureAwait(false) == notice)
                {
                    packet = await notice.ConfigureAwait(false);
                    notice = visitor.Notices.ReadAsync(silence.Token).AsTask();
                }
                else
                {
                    var asked = await request.ConfigureAwait(false);
                    lock (state.Gate) packet = visitor.Answer(asked);
                    // Only a complete request renews the time, not a notice: after one at second
                    // 10, the connection ends at second 40 unless another follows.
                    silence.CancelAfter(longestSilence);
                    request = ReadRequest(stream, silence.Token);
                }
                // The only write to this stream, awaited within the loop, so replies and notices
                // cannot mix their bytes.
                await stream.WriteAsync(new BasePackage(packet.ToByteArray()).Marshal(), silence.Token).ConfigureAwait(false);
            }
        }
        catch (Exception error) when (error is InvalidDataException or InvalidProtocolBufferException)
        {
            // InvalidProtocolBufferException is itself an IOException, so this case must stay
            // ahead of the next, or malformed messages would pass for a client that left.
            EngineLog.Warning($"A lobby connection was closed: {error.Message}");
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            // The client has left.
        }
        catch (Exception error)
        {
            EngineLog.Error(error);
        }
        finally
        {
            // Runs after every ending. Leave does nothing if a newer login has taken the player
            // over.
            lock (state.Gate) visitor.Leave();
            // Ends the read or the wait for a notice that is still pending; disposing the source
            // alone would not.
            await silence.CancelAsync().ConfigureAwait(false);
        }
    }

    static async Task<CmdPacket> ReadRequest(Stream stream, CancellationToken cancel)
    {
        var header = new byte[BasePackage.minPackageSize];
        await stream.ReadExactlyAsync(header, cancel).ConfigureAwait(false);
        var length = BasePackage.UnmarshalHead(header).Length;
        // Checked before the array is allocated: 65,536 bytes pass, 65,537 close the connection.
        if (length > MaxRequest) throw new InvalidDataException($"A request of {length} bytes");
        var body = new byte[length];
        await stream.ReadExactlyAsync(body, cancel).ConfigureAwait(false);
        return CmdPacket.Parser.ParseFrom(body);
    }
}
