/*
 * Changes the flight level to OpenPara through the character's AirshipInteraction on entry;
 * without that component, only the base entry runs.
 */
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>Gliding under the parachute.</summary>
public sealed class ServerSubStateAirshipOpen : ServerSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.GetNetComponent<AirshipInteraction>()?.ServerChangeFlyLevel(FlyLevel.OpenPara);
    }
}
