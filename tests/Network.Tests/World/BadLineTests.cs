/*
 * Sends 200 numbered datagrams over loopback through a BadLine and checks that they come late,
 * that a few are lost and that the rest arrive out of order.
 */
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
        receiver.Client.ReceiveTimeout = 30_000;
        const int Count = 200;
        var clock = Stopwatch.StartNew();
        for (var i = 0; i < Count; i++)
        {
            sender.Send(BitConverter.GetBytes(i));
            if (i % 20 == 0) Thread.Sleep(1);
        }
        IPEndPoint? from = null;
        var arrived = new List<int> { BitConverter.ToInt32(receiver.Receive(ref from)) };
        Assert.True(clock.ElapsedMilliseconds >= 25);
        // Each datagram has to be either received or counted in Lost, so the wait is over once the
        // two add up to 200.
        while (arrived.Count + line.Lost < Count)
        {
            Assert.True(clock.Elapsed.TotalSeconds < 30, $"{arrived.Count} arrived and {line.Lost} were lost.");
            if (receiver.Available > 0) arrived.Add(BitConverter.ToInt32(receiver.Receive(ref from)));
            else Thread.Sleep(1);
        }
        // A loss of 0.05 takes about 10 of 200; the range leaves room for chance on both sides.
        Assert.InRange(line.Lost, 1, 25);
        // Order() sorts the numbers, so equality would mean that no datagram had overtaken
        // another.
        Assert.NotEqual(arrived.Order(), arrived);
    }
}
