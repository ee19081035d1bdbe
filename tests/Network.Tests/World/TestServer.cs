using System.Diagnostics;
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>
/// A server, or a host. It runs frames only while a test waits for something. Clients play
/// the hero whose name they say; a name that is new gets a new hero.
/// </summary>
sealed class TestServer : IDisposable
{
    readonly Dictionary<string, NetworkIdentity> heroes = [];
    readonly List<TestClient> clients = [];
    readonly Stopwatch clock = Stopwatch.StartNew();
    double last;

    public TestServer(bool isHost = false)
    {
        Trace.Lines.Clear();
        EngineLog.Written += (_, text, _) =>
        {
            lock (Log) Log.Add(text);
        };
        Templates.Register();
        Manager = new SceneObject("network").Add<TestManager>();
        Start(isHost);
    }

    public TestManager Manager { get; }

    public List<string> Log { get; } = [];

    public void Start(bool isHost = false)
    {
        Manager.Port = 0;
        Assert.True(isHost ? Manager.StartHost() : Manager.StartServer());
        NetworkServer.Register<HelloMessage>((connection, message) => Play(connection, message.Name!));
    }

    public NetworkIdentity Play(Connection connection, string name)
    {
        if (!heroes.TryGetValue(name, out var hero) || !hero.IsServer)
        {
            heroes[name] = hero = Spawn(Templates.Hero);
            hero.SceneObject.Get<Hero>()!.Nick = name;
        }
        hero.ForgetOwner();
        NetworkServer.SetPlayerObject(connection, hero);
        return hero;
    }

    public NetworkIdentity Spawn(SceneObject template) => NetworkServer.Spawn(template.Instantiate())!;

    public TestClient AddClient(BadLine? line = null)
    {
        var client = new TestClient(NetworkServer.Port, line);
        clients.Add(client);
        return client;
    }

    /// <summary>A client that is connected and plays a hero.</summary>
    public TestClient AddPlayer(string name, BadLine? line = null)
    {
        var client = AddClient(line);
        Until(client, "client: connect");
        client.Do($"play {name}");
        Until(client, "onClientStart");
        return client;
    }

    /// <summary>A client in this process that plays a hero, and has been sent nothing since.</summary>
    public Recorder AddRecorder()
    {
        var client = new Recorder();
        NetworkServer.Connect(client);
        Play(client, "Ann");
        Frame();
        client.Messages.Clear();
        return client;
    }

    public void Frame()
    {
        var now = clock.Elapsed.TotalSeconds;
        FrameLoop.RunFrame(now - last);
        last = now;
    }

    /// <summary>Runs frames until something has come about.</summary>
    public void Until(Func<bool> condition, string what = "", int seconds = 60)
    {
        var start = clock.Elapsed.TotalSeconds;
        while (!condition())
        {
            Assert.True(clock.Elapsed.TotalSeconds - start < seconds, $"Waited too long for: {what}. The log says:\n{string.Join('\n', Log)}\nThe clients say:\n{string.Join('\n', clients.SelectMany(c => c.Heard.TakeLast(20)))}");
            Frame();
            Thread.Sleep(5);
        }
    }

    /// <summary>Runs frames until a client has printed a line that ends so.</summary>
    public void Until(TestClient client, string line) =>
        Until(() => client.Heard.Any(l => l.EndsWith(line)), $"'{line}' among\n{string.Join('\n', client.Heard)}");

    public void Dispose()
    {
        foreach (var client in clients) client.Dispose();
        Manager.StopHost();
    }
}
