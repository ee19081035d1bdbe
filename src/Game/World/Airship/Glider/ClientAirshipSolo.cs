/*
 * Turns the HUD's joystick events into the tilt of the glider: Steer reports each move through
 * OnJoystickChanged and shows the turn that it gives back. StartControl subscribes, and
 * OnStopFollow ends it.
 */
using System.Numerics;
using Tavrin.App;

namespace Tavrin.World;

/// <summary>Steers by his own stick.</summary>
public class ClientAirshipSolo(Func<float, float, float> OnJoystickChanged) : IClientAirshipPoxy
{
    const int TiltSteps = 4;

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

    /// <summary>
    /// A turn of 0.4 gives 1.6, is rounded to 2, and shows as 0.5.
    /// </summary>
    void Steer(float h, float v)
    {
        // By steps: each change of the tilt is sent to everybody.
        var turn = MathF.Round(OnJoystickChanged(h, v) * TiltSteps) / TiltSteps;
        airshipControl?.doSpeedAnimation(turn, v);
    }
}
