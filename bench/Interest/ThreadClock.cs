using System.Runtime.InteropServices;

namespace Tavrin.Bench;

/// <summary>The time for which this thread has run, whatever else the machine was busy with.</summary>
static class ThreadClock
{
    const int ThreadCpuTime = 3;

    public static double Milliseconds
    {
        get
        {
            _ = clock_gettime(ThreadCpuTime, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out TimeSpec time);

    readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
