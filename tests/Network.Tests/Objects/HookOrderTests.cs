using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>Remove and clear hooks run once, whatever ends an object.</summary>
public class HookOrderTests
{
    [Fact]
    public void An_object_destroyed_on_the_network_stops_before_it_goes()
    {
        using var server = new TestServer();
        var hero = server.Spawn(Templates.Hero);
        Trace.Lines.Clear();
        NetworkServer.Destroy(hero.SceneObject);
        NetworkServer.Destroy(hero.SceneObject);
        Assert.Equal(["1 onServerRemoveListener", "1 onServerStop", "1 onServerClear"], Trace.Lines);
        Assert.Null(NetworkIdentity.Find(1));
        server.Frame();
        Assert.Equal("1 onCommonClear", Trace.Lines[^1]);
    }

    [Fact]
    public void An_object_destroyed_without_a_word_is_cleared_but_not_stopped()
    {
        using var server = new TestServer();
        var hero = server.Spawn(Templates.Hero);
        Trace.Lines.Clear();
        hero.SceneObject.DestroyNow();
        Assert.Equal(["1 onServerRemoveListener", "1 onServerClear", "1 onCommonClear"], Trace.Lines);
        Assert.Null(NetworkIdentity.Find(1));
    }

    [Theory]
    [InlineData(true, "AddListener AddListenerLocal RemoveListener Clear RemoveListenerLocal")]
    [InlineData(false, "AddListener RemoveListener Clear")]
    public void A_client_undoes_its_listeners_when_destroyed_and_only_the_local_player_has_local_ones(bool isLocal, string expected)
    {
        Templates.Register();
        var hero = Templates.Hero.Instantiate().GetOrAdd<NetworkIdentity>();
        Trace.Lines.Clear();
        hero.Arrive(netId: 7, isOwned: isLocal, isLocalPlayer: isLocal);
        hero.StartClient();
        hero.SceneObject.DestroyNow();
        var hooks = Trace.Lines.Where(static line => line.Contains("Listener") || line.EndsWith("ClientClear"));
        Assert.Equal(expected, string.Join(' ', hooks).Replace("7 onClient", ""));
    }

    [Fact]
    public void An_object_that_never_started_only_ends()
    {
        Trace.Lines.Clear();
        Templates.Register();
        var hero = Templates.Hero.Instantiate();
        hero.Get<Hero>()!.name = "Ann";
        Assert.Equal("Ann", hero.Name);
        hero.Name = "Bob";
        Assert.Equal("Ann", hero.Get<Hero>()!.name);
        hero.Get<Hero>()!.name = " ";
        hero.Name = "Cyd";
        Assert.Equal("Cyd", hero.Get<Hero>()!.name);
        hero.DestroyNow();
        Assert.Equal(["0 onCommonClear"], Trace.Lines);
    }

    [Fact]
    public void A_server_only_operation_warns_where_there_is_no_server()
    {
        var warnings = new List<string>();
        EngineLog.Written += (_, text, _) => warnings.Add(text);
        Assert.True(NetworkServer.IsOff(typeof(Signature), nameof(Signature.Of)));
        Assert.Equal(["[Server] function 'System.String Tavrin.Network.Signature::Of(System.Type,System.String)' called when server was not active"], warnings);
    }
}
