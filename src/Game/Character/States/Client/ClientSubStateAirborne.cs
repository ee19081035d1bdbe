using Tavrin.App;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>What the sub-states between the airship and the ground share.</summary>
public abstract class ClientSubStateAirborne : ClientSubStateBase
{
    protected AirshipInteraction? Flight => charCore.GetNetComponent<AirshipInteraction>();

    /// <summary>Takes the character off the airship, and gives its player his stick and his view back.</summary>
    protected void LeaveAirship()
    {
        charCore.SetVisible(false);
        charCore.Transform.SetParent(null);
        if (!isLocalPlayer) return;
        charCore.Actor.BeginFall();
        var parachute = charCore.GetNetComponent<ParachutingPlayerInteraction>();
        parachute?.SwitchPlayerController(false);
        parachute?.SwitchPlayerCamera(true);
        EventCenter.fire(Events.ON_LOCAL_AIRSHIP_JUMP);
        EventCenter.fire(Events.SWITCH_JOYSTICK_CTRL, true);
        EventCenter.fire(Events.HUD_SWITCH_JOYSTICK_SPRINT, false);
        EventCenter.fire(Events.SWITCH_FREEZE_VIEW, false);
    }
}
