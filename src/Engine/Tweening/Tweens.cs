/*
 * Builds tweens from getters and setters and keeps them in one list until they are killed. Each
 * factory wraps its setter in a function of the eased progress, which Tween calls as it advances.
 * Update moves the list on by the scaled frame time and then sweeps out the killed ones; Kill only
 * marks them, so callbacks may start or end tweens while a loop runs.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Starts tweens and moves them, once a frame after the frame callbacks.</summary>
public static class Tweens
{
    static readonly List<Tween> running = [];

    static Tweens() => Statics.OnReset(running.Clear);

    /// <summary>Gives a number that runs from one value to another.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set, object? target = null) =>
        Add(new Tween(seconds, t => set(from + (to - from) * t), null, target));

    /// <summary>Changes a value from where it stands when the tween begins.</summary>
    public static Tween To(Func<float> get, Action<float> set, float end, float seconds, object? target = null)
    {
        // Shared by both lambdas: the start call fills it after the delay, and each change reads
        // it. From 10 to 20, a progress of 0.25 sets 12.5; in the second incremental loop 1.25
        // sets 22.5.
        float from = 0;
        return Add(new Tween(seconds, t => set(from + (end - from) * t), () => from = get(), target));
    }

    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float seconds, object? target = null)
    {
        Vector2 from = default;
        return Add(new Tween(seconds, t => set(from + (end - from) * t), () => from = get(), target));
    }

    public static Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 end, float seconds, object? target = null)
    {
        Vector3 from = default;
        return Add(new Tween(seconds, t => set(from + (end - from) * t), () => from = get(), target));
    }

    public static Tween Move(Transform transform, Vector3 end, float seconds) =>
        To(() => transform.Position, p => transform.Position = p, end, seconds, transform);

    public static Tween LocalMove(Transform transform, Vector3 end, float seconds) =>
        To(() => transform.LocalPosition, p => transform.LocalPosition = p, end, seconds, transform);

    public static Tween Scale(Transform transform, Vector3 end, float seconds) =>
        To(() => transform.LocalScale, s => transform.LocalScale = s, end, seconds, transform);

    /// <summary>Turns to (pitch, yaw, roll) the shortest way.</summary>
    public static Tween LocalRotate(Transform transform, Vector3 euler, float seconds)
    {
        var from = Quaternion.Identity;
        var end = Maths.Euler(euler);
        return Add(new Tween(seconds, t => transform.LocalRotation = Quaternion.Slerp(from, end, t), () => from = transform.LocalRotation, transform));
    }

    /// <summary>Ends all tweens of a target where they stand or, if asked, at their end.</summary>
    public static void Kill(object target, bool complete = false)
    {
        // Count is read anew each round, so a tween that a callback starts for the same target is
        // ended too.
        for (var i = 0; i < running.Count; i++)
        {
            if (!Equals(running[i].Target, target)) continue;
            if (complete) running[i].Complete();
            // Needed even after Complete: a completion callback may have restarted the tween, and
            // Finish then leaves it alive.
            running[i].Kill();
        }
    }

    /// <summary>Starts all tweens of a target over, delays included.</summary>
    public static void Restart(object target)
    {
        for (var i = 0; i < running.Count; i++)
            if (Equals(running[i].Target, target)) running[i].Restart();
    }

    /// <summary>
    /// Killed tweens stay listed until the next sweep, so they are left out here.
    /// </summary>
    public static bool Exists(object target) => running.Exists(t => !t.IsKilled && Equals(t.Target, target));

    internal static void Update()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = running[i];
            // A tween made or restarted in a frame callback, which runs before this, first moves
            // in the next frame.
            if (tween.Frame == Time.Frame) continue;
            try
            {
                tween.Advance(Time.Delta);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, tween.Target);
                // A failing getter or setter ends just its own tween, whose kill callbacks still
                // run.
                tween.Kill();
            }
        }
        running.RemoveAll(static t => t.IsKilled);
    }

    static Tween Add(Tween tween)
    {
        running.Add(tween);
        return tween;
    }
}
