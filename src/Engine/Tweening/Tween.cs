namespace Tavrin.Engine;

/// <summary>
/// Changes something from one value to another over some scaled seconds. It stops silently when its target is
/// destroyed. Settings chain: <c>Tweens.To(…).SetEase(EEase.OutCubic).OnComplete(Show)</c>.
/// </summary>
public sealed class Tween
{
    readonly Action<float> apply;
    readonly Action? start;
    Action? step, complete, kill;
    EEase ease = EEase.OutQuad;
    ELoop loop;
    int loops = 1;
    int loopsDone;
    float delay, waited;
    double passed;
    bool hasStarted;

    /// <param name="seconds">Length of one loop.</param>
    /// <param name="apply">Given 0 at the start and 1 at the end; incremental loops go on above 1.</param>
    /// <param name="start">Called after the delay, before the first change: reads the start value.</param>
    /// <param name="target">What it is found by.</param>
    internal Tween(float seconds, Action<float> apply, Action? start, object? target)
    {
        Seconds = seconds;
        this.apply = apply;
        this.start = start;
        Target = target;
    }

    public float Seconds { get; }
    public object? Target { get; }
    public bool IsPaused { get; private set; }
    public bool IsComplete { get; private set; }
    /// <summary>Ended and forgotten.</summary>
    public bool IsKilled { get; private set; }

    /// <summary>The frame in which it was made or restarted; it moves from the next one on.</summary>
    internal int Frame { get; private set; } = Time.Frame;

    public Tween SetEase(EEase value) { ease = value; return this; }
    public Tween SetDelay(float seconds) { delay = seconds; return this; }
    /// <summary>−1 never ends; 0 counts as 1.</summary>
    public Tween SetLoops(int count, ELoop kind = ELoop.Restart) { loops = count == 0 ? 1 : count; loop = kind; return this; }
    /// <summary>At the end of each loop.</summary>
    public Tween OnStep(Action? call) { step += call; return this; }
    public Tween OnComplete(Action? call) { complete += call; return this; }
    /// <summary>At its very end, however that came.</summary>
    public Tween OnKill(Action? call) { kill += call; return this; }
    /// <summary>Forgets what was to be called on completion.</summary>
    public Tween ClearComplete() { complete = null; return this; }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Starts over, with the delay.</summary>
    public void Restart()
    {
        if (IsKilled) return;
        waited = 0;
        passed = 0;
        loopsDone = 0;
        IsPaused = IsComplete = false;
        Frame = Time.Frame;
        if (hasStarted) apply(0);
    }

    /// <summary>Jumps to the end and calls what waits for it. An endless one is only killed.</summary>
    public void Complete()
    {
        if (IsKilled || IsComplete) return;
        if (loops < 0)
        {
            Kill();
            return;
        }
        Begin();
        loopsDone = loops - 1;
        passed = Seconds;
        Move();
    }

    /// <summary>Ends it where it stands.</summary>
    public void Kill()
    {
        if (IsKilled) return;
        IsKilled = true;
        Call(kill);
    }

    internal void Advance(float seconds)
    {
        if (Target is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true }) IsKilled = true;
        if (IsPaused || IsKilled) return;
        if (waited < delay)
        {
            waited += seconds;
            if (waited < delay) return;
            seconds = waited - delay;
        }
        Begin();
        passed += seconds;
        Move();
    }

    void Begin()
    {
        if (hasStarted) return;
        hasStarted = true;
        start?.Invoke();
    }

    void Move()
    {
        while (passed >= Seconds && !IsKilled)
        {
            if (loops > 0 && loopsDone + 1 >= loops)
            {
                Finish();
                return;
            }
            loopsDone++;
            passed -= Seconds;
            Call(step);
            // An endless tween without a length would never leave.
            if (Seconds <= 0) break;
        }
        if (IsKilled) return;
        Apply(Seconds > 0 ? (float)(passed / Seconds) : 1);
    }

    void Finish()
    {
        Apply(1);
        Call(step);
        IsComplete = true;
        Call(complete);
        if (IsComplete) Kill();
    }

    void Apply(float part)
    {
        if (loop == ELoop.Yoyo && loopsDone % 2 == 1) part = 1 - part;
        apply(Eases.Of(ease, part) + (loop == ELoop.Incremental ? loopsDone : 0));
    }

    void Call(Action? action)
    {
        if (action != null) Guard.Run(action, Target);
    }
}
