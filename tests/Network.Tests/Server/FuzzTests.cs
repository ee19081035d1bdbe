/*
 * Floods the server with damaged messages and checks that other players' objects, memory use and
 * connections stay as they should. RecordTraffic must run first: it fills traffic with six
 * well-formed packets, from which NextMessage and Change make the damaged ones. Attack then hands
 * them straight to NetworkServer.Receive, first as a warm-up and then under measurement.
 * AttackOverSockets ends the test by sending more of them through real connections and comparing
 * the outcome with that of a connection inside the process.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

/// <summary>Nonsense from clients that are let in and play a hero harms nobody else.</summary>
public class FuzzTests
{
    /// <summary>
    /// The fixed seed gives the same sequence of messages in each run, so a failure can be
    /// repeated.
    /// </summary>
    readonly Random random = new(7);
    /// <summary>
    /// Whole packets, with length and id in front. They are templates for the entire run, so
    /// NextMessage clones one before it is changed.
    /// </summary>
    readonly List<byte[]> traffic = [];

    [Fact]
    public void A_million_broken_messages_do_no_harm()
    {
        using var server = new TestServer(isHost: true);
        RecordTraffic(server);
        Recorder attacker = new(), victim = new();
        NetworkServer.Connect(attacker);
        NetworkServer.Connect(victim);
        // The attacker has what the traffic was recorded with.
        var prey = NetworkServer.Objects.Find(2)!;
        // RecordTraffic gave the prey to the host's own connection. It changes hands because the
        // recorded commands name this very object, and the changed copies should get as far as
        // their arguments.
        prey.ForgetOwner();
        server.Play(attacker, "Ann");
        prey.AssignOwner(attacker);
        var others = new[] { server.Play(victim, "Bob"), server.Spawn(Templates.Lantern), server.Spawn(Templates.Prey) };
        others[1].AssignOwner(victim);
        server.Frame();
        var before = others.Select(Describe).ToArray();

        // Warms up caches and compiled code, so that what is allocated only once counts neither in
        // the heap figure nor in the limit for a single message.
        Attack(server, attacker, 20_000, isMeasured: false);
        var heap = GC.GetTotalMemory(forceFullCollection: true);
        Attack(server, attacker, 1_000_000, isMeasured: true);
        // A growth of 200,000 bytes over a million messages is a fifth of a byte for each, so even
        // a tiny leak per message would show.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, heap + 200_000);
        Assert.Equal(before, others.Select(Describe));
        // The lower bound proves that the nonsense is noticed and not just swallowed. The count
        // includes the warm-up, and goes on rising because Attack keeps using the same connection
        // after a closing.
        Assert.InRange(attacker.Closings, 100_000, 1_000_000);
        Assert.Equal(0, victim.Closings);

        AttackOverSockets(server);
    }

    /// <summary>What a host's own client sends, taken on its way to the server.</summary>
    void RecordTraffic(TestServer server)
    {
        server.Play(NetworkServer.Connections.Values.Single(), "Ann");
        var prey = server.Spawn(Templates.Prey);
        prey.AssignOwner(NetworkServer.Connections.Values.Single());
        for (var i = 0; i < 3; i++) server.Frame();
        // With a handler that does nothing, this message is tried for its reading alone.
        NetworkServer.Register<CreatePlayerMessage>((_, _) => { });

        var gift = new Gift { From = "Eve", Coins = [1, 2, 3] };
        var plan = new AvatartProjectData { avatarIDArr = [1, 2], index = 3 };
        var sender = prey.SceneObject.Get<Prey>()!;
        sender.Cmd_Numbers(1, true, 2, 3, 4, 5, 6, Vector2.One, Vector3.One, Quaternion.Identity);
        sender.Cmd_Texts("some text", ["a", null, "bc"], ["d", "", null]);
        sender.Cmd_Records([plan, null, plan], [gift, null], [prey, null], [Vector3.UnitX, Vector3.UnitY], [true, false], [1, 2, 3], ServerErrorCode.HasDied);
        NetworkClient.LocalPlayer!.SceneObject.Get<Hero>()!.Cmd_Greet("Bob");
        NetworkClient.Connection!.Send(new CreatePlayerMessage { PlayerID = "uid", avatartProjectData = [plan, null], CardSkillArr = [1, 2, 3] });
        NetworkClient.Connection.Flush();

        var recorder = new MessageReceiver(NetworkServer.Objects);
        // A separate receiver takes the rows in place of the server's own handlers. The handler
        // sees only the body, so Packet puts length and id back in front.
        foreach (var id in new[] { MessageIds.Command, Message<CreatePlayerMessage>.Id })
            recorder.Register(id, (_, reader) => traffic.Add(Packet(id, reader.Rest)));
        ((LocalConnection)NetworkServer.Connections.Values.Single()).Receive(recorder);
        // A record of the hero's transform: number, place, turn, placement.
        traffic.Add(Packet(MessageIds.Movement, [1, 1, 10, 9, 2, 4, 6, 1, 2, 3, 4, 0, 0]));
        // Three commands of the prey, one greeting, one CreatePlayerMessage and the movement
        // record added by hand. If one were not recorded, the run would quietly try less.
        Assert.Equal(6, traffic.Count);
    }

    void Attack(TestServer server, Recorder attacker, int count, bool isMeasured)
    {
        for (var i = 0; i < count; i++)
        {
            var message = NextMessage();
            var before = GC.GetAllocatedBytesForCurrentThread();
            NetworkServer.Receive(attacker, message, 0, message.Length);
            var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            // The limit grows with the bytes really sent: 60 bytes may cost 2048 + 960 = 3008. A
            // short message that claims a huge array therefore fails here if memory is set aside
            // on its word.
            if (isMeasured && allocated > 2048 + 16 * message.Length) Assert.Fail($"{allocated} bytes for {Convert.ToHexString(message)}");
            // Every 500th message, beginning with the first, a frame runs and the logs are
            // emptied, or they would count as heap growth. Both rounds end 499 messages after
            // their last clearing, which keeps the two heap figures comparable.
            if (i % 500 != 0) continue;
            server.Frame();
            GameWorld.TakeErrors();
            server.Log.Clear();
            Trace.Lines.Clear();
            foreach (var client in NetworkServer.Connections.Values.OfType<Recorder>()) client.Messages.Clear();
        }
    }

    /// <summary>Sixteen clients at a time. Those whose message is an offence are closed, the others go on.</summary>
    void AttackOverSockets(TestServer server)
    {
        // The judge gets each message first, without a socket. If its count of closings rises, the
        // client that sends the same bytes is expected to be closed too.
        var judge = new Recorder();
        NetworkServer.Connect(judge);
        server.Play(judge, "judge");
        var clients = Enumerable.Range(0, 16).Select(_ => new RawClient()).ToArray();
        try
        {
            // Sixteen at a time until 1000 is reached makes 63 rounds, or 1008 messages.
            for (var sent = 0; sent < 1000; sent += clients.Length)
            {
                // Count calls JoinsIn on all sixteen, where All would stop at the first that is
                // not in yet. Those closed in the last round come back this way.
                server.Until(() => clients.Count(static c => c.JoinsIn()) == clients.Length && OpenPeers() == clients.Length, "all to be connected");
                foreach (var connection in NetworkServer.Connections.Values.OfType<PeerConnection>())
                    if (connection.PlayerObject == null) server.Play(connection, $"raw {connection.Id}");

                var offenders = new HashSet<RawClient>();
                foreach (var client in clients)
                {
                    var message = NextMessage();
                    var closings = judge.Closings;
                    NetworkServer.Receive(judge, message, 0, message.Length);
                    if (judge.Closings > closings) offenders.Add(client);
                    client.Send(message);
                }
                // For each client exactly one must hold: still connected, or an offender. The
                // server's side has to agree, and OpenPeers leaves out the connections that have
                // no socket.
                server.Until(() => clients.All(c => c.IsConnected != offenders.Contains(c)) && OpenPeers() == clients.Length - offenders.Count, "the offenders to be closed");
            }
        }
        finally
        {
            foreach (var client in clients) client.Dispose();
            GameWorld.TakeErrors();
        }

        static int OpenPeers() => NetworkServer.Connections.Values.Count(c => c is PeerConnection { IsOpen: true });
    }

    /// <summary>Half are recorded ones with changes, a quarter have a valid head, the others are noise.</summary>
    byte[] NextMessage()
    {
        var kind = random.Next(4);
        if (kind < 2) return Change((byte[])traffic[random.Next(traffic.Count)].Clone());
        // One in ten may be up to 1999 bytes long, the others up to 59. Zero is possible too.
        var noise = new byte[random.Next(random.Next(10) == 0 ? 2000 : 60)];
        random.NextBytes(noise);
        if (kind == 3) return noise;
        var head = traffic[random.Next(traffic.Count)];
        // Up to the arguments: number of the message, object, component and call.
        noise = [.. head.AsSpan(2, random.Next(2) == 0 ? 2 : 10), .. noise];
        // Low byte first, and the length does not count its own two bytes: 300 becomes 2C 01.
        return [(byte)noise.Length, (byte)(noise.Length >> 8), .. noise];
    }

    byte[] Change(byte[] message)
    {
        // One to three changes, which may fall on each other. The length in front is not adjusted
        // to a cut or an addition, so it often disagrees with the bytes that follow.
        for (var changes = random.Next(1, 4); changes > 0; changes--)
        {
            var at = random.Next(message.Length);
            switch (random.Next(4))
            {
                case 0:
                    message[at] ^= (byte)(1 << random.Next(8));
                    break;
                // With fewer than four bytes from this place on, no int fits, and the default case
                // doubles the tail instead.
                case 1 when at + 4 <= message.Length:
                    // Values that are telling where a count stands: the largest, a negative one,
                    // exactly the bytes that follow (10 for place 6 of 20), or, two times in five,
                    // one below 1000.
                    BitConverter.TryWriteBytes(message.AsSpan(at), random.Next(5) switch { 0 => int.MaxValue, 1 => -1, 2 => message.Length - at - 4, _ => random.Next(1000) });
                    break;
                case 2:
                    // At least one byte stays, since the next change needs a place to pick in the
                    // message.
                    message = message[..Math.Max(at, 1)];
                    break;
                default:
                    message = [.. message, .. message.AsSpan(at)];
                    break;
            }
        }
        return message;
    }

    static byte[] Packet(ushort id, ReadOnlySpan<byte> body)
    {
        // Counts the id but not the length field itself: the movement record of 13 bytes gets 15.
        var length = body.Length + 2;
        return [(byte)length, (byte)(length >> 8), (byte)id, (byte)(id >> 8), .. body];
    }

    static string Describe(NetworkIdentity o)
    {
        // Puts owner, place, life and full component state into one text, so that the states
        // before and after can be compared as plain strings.
        var writer = new NetworkWriter();
        // An animator goes on by itself.
        foreach (var component in o.Components)
            if (component is not NetworkAnimator) component.WriteState(writer, full: true);
        return $"{o.Owner?.Id} {o.Transform.Position} {o.IsAlive()} {Convert.ToHexString(writer.Written)}";
    }
}
