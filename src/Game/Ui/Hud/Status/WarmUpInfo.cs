using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Fills Survival's wait on the deck: lists the keys and plays music.</summary>
public sealed class WarmUpInfo : Component
{
    const int MusicSound = 211;

    public SceneObject Keys = null!;

    protected override void OnCreated() => EventCenter.register(Events.STATEVIEW_COUNTDOWN, OnCountdown);

    protected override void OnDestroyed() => EventCenter.unRegister(Events.STATEVIEW_COUNTDOWN, OnCountdown);

    void OnCountdown(int seconds)
    {
        var isWaiting = seconds > 0 && MatchRules.IsSurvival;
        if (isWaiting == Keys.Active) return;
        Keys.Active = isWaiting;
        if (isWaiting) HudFeedback.PlaySound(MusicSound);
        else AudioMgr.instance?.StopBgAudio();
    }
}
