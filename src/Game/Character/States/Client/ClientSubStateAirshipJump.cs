/*
 * Takes the character off the airship through LeaveAirship and only then starts the flight, so
 * that he no longer hangs on the airship's transform when ClientFly runs.
 */
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Falling from the airship.</summary>
public sealed class ClientSubStateAirshipJump : ClientSubStateAirborne
{
    const int JumpSound = 145;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        if (isLocalPlayer) AudioMgr.instance?.PlayAudioByVesk(JumpSound, charCore.Transform.Position);
        LeaveAirship();
        if (isLocalPlayer) Flight?.UpdateAirshipRotation();
        Flight?.ClientFly();
    }
}
