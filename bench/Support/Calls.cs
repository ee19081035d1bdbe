using System.Diagnostics;

namespace Tavrin.Bench;

/// <summary>What a short call costs, once the compiler has done its best.</summary>
static class Calls
{
    const int Rounds = 20;

    /// <param name="run">Makes so many calls.</param>
    /// <returns>Of one call: the time in the best round, and the bytes allocated over all rounds.</returns>
    public static (double Nanoseconds, double Bytes) Measure(int count, Action<int> run)
    {
        for (var i = 0; i < 5; i++)
        {
            run(count / 10 + 1);
            Thread.Sleep(100); // the compiler's second pass
        }
        var best = double.MaxValue;
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < Rounds; round++)
        {
            var start = Stopwatch.GetTimestamp();
            run(count);
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalNanoseconds / count);
        }
        return (best, (GC.GetAllocatedBytesForCurrentThread() - allocated) / (double)Rounds / count);
    }
}
