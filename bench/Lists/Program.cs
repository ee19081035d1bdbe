using System.Diagnostics;
using Tavrin.Engine;
using Tavrin.Sample.Lists;

// A frame in which a list scrolls, with ever more records, and what it allocates once every row has shown every kind of text.
// Run it in the repository's folder, where the typeface is.
var first = 0.0;
foreach (var records in (int[])[100, 1_000, 10_000, 100_000])
{
    Statics.Reset();
    Folders.Content = Path.GetFullPath("content");
    PlayerTable.Build(Widgets.NewCanvas(), records);
    for (var i = 0; i < 3000; i++) FrameLoop.RunFrame(1 / 60.0);
    var (times, bytes) = (new double[2000], new long[2000]);
    for (var i = 0; i < times.Length; i++)
    {
        var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        FrameLoop.RunFrame(1 / 60.0);
        (times[i], bytes[i]) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - before);
    }
    Array.Sort(times);
    Array.Sort(bytes);
    var median = times[times.Length / 2];
    if (first == 0) first = median;
    Console.WriteLine($"{records,7} records: {median:0.000} ms a frame, {median / first:0.0} times the shortest list; {bytes[bytes.Length / 2]} bytes in half of the frames, {bytes[^20]} in 99 of 100");
}
