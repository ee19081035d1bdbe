/*
 * Calls StartFly on the character's AirshipInteraction when free fall begins; without that
 * component, only the base entry runs.
 */
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>In free fall from the airship.</summary>
public sealed class ServerSubStateAirshipJump : ServerSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.GetNetComponent<AirshipInteraction>()?.StartFly();
    }
}
