using Tavrin.App;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>The landing.</summary>
public sealed class ServerSubStateToGround : ServerSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        if (charCore.GetNetComponent<AirshipInteraction>() is { } flight)
        {
            flight.IsToGround = true;
            flight.StopServerControl();
        }
        EventCenter.fire(Events.SERVER_ON_PLAYER_GROUNDED, charCore.NetId);
    }
}
