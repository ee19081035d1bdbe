/*
 * Sends a burst of frames and blocks until as many replies have come. The counter and the event
 * serve one Exchange at a time.
 */
using Tavrin.Lobby;

namespace Tavrin.Bench;

/// <summary>A connected lobby link that counts what comes back.</summary>
sealed class Link
{
    readonly TcpSocketClient client = new();
    readonly ManualResetEventSlim done = new();
    int left;

    public Link(int port, uint command)
    {
        client.RegisteHandle(command, _ =>
        {
            if (Interlocked.Decrement(ref left) == 0) done.Set();
            return true;
        });
        client.ConnectServer("127.0.0.1", port);
        SpinWait.SpinUntil(client.IsConnected);
    }

    public void Exchange(byte[] packet, int frames)
    {
        // Both are set before the first send, as replies may arrive while the loop still sends.
        done.Reset();
        left = frames;
        for (var i = 0; i < frames; i++) client.Send(packet);
        done.Wait();
    }
}
