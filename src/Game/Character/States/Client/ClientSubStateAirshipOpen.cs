/*
 * Opens the wing on entry and lets the local player turn his view until exit.
 */
using Tavrin.App;

namespace Tavrin.Character;

/// <summary>Gliding with open wings. The player may look around.</summary>
public sealed class ClientSubStateAirshipOpen : ClientSubStateAirborne
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        // After a jump both steps have already been done; coming from any other sub-state, they
        // must be made up for before the wing opens.
        if (oldState != ESubStateType.AirshipJump)
        {
            LeaveAirship();
            Flight?.ClientFly();
        }
        Flight?.OpenWing();
        if (isLocalPlayer) EventCenter.fire(Events.SWITCH_CTRL_VIEW, true);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (isLocalPlayer) EventCenter.fire(Events.SWITCH_CTRL_VIEW, false);
    }
}
