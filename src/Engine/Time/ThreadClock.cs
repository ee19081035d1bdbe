using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>The time for which the calling thread has computed. Unlike the clock, it hardly minds a busy machine. 0 except on Linux.</summary>
public static partial class ThreadClock
{
    const int ThreadCpuTime = 3;

    public static double Milliseconds =>
        OperatingSystem.IsLinux() && GetTime(ThreadCpuTime, out var time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : 0;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
