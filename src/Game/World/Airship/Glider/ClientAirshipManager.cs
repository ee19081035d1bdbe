using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>The local player's controls in the air. One who is alone or leads steers by his stick; a follower only looks around.</summary>
public sealed class ClientAirshipManager : Component
{
    readonly Subscriptions stick = new();
    ClientAirshipControl? airshipControl;
    FlightInput? input;

    public void StartFly(NetworkIdentity player, TeamParachutingData? data, FlightInput reports)
    {
        input = reports;
        airshipControl = new ClientAirshipControl(player.SceneObject.GetInChildren<CameraController>(hidden: true)?.Transform, reports);
        EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, false);
        if (data is not { Target: >= 0 }) ListenToStick();
    }

    /// <summary>A follower steers himself from now on.</summary>
    public void OnAirshipCancelFollow()
    {
        if (stick.IsEmpty && input != null) ListenToStick();
    }

    /// <summary>Nothing is reported any more.</summary>
    public void OnAirshipStopControl()
    {
        stick.Clear();
        airshipControl = null;
        input = null;
    }

    protected override void OnFixedStep() => airshipControl?.Step();

    protected override void OnDestroyed() => OnAirshipStopControl();

    void ListenToStick()
    {
        stick.Add(Events.HUD_CONTROL_JOYSTICK_MOVE, (delta, _) =>
        {
            if (delta != Vector2.Zero) Steer(delta.X, delta.Y);
        });
        stick.Add(Events.HUD_CONTROL_JOYSTICK_UP, _ => Steer(0, 0));
    }

    void Steer(float h, float v)
    {
        input?.OnJoystickMove(h, v);
        airshipControl?.doSpeedAnimation(h, v);
    }
}
