using System.Diagnostics;
using Tavrin.Engine;

namespace Tavrin.Bench;

static class Clock
{
    public static double Milliseconds(Action run)
    {
        var start = Stopwatch.GetTimestamp();
        run();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Processor time of one run, on this thread and on all: that of the quickest few in a row, which a busy machine hardly changes.</summary>
    public static (double Thread, double Process) Busy(int runs, Action run)
    {
        const int inARow = 5;
        var least = (Thread: double.MaxValue, Process: double.MaxValue);
        for (var done = 0; done < runs; done += inARow)
        {
            var thread = ThreadClock.Milliseconds;
            var process = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < inARow; i++) run();
            least.Thread = Math.Min(least.Thread, (ThreadClock.Milliseconds - thread) / inARow);
            least.Process = Math.Min(least.Process, (Environment.CpuUsage.TotalTime - process).TotalMilliseconds / inARow);
        }
        return least;
    }

    /// <summary>The middle one of many runs, and of what they allocate.</summary>
    public static (double Milliseconds, long Bytes) Median(int runs, Action run)
    {
        var times = new double[runs];
        var bytes = new long[runs];
        for (var i = 0; i < runs; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            times[i] = Milliseconds(run);
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(times);
        Array.Sort(bytes);
        return (times[runs / 2], bytes[runs / 2]);
    }
}
