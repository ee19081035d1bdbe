using System.Diagnostics;
using System.IO.MemoryMappedFiles;

namespace Tavrin.Engine;

/// <summary>
/// Keeps the frame loops of several programs together, through a file that holds a clock for each. None runs further
/// ahead of the slowest than a long line would delay it, so a busy machine slows all of them, and makes none late.
/// </summary>
public sealed unsafe class CommonPace
{
    /// <summary>Names the file to the programs that this one starts.</summary>
    const string Variable = "TAVRIN_PACE";
    const int Places = 64;
    const double LeadSeconds = 0.1;
    /// <summary>A program with longer frames only idles, and nobody waits for it.</summary>
    const double LongestFrame = 0.05;
    static readonly TimeSpan looksForTheDead = TimeSpan.FromSeconds(0.5), longestWait = TimeSpan.FromSeconds(5);

    /// <summary>It holds the memory of the clocks, to the end of the program.</summary>
    readonly MemoryMappedViewAccessor view;
    readonly Clock* clocks;
    readonly Clock* own;

    /// <param name="path">All who name the same file keep together.</param>
    public CommonPace(string path)
    {
        var handle = File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        using var file = MemoryMappedFile.CreateFromFile(handle, null, Places * sizeof(Clock), MemoryMappedFileAccess.ReadWrite, HandleInheritability.None, leaveOpen: false);
        view = file.CreateViewAccessor();
        byte* start = null;
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref start);
        clocks = (Clock*)start;
        own = TakePlace();
    }

    /// <summary>Joins the program that has started this one. The first one makes the file.</summary>
    public static CommonPace Join()
    {
        if (Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } given) return new CommonPace(given);
        var path = Path.Combine(Folders.Data, "pace");
        File.Delete(path);
        Environment.SetEnvironmentVariable(Variable, path);
        return new CommonPace(path);
    }

    /// <summary>After a frame of so many seconds: waits until the others have come as far.</summary>
    public void Keep(double elapsed)
    {
        if (1.0 / Time.FrameCap > LongestFrame)
        {
            Leave();
            return;
        }
        // Whoever comes in begins where the slowest is.
        var now = (own->Now > 0 ? own->Now : Slowest() ?? 1) + elapsed;
        Volatile.Write(ref own->Now, now);
        var (began, looked) = (Stopwatch.GetTimestamp(), Stopwatch.GetTimestamp());
        while (Slowest() < now - LeadSeconds && !FrameLoop.IsQuitting && Stopwatch.GetElapsedTime(began) < longestWait)
        {
            Thread.Sleep(1);
            if (Stopwatch.GetElapsedTime(looked) < looksForTheDead) continue;
            looked = Stopwatch.GetTimestamp();
            DropTheDead();
        }
    }

    /// <summary>Nobody is to wait for this program any more, unless it goes on.</summary>
    public void Leave() => Volatile.Write(ref own->Now, 0);

    /// <summary>The clock of the slowest other program; null when all idle.</summary>
    double? Slowest()
    {
        double? slowest = null;
        for (var clock = clocks; clock < clocks + Places; clock++)
            if (clock != own && Volatile.Read(ref clock->Now) is > 0 and var now && !(now > slowest)) slowest = now;
        return slowest;
    }

    Clock* TakePlace()
    {
        DropTheDead();
        for (var clock = clocks; clock < clocks + Places; clock++)
            if (Interlocked.CompareExchange(ref clock->Process, Environment.ProcessId, 0) == 0) return clock;
        throw new IOException($"More than {Places} programs want to keep together.");
    }

    void DropTheDead()
    {
        for (var clock = clocks; clock < clocks + Places; clock++)
        {
            var process = Volatile.Read(ref clock->Process);
            if (process == 0 || IsRunning(process)) continue;
            Volatile.Write(ref clock->Now, 0);
            Interlocked.CompareExchange(ref clock->Process, 0, process);
        }
    }

    static bool IsRunning(int id)
    {
        try
        {
            using var process = Process.GetProcessById(id);
            return !process.HasExited;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }

    struct Clock
    {
        /// <summary>0 for a free place.</summary>
        public int Process;
        /// <summary>In seconds; 0 while it idles.</summary>
        public double Now;
    }
}
