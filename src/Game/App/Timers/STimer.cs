/*
 * Measures each timer against Time.Real instead of adding up frame times. AddTimer puts a timer in
 * the static list MyTimers, TimerManager calls UpdateAllTimer once a frame, and Tick gives the
 * update listeners the progress, then calls the end listeners once the time is up. A looping timer
 * then begins a new round; any other goes through Stop, which takes it off the list for good. The
 * static methods look timers up in that same list, by flag or by reference.
 */
using Tavrin.Engine;

namespace Tavrin.App;

public delegate void TimerEndHandler();

/// <summary>Given the progress, from 0 to 1.</summary>
public delegate void TimerUpdateHandler<in T>(T progress);

/// <summary>
/// A timer on real time, which pausing or slowing the game does not touch. It can bear a name (its flag), be paused
/// and resumed, and loop.
/// </summary>
public sealed class STimer
{
    static readonly List<STimer> MyTimers = [];

    readonly bool _loop;
    readonly string _flag;
    TimerUpdateHandler<float>? UpdateEvent;
    TimerEndHandler? CompleteEvent;
    float _time;
    double cachedTime;
    double timePassed;
    bool _isFinish;
    bool _isPause;

    static STimer() => Statics.OnReset(MyTimers.Clear);

    STimer(float time, string flag, bool loop)
    {
        _time = time * 0.001f;
        _flag = flag;
        _loop = loop;
        cachedTime = Time.Real;
    }

    /// <summary>Seconds; −1 after it has stopped.</summary>
    public float Duration => _time;

    public bool IsPause
    {
        get => _isPause;
        set { if (value) Pause(); else Resum(); }
    }

    /// <summary>Starts a timer of <paramref name="time"/> milliseconds.</summary>
    public static STimer AddTimer(float time, string flag = "", bool loop = false)
    {
        // The timer manager ticks them, so it must be there.
        _ = TimerManager.instance;
        // A repeated flag only draws a warning: both timers run, and lookups by flag reach the
        // older one until it is gone.
        if (flag != "" && Exist(flag)) Log.logWarning($"存在相同计时器：{flag}");
        var timer = new STimer(time, flag, loop);
        MyTimers.Add(timer);
        return timer;
    }

    /// <summary>Once a frame. One that stops leaves the list at once; the next in line is then ticked a frame later.</summary>
    public static void UpdateAllTimer()
    {
        // Count is read anew at each step, so listeners may add or stop timers during the pass;
        // one added meanwhile is ticked in the same pass.
        for (var i = 0; i < MyTimers.Count; i++) MyTimers[i].Tick();
    }

    public static bool Exist(string flag) => GetTimer(flag) != null;

    public static bool Exist(STimer timer) => MyTimers.Contains(timer);

    public static STimer? GetTimer(string flag)
    {
        foreach (var timer in MyTimers)
            if (timer._flag == flag) return timer;
        return null;
    }

    public static void Pause(string flag) => Named(flag)?.Pause();

    public static void Pause(STimer timer) => Listed(timer)?.Pause();

    public static void Resum(string flag) => Named(flag)?.Resum();

    public static void Resum(STimer timer) => Listed(timer)?.Resum();

    public static void DelTimer(string flag) => GetTimer(flag)?.Stop();

    public static void DeleteTimer(STimer timer)
    {
        if (Exist(timer)) timer.Stop();
    }

    public static void RemoveAll()
    {
        while (MyTimers.Count > 0) MyTimers[^1].Stop();
    }

    /// <summary>Adds a listener, each only once.</summary>
    public void AddEvent(TimerEndHandler completedEvent)
    {
        if (!Contains(CompleteEvent, completedEvent)) CompleteEvent += completedEvent;
    }

    /// <inheritdoc cref="AddEvent(TimerEndHandler)"/>
    public void AddEvent(TimerUpdateHandler<float> updateEvent)
    {
        if (!Contains(UpdateEvent, updateEvent)) UpdateEvent += updateEvent;
    }

    /// <summary>
    /// Delegates are equal when target and method are, so the same method of the same object is
    /// found even if wrapped anew.
    /// </summary>
    static bool Contains(Delegate? listeners, Delegate listener) => listeners != null && Array.IndexOf(listeners.GetInvocationList(), listener) >= 0;

    static STimer? Named(string flag)
    {
        var timer = GetTimer(flag);
        if (timer == null) Log.log($"检查此计时器：{flag}是否存在！或者已经完成计时!");
        return timer;
    }

    static STimer? Listed(STimer timer)
    {
        if (Exist(timer)) return timer;
        Log.log("检查此计时器是否存在！或者已经完成计时!");
        return null;
    }

    void Pause()
    {
        if (_isFinish) Log.logWarning("计时已经结束！");
        else _isPause = true;
    }

    void Resum()
    {
        if (_isFinish)
        {
            Log.logWarning("计时已经结束！");
        }
        else if (!_isPause)
        {
            Log.logWarning("当前计时非暂停状态！");
        }
        else
        {
            _isPause = false;
            // Moves the start so that the elapsed time is again what the last tick saw: paused 0.6
            // s in and resumed at 100 s, the round counts from 99.4 s.
            cachedTime = Time.Real - timePassed;
        }
    }

    void Tick()
    {
        if (_isFinish || _isPause) return;
        timePassed = Time.Real - cachedTime;
        // A timer of 1500 ms has a _time of 1.5, so 0.75 s in gives 0.5. A time of zero is done at
        // its first tick and is not divided by.
        var progress = _time > 0 ? Maths.Clamp01((float)(timePassed / _time)) : 1;
        // Each listener has its own catch, so a failing one does not keep the rest from being
        // called. A Stop from within empties the field, but this round still runs to its end.
        foreach (var listener in Delegate.EnumerateInvocationList(UpdateEvent))
        {
            try { listener(progress); }
            catch (Exception error) { EngineLog.Error(error); }
        }
        // An update listener may have stopped the timer, which leaves _time at −1, and no elapsed
        // time is below that; hence the flag is asked too.
        if (_isFinish || timePassed < _time) return;

        foreach (var listener in Delegate.EnumerateInvocationList(CompleteEvent))
        {
            try { listener(); }
            catch (Exception error) { EngineLog.Error(error); }
        }
        if (_loop) cachedTime = Time.Real;
        else Stop();
    }

    void Stop()
    {
        MyTimers.Remove(this);
        _time = -1;
        // Resum refuses a finished timer, so a stopped one cannot run again; a new one has to be
        // added.
        _isFinish = true;
        _isPause = false;
        UpdateEvent = null;
        CompleteEvent = null;
    }
}
