/*
 * Drives an iterator in stretches, each running up to the next thing it must wait for. Step
 * repeats Advance until there is such a wait or nothing is left, and Resume decides in each pass
 * of the frame whether the stored wait is over. Sequences stepped into are stacked and share that
 * one wait. Iterators are disposed at the end, however it came.
 */
using System.Collections;

namespace Tavrin.Engine;

/// <summary>A running sequence of steps. It ends with its component and when its object is hidden.</summary>
public sealed class Routine
{
    readonly Component host;
    readonly IEnumerator steps;
    /// <summary>Sequences that it stepped into, the innermost last.</summary>
    Stack<IEnumerator>? outer;
    IEnumerator current;
    object? wait;
    double due;
    int frame;
    bool isStepping;
    List<Routine>? followers;

    internal Routine(Component host, IEnumerator steps)
    {
        this.host = host;
        this.steps = current = steps;
        host.RoutineCount++;
    }

    public bool IsDone { get; private set; }

    internal Component Host => host;

    internal bool Runs(IEnumerator sequence) => steps == sequence;

    /// <summary>Ends it. A stretch that is running is finished first.</summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        host.RoutineCount--;
        // Inside its own stretch the iterator is still in MoveNext, so Step cleans up once that
        // has returned.
        if (!isStepping) CleanUp();
    }

    internal void Resume(bool atFrameEnd)
    {
        // "is" binds tighter than "!=": the frame-end pass takes only FrameEnd waits, the normal
        // pass only the others.
        if (IsDone || atFrameEnd != wait is Wait.FrameEnd) return;
        // A pause of 0.5 s begun at Now = 10 has due 10.5 and ends in the first later frame that
        // reaches it.
        if (!atFrameEnd && (frame == Time.Frame || due > Time.Now)) return;
        try
        {
            if (wait is Operation { IsDone: false } or Routine { IsDone: false } or Wait { IsOver: false }) return;
        }
        catch (Exception error)
        {
            Fail(error);
            return;
        }
        Step();
    }

    internal void Step()
    {
        if (IsDone) return;
        isStepping = true;
        try
        {
            while (!IsDone && !Advance()) { }
        }
        catch (Exception error)
        {
            // An error in an inner sequence ends the whole routine: the outer ones cannot catch
            // it, but their finally blocks run.
            Fail(error);
        }
        isStepping = false;
        if (!IsDone) return;
        CleanUp();
        if (followers == null) return;
        // Followers go on in the same frame. After a Stop from outside a stretch they go on
        // through Resume instead, which finds this routine done.
        foreach (var follower in followers) follower.Step();
        followers = null;
    }

    /// <summary>One stretch. True when there is something to wait for, or nothing left.</summary>
    bool Advance()
    {
        wait = null;
        if (!current.MoveNext())
        {
            if (outer is not { Count: > 0 })
            {
                Stop();
                return true;
            }
            (current as IDisposable)?.Dispose();
            current = outer.Pop();
            return false;
        }
        frame = Time.Frame;
        due = 0;
        wait = current.Current;
        switch (wait)
        {
            case IEnumerator inner:
                (outer ??= new()).Push(current);
                current = inner;
                return false;
            case Routine routine:
                if (routine.IsDone) return false;
                (routine.followers ??= []).Add(this);
                return true;
            case Wait pause:
                // Read once, at the yield, because a shared Wait cannot remember when each routine
                // began to wait.
                due = pause.Due;
                return true;
            case null or Operation:
                return true;
            default:
                throw new InvalidOperationException($"A routine cannot wait for {wait.GetType()}.");
        }
    }

    void Fail(Exception error)
    {
        EngineLog.Error(error, host);
        Stop();
    }

    /// <summary>Runs the open finally blocks, from the inside out.</summary>
    void CleanUp()
    {
        Dispose(current);
        while (outer is { Count: > 0 }) Dispose(outer.Pop());
        Routines.Ended = true;
    }

    void Dispose(IEnumerator sequence)
    {
        if (sequence is IDisposable disposable) Guard.Run(disposable.Dispose, host);
    }
}
