/*
 * Sends hand-built datagrams to a running TestServer and watches what becomes of connections,
 * players and replies. Request and Hello build the bytes of a connection request and of a greeting
 * message; BadLine, RawClient or a plain UdpClient carries them. The server lives in static state
 * such as NetworkServer.Connections, so a test sets up its own TestServer first and disposes of it
 * at the end. Things move on only while server.Until runs, which is why even a plain wait goes
 * through it. Where silence is the expected result, a test keeps the server going for a second and
 * then looks at the socket.
 */
using System.Net;
using System.Net.Sockets;

namespace Tavrin.Network.Tests;

/// <summary>What strangers can do to a server and to those who play there.</summary>
public class DoormanTests
{
    const byte Unreliable = 0, ConnectRequest = 6, PeerNotFound = 15;

    /// <summary>As the library for UDP writes it: its version, when the caller began, his number, an address and the key.</summary>
    static byte[] Request(ulong layout)
    {
        const int Version = 13, AddressBytes = 16;
        // The order is fixed: type, version, ticks, number, address length, address, and the
        // layout hash last as the key. That makes 1 + 4 + 8 + 4 + 1 + 16 + 8 = 42 bytes. The key
        // decides the answer: the tests expect a greeting for WireLayout.Hash and a refusal for
        // any other value tried here.
        return [ConnectRequest, .. BitConverter.GetBytes(Version), .. BitConverter.GetBytes(DateTime.UtcNow.Ticks), .. new byte[4], AddressBytes, .. new byte[AddressBytes], .. BitConverter.GetBytes(layout)];
    }

    static byte[] Hello(string name)
    {
        var writer = new NetworkWriter();
        // The length stands before the message but is known only after it, so room is reserved
        // here and filled in once the id and the body are written.
        var length = writer.Reserve();
        writer.WriteUInt16(Message<HelloMessage>.Id);
        Wire<HelloMessage>.Write(writer, new HelloMessage(name));
        writer.FillWithLength(length);
        return [0, 0, .. writer.Written];
    }

    [Fact]
    public void No_datagram_in_anothers_name_ends_his_connection()
    {
        using var server = new TestServer();
        var line = new BadLine(NetworkServer.Port, loss: 0, delay: 0);
        var ann = server.AddPlayer("Ann", line);
        var connection = NetworkServer.Connections.Values.Single();
        // The same connection has to outlive these datagrams one after the other, so harm done by
        // an early one also shows in the later rounds.
        foreach (var forged in (byte[][])[Request(WireLayout.Hash), [PeerNotFound, 1], [PeerNotFound], [Unreliable, 1, 2, 3, 4, 5], [Unreliable, 3, 0, 1, 2, 3]])
        {
            line.Forge(forged);
            // Cleared before Ann greets, so that the line waited for can only come from a greeting
            // made after the forged datagram. The hex text names the datagram if the wait fails.
            Trace.Lines.Clear();
            ann.Do("greet all");
            server.Until(() => Trace.Lines.Exists(static l => l.EndsWith("greets all")), Convert.ToHexString(forged));
        }
        // Compares the connection itself and not the count: had Ann been dropped and come back,
        // there would still be one connection, but another one.
        Assert.Equal([connection], NetworkServer.Connections.Values);
        Assert.DoesNotContain(ann.Heard, static l => l.EndsWith("client: lost"));
    }

    [Fact]
    public void Twenty_who_prove_nothing_take_no_players_place()
    {
        using var server = new TestServer();
        server.Manager.MaxConnections = 10;
        server.Manager.SceneObject.Add<Gate>();
        // Whoever says his name has proved who he is.
        NetworkServer.Register<HelloMessage>((connection, message) =>
        {
            NetworkServer.Accept(connection);
            // Accept may leave the connection closed, and then no player must be made for it.
            if (connection.IsOpen) server.Play(connection, message.Name!);
        }, needsAuthentication: false);
        var ann = server.AddPlayer("Ann");
        RawClient[] strangers = [.. Enumerable.Range(0, 20).Select(static _ => new RawClient())], players = [.. Enumerable.Range(0, 12).Select(static _ => new RawClient())];
        try
        {
            // The players begin only when at least five strangers are in, so that they meet a
            // server that is already partly taken.
            server.Until(() => strangers.Count(static each => each.JoinsIn()) >= 5, "the strangers");
            var named = new HashSet<RawClient>();
            server.Until(() =>
            {
                // The strangers go on trying in each pass; otherwise their places would simply
                // fall free and the test would show little.
                foreach (var stranger in strangers) stranger.JoinsIn();
                foreach (var (i, player) in players.Index())
                {
                    // HashSet.Add is true only the first time, so a player says his name once for
                    // each time he joins. One who is turned out is removed from the set and says
                    // it again when he is back.
                    if (!player.JoinsIn()) named.Remove(player);
                    else if (named.Add(player)) player.Send(Hello($"player {i}"));
                }
                // Twelve raw players and Ann want the ten places, so ten is reached only if no
                // stranger keeps one of them.
                return Players() == 10;
            }, "ten players");
            ann.Do("greet all");
            server.Until(static () => Trace.Lines.Exists(static l => l.EndsWith("greets all")), "Ann's word");
            Assert.Equal(10, Players());
        }
        finally
        {
            foreach (var client in strangers.Concat(players)) client.Dispose();
        }

        static int Players() => NetworkServer.Connections.Values.Count(static c => c is { IsOpen: true, PlayerObject: not null });
    }

