using System.Diagnostics;
using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>What this process has used so far, for drives that measure. Times are in seconds.</summary>
public static class Meters
{
    /// <summary>The system's monotonic clock, by which profilers also tell the time.</summary>
    public static double Clock => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>What all threads have computed.</summary>
    public static double Process => Environment.CpuUsage.TotalTime.TotalSeconds;

    /// <summary>What the main thread has computed.</summary>
    public static double Thread => ThreadClock.Milliseconds / 1000;

    /// <summary>The share of <see cref="Thread"/> that went into drawing.</summary>
    public static double Drawing => Graphics.BusyMilliseconds / 1000;

    /// <summary>By all threads. It rises in steps of some kilobytes, so it is right only over many frames.</summary>
    public static double AllocatedBytes => GC.GetTotalAllocatedBytes();

    /// <summary>What the process has in memory, with the graphics driver's share.</summary>
    public static double ResidentBytes => Environment.WorkingSet;

    /// <summary>What the objects take that somebody still holds. It takes a full garbage collection.</summary>
    public static double CountLiveBytes() => GC.GetTotalMemory(forceFullCollection: true);
}
