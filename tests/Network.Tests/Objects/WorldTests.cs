/*
 * Runs a server in the test's process against clients in other processes and checks what those
 * clients report. A test steers a client with text commands through Do and waits with server.Until
 * for a line in Heard or for a condition, because answers take time to arrive. Lines about an
 * object begin with its id, by which Of picks them out; the server's own lines are in Trace.Lines.
 * Ids follow the order of spawning, so the literal ids depend on the order in which a test adds
 * players and objects. A BadLine between client and server can lose, delay or cut the traffic.
 */
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>Server and clients in processes of their own, over real sockets.</summary>
public class WorldTests
{
    [Fact]
    public void Hooks_see_the_old_and_the_new_value_once()
    {
        using var server = new TestServer();
        var client = server.AddPlayer("Ann", new BadLine(NetworkServer.Port));
        var lantern = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        (lantern.IsLit, lantern.Oil) = (true, 5);
        lantern.Gifts.Add(new Gift { From = "Bob" });
        // This wait parts the first state from the later changes. Without it both could reach the
        // client as one state, and the hooks would have no old values to show.
        server.Until(client, "2 starts: lit True, health 100, gifts 1, votes ");

        (lantern.Bearer, lantern.Oil, lantern.Health, lantern.IsLit) = (NetworkIdentity.Find(1), 6, 50, false);
        lantern.Gifts[0]!.From = "Cyd";
        // The gift was changed from within, so the entry is marked by hand. The client holds its
        // own copy and can therefore still report Bob>Cyd.
        lantern.Gifts.Resend(0);
        lantern.Rpc_Flicker("wind");
        server.Until(client, "2 bearer >1");
        // The hooks of the first state run before the object starts. The call overtakes the state
        // of its frame, so it shows oil 5 though the server already has 6. Then come the
        // collection and the fields, in the order lit, oil, bearer, although bearer was assigned
        // first. The hook of lit already sees health 50.
        Assert.Equal([
            "2 lit False>True, health 100", "2 oil 0>5", "2 starts: lit True, health 100, gifts 1, votes ",
            "2 flickers: wind, oil 5", "2 gift Set 0 Bob>Cyd", "2 lit True>False, health 50", "2 oil 5>6", "2 bearer >1"], Of(client, 2));
    }

    [Fact]
    public void Who_joins_between_a_change_and_its_sending_gets_it_once()
    {
        using var server = new TestServer();
        var first = server.AddPlayer("Ann");
        var lantern = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        server.Until(first, "2 starts: lit False, health 100, gifts 0, votes ");
        var second = server.AddClient();
        server.Until(second, "client: connect");

        // This addition is unsent when Eve joins. Her first state already holds the gift, so she
        // must start with gifts 1 and hear of no Add 0, while Ann, who has the lantern, must hear
        // of it.
        lantern.Gifts.Add(new Gift { From = "Bob" });
        // The last connection is that of the second client, which is connected but has no player
        // yet.
        server.Play(NetworkServer.Connections.Values.Last(), "Eve");
        // A call takes the objects along at once, in the middle of the frame.
        lantern.Rpc_Flicker("draught");
        lantern.Gifts.Add(new Gift { From = "Cyd" });
        server.Until(second, "gift Add 1 >Cyd");
        server.Until(first, "gift Add 1 >Cyd");
        Assert.Equal(["2 starts: lit False, health 100, gifts 1, votes ", "2 flickers: draught, oil 0", "2 gift Add 1 >Cyd"], Of(second, 2));
        // The first line is Ann's start, from before the gifts.
        Assert.Equal(["2 gift Add 0 >Bob", "2 flickers: draught, oil 0", "2 gift Add 1 >Cyd"], Of(first, 2)[1..]);
    }

    [Fact]
    public void Objects_start_in_the_order_of_their_numbers()
    {
        using var server = new TestServer();
        var client = server.AddPlayer("Ann", new BadLine(NetworkServer.Port));
        server.Spawn(Templates.Nest);
        server.Until(client, "4 starts: lit False, health 100, gifts 0, votes ");
        // The first character is the id, which works while ids have one digit. The wait ended with
        // the start of 4, so if 3 came later it would be missing or out of order here.
        Assert.Equal(["3", "4"], client.Heard.Where(l => l.Contains("starts")).Select(l => l[..1]));
    }

