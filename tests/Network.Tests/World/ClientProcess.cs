/*
 * Runs a networked client that is steered by lines on standard input and answers with lines on
 * standard output. A background thread does nothing but put the lines it reads into a queue. The
 * main loop runs a frame and then carries out what is queued, so commands touch the engine's
 * objects only between frames. Print listens to the trace and the log before the client starts, so
 * that nothing from the start is missed.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

/// <summary>A client in a process of its own. It does what it reads, line by line, and prints what its objects tell.</summary>
static class ClientProcess
{
    public static void Run(int port)
    {
        GameWorld.Begin();
        Trace.Written += Print;
        EngineLog.Written += (level, text, _) => Print($"{level}: {text}");
        var lines = new ConcurrentQueue<string?>();
        // Console.ReadLine blocks, so it can't be called from the frame loop. As a background
        // thread it doesn't keep the process alive once Run has returned.
        new Thread(() =>
        {
            string? line;
            // The null that marks the end of the input is queued as well: it is what makes the
            // main loop return.
            do lines.Enqueue(line = Console.ReadLine());
            while (line != null);
        })
        { IsBackground = true }.Start();

        Templates.Register();
        var manager = new SceneObject("network").Add<TestManager>();
        (manager.NetworkAddress, manager.Port) = ("127.0.0.1", port);
        manager.StartClient();
        var clock = Stopwatch.StartNew();
        var last = 0.0;
        while (true)
        {
            var now = clock.Elapsed.TotalSeconds;
            FrameLoop.RunFrame(now - last);
            last = now;
            while (lines.TryDequeue(out var line))
            {
                if (line == null) return;
                Do(manager, line.Split(' '));
            }
            Thread.Sleep(5);
        }
    }

    /// <summary>
    /// Words are split at each space, so an argument can't hold one: "greet good day" has three
    /// words, matches no case and does nothing. The objects are looked up without a null check, so
    /// a test has to wait until the client has them before it names them.
    /// </summary>
    static void Do(TestManager manager, string[] words)
    {
        switch (words)
        {
            case ["play", var name]:
                NetworkClient.Connection!.Send(new HelloMessage(name));
                break;
            case ["greet", var text]:
                NetworkClient.LocalPlayer!.SceneObject.Get<Hero>()!.Cmd_Greet(text);
                break;
            case ["fill", var id, var oil]:
                NetworkIdentity.Find(uint.Parse(id))!.SceneObject.Get<Lantern>()!.Cmd_Fill(int.Parse(oil));
                break;
            case ["walk", var x]:
                NetworkClient.LocalPlayer!.SceneObject.Get<NetworkTransform>()!.ClientAuthority = true;
                NetworkClient.LocalPlayer.Transform.Position = new(float.Parse(x), 0, 0);
                break;
            case ["where", var id]:
                Print($"{id} is at {NetworkIdentity.Find(uint.Parse(id))!.Transform.Position.X:0.0}");
                break;
            case ["size", var id]:
                Print($"{id} is {NetworkIdentity.Find(uint.Parse(id))!.Transform.LocalScale:0.0} in size");
                break;
            case ["look", var id]:
                var animator = NetworkIdentity.Find(uint.Parse(id))!.SceneObject.Get<Animator>()!;
                // Whatever state isn't "Wave" is reported as "Idle", and ", frozen" is added only
                // at a speed of exactly 0.
                Print($"{id} shows {(animator.IsInState("Wave") ? "Wave" : "Idle")}, up {animator.GetBool("Up")}, speed {animator.GetFloat("Speed"):0.0}, weight {animator.GetLayerWeight(0):0.0}{(animator.Speed == 0 ? ", frozen" : "")}");
                break;
            case ["wave", var speed]:
                NetworkClient.LocalPlayer!.SceneObject.Get<NetworkAnimator>()!.ClientAuthority = true;
                var own = NetworkClient.LocalPlayer.SceneObject.Get<Animator>()!;
                own.Play("Wave");
                own.SetBool("Up", true);
                own.SetFloat("Speed", float.Parse(speed));
                break;
            case ["lift", var id, var up]:
                var lifted = NetworkIdentity.Find(uint.Parse(id))!.SceneObject;
                lifted.Get<NetworkAnimator>()!.ClientAuthority = true;
                lifted.Get<Animator>()!.SetBool("Up", bool.Parse(up));
                break;
            case ["ping"]:
                // Only the side of 1000 is printed, not the delay itself, so a test can wait for a
                // fixed line: 999 gives "a delay", 1000 "a long delay". The handler is registered
                // before the meter runs.
                EventCenter.register(Events.BATTLE_DELAY_INFO, static (delay, _) => Print(delay >= 1000 ? "a long delay" : "a delay"));
                new PingMeter().OnFrame();
                break;
            case ["wait", "for", "the", "gate"]:
                manager.SceneObject.Add<Gate>();
                break;
            case ["stop"]:
                manager.StopClient();
                break;
            case ["start"]:
                manager.StartClient();
                break;
        }
    }

    /// <summary>
    /// The reader takes each line as one message, so line breaks within a text become spaces. The
    /// lock keeps lines from different threads apart, and the flush lets the test see them at once.
    /// </summary>
    static void Print(string line)
    {
        lock (Console.Out)
        {
            Console.Out.WriteLine(line.ReplaceLineEndings(" "));
            Console.Out.Flush();
        }
    }
}
