using System.Numerics;
using Tavrin.App;

namespace Tavrin.World;

/// <summary>Steers by his own stick.</summary>
public class ClientAirshipSolo(Action<float, float> OnJoystickChanged) : IClientAirshipPoxy
{
    readonly Subscriptions stick = new();
    ClientAirshipControl? airshipControl;

    public void StartControl(ClientAirshipControl control)
    {
        airshipControl = control;
        stick.Add(Events.HUD_CONTROL_JOYSTICK_MOVE, (delta, _) =>
        {
            if (delta != Vector2.Zero) Steer(delta.X, delta.Y);
        });
        stick.Add(Events.HUD_CONTROL_JOYSTICK_UP, _ => Steer(0, 0));
    }

    public void OnFollowJoystickMove(float x, float y) { }

    public void OnStopFollow() => stick.Clear();

    void Steer(float h, float v)
    {
        OnJoystickChanged(h, v);
        airshipControl?.doSpeedAnimation(h, v);
    }
}
