/*
 * Compares how many frames a second the lobby link and a plain socket get through, both against an
 * echo server in this process. Echo takes the two connections and gives each a thread that returns
 * whatever arrives. Rate times one exchange of all the frames, by Link.Exchange or by Copy.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Tavrin.Bench;
using Tavrin.Lobby;
using TcpSocket.Proto;

// Frames through the lobby link to a peer that returns them, beside a bare socket that sends and reads the same bytes.
const int frames = 200_000;
const uint command = 10001;
var packet = new CmdPacket { Head = new PkgHead { Cmd = command, Serial = 1 }, Body = ByteString.CopyFrom(new byte[240]) }.ToByteArray();
var frame = new BasePackage(packet).Marshal();

using var listener = new TcpListener(IPAddress.Loopback, 0);
listener.Start();
var port = ((IPEndPoint)listener.LocalEndpoint).Port;
new Thread(Echo) { IsBackground = true }.Start();

var link = new Link(port, command);
using var bare = new TcpClient("127.0.0.1", port) { NoDelay = true };
double linkBest = 0, bareBest = 0;
// The two take turns and the best round of each counts, so a passing disturbance spoils neither
// figure.
for (var round = 0; round < 7; round++)
{
    linkBest = Math.Max(linkBest, Rate(() => link.Exchange(packet, frames)));
    bareBest = Math.Max(bareBest, Rate(Copy));
}

Console.WriteLine($"lobby link   {linkBest,12:N0} frames a second");
Console.WriteLine($"bare socket  {bareBest,12:N0} frames a second");
Console.WriteLine($"{linkBest / bareBest:0.00} of the bare socket's pace");

double Rate(Action exchange)
{
    var start = Stopwatch.GetTimestamp();
    exchange();
    return frames / Stopwatch.GetElapsedTime(start).TotalSeconds;
}

void Copy()
{
    // Reads while the other thread sends; otherwise the echoed bytes would fill the buffers and
    // everything would stall.
    var reader = new Thread(() =>
    {
        var buffer = new byte[1 << 16];
        // Counts bytes and not frames, because TCP may split or join what was sent.
        for (long left = (long)frames * frame.Length; left > 0;) left -= bare.Client.Receive(buffer);
    });
    reader.Start();
    for (var i = 0; i < frames; i++) bare.Client.Send(frame);
    reader.Join();
}

void Echo()
{
    // The link's and the bare one.
    for (var peers = 0; peers < 2; peers++)
    {
        var socket = listener.AcceptSocket();
        new Thread(() =>
        {
            var buffer = new byte[1 << 16];
            while (socket.Receive(buffer) is > 0 and var count) socket.Send(buffer, count, SocketFlags.None);
        })
        { IsBackground = true }.Start();
    }
}