    [Fact]
    public void A_client_that_loads_slowly_misses_nothing()
    {
        using var server = new TestServer();
        var client = server.AddClient(new BadLine(NetworkServer.Port));
        server.Until(client, "client: connect");
        // The chest is spawned before there is a player, so it takes id 1 and Ann's hero gets 2.
        var team = server.Spawn(Templates.Chest);
        team.SceneObject.Get<OnlyFor>()!.Player = "Ann";
        team.Transform.LocalScale = new(1, 2, 3);
        // A chest sent too early gets a hundred frames to show itself, otherwise the empty list
        // below would prove little.
        server.Until(() => Time.Frame > 100, "some frames");
        Assert.Empty(Of(client, 1));

        client.Do("play Ann");
        server.Until(client, "2 onClientStart");
        // The hook of the nick comes before the callbacks, so these can already use the synced
        // value.
        Assert.Equal(["2 nick >Ann", "2 onClientDreeUp", "2 onClientInit", "2 onCommonInit", "2 onClientAddListener", "2 onClientAddListenerLocal", "2 onClientStart"], Of(client, 2));
        // The chest is for Ann only, so it reaches the client once that client plays her.
        Assert.Contains("1 starts: lit False, health 100, gifts 0, votes ", client.Heard);
        client.Do("size 1");
        server.Until(client, "1 is <1.0, 2.0, 3.0> in size");
    }

    [Fact]
    public void A_returning_player_gets_the_same_object()
    {
        using var server = new TestServer();
        var before = server.AddPlayer("Ann");
        var hero = NetworkServer.Objects.Find(1)!;
        // The first client is still connected here, so the second takes the hero over from a
        // living connection.
        var after = server.AddPlayer("Ann");
        var connection = hero.Owner;
        Assert.Contains("1 onClientAddListenerLocal", after.Heard);

        // The old connection leaves after the hero has changed hands. It must go as one that plays
        // nobody, and must not take the owner from the hero.
        before.Do("stop");
        server.Until(() => NetworkServer.Connections.Count == 1, "the old connection to go");
        Assert.Contains("server: disconnect of nobody", Trace.Lines);
        Assert.Same(connection, hero.Owner);
        after.Do("greet Bob");
        server.Until(() => Trace.Lines.Contains("1 greets Bob"), "the greeting");

        after.Kill();
        // A killed process says no goodbye, so the server learns of it by silence alone. The
        // shorter timeout keeps that wait brief and is raised again before the next client
        // connects.
        NetworkServer.Timeout = 1000;
        server.Until(() => NetworkServer.Connections.Count == 0, "the crash to show");
        Assert.Contains("server: disconnect of 1", Trace.Lines);
        Assert.Null(hero.Owner);
        // The hero outlives its player without an owner, ready for the next return.
        Assert.True(hero.IsServer);

        NetworkServer.Timeout = 10_000;
        before.Do("start");
        // Heard still holds the lines of the first session, hence the count of two here and below.
        server.Until(() => before.Heard.Count(l => l == "client: connect") == 2, "the first client to return");
        before.Do("play Ann");
        server.Until(() => before.Heard.Count(l => l == "1 onClientStart") == 2, "its hero to start anew");
    }

