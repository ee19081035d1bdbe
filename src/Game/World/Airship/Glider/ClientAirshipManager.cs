/*
 * Keeps one ClientAirshipControl for a flight and swaps the IClientAirshipPoxy that feeds it as
 * the player's place in the team changes. StartFly has to come first: until then SetFlyMode
 * returns at once, and steps and followed moves do nothing. OnAirshipStopControl ends the flight
 * and drops all that StartFly set up.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>The local player's controls in the air.</summary>
public sealed class ClientAirshipManager : Component
{
    IClientAirshipPoxy? clientAirshipPoxy;
    ClientAirshipControl? airshipControl;
    FlightInput? input;

    public void StartFly(NetworkIdentity player, TeamParachutingData? data, FlightInput reports)
    {
        input = reports;
        airshipControl = new ClientAirshipControl(player.SceneObject.GetInChildren<CameraController>(hidden: true)?.Transform, reports);
        EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, false);
        SetFlyMode(data);
    }

    public void FollowAirshipJoystickMove(float h, float v) => clientAirshipPoxy?.OnFollowJoystickMove(h, v);

    /// <summary>A follower steers himself from now on.</summary>
    public void OnAirshipCancelFollow() => SetFlyMode(null);

    /// <summary>Nothing is reported any more.</summary>
    public void OnAirshipStopControl()
    {
        clientAirshipPoxy?.OnStopFollow();
        clientAirshipPoxy = null;
        airshipControl = null;
        input = null;
    }

    protected override void OnFixedStep() => airshipControl?.Step();

    protected override void OnDestroyed() => OnAirshipStopControl();

    void SetFlyMode(TeamParachutingData? data)
    {
        if (input == null || airshipControl == null) return;
        // The old mode must let go of its stick listeners first, or two modes would steer the one
        // glider.
        clientAirshipPoxy?.OnStopFollow();
        // Target is tested first, so one who follows is a follower even if he has followers
        // himself. Null data falls through to solo.
        clientAirshipPoxy = data switch
        {
            { Target: >= 0 } => new ClientAirshipFollower(),
            { Follow.Length: > 0 } => new ClientAirshipLeader(input.OnJoystickMove),
            _ => new ClientAirshipSolo(input.OnJoystickMove),
        };
        clientAirshipPoxy.StartControl(airshipControl);
    }
}
