using System.Collections;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Counts down once a second, then calls back every second until it is stopped.</summary>
public sealed class TimerCallback : Component
{
    int _waitTime = 5;
    Routine? countdown;

    public Action? IntervalCallback { get; set; }
    /// <summary>Called when the count reaches zero. Set it before the start.</summary>
    public Action? StartCallback { get; set; }
    public Action? StopCallback { get; set; }

    public void StartTimer(int waitTime)
    {
        _waitTime = waitTime;
        StopRoutine(countdown);
        countdown = StartRoutine(Count());
    }

    public void StopTimer()
    {
        StopCallback?.Invoke();
        StopRoutine(countdown);
    }

    IEnumerator Count()
    {
        while (true)
        {
            yield return EngineConstant.wait1s;
            if (_waitTime > 0 && --_waitTime == 0) StartCallback?.Invoke();
            if (_waitTime <= 0) IntervalCallback?.Invoke();
        }
    }
}
