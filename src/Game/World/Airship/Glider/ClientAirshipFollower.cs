/*
 * Passes a leader's stick from OnFollowJoystickMove straight to the stored ClientAirshipControl;
 * before StartControl and after OnStopFollow such moves are dropped.
 */
namespace Tavrin.World;

/// <summary>Only looks around. His own stick does nothing.</summary>
public sealed class ClientAirshipFollower : IClientAirshipPoxy
{
    ClientAirshipControl? airshipControl;

    public void StartControl(ClientAirshipControl control) => airshipControl = control;

    public void OnFollowJoystickMove(float x, float y) => airshipControl?.doSpeedAnimation(x, y);

    public void OnStopFollow() => airshipControl = null;
}
