/*
 * Checks a TcpSocketClient from both ends of a loopback connection: the bytes it writes, and the
 * events and exceptions it reports. A LobbyPeer plays the server and owns the client. Its Connect
 * links the two and puts the new connection into peer.Server, Send and Receive move bytes on the
 * server's side, and Next, NextText and NextException fetch what the client has told. Tests about
 * closing end with AssertNoMoreEvents, since one disconnect too many would be as wrong as a
 * missing one.
 */
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Md;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Lobby;
using TcpSocket.Proto;

namespace Tavrin.Game.Tests.Lobby;

public class TcpSocketClientTests
{
    /// <summary>
    /// The packet follows a header of 16 bytes. Frame(10004) is 21 bytes long, because a packet
    /// with only that command takes 5.
    /// </summary>
    static byte[] Frame(uint cmd) => new BasePackage(new CmdPacket { Head = new PkgHead { Cmd = cmd } }.ToByteArray()).Marshal();

    [Fact]
    public void Requests_are_numbered_across_connections()
    {
        using var peer = new LobbyPeer().Connect();
        peer.Client.SendPbMsg((uint)GAME_CMD.Heartbeat, new Heartbeat { Counter = 5 });
        Assert.Equal(
            new CmdPacket { Head = new PkgHead { Cmd = 10001, Serial = 1 }, Body = new Heartbeat { Counter = 5 }.ToByteString() },
            CmdPacket.Parser.ParseFrom(peer.Receive()));

        // The serial is counted by the client and not by the connection, so the first request
        // after reconnecting carries 2.
        peer.Client.CloseSocket();
        peer.Connect();
        peer.Client.SendPbMsg((uint)GAME_CMD.Getrole, null);
        Assert.Equal(new CmdPacket { Head = new PkgHead { Cmd = 10004, Serial = 2 } }, CmdPacket.Parser.ParseFrom(peer.Receive()));

        // An empty body still goes out as a frame of its own, which the peer receives as zero
        // bytes.
        peer.Client.Send([]);
        Assert.Empty(peer.Receive());
    }

    [Fact]
    public void Scripts_connect_and_send_what_they_have_encoded()
    {
        using var peer = new LobbyPeer();
        peer.Run($"lobby = TcpSocket.TcpSocketClient.GetInstance() lobby:SendConnect('127.0.0.1', {peer.Port})");
        peer.Accept();
        // Lua strings must pass as raw bytes: 0 does not end them and 255 is not re-encoded. Send
        // uses up no serial, so the SendPbMsg after it is still number 1.
        peer.Run("lobby:Send('\\0\\255') lobby:SendPbMsg(10004, nil)");
        Assert.Equal([0, 255], peer.Receive());
        Assert.Equal(new CmdPacket { Head = new PkgHead { Cmd = 10004, Serial = 1 } }, CmdPacket.Parser.ParseFrom(peer.Receive()));

        // Names under .invalid never resolve, so connecting with a nil host has to end in a
        // disconnect.
        LobbySettings.Instance.Host = "localhost.invalid";
        peer.Run("lobby:SendConnect(nil, 0)");
        peer.Next("onSocketDisconnect");
        peer.Run("lobby:CallCloseSocket()");
        Assert.Equal("主动关闭scoket链接", peer.NextText("onSocketDisconnect"));
    }

    /// <summary>
    /// The pause falls inside the header (1), just behind it (16), after one byte of the packet
    /// (17) and before the very last byte (20). A larger value than 20 would break the slice
    /// at..^1.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(16)]
    [InlineData(17)]
    [InlineData(20)]
    public void A_frame_may_stall_anywhere_for_longer_than_the_time_out(int at)
    {
        using var peer = new LobbyPeer();
        peer.Client.ReceiveTimeout = 20;
        peer.Connect();
        var frame = Frame(10004);
        peer.Send(frame[..at]);
        // 100 ms is five receive timeouts. A closed connection would count as readable, so false
        // shows that the client still waits for the rest.
        Assert.False(peer.Server.Poll(TimeSpan.FromMilliseconds(100), SelectMode.SelectRead));
        peer.Send(frame[at..^1]);
        Assert.False(peer.Server.Poll(TimeSpan.FromMilliseconds(100), SelectMode.SelectRead));
        peer.Send(frame[^1..]);
        Assert.Equal(frame[16..], peer.Next("onSocketReceiveMsg"));
        peer.AssertReceives(2);
    }