    [Fact]
    public void Only_the_owner_commands()
    {
        using var server = new TestServer();
        var (owner, stranger) = (server.AddPlayer("Ann"), server.AddPlayer("Bob"));
        var lantern = server.Spawn(Templates.Lantern);
        var chest = server.Spawn(Templates.Chest);
        chest.SceneObject.Get<Purse>()!.Coins = 3;
        server.Until(stranger, "4 starts: lit False, health 100, gifts 0, votes ");
        // Ids here are 1 for Ann's hero, 2 for Bob's, 3 for the lantern and 4 for the chest.
        var connection = NetworkServer.Objects.Find(1)!.Owner!;
        lantern.AssignOwner(connection);
        chest.AssignOwner(connection);
        server.Until(owner, "4 is mine, with 3 coins");
        // The coins arrive before the news of ownership, so the latter can already name them. The
        // skipped line is the start of the chest.
        Assert.Equal(["4 coins 0>3", "4 is mine, with 3 coins"], Of(owner, 4)[1..]);
        // Bob has heard only the start of the chest and nothing about coins, which are the owner's
        // state.
        Assert.Single(Of(stranger, 4));

        stranger.Do("fill 3 100");
        // The same command as bytes, from a client that ignores whose the object is.
        var forged = Convert.FromHexString("0C00" + "3356" + "03000000" + "00" + "00" + "64000000");
        // Bob's connection is found through his hero. The packet goes straight into the server, so
        // no check in a client can stop it first.
        NetworkServer.Receive(NetworkServer.Objects.Find(2)!.Owner!, forged, 0, forged.Length);
        // The amount 5 tells this command from the two of 100, which must leave no line.
        owner.Do("fill 3 5");
        server.Until(() => Trace.Lines.Count(l => l.Contains("filled")) > 0, "the owner's command");
        Assert.Equal(["3 filled with 5 by its owner"], Trace.Lines.Where(l => l.Contains("filled")));

        chest.RemoveOwner();
        server.Until(owner, "4 is mine no longer");
        NetworkServer.Destroy(lantern.SceneObject);
        // The lantern is already gone on the server, but its owner may not know yet. A command
        // that comes too late must not close her connection, which the count of 2 checks.
        owner.Do("fill 3 7");
        server.Until(owner, "3 stops");
        Assert.Equal(2, NetworkServer.Connections.Count);
    }

    [Fact]
    public void The_owner_moves_its_object_until_the_server_puts_it_elsewhere()
    {
        using var server = new TestServer();
        var (owner, other) = (server.AddPlayer("Ann", new BadLine(NetworkServer.Port)), server.AddPlayer("Bob"));
        var hero = NetworkServer.Objects.Find(1)!;
        hero.SceneObject.Get<NetworkTransform>()!.ClientAuthority = true;
        owner.Do("walk 3");
        server.Until(() => hero.Transform.Position.X == 3, "the walk");
        // The owner may still be sending records of her walk to 3. They must not undo this jump,
        // so both clients and the server have to settle on 9.
        hero.Transform.Position = new(9, 0, 0);
        server.Until(() => Where(owner, 1) == "9.0" && Where(other, 1) == "9.0", "the jump to show everywhere");
        Assert.Equal(9, hero.Transform.Position.X);
        // Her authority must survive the jump: records made after she has learned of it count
        // again.
        owner.Do("walk 10");
        server.Until(() => hero.Transform.Position.X == 10, "the next walk");

        // Asks anew at each call and returns the latest answer heard so far, which may belong to
        // an earlier question, or an empty string if there is none. It is therefore of use only
        // when polled.
        string Where(TestClient client, int id)
        {
            client.Do($"where {id}");
            return client.Heard.LastOrDefault(l => l.StartsWith($"{id} is at"))?.Split(' ')[^1] ?? "";
        }
    }

    /// <summary>Each client knows only what it has said itself.</summary>
    [Fact]
    public void Who_takes_an_animated_object_over_tells_all_of_it()
    {
        using var server = new TestServer();
        var (ann, bob) = (server.AddPlayer("Ann"), server.AddPlayer("Bob"));
        var bot = server.Spawn(Templates.Hero);
        var body = bot.SceneObject.Get<Animator>()!;
        bot.SceneObject.Get<NetworkAnimator>()!.ClientAuthority = true;
        // Both clients must have the bot before one is told to lift it and the other to look.
        foreach (var client in new[] { ann, bob }) server.Until(client, $"{bot.NetId} onClientStart");
        bot.AssignOwner(NetworkServer.Connections.Values.First());
        ann.Do($"lift {bot.NetId} true");
        server.Until(() => body.GetBool("Up"), "the bot to be up");
        // Bob has to see it up first, otherwise his later False would be no change.
        server.Until(() => Shows(bob, "up True"), "Bob to see it");
        // She leaves in the very moment in which it comes down.
        bot.RemoveOwner();
        bot.AssignOwner(NetworkServer.Connections.Values.Last());
        // Bob has never said anything about the bot himself. If he compared only with what he sees
        // or last sent, the lowering could go unsaid and the bot would stay up on the server.
        bob.Do($"lift {bot.NetId} false");
        server.Until(() => !body.GetBool("Up") && Shows(ann, "up False"), "the bot to be down");

        bool Shows(TestClient client, string what)
        {
            client.Do($"look {bot.NetId}");
            return client.Heard.LastOrDefault(line => line.StartsWith($"{bot.NetId} shows"))?.Contains(what) == true;
        }
    }

