using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Tavrin.Network.Tests;

public class BadLineTests
{
    [Fact]
    public void A_bad_line_is_late_loses_and_mixes_up()
    {
        using var receiver = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        using var line = new BadLine(((IPEndPoint)receiver.Client.LocalEndPoint!).Port, loss: 0.05, delay: 80);
        using var sender = new UdpClient();
        sender.Connect(IPAddress.Loopback, line.Port);
        receiver.Client.ReceiveTimeout = 1000;
        var clock = Stopwatch.StartNew();
        var arrived = new List<int>();
        for (var i = 0; i < 200; i++)
        {
            sender.Send(BitConverter.GetBytes(i));
            if (i % 20 == 0) Thread.Sleep(1);
        }
        IPEndPoint? from = null;
        try
        {
            while (true)
            {
                arrived.Add(BitConverter.ToInt32(receiver.Receive(ref from)));
                if (arrived.Count == 1) Assert.True(clock.ElapsedMilliseconds >= 25);
            }
        }
        catch (SocketException) { }
        Assert.InRange(arrived.Count, 175, 199);
        Assert.NotEqual(arrived.Order(), arrived);
    }
}
