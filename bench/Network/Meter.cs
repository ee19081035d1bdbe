/*
 * Averages the server's time and allocations over its frames, then quits the loop. OnFrame first
 * waits for 50 players, then for the warm-up, and measures until the end. WarmUp and Seconds must
 * be set before the loop runs.
 */
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>Measures the server from the moment when all clients play, after a while to warm up.</summary>
public sealed class Meter : Component
{
    public int WarmUp;
    public int Seconds;

    double begin, end;
    int ticks;
    double mainThread, process, allocated;

    public double MainThread => mainThread / ticks;
    public double Process => process / ticks;
    public double Allocated => allocated / ticks;

    protected override void OnFrame()
    {
        if (begin == 0)
        {
            if (NetworkServer.Connections.Values.Count(static c => c.PlayerObject != null) < 50) return;
            begin = Time.Real + WarmUp;
            // The warm-up is part of Seconds: 60 with 10 leaves 50 to measure.
            end = begin + Seconds - WarmUp;
            return;
        }
        if (Time.Real < begin) return;
        if (ticks++ == 0) Read(-1);
        if (Time.Real < end) return;
        Read(1);
        FrameLoop.Quit();
    }

    /// <summary>
    /// Subtracting the counters at the start and adding them at the end leaves the difference.
    /// </summary>
    void Read(int sign)
    {
        mainThread += sign * ThreadClock.Milliseconds;
        process += sign * Environment.CpuUsage.TotalTime.TotalMilliseconds;
        allocated += sign * (double)GC.GetTotalAllocatedBytes(precise: true);
    }
}
