using System.Net.WebSockets;
using System.Threading.Channels;

namespace Tavrin.Services.Voice;

/// <summary>Either end of the WebSocket between a client and the relay. Any thread may send, also before the socket is open, and none waits.</summary>
sealed class VoiceLine
{
    public const string Route = "/voice";
    /// <summary>An end that answers no ping for so long is gone.</summary>
    public static readonly TimeSpan PingPause = TimeSpan.FromSeconds(10), PingPatience = TimeSpan.FromSeconds(30);

    /// <summary>Sound for one who cannot keep up is dropped. The rest of the queue is for what must arrive.</summary>
    const int MostWaitingSounds = 64, MostWaiting = 128;

    readonly Channel<VoicePacket> outbox = Channel.CreateBounded<VoicePacket>(MostWaiting);
    readonly CancellationTokenSource closing = new();

    public void Send(VoicePacket packet)
    {
        if (packet.Kind == EVoicePacket.Sound && outbox.Reader.Count >= MostWaitingSounds) return;
        if (!outbox.Writer.TryWrite(packet)) Close();
    }

    /// <summary>What follows from it happens on another thread, so the caller may hold a lock.</summary>
    public void Close() => _ = closing.CancelAsync();

    /// <summary>Carries packets both ways until the line is closed or breaks, or the other end talks nonsense.</summary>
    public async Task Run(Func<CancellationToken, Task<WebSocket>> open, Action<VoicePacket> received)
    {
        try
        {
            using var socket = await open(closing.Token);
            Task[] ways = [SendAll(socket), ReceiveAll(socket, received)];
            await Task.WhenAny(ways);
            Close();
            await Task.WhenAll(ways);
        }
        catch (Exception error) when (error is WebSocketException or IOException or OperationCanceledException)
        {
            // Every line ends in one of these ways.
        }
    }

    async Task SendAll(WebSocket socket)
    {
        await foreach (var packet in outbox.Reader.ReadAllAsync(closing.Token))
            await socket.SendAsync(packet.ToBytes(), WebSocketMessageType.Binary, endOfMessage: true, closing.Token);
    }

    async Task ReceiveAll(WebSocket socket, Action<VoicePacket> received)
    {
        var buffer = new byte[VoicePacket.MostBytes + 1];
        for (var length = 0; length < buffer.Length;)
        {
            var piece = await socket.ReceiveAsync(buffer.AsMemory(length), closing.Token);
            length += piece.Count;
            if (!piece.EndOfMessage) continue;
            if (piece.MessageType != WebSocketMessageType.Binary || VoicePacket.Read(buffer.AsSpan(0, length)) is not { } packet) return;
            received(packet);
            length = 0;
        }
    }
}
