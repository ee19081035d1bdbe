/*
 * Runs the helper's side of a rescue on a client. Each copy of him begins the Rescue action and
 * triggers the audio cue, while only the local player also puts his weapon away, gets a countdown
 * and switches the rescue animation on. Leaving undoes that local part, whether or not the rescue
 * succeeded.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Shows somebody who helps a teammate up.</summary>
public sealed class ClientSubStateRescue : ClientSubStateBase
{
    const int RescuingText = 580;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.BeginAction(AgentActionFactory.AgentState.Rescue);
        if (isLocalPlayer)
        {
            Weapons?.GetOffCurWeapon_Req();
            // The length comes from the teammate's rescue config, not the helper's. If he cannot
            // be found, the countdown opens with 0 seconds.
            var seconds = CharacterManager.GetCharacterClient(Actor.RescueUId)?.CharData.GetCurRescueCfg()?.RescueTime ?? 0f;
            charCore.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, seconds, new ActionLabel(RescuingText));
            Body?.SetBool(AnimHelper.rescueHashId, true);
            charCore.TellPlayer(Events.MSG_GUIDE_RESCUE_ENTER);
        }
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, charCore.NetId, AudioTriggerType.SAVE_TEAM);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (!isLocalPlayer) return;
        charCore.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, new ActionLabel(RescuingText));
        Body?.SetBool(AnimHelper.rescueHashId, false);
        Weapons?.GetOnCurWeapon_Req();
    }
}
