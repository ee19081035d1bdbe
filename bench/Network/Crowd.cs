using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>The clients of one process. Each prints what it has received.</summary>
public sealed class Crowd : Component
{
    readonly List<BattleClient> clients = [];
    int count;
    int port;
    double end;

    public static void Run(int port, int count, int seconds)
    {
        var crowd = new SceneObject("crowd").Add<Crowd>();
        (crowd.port, crowd.count, crowd.end) = (port, count, seconds + 15);
        FrameLoop.Run();
        foreach (var client in crowd.clients) client.Print();
    }

    protected override void OnFrame()
    {
        // They come one after the other, as players do.
        if (clients.Count < count && Time.Frame % 6 == 0) clients.Add(new BattleClient(port));
        foreach (var client in clients) client.Frame();
        if (Time.Real > end || clients.Any(static c => c.IsLost)) FrameLoop.Quit();
    }
}
