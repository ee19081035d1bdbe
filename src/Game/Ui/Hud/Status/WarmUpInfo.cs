using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Fills Survival's wait on the deck: says what the countdown is for, lists the keys, and plays music.</summary>
public sealed class WarmUpInfo : Component
{
    const int MusicSound = 211;

    public SceneObject Panel = null!;

    protected override void OnCreated() => EventCenter.register(Events.STATEVIEW_COUNTDOWN, OnCountdown);

    protected override void OnDestroyed() => EventCenter.unRegister(Events.STATEVIEW_COUNTDOWN, OnCountdown);

    void OnCountdown(int seconds)
    {
        var isWaiting = seconds > 0 && BattleHelper.GetNetManager<BattleManager>()?.CurGameMode is GameModeSurvival;
        if (isWaiting == Panel.Active) return;
        Panel.Active = isWaiting;
        if (isWaiting) HudFeedback.PlaySound(MusicSound);
        else AudioMgr.instance?.StopBgAudio();
    }
}
