/*
 * Fires the boarding events and locks stick and view for the local player, then hides the
 * character and switches its parachute controller and camera off. Nothing is undone on exit:
 * LeaveAirship, called by the jump or open-wing sub-state, gives stick and view back.
 */
using Tavrin.App;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>On board the airship: unseen, and unable to move.</summary>
public sealed class ClientSubStateAirplane : ClientSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        if (isLocalPlayer)
        {
            EventCenter.fire(Events.LOCAL_CLIENT_BORADING);
            EventCenter.fire(Events.START_PARACHUTING);
            EventCenter.fire(Events.SWITCH_JOYSTICK_CTRL, false);
            EventCenter.fire(Events.HUD_SWITCH_JOYSTICK_SPRINT, false);
            EventCenter.fire(Events.SWITCH_FREEZE_VIEW, true);
            EventCenter.fire(Events.RESET_ACTIVE_SKILL_TIME);
        }
        charCore.SetVisible(false);
        var parachute = charCore.GetNetComponent<ParachutingPlayerInteraction>();
        parachute?.SwitchPlayerController(false);
        parachute?.SwitchPlayerCamera(false);
    }
}
