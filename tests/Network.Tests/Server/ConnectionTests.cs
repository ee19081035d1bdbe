/*
 * Checks who is let into a server, how messages are numbered, and what happens to packets that
 * cannot be used. Most of it talks to the server through a RawClient, which sends bytes as they
 * are and hears only what it polls for, so the waits poll it over and over. The server's reaction
 * is read from its log, its list of connections or the client's refusal number.
 */
using Tavrin.Net;

namespace Tavrin.Network.Tests;

/// <summary>Who may talk to a server, and what it does with messages that it cannot use.</summary>
public class ConnectionTests
{
    /// <summary>
    /// The id is the low 16 bits of a hash of the type's name, so renaming a message changes its
    /// number on the wire. These values pin the numbers down.
    /// </summary>
    [Theory]
    [InlineData(nameof(AuthRequestMessage), 0x9EB7)]
    [InlineData(nameof(AuthResponseMessage), 0x4827)]
    [InlineData(nameof(CheckPlayerConnectMessage), 0x89CF)]
    [InlineData(nameof(PlayerConnectMessage), 0xAFB5)]
    [InlineData(nameof(CreatePlayerMessage), 0x40B3)]
    [InlineData(nameof(PlayerCreateRspMessage), 0x56CC)]
    [InlineData(nameof(RequestConnectPlayerMessage), 0x0BB4)]
    [InlineData(nameof(ConnectPlayerRspMessage), 0xDF6C)]
    [InlineData(nameof(PingDelayRequestMessage), 0x65F2)]
    [InlineData(nameof(PingDelayResponseMessage), 0x684C)]
    [InlineData("SpawnMessage", 0xBDC3)]
    [InlineData("UnspawnMessage", 0x1D1C)]
    [InlineData("StateMessage", 0xA7ED)]
    [InlineData("OwnerMessage", 0xAF8B)]
    [InlineData("CommandMessage", 0x5633)]
    [InlineData("CallMessage", 0xDB32)]
    [InlineData("MovementMessage", 0xEB41)]
    public void A_message_is_numbered_by_its_name(string name, int id) => Assert.Equal(id, (ushort)NameHash.Of(name));

    [Theory]
    [InlineData("0200" + "3412", true, "Nothing handles message 1234")]
    [InlineData("0100" + "07", false, "invalid header")]
    [InlineData("0400" + "F265" + "0100", false, "4 bytes were to be read, but only 2 are left")]
    [InlineData("0400" + "B340" + "0100", false, "before it was authenticated")]
    [InlineData("FF00" + "F265", false, "255 bytes were to be read")]
    public void A_client_that_talks_nonsense_is_closed(string packet, bool staysOpen, string log)
    {
        using var server = new TestServer();
        // Both handlers fail the test, so no row may get as far as one. Ping needs no
        // authentication, which leaves its short body as the only thing to stop it, while
        // CreatePlayerMessage is stopped by the missing authentication.
        NetworkServer.Register<PingDelayRequestMessage>((_, _) => Assert.Fail("handled"), needsAuthentication: false);
        NetworkServer.Register<CreatePlayerMessage>((_, _) => Assert.Fail("handled"));
        using var client = new RawClient();
        server.Until(client.JoinsIn, "the connection");
        NetworkServer.Connections.Values.Single().IsAuthenticated = false;
        // Each packet is a length and an id, low byte first. 0200 3412 is whole but has the
        // unknown id 0x1234, so the connection stays. One byte is too short for an id, two bytes
        // are too few for the ping's four, and 255 promises more than was sent.
        client.Send(Convert.FromHexString(packet));
        server.Until(() => server.Log.Any(l => l.Contains(log)), log);
        Assert.Equal(staysOpen, NetworkServer.Connections.Values.Any(c => c.IsOpen));
        // The errors logged by these packets are expected, so they are taken away here.
        GameWorld.TakeErrors();
    }

    [Fact]
    public void What_a_server_says_again_takes_few_bytes()
    {
        const string Words = "a gust of wind from the north";
        using var server = new TestServer();
        using var client = new RawClient();
        server.Until(client.JoinsIn, "the connection");
        server.Play(NetworkServer.Connections.Values.Single(), "Ann");
        var lantern = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        // The first call carries the words in full and its size is ignored. The second may take at
        // most 14 bytes, half of the 29 letters.
        Flicker();
        Assert.InRange(Flicker(), 1, Words.Length / 2);

        int Flicker()
        {
            var before = client.BytesHeard;
            lantern.Rpc_Flicker(Words);
            server.Until(() =>
            {
                client.Poll();
                return client.BytesHeard > before;
            }, "the call");
            return client.BytesHeard - before;
        }
    }

    [Fact]
    public void A_flood_of_bad_datagrams_writes_only_a_few_lines()
    {
        using var server = new TestServer();
        using var socket = new System.Net.Sockets.UdpClient("127.0.0.1", NetworkServer.Port);
        using var client = new RawClient();
        // No kind of packet begins with this byte.
        for (var i = 0; i < 100; i++) socket.Send([0x1F, 1, 2, 3]);
        // Datagrams are read in their order, so by now all have been.
        server.Until(client.JoinsIn, "the connection");
        // At least one line, so that the flood is noticed, but far fewer than one for each of the
        // 100 datagrams.
        Assert.InRange(server.Log.Count, 1, 20);
    }

    [Fact]
    public void A_client_that_returns_to_a_full_server_at_once_gets_the_place_of_its_dead_connection()
    {
        using var server = new TestServer();
        server.Manager.MaxConnections = 1;
        var crashing = server.AddClient();
        server.Until(crashing, "client: connect");
        crashing.Kill();
        // The killed client has not been found missing yet and still holds the only place, so the
        // newcomer gets in only if the server gives that place up.
        server.Until(server.AddClient(), "client: connect");
    }

    [Fact]
    public void Only_clients_of_this_build_get_in_while_there_is_room()
    {
        using var server = new TestServer();
        server.Manager.MaxConnections = 1;
        using RawClient stranger = new(), first = new(), second = new();
        stranger.Connect(WireLayout.Hash + 1);
        server.Until(() => Refused(stranger), "the refusal");
        // Refusal 2 means another build and 1 a full server.
        Assert.Equal(2, stranger.Refusal);
        Assert.Contains(server.Log, l => l.Contains("another build"));

        // The refused stranger must not have used up the single place.
        server.Until(first.JoinsIn, "the connection");
        second.Connect(WireLayout.Hash);
        server.Until(() => Refused(second), "the refusal");
        Assert.Equal(1, second.Refusal);

        static bool Refused(RawClient client)
        {
            client.Poll();
            return client.Refusal != null;
        }
    }
}
