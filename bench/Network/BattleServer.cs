/*
 * Runs the whole battle and prints its cost beside the goals. Run fills a server with things,
 * starts client processes from this same program, and lets the frame loop go until Meter ends it.
 * Only then does it stop the server and gather what the clients printed. Meter supplies the
 * server's costs, the clients' lines the traffic.
 */
using System.Diagnostics;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>A server with fifty players that move and a thousand things that lie about.</summary>
static class BattleServer
{
    const int Clients = 50;
    const int Processes = 4;
    const int Things = 1000;
    const int WarmUp = 10;

    public static void Run(int seconds)
    {
        Time.FrameCap = 50;
        var manager = new SceneObject("network").Add<NetworkManager>();
        // With port 0 the system picks a free one; the clients are told the real one through
        // NetworkServer.Port.
        manager.Port = 0;
        if (!manager.StartServer()) return;
        Templates.Register();
        // Lays the things out in rows of 40: number 85 lies at x 5, z 2.
        for (var i = 0; i < Things; i++)
            NetworkServer.Spawn(Templates.Thing.Instantiate(new Vector3(i % 40, 0, i / 40), Quaternion.Identity));
        // Meter waits until the connections have their player objects, so the measurement can't
        // begin before this handler has run for them.
        NetworkServer.Register<PlayMessage>(static (connection, _) =>
        {
            var player = NetworkServer.Spawn(Templates.Player.Instantiate())!;
            player.SceneObject.Get<NetworkTransform>()!.ClientAuthority = true;
            player.SceneObject.Get<NetworkAnimator>()!.ClientAuthority = true;
            NetworkServer.SetPlayerObject(connection, player);
        });

        var clients = new List<Process>();
        for (var i = 0; i < Processes; i++)
        {
            // Spreads the remainder over the first processes: 50 clients on 4 make 13, 13, 12 and
            // 12.
            var count = Clients / Processes + (i < Clients % Processes ? 1 : 0);
            clients.Add(Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["--clients", $"{NetworkServer.Port}", $"{count}", $"{seconds}"]) { RedirectStandardOutput = true })!);
        }
        var clock = new SceneObject("clock").Add<Meter>();
        clock.WarmUp = WarmUp;
        clock.Seconds = seconds;
        FrameLoop.Run();

        manager.StopServer();
        // ReadToEnd blocks until a process closes its output, so this also waits for the clients
        // to finish. Each line holds seconds, movement bytes and total bytes.
        var lines = clients.SelectMany(c => c.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)).Select(l => l.Split(' ').Select(double.Parse).ToArray()).ToArray();
        Console.WriteLine($"{lines.Length} clients of {Clients}, each with a command a frame that is answered to all");
        Print("main thread", clock.MainThread, "ms a tick", 4);
        Print("whole process", clock.Process, "ms a tick", 12);
        Print("allocated", clock.Allocated, "bytes a tick", 100);
        Print("transforms and animators", lines.Average(l => l[1]) / 1000, "KB a client and second", 20);
        Print("everything", lines.Average(l => l[2]) / 1000, "KB a client and second", 100);
        // The slowest client counts here, where the traffic above is an average.
        Print("from bind to all objects seen", lines.Max(l => l[0]), "s at most", 1);
    }

    static void Print(string what, double value, string unit, double goal) => Console.WriteLine($"{what,-32}{value,8:0.00} {unit} (goal: under {goal})");
}
