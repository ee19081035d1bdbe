using System.Net;
using System.Net.Sockets;

namespace Tavrin.Tests;

/// <summary>
/// A UDP relay between one client and the server that delays packets unevenly, and so reorders them, and drops some.
/// The same seed gives the same fates.
/// </summary>
sealed class BadLine : IDisposable
{
    readonly UdpClient near = new(new IPEndPoint(IPAddress.Loopback, 0));
    readonly UdpClient far = new(new IPEndPoint(IPAddress.Loopback, 0));
    readonly IPEndPoint server;
    readonly Random random;
    readonly double loss;
    readonly int delay;
    IPEndPoint? client;

    /// <param name="loss">The share of packets that get lost, on each way.</param>
    /// <param name="delay">Milliseconds there and back, on average.</param>
    public BadLine(int serverPort, double loss = 0.05, int delay = 80, int seed = 1)
    {
        server = new IPEndPoint(IPAddress.Loopback, serverPort);
        (this.loss, this.delay, random) = (loss, delay, new Random(seed));
        _ = Relay(near, far, () => server, from => client = from);
        _ = Relay(far, near, () => client, null);
    }

    /// <summary>How many packets it has dropped.</summary>
    public int Lost { get; private set; }

    /// <summary>While it is, nothing gets through, and neither end is told.</summary>
    public Func<bool> IsCut { get; set; } = static () => false;

    /// <summary>Where the client finds the line.</summary>
    public int Port => ((IPEndPoint)near.Client.LocalEndPoint!).Port;

    /// <summary>Sends a datagram to both ends that each takes for one of the other's.</summary>
    public void Forge(byte[] datagram)
    {
        far.Send(datagram, server);
        near.Send(datagram, client);
    }

    public void Dispose()
    {
        near.Dispose();
        far.Dispose();
    }

    async Task Relay(UdpClient from, UdpClient to, Func<IPEndPoint?> target, Action<IPEndPoint>? note)
    {
        try
        {
            while (true)
            {
                var packet = await from.ReceiveAsync().ConfigureAwait(false);
                note?.Invoke(packet.RemoteEndPoint);
                int wait;
                lock (random)
                {
                    if (random.NextDouble() < loss || IsCut())
                    {
                        Lost++;
                        continue;
                    }
                    wait = delay / 2 + random.Next(-delay / 8, delay / 8 + 1);
                }
                _ = Deliver(packet.Buffer, wait);
            }
        }
        catch (Exception error) when (error is ObjectDisposedException or SocketException) { }

        async Task Deliver(byte[] bytes, int wait)
        {
            await Task.Delay(wait).ConfigureAwait(false);
            try
            {
                if (target() is { } end) await to.SendAsync(bytes, bytes.Length, end).ConfigureAwait(false);
            }
            catch (Exception error) when (error is ObjectDisposedException or SocketException) { }
        }
    }
}
