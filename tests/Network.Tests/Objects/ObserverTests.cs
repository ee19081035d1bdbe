/*
 * Checks which objects the server announces to a client, with a server and a recorder that keeps
 * the messages sent to it. The tests that look at messages spawn something, run a server frame and
 * then take the recorded messages by name. The others need no frame and read the ownership or the
 * server's list of objects directly.
 */
namespace Tavrin.Network.Tests;

/// <summary>Which objects a client is sent.</summary>
public sealed class ObserverTests : IDisposable
{
    readonly TestServer server = new();
    readonly Recorder client;

    public ObserverTests() => client = server.AddRecorder();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(true, 0, true)]
    [InlineData(false, 0, false)]
    [InlineData(true, -6000, false)]
    public void Hidden_and_parked_objects_are_not_sent(bool isShown, float height, bool isSent)
    {
        var lantern = server.Spawn(Templates.Lantern);
        lantern.SceneObject.Active = isShown;
        lantern.Transform.Position = new(0, height, 0);
        server.Frame();
        // Nothing is taken between the two frames, so the count covers both. The visible case must
        // give 1 and not 2: asking again who sees the lantern does not send it again.
        lantern.RebuildObservers();
        server.Frame();
        Assert.Equal(isSent ? 1 : 0, client.Take("SpawnMessage").Length);
    }

    [Fact]
    public void An_owner_sees_his_object_whatever_its_visibility_says()
    {
        var chest = Templates.Chest.Instantiate();
        // The restriction is set between Instantiate and Spawn, so it is already in force when
        // observers are first looked for.
        chest.Get<OnlyFor>()!.Player = "Bob";
        var identity = NetworkServer.Spawn(chest, owner: client)!;
        server.Frame();
        Assert.Single(client.Take("SpawnMessage"));

        identity.RebuildObservers();
        server.Frame();
        Assert.Empty(client.Take("UnspawnMessage"));
    }

    [Fact]
    public void An_object_that_a_client_has_starts_anew_when_he_plays_it()
    {
        const string OwnedAndPlayed = "03";
        var hero = server.Spawn(Templates.Hero);
        server.Frame();
        // The first spawn is dropped, so the one found below is a second SpawnMessage for an
        // object the client already had.
        client.Messages.Clear();

        NetworkServer.SetPlayerObject(client, hero);
        server.Frame();
        // Two hex digits make a byte, so position 16 is the byte at offset 8.
        Assert.Equal(OwnedAndPlayed, Assert.Single(client.Take("SpawnMessage")).Substring(16, 2));
    }

    [Fact]
    public void Whoever_asks_once_more_for_the_object_that_he_plays_keeps_it()
    {
        var hero = server.Spawn(Templates.Hero);
        for (var time = 0; time < 2; time++) NetworkServer.SetPlayerObject(client, hero);
        Assert.Equal((client, hero), (hero.Owner, client.PlayerObject));
    }

    [Fact]
    public void An_object_that_was_never_shown_leaves_the_server_when_it_is_destroyed()
    {
        Templates.Lantern.Active = false;
        var lantern = server.Spawn(Templates.Lantern);
        // The object goes by way of the engine and not through NetworkServer.Destroy, and must
        // still leave the list.
        lantern.SceneObject.DestroyNow();
        Assert.DoesNotContain(lantern, NetworkServer.Objects);
    }
}
