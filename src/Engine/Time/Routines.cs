/*
 * Keeps the started routines in one list and resumes them in two passes a frame, the second at
 * frame end. Ending a routine only marks it, and Run sweeps the marked ones out after its loop, so
 * indexes hold while routines stop each other.
 */
using System.Collections;

namespace Tavrin.Engine;

/// <summary>All running routines, in the order in which they were started.</summary>
static class Routines
{
    static readonly List<Routine> running = [];

    static Routines() => Statics.OnReset(running.Clear);

    /// <summary>Some have ended since the last sweep.</summary>
    internal static bool Ended { get; set; }

    public static Routine Start(Component host, IEnumerator steps)
    {
        var routine = new Routine(host, steps);
        if (!host.IsAlive() || !host.SceneObject.ActiveInScene)
        {
            EngineLog.Error("A routine cannot start on an object that is hidden or gone.", host);
            // Takes back the host's count from the constructor and leaves a done routine, on which
            // a yield does not wait.
            routine.Stop();
            return routine;
        }
        running.Add(routine);
        routine.Step();
        return routine;
    }

    public static void Run(bool atFrameEnd)
    {
        // Those started during the pass have already run their first stretch in Start.
        var count = running.Count;
        for (var i = 0; i < count; i++) running[i].Resume(atFrameEnd);
        if (!Ended) return;
        running.RemoveAll(static r => r.IsDone);
        Ended = false;
    }

    public static void Stop(Component host, IEnumerator steps)
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i].Host == host && running[i].Runs(steps)) running[i].Stop();
    }

    public static void StopAll(Component host)
    {
        for (var i = 0; i < running.Count && host.RoutineCount > 0; i++)
            if (running[i].Host == host) running[i].Stop();
    }
}
