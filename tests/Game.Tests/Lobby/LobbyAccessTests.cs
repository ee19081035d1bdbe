/*
 * Pins which secret a player shows to which lobby. LobbyAccess keeps the current lobby, so
 * SecretFor sets it first and then asks for the secret; what was handed out must outlast a
 * restart.
 */
using Tavrin.App;
using Tavrin.Lobby;

namespace Tavrin.Game.Tests.Lobby;

public class LobbyAccessTests
{
    [Fact]
    public void Each_lobby_is_shown_a_secret_of_its_own_and_always_the_same()
    {
        string[] secrets = [SecretFor("ann.example", 1), SecretFor("bob.example", 1), SecretFor("ann.example", 2), SecretFor("127.0.0.1", 1, isOwn: true)];
        Assert.Equal(secrets.Length, secrets.Distinct().Count());
        GameWorld.Restart();
        // Host names match in any case. The port tells remote lobbies apart but does not count for
        // the player's own, here 1 and then 9.
        Assert.Equal<string[]>(secrets, [SecretFor("Ann.Example", 1), SecretFor("bob.example", 1), SecretFor("ann.example", 2), SecretFor("127.0.0.1", 9, isOwn: true)]);
    }

    [Fact]
    public void A_player_from_when_all_lobbies_knew_the_same_secret_stays_who_he_is_in_those_that_he_returns_to()
    {
        var shared = new string('a', 32);
        Cache.SetString("PlayerSecret", shared);
        Assert.NotEqual(shared, SecretFor("127.0.0.1", 1, isOwn: true));
        // The old shared secret goes to remote lobbies met before PlayerSecretUntil, and these
        // keep it afterwards; the own lobby gets another from the start.
        Assert.Equal(shared, SecretFor("ann.example", 1));
        Assert.Equal(shared, SecretFor("bob.example", 1));
        // Long after, new lobbies are not among them.
        Cache.SetInt("PlayerSecretUntil", 0);
        Assert.NotEqual(shared, SecretFor("eve.example", 1));
        Assert.Equal([shared, shared], [SecretFor("ann.example", 1), SecretFor("bob.example", 1)]);
    }

    static string SecretFor(string host, int port, bool isOwn = false)
    {
        LobbyAccess.Set(host, port, isOwn);
        return LobbyAccess.Secret();
    }
}