    [Fact]
    public void A_handler_keeps_its_packets_from_the_scripts()
    {
        using var peer = new LobbyPeer().Connect();
        var taken = new List<uint>();
        // Returning false keeps a packet from the scripts, so the next one they get is number 9.
        peer.Client.RegisteHandle(7, packet =>
        {
            taken.Add(packet.Head.Cmd);
            return false;
        });
        // A command has one handler; a second registration throws instead of replacing the first.
        Assert.Throws<ArgumentException>(() => peer.Client.RegisteHandle(7, _ => true));
        peer.Client.RegisteHandle(8, _ => throw new InvalidOperationException("broken handler"));

        peer.Send([.. Frame(7), .. Frame(8), .. Frame(7)]);
        // The exception of handler 8 is reported, and the frame behind it is still handled: 7
        // arrives twice.
        Assert.Equal("broken handler", peer.NextException());
        peer.AssertReceives(9);
        Assert.Equal([7u, 7u], taken);
    }

    /// <summary>
    /// Frames with the error each must report. Null awaits no exception, and the empty string
    /// accepts any message, as every string contains it.
    /// </summary>
    public static readonly TheoryData<byte[], string?> Oddities = new()
    {
        { new BasePackage().Marshal(), null },
        { [.. "SQ"u8, .. new byte[14]], "Invalid base package with tag" },
        { new BasePackage([0xFF]).Marshal(), "" },
        { new BasePackage(new CmdPacket { Body = ByteString.CopyFrom(1) }.ToByteArray()).Marshal(), "no head" },
    };

    [Theory, MemberData(nameof(Oddities))]
    public void An_odd_frame_does_not_end_the_connection(byte[] frame, string? error)
    {
        using var peer = new LobbyPeer().Connect();
        // The frame is sent twice, so that the second copy shows whether reading is still in step
        // after the first.
        peer.Send([.. frame, .. frame]);
        for (var i = 0; error != null && i < 2; i++) Assert.Contains(error, peer.NextException());
        peer.AssertReceives(1);
        peer.AssertReceives(2);
        Assert.True(peer.Client.IsConnected());
    }

    [Fact]
    public void A_long_body_is_read_with_a_warning()
    {
        var warnings = new List<string>();
        EngineLog.Written += (_, text, _) => warnings.Add(text);
        using var peer = new LobbyPeer().Connect();
        // Connecting may have logged something; only what is written from here on counts.
        warnings.Clear();
        // The sizes add up to exactly 16384: 2 bytes for the empty head, 3 for the body's tag and
        // length, and 16379 of body. That much gives no warning.
        peer.Send(new BasePackage(new CmdPacket { Head = new PkgHead(), Body = ByteString.CopyFrom(new byte[16379]) }.ToByteArray()).Marshal());
        Assert.Equal(16384, peer.Next("onSocketReceiveMsg").Length);
        Assert.Empty(warnings);

        peer.AssertReceives(1, size: 100_000);
        // 100008 is the body of 100000 with 4 bytes of tag and length, plus 4 for the head with
        // its command.
        Assert.EndsWith("包体过大  100008", Assert.Single(warnings));
    }

    [Fact]
    public void A_frame_beyond_all_measure_ends_the_connection()
    {
        using var peer = new LobbyPeer().Connect();
        // The four bytes after the tag are the length, here 4294967295. Unlike a wrong tag, such a
        // length ends the connection.
        peer.Send([.. "SP"u8, 0xFF, 0xFF, 0xFF, 0xFF, .. new byte[10]]);
        Assert.Contains("4294967295", peer.NextException());
        peer.Next("onSocketDisconnect");
        Assert.False(peer.Client.IsConnected());
        Assert.Equal(0, peer.Server.Receive(new byte[1]));
    }

