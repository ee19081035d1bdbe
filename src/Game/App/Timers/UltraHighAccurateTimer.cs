using System.Diagnostics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Ticks on a thread of its own, as evenly as the machine allows. Listeners are called on that thread, which ends with
/// the timer.
/// </summary>
public sealed class UltraHighAccurateTimer
{
    readonly Thread thread;
    volatile bool running = true;
    long intevalTicks;

    public UltraHighAccurateTimer(string threadName = nameof(UltraHighAccurateTimer), ThreadPriority threadPriority = ThreadPriority.Lowest, bool isBackground = true)
    {
        if (!Stopwatch.IsHighResolution) throw new PlatformNotSupportedException("QueryPerformanceFrequency() function is not supported");
        // The thread must not keep the timer alive.
        var timer = new WeakReference<UltraHighAccurateTimer>(this);
        thread = new Thread(() => Work(timer)) { Name = threadName, Priority = threadPriority, IsBackground = isBackground };
    }

    public event Action? tick;

    /// <summary>Milliseconds.</summary>
    public int Interval
    {
        get;
        set
        {
            field = value;
            Interlocked.Exchange(ref intevalTicks, (long)((double)value * Stopwatch.Frequency / 1000));
        }
    }

    public void Start()
    {
        running = true;
        if (!thread.IsAlive) thread.Start();
    }

    /// <summary>Takes effect after the next tick.</summary>
    public void Stop() => running = false;

    public static void GetTick(out long count) => count = Stopwatch.GetTimestamp();

    static void Work(WeakReference<UltraHighAccurateTimer> timer)
    {
        for (long next = -1; Advance(timer, ref next);) Thread.Sleep(1);
    }

    /// <summary>False when the timer is gone.</summary>
    static bool Advance(WeakReference<UltraHighAccurateTimer> reference, ref long next)
    {
        if (!reference.TryGetTarget(out var timer)) return false;
        GetTick(out var now);
        if (next < 0)
        {
            if (timer.running) next = now + Interlocked.Read(ref timer.intevalTicks);
        }
        else if (now >= next)
        {
            next = now + Interlocked.Read(ref timer.intevalTicks);
            foreach (var listener in Delegate.EnumerateInvocationList(timer.tick)) Guard.Run(listener);
            if (!timer.running) next = -1;
        }
        return true;
    }
}
