using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>
/// Fills Survival's wait on the deck: lists the keys and plays music. Team battle hardly waits. There a new player has the keys until the kill feed,
/// in whose place they stand, has something to tell.
/// </summary>
public sealed class WarmUpInfo : Component
{
    const int MusicSound = 211;

    readonly Subscriptions listeners = new();

    public SceneObject Keys = null!;

    bool isWaiting;

    protected override void OnCreated()
    {
        listeners.Add(Events.STATEVIEW_COUNTDOWN, OnCountdown);
        listeners.Add(Events.SEND_KILL_INFO, _ => Keys.Active &= MatchRules.IsSurvival);
    }

    protected override void OnDestroyed() => listeners.Clear();

    void OnCountdown(int seconds)
    {
        if (isWaiting == seconds > 0) return;
        isWaiting = seconds > 0;
        if (MatchRules.IsSurvival) FillWait();
        else if (isWaiting) Keys.Active = CharacterDataManager.instance is { IsGreenHand: true };
    }

    void FillWait()
    {
        Keys.Active = isWaiting;
        if (isWaiting) HudFeedback.PlaySound(MusicSound);
        else AudioMgr.instance?.StopBgAudio();
    }
}
