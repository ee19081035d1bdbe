/*
 * Checks what becomes of networked objects that belong to a scene instead of being spawned by the
 * server: a host gives them their ids in a later frame, and a client switches them off.
 */
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>Networked objects that came with a scene.</summary>
public class PlacedObjectTests
{
    [Fact]
    public void A_host_spawns_them_after_what_the_load_brought_along()
    {
        using var server = new TestServer(isHost: true);
        var lamp = Place();
        server.Spawn(Templates.Hero);
        // The hero takes id 1 at once, while the lamp waits with 0 until the frame runs and then
        // gets 2.
        Assert.Equal(0u, lamp.NetId);
        server.Frame();
        Assert.Equal((2u, true, true), (lamp.NetId, lamp.IsServer, lamp.IsClient));
    }

    [Fact]
    public void A_client_switches_them_off()
    {
        var lamp = Place();
        new SceneObject("network").Add<TestManager>().StartClient();
        GameWorld.RunFrames(1);
        Assert.False(lamp.SceneObject.Active);
    }

    static Lamp Place()
    {
        Scenes.Active = Scenes.New("map", "Assets/map.scene");
        return new SceneObject("lamp").Add<Lamp>();
    }
}