    [Theory]
    [InlineData(false, "System.Net.Sockets.Socket closed")]
    [InlineData(true, "")]
    public void The_peers_end_gives_one_disconnect(bool reset, string reason)
    {
        using var peer = new LobbyPeer().Connect();
        peer.AssertReceives(1);
        // Lingering for zero seconds makes Close reset the connection; without it the end is an
        // orderly one. The text of a reset is left open.
        peer.Server.LingerState = new LingerOption(reset, 0);
        peer.Server.Close();
        Assert.Contains(reason, peer.NextText("onSocketDisconnect"));
        Assert.False(peer.Client.IsConnected());

        peer.Connect();
        peer.AssertReceives(2);
        peer.AssertNoMoreEvents();
    }

    [Fact]
    public void A_second_connect_replaces_the_first()
    {
        using var peer = new LobbyPeer().Connect();
        // Connect exchanges peer.Server, so the old end has to be kept here to see that the client
        // closed it.
        var first = peer.Server;
        peer.Connect();
        Assert.Equal(0, first.Receive(new byte[1]));
        peer.AssertReceives(1);
        peer.AssertNoMoreEvents();
    }

    [Fact]
    public void Closing_is_quiet_unless_the_scripts_ask()
    {
        using var peer = new LobbyPeer();
        // Sending before any connection reports an exception, while sending after a close reports
        // a disconnect.
        peer.Client.Send([1]);
        peer.NextException();

        peer.Connect();
        peer.Client.CloseSocket();
        peer.Client.CloseSocket();
        // CloseSocket tells the scripts nothing, even when called twice. CallCloseSocket does tell
        // them, though the socket is closed already.
        peer.Client.CallCloseSocket();
        Assert.Equal("主动关闭scoket链接", peer.NextText("onSocketDisconnect"));
        peer.Client.Send([1]);
        peer.Next("onSocketDisconnect");
        peer.AssertNoMoreEvents();
    }

    [Fact]
    public void A_connect_that_fails_is_a_disconnect()
    {
        using var peer = new LobbyPeer();
        // True says only that the attempt has begun; its failure comes later as an event.
        Assert.True(peer.Client.ConnectServer("no-such-host.invalid", 1));
        peer.Next("onSocketDisconnect");

        // Bound but not listening, the socket keeps the port from others and lets the connect be
        // refused.
        using var taken = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        taken.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        Assert.True(peer.Client.ConnectServer("127.0.0.1", ((IPEndPoint)taken.LocalEndPoint!).Port));
        peer.Next("onSocketDisconnect");
        Assert.False(peer.Client.IsConnected());
    }

    [Fact]
    public void Frames_of_two_senders_never_mix()
    {
        using var peer = new LobbyPeer().Connect();
        // Longer than the system's buffers, so that each write has to pause halfway.
        var bodies = new byte[][] { [.. Enumerable.Repeat((byte)1, 6_000_000)], [.. Enumerable.Repeat((byte)2, 6_000_000)] };
        const int Rounds = 10;
        using var together = new Barrier(bodies.Length);
        var senders = Array.ConvertAll(bodies, body => new Thread(() =>
        {
            for (var round = 0; round < Rounds; round++)
            {
                // Both threads start each round together, so their writes compete every time.
                together.SignalAndWait();
                peer.Client.Send(body);
            }
        }));
        Array.ForEach(senders, sender => sender.Start());

        for (var frame = 0; frame < Rounds * bodies.Length; frame++)
        {
            // Reading has to go on while the senders are blocked in Send, so they are joined only
            // afterwards. The first byte, 1 or 2, tells whose frame it is, and the rest must
            // match.
            var body = peer.Receive();
            Assert.True(body.AsSpan().SequenceEqual(bodies[body[0] - 1]), "The frames are mixed");
        }

        Array.ForEach(senders, sender => sender.Join());
    }
}
