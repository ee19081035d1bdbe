/*
 * Adds to the shared stick a pad that returns to its place on Reset, an event for the touch, and a
 * report in each frame of a drag.
 */
using System.Numerics;

namespace Tavrin.Ui;

/// <summary>A plain stick, without a sprint lock. It reports every frame while it is dragged.</summary>
public sealed class normalJoystick : JoystickBase
{
    Vector3 bgOriginLocalPos;

    public JoystickEvent OnValueChanged { get; } = new();
    public JoystickEvent OnPointerDown { get; } = new();
    public JoystickEvent OnPointerUp { get; } = new();

    public void ShowActive() => OnShow(true);

    public override void Reset()
    {
        // Relies on OnCreated having stored the place first.
        backGround.LocalPosition = bgOriginLocalPos;
        base.Reset();
    }

    protected override void OnTouched(Vector2 position) => OnPointerDown.Invoke(position);

    protected override void OnCreated()
    {
        base.OnCreated();
        bgOriginLocalPos = backGround.LocalPosition;
    }

    protected override void OnFrame()
    {
        // With a radius of 180, an offset of (0, 90) reports (0, 0.5) and no run, as a run needs
        // the full radius.
        if (isPress) onJoystickMove?.Invoke(JoystickRules.Deflection(Offset, deltaRadius), JoystickRules.IsRun(Offset, deltaRadius, deltaAngle));
    }
}
