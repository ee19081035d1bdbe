using Tavrin.Engine;

namespace Tavrin.Ui;

// What a panel does later. All of it ends with the HUD.
public abstract partial class CtrlUI_Base
{
    readonly Dictionary<Action, Tween> waits = [];

    /// <summary>Calls back after some seconds. Asked for again meanwhile, it waits anew.</summary>
    public void After(float seconds, Action callBack)
    {
        StopWaiting(callBack);
        waits[callBack] = Tweens.Value(0, 1, seconds, static _ => { }, mainUI).OnComplete(callBack);
    }

    public void StopWaiting(Action callBack)
    {
        if (waits.Remove(callBack, out var wait)) wait.Kill();
    }

    /// <summary>Shows a group, and lets it fade after some seconds. Shown again meanwhile, it stays anew.</summary>
    protected static Tween ShowAndFade(CanvasGroup group, float staySeconds, float fadeSeconds)
    {
        Tweens.Kill(group);
        group.Alpha = 1;
        return Tweens.Value(1, 0, fadeSeconds, alpha => group.Alpha = alpha, group).SetDelay(staySeconds);
    }
}
