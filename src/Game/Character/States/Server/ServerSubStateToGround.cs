/*
 * Ends the server's control through the character's AirshipInteraction, if he has one, and then
 * tells listeners that he has landed.
 */
using Tavrin.App;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>The landing.</summary>
public sealed class ServerSubStateToGround : ServerSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.GetNetComponent<AirshipInteraction>()?.StopServerControl();
        EventCenter.fire(Events.SERVER_ON_PLAYER_GROUNDED, charCore.NetId);
    }
}
