using System.Net;
using System.Net.Sockets;
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>Server and client in one process, on the same objects.</summary>
public class HostTests
{
    [Fact]
    public void Both_sides_start_on_one_object()
    {
        using var server = new TestServer(isHost: true);
        server.Frame();
        var lantern = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        lantern.Oil = 3;
        server.Frame();
        server.Frame();
        // Before the client plays something, no object starts for it.
        Assert.DoesNotContain(Trace.Lines, l => l.Contains("starts"));

        NetworkClient.Connection!.Send(new HelloMessage("Ann"));
        for (var i = 0; i < 3; i++) server.Frame();
        Assert.Equal(["2 onServerDressUp", "2 onServerInit", "2 onCommonInit", "2 onServerAddListener", "2 onServerStart", "2 nick >Ann",
            "2 onClientDreeUp", "2 onClientInit", "2 onClientAddListener", "2 onClientAddListenerLocal", "2 onClientStart"],
            Trace.Lines.Where(l => l.StartsWith("2 ")));
        Assert.Equal(["1 oil 0>3", "1 starts: lit False, health 100, gifts 0, votes "], Trace.Lines.Where(l => l.StartsWith("1 ")));
        Assert.Same(NetworkClient.LocalPlayer, NetworkServer.Objects.Find(2));

        // From now on the server's writes tell at once, and calls wait for the next frame.
        Trace.Lines.Clear();
        lantern.Oil = 4;
        lantern.Oil = 4;
        lantern.Votes["a"] = 1;
        lantern.Rpc_Flicker("wind");
        Assert.Equal(["1 oil 3>4", "1 vote Add a 1"], Trace.Lines);
        NetworkClient.LocalPlayer!.SceneObject.Get<Hero>()!.Cmd_Greet("Bob");
        for (var i = 0; i < 2; i++) server.Frame();
        Assert.Equal(["2 greets Bob", "1 flickers: wind, oil 4"], Trace.Lines[2..]);

        Trace.Lines.Clear();
        NetworkServer.Destroy(NetworkClient.LocalPlayer!.SceneObject);
        server.Frame();
        Assert.Equal(["2 onClientRemoveListener", "2 onClientRemoveListenerLocal", "2 onClientStop", "2 onClientClear",
            "2 onServerRemoveListener", "2 onServerStop", "2 onServerClear", "2 onCommonClear"], Trace.Lines);
    }

    [Fact]
    public void A_host_plays_on_where_its_port_is_taken()
    {
        using var other = new UdpClient(0);
        var manager = new SceneObject("network").Add<TestManager>();
        manager.Port = ((IPEndPoint)other.Client.LocalEndPoint!).Port;
        Assert.False(manager.StartServer());
        Assert.Single(GameWorld.TakeErrors());
        Assert.True(manager.StartHost());
        Assert.True(NetworkClient.IsReady);
    }

    [Fact]
    public void A_host_connects_once_and_its_stop_tells_of_no_lost_connection()
    {
        using var server = new TestServer(isHost: true);
        server.Frame();
        NetworkClient.MarkReady();
        server.Manager.StopHost();
        server.Frame();
        Assert.Equal(["server: connect", "client: connect", "client: stop", "server: disconnect of nobody"], Trace.Lines);
        server.Start(isHost: true);
        Assert.True(NetworkClient.IsReady);
    }
}
