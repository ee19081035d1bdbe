/*
 * Measures a running server from a hook in its frame loop. Packets that go out are copied by
 * TrafficCounter through the tap, and BetweenTicks sorts them into the current Sample along with
 * the tick's CPU time and allocations. Once a second of game time has passed, EndSample adds the
 * stage, memory and socket figures, writes the line and begins a new Sample. BetweenTicks takes
 * its baselines last, so that its own work falls outside the next tick's figures.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using LiteNetLib;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Bench;

/// <summary>Lives in the real server's process, and writes a line of JSON for each <see cref="Sample"/>. Its own time is not counted.</summary>
sealed class ServerProbe(StreamWriter file)
{
    public const string FileName = "samples.jsonl";

    readonly TrafficCounter traffic = new();
    readonly DeckClock deckClock = new();
    readonly Stopwatch clock = Stopwatch.StartNew();
    Sample sample = new();
    double tickStart = ThreadClock.Milliseconds;
    long allocatedAtTickStart;
    TimeSpan processTime;

    public static void Start(string dataFolder)
    {
        var probe = new ServerProbe(new StreamWriter(Path.Combine(dataFolder, FileName)) { AutoFlush = true });
        PeerConnection.Tap = probe.traffic.Keep;
        FrameLoop.Receive.Add(probe.BetweenTicks);
    }

    static IEnumerable<CharacterNetCore> Living() =>
        from node in CharacterManager.GetAllPlayersServer()?.Values.AsEnumerable() ?? []
        where node.CharCore.IsAlive() && node.CharCore.CharData.currentHealth > 0
        select node.CharCore;

    /// <summary>
    /// The runtime binds this to the field by its name and type, so renaming the field compiles but
    /// makes the call throw.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "peer")]
    static extern ref LiteNetPeer PeerOf(PeerConnection connection);

    void BetweenTicks()
    {
        sample.TickMilliseconds.Add((float)(ThreadClock.Milliseconds - tickStart));
        sample.AllocatedBytes += GC.GetAllocatedBytesForCurrentThread() - allocatedAtTickStart;
        traffic.Count(sample.Kinds);
        // The clock runs in real time, and the speed turns that into game time: at 0.3, a sample
        // lasts about 3.3 real seconds.
        if (clock.Elapsed.TotalSeconds * FrameLoop.Speed >= 1) EndSample();
        allocatedAtTickStart = GC.GetAllocatedBytesForCurrentThread();
        tickStart = ThreadClock.Milliseconds;
    }

    void EndSample()
    {
        // The true length is stored, since a sample ends only between ticks and so runs a little
        // over the second.
        sample.Seconds = clock.Elapsed.TotalSeconds * FrameLoop.Speed;
        clock.Restart();
        // This does more than look: during the warm-up it asks DeckClock, which may cut the
        // remaining time.
        sample.Stage = FindStage();
        sample.Clients = NetworkServer.Connections.Count;
        sample.Living = sample.Stage == EStage.Idle ? 0 : Living().Count();
        sample.ProcessSeconds = (Environment.CpuUsage.TotalTime - processTime).TotalSeconds;
        processTime = Environment.CpuUsage.TotalTime;
        sample.ResidentBytes = Environment.WorkingSet;
        sample.HeapBytes = GC.GetGCMemoryInfo().HeapSizeBytes;
        // One connection is enough to reach the socket that counts for the whole server. Without
        // any, the three traffic totals stay 0.
        if (NetworkServer.Connections.Values.FirstOrDefault() is PeerConnection any) TakeStatistics(PeerOf(any).NetManager);
        file.WriteLine(JsonSerializer.Serialize(sample));
        sample = new Sample();
    }

    EStage FindStage()
    {
        if (!NetworkServer.IsActive) return EStage.Idle;
        if (BattleHelper.GetNetManager<BattleManager>() is not { } battle) return EStage.Arrival;
        if (battle.StateManager.CurrState == eGameState.GameStatePreBattle) return deckClock.HaveAllCome(Scenes.FindComponent<GameStatePreBattle>()!) ? EStage.Deck : EStage.Arrival;
        // With nobody living, All holds and the stage is Island.
        return Living().All(static player => player.Get<AirshipInteraction>()!.IsToGround) ? EStage.Island : EStage.Flight;
    }

    void TakeStatistics(LiteNetManager socket)
    {
        socket.EnableStatistics = true;
        sample.SentBytes = socket.Statistics.BytesSent;
        sample.SentDatagrams = socket.Statistics.PacketsSent;
        sample.ReceivedBytes = socket.Statistics.BytesReceived;
        // Without the reset, each sample would repeat the traffic of those before it.
        socket.Statistics.Reset();
    }
}