    [Fact]
    public void A_refusal_is_said_once_since_whoever_asks_may_have_given_anothers_address()
    {
        using var server = new TestServer();
        using var victim = new UdpClient("127.0.0.1", NetworkServer.Port);
        // A key that is one off stands for a build with another wire layout.
        victim.Send(Request(WireLayout.Hash + 1));
        server.Until(() => victim.Available > 0, "the refusal");
        // The server runs for another second, time enough for a repeated refusal to arrive. The
        // first is then taken from the socket, and nothing may be left behind it.
        var end = Environment.TickCount64 + 1000;
        server.Until(() => Environment.TickCount64 > end);
        IPEndPoint? from = null;
        victim.Receive(ref from);
        Assert.Equal(0, victim.Available);
    }

    [Fact]
    public void Who_is_let_to_the_door_and_answers_nothing_is_soon_left_alone()
    {
        using var server = new TestServer();
        server.Manager.SceneObject.Add<Gate>();
        using var victim = new UdpClient("127.0.0.1", NetworkServer.Port);
        victim.Send(Request(WireLayout.Hash));
        server.Until(() => victim.Available > 0, "the greeting");
        server.Until(static () => NetworkServer.Connections.Count == 1, "the connection");
        server.Until(static () => NetworkServer.Connections.Count == 0, "its end", seconds: 8);
        // Whatever came while the connection stood is thrown away, so that the last check counts
        // only what is sent after its end.
        IPEndPoint? from = null;
        while (victim.Available > 0) victim.Receive(ref from);
        var end = Environment.TickCount64 + 1000;
        server.Until(() => Environment.TickCount64 > end);
        Assert.Equal(0, victim.Available);
    }

    /// <summary>His machine may have stood still for some seconds.</summary>
    [Fact]
    public void Who_is_forgotten_before_he_is_let_in_comes_again()
    {
        using var server = new TestServer();
        server.Manager.SceneObject.Add<Gate>();
        var line = new BadLine(NetworkServer.Port, loss: 0, delay: 0);
        var ann = server.AddClient(line);
        server.Until(ann, "client: connect");
        ann.Do("stop");
        ann.Do("wait for the gate");
        server.Until(static () => NetworkServer.Connections.Count == 0, "the gate");
        ann.Do("start");
        server.Until(static () => NetworkServer.Connections.Count == 1, "the connection");
        // The id is kept because a count of one would look the same before and after he comes
        // again; only a different id proves a new connection.
        var first = NetworkServer.Connections.Keys.Single();
        var end = Environment.TickCount64 + 500;
        server.Until(() => Environment.TickCount64 > end);
        // The same two bytes must not end Ann's connection once she plays, as the first test
        // shows. Here she is not let in yet, and they have to make her connect anew without
        // reporting a loss.
        line.Forge([PeerNotFound, 1]);
        server.Until(() => NetworkServer.Connections.Keys.Any(id => id != first), "another connection");
        Assert.DoesNotContain(ann.Heard, static l => l.EndsWith("client: lost"));
    }

    /// <summary>Thousands within each other would end the client's process.</summary>
    [Fact]
    public void A_server_that_packs_rows_into_each_other_is_left()
    {
        using var server = new TestServer(isHost: true);
        server.Frame();
        var inner = BitConverter.GetBytes(MessageIds.Shortened);
        // The outer row has the id of shortened rows, a zero and the length of what it holds,
        // which is that same id again. One level of nesting is enough to be refused.
        NetworkServer.Connections.Values.Single().Append([.. inner, 0, (byte)inner.Length, .. inner]);
        server.Until(static () => !NetworkClient.IsActive, "the client's end");
        Assert.Contains(GameWorld.TakeErrors(), static error => error.Contains("holds another one"));
    }
}