    [Fact]
    public void An_animation_shows_everywhere()
    {
        using var server = new TestServer();
        var (owner, other) = (server.AddPlayer("Ann"), server.AddPlayer("Bob", new BadLine(NetworkServer.Port)));
        var hero = NetworkServer.Objects.Find(1)!.SceneObject;
        hero.Get<NetworkAnimator>()!.ClientAuthority = true;
        owner.Do("wave 2.5");
        server.Until(() => Look(other) == "1 shows Wave, up True, speed 2.5, weight 1.0", "the wave");
        Assert.True(hero.Get<Animator>()!.IsInState("Wave"));

        // A parameter that there is not, as a cheat may send it, leaves the others.
        var (body, three) = (hero.Get<Animator>()!, BitConverter.HalfToUInt16Bits((Half)3));
        // A record is its number followed by entries of a parameter's index and two bytes of
        // value. Speed is looked up by name, and its value is a 16-bit float, low byte first.
        var speed = (byte)body.Parameters.ToList().FindIndex(static parameter => parameter.Name == "Speed");
        // The number last used by the owner is not known here. Round the circle of a byte these
        // three lie at most 100 apart, so one of them is less than half a circle ahead of it,
        // wherever it stands.
        foreach (var number in new byte[] { 0, 100, 200 })
            hero.Get<NetworkAnimator>()!.ReadMovement(new NetworkReader([number, 99, 0, 0, speed, (byte)three, (byte)(three >> 8)]));
        Assert.Equal(3, body.GetFloat("Speed"));

        hero.Get<NetworkAnimator>()!.ClientAuthority = false;
        hero.Get<Animator>()!.Play("Idle");
        hero.Get<Animator>()!.SetFloat("Speed", 0);
        hero.Get<Animator>()!.SetLayerWeight(0, 0.5f);
        // Up remains True because the server has not touched it since the wave.
        server.Until(() => Look(other) == "1 shows Idle, up True, speed 0.0, weight 0.5", "the rest");
        // The server drives it now, whatever the owner's client says.
        owner.Do("wave 7");
        // Who comes later sees the same.
        var late = server.AddPlayer("Cyd");
        server.Until(() => Look(late) == "1 shows Idle, up True, speed 0.0, weight 0.5", "the same for a newcomer");

        static string? Look(TestClient client)
        {
            client.Do("look 1");
            return client.Heard.LastOrDefault(l => l.StartsWith("1 shows"));
        }
    }

