/*
 * Gives the local player a countdown while he is helped up, and triggers the audio cue for each
 * copy of him. The exit decides whether his time on the ground is over: a return to Weak keeps the
 * downed look, and another next state ends it.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Somebody who is down is being helped up. He looks the same meanwhile.</summary>
public sealed class ClientSubStateRescued : ClientSubStateBase
{
    const int BeingRescuedText = 581;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        if (isLocalPlayer)
        {
            charCore.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, charCore.CharData.GetCurRescueCfg()?.RescueTime ?? 0f, new ActionLabel(BeingRescuedText));
            charCore.TellPlayer(Events.HUD_TIME_CANCEL_BTN_DISPLAY, false);
        }
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, charCore.NetId, AudioTriggerType.BE_SAVE);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        charCore.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, new ActionLabel(BeingRescuedText));
        // Weak skips its own GetUp when it is left for Rescued, so the balloon is still there and
        // has to be removed from here.
        if (newState != ESubStateType.Weak) ((ClientSubStateWeak)charCore.StateComp.GetClientSubState(EStateType.FallDown, ESubStateType.Weak)).GetUp();
    }
}
