using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Calls back after some milliseconds of scaled time, or after some frames. A timer is known by its callback alone,
/// so pass methods, not fresh lambdas, where it is to be replaced or cleared. Milliseconds count whole within a frame:
/// at 60 frames a second, 16 each. What falls due together fires newest first.
/// </summary>
public sealed class TimerManager : MonoSingleton<TimerManager>
{
    public readonly List<TimerItemModel> timerList = [];
    /// <summary>Some are to leave the list.</summary>
    bool hasDead;

    /// <summary>Once after <paramref name="delay"/> milliseconds; <paramref name="coverBefore"/> replaces earlier timers of an equal callback.</summary>
    public void Once(int delay, CallBack? callBack, bool coverBefore = false) => addTime(delay, false, false, callBack, coverBefore);

    public void Loop(int delay, CallBack? callBack, bool coverBefore = false) => addTime(delay, false, true, callBack, coverBefore);

    public void FrameOnce(int delay, CallBack? callBack, bool coverBefore = false) => addTime(delay, true, false, callBack, coverBefore);

    public void FrameLoop(int delay, CallBack? callBack, bool coverBefore = false) => addTime(delay, true, true, callBack, coverBefore);

    public void ClearTimer(CallBack? callBack)
    {
        foreach (var timer in timerList)
            if (timer.callBack == callBack) timer.removeFlag = hasDead = true;
    }

    void addTime(int delay, bool isFrame, bool isLoop, CallBack? callBack, bool coverBefore)
    {
        if (callBack == null) return;
        if (coverBefore) ClearTimer(callBack);
        timerList.Add(new TimerItemModel { delay = delay, isFrame = isFrame, isLoop = isLoop, callBack = callBack });
    }

    protected override void OnFrame()
    {
        STimer.UpdateAllTimer();
        if (hasDead) timerList.RemoveAll(static timer => timer.removeFlag);
        hasDead = false;
        var milliseconds = (int)(Time.Delta * 1000f);
        for (var i = timerList.Count - 1; i >= 0; i--)
        {
            var timer = timerList[i];
            timer.during += timer.isFrame ? 1 : milliseconds;
            if (timer.during >= timer.delay && !timer.removeFlag) Fire(timer);
        }
    }

    void Fire(TimerItemModel timer)
    {
        if (timer.isLoop) timer.during = 0;
        else timer.removeFlag = hasDead = true;
        try
        {
            timer.callBack();
        }
        catch (Exception error)
        {
            EngineLog.Error(error, this);
        }
    }
}
