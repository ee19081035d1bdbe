using TcpSocket;

namespace Tavrin.Bench;

/// <summary>A connected lobby link that counts what comes back.</summary>
sealed class Link
{
    readonly TcpSocketClient client = new();
    readonly ManualResetEventSlim connected = new(), done = new();
    int left;

    public Link(int port)
    {
        LuaHelper.TextQueue = (_, _) => connected.Set();
        LuaHelper.ByteQueue = (_, _, _) =>
        {
            if (Interlocked.Decrement(ref left) == 0) done.Set();
        };
        client.ConnectServer("127.0.0.1", port);
        connected.Wait();
    }

    public void Exchange(byte[] packet, int frames)
    {
        done.Reset();
        left = frames;
        for (var i = 0; i < frames; i++) client.Send(packet);
        done.Wait();
    }
}
