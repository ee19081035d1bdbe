using System.Collections.Concurrent;

namespace Tavrin.Engine;

/// <summary>Carries work from other threads to the start of the next frame. Any thread may call it.</summary>
public static class MainThread
{
    static readonly ConcurrentQueue<Action> queue = new();
    static int threadId = Environment.CurrentManagedThreadId;

    static MainThread() => Statics.OnReset(Reset);

    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    public static void Post(Action action) => queue.Enqueue(action);

    /// <summary>Runs what was posted before the call; what that posts waits for the next frame.</summary>
    internal static void Run()
    {
        threadId = Environment.CurrentManagedThreadId;
        for (var count = queue.Count; count > 0 && queue.TryDequeue(out var action); count--) Guard.Run(action);
    }

    static void Reset()
    {
        threadId = Environment.CurrentManagedThreadId;
        queue.Clear();
    }
}