    [Fact]
    public void While_an_owner_is_silent_the_server_says_what_the_others_see_and_then_he_does_again()
    {
        using var server = new TestServer();
        var (isCut, line) = (false, new BadLine(NetworkServer.Port, loss: 0, delay: 400));
        // The line asks the captured variable, so the test cuts and mends it by setting isCut.
        line.IsCut = () => isCut;
        var (owner, other) = (server.AddPlayer("Ann", line), server.AddPlayer("Bob"));
        var hero = NetworkServer.Objects.Find(1)!;
        var (body, movement) = (hero.SceneObject.Get<Animator>()!, hero.SceneObject.Get<NetworkTransform>()!);
        hero.SceneObject.Get<NetworkAnimator>()!.ClientAuthority = movement.ClientAuthority = true;
        owner.Do("wave 2.5");
        owner.Do("walk 3");
        server.Until(() => Shows("Wave, up True, speed 2.5"), "the wave");

        isCut = true;
        // The server speaks for the hero only once it takes the owner to be silent, so the changes
        // below must wait for this.
        server.Until(() => hero.Owner!.IsSilent, "the silence");
        body.Play("Idle");
        body.SetFloat("Speed", 0);
        body.SetBool("Up", false);
        // While this is set the owner is not told of the move to 9, which is why she is still at
        // 3.0 at the end. It is lifted only after Bob has seen the rest.
        movement.HidesMovesFromOwner = true;
        hero.Transform.Position = new(9, 0, 0);
        server.Until(() => Shows("Idle, up False, speed 0.0"), "the rest");
        movement.HidesMovesFromOwner = false;

        // Marks where Bob's lines from after the return begin, so that the earlier rest does not
        // count in the check below.
        var before = other.Heard.Length;
        isCut = false;
        server.Until(() => body.GetFloat("Speed") == 2.5f, "her speed");
        // The parameters are back before the state of the animation is, so for a moment the hero
        // has her speed while still in Idle.
        Assert.True(body.GetBool("Up") && body.IsInState("Idle"), "her legs follow before she has been asked for everything");
        server.Until(() => Shows("Wave, up True, speed 2.5"), "the wave that never ended for her");
        // Speed and Up must come back together: Bob may see the full rest or her values, but no
        // mixture such as up False with speed 2.5.
        Assert.DoesNotContain(other.Heard.Skip(before), static line => line.Contains("up False") && !line.Contains("speed 0.0"));
        owner.Do("where 1");
        server.Until(owner, "1 is at 3.0");

        bool Shows(string what)
        {
            other.Do("look 1");
            return other.Heard.LastOrDefault(static line => line.StartsWith("1 shows"))?.Contains(what) == true;
        }
    }

    [Fact]
    public void Who_hears_nothing_from_the_server_sees_the_others_frozen_and_a_long_delay_until_he_does_again()
    {
        using var server = new TestServer();
        var (isCut, line) = (false, new BadLine(NetworkServer.Port, loss: 0));
        line.IsCut = () => isCut;
        var (_, looker) = (server.AddPlayer("Ann"), server.AddPlayer("Bob", line));
        // The first pass shows that nothing is frozen to begin with, the second cuts the line and
        // the third proves the recovery.
        foreach (var cut in new[] { false, true, false })
        {
            isCut = cut;
            server.Until(() => IsFrozen() == cut, cut ? "the silence" : "the server's word");
            if (!cut) continue;
            // No answer can come over the cut line, so the client has to report the long delay
            // without one.
            looker.Do("ping");
            server.Until(looker, "a long delay");
        }

        // Null until the first answer, which equals neither true nor false, so the wait goes on.
        bool? IsFrozen()
        {
            looker.Do("look 1");
            return looker.Heard.LastOrDefault(static line => line.StartsWith("1 shows"))?.EndsWith("frozen");
        }
    }

    [Fact]
    public void A_second_session_begins_anew()
    {
        using var server = new TestServer();
        var client = server.AddPlayer("Ann");
        server.Manager.StopServer();
        server.Until(client, "1 onCommonClear");
        server.Until(client, "client: lost");
        // Listeners go before the stop and the clearing, and the common clearing is last, on the
        // client as on the server.
        Assert.Equal(["1 onClientRemoveListener", "1 onClientRemoveListenerLocal", "1 onClientStop", "1 onClientClear", "1 onCommonClear"], Of(client, 1)[^5..]);
        Assert.Equal(["1 onServerRemoveListener", "1 onServerStop", "1 onServerClear", "1 onCommonClear"], Trace.Lines[^4..]);

        // Drops the lines of the first session. The ids start again too, so the new hero is once
        // more 1.
        Trace.Lines.Clear();
        server.Start();
        server.AddPlayer("Ann");
        Assert.Equal(["1 onServerDressUp", "1 onServerInit", "1 onCommonInit", "1 onServerAddListener", "1 onServerStart"],
            Trace.Lines.Where(l => l.StartsWith("1 ")));
    }

    /// <summary>What a client has heard of an object.</summary>
    static string[] Of(TestClient client, int id) => [.. client.Heard.Where(l => l.StartsWith($"{id} "))];
}
