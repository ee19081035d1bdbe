/*
 * Carries its object along a straight line for Distance / Speed seconds, then removes only this
 * component. The public fields must be set before Initilize, which fixes the direction once for
 * the steps in OnFrame.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Sends a small thing up and away, spinning and shrinking to nothing.</summary>
public sealed class MotionSlip : Motion
{
    const float SpinDegreesPerStep = 45;

    public Vector3 Forward;
    public int LaunchAngle = 60;
    public float Speed = 6;
    public float Distance = 3;

    Vector3 direction;
    float currentTime;

    public override void Initilize()
    {
        base.Initilize();
        var rise = Vector3.UnitY * MathF.Tan(LaunchAngle * Maths.ToRadians);
        // The tangent fails at 90, so multiples of 90, 0 included, go straight up. At 60 with a
        // level Forward: 0.87 up, 0.5 ahead.
        direction = LaunchAngle % 90 == 0 ? Vector3.UnitY : Maths.Normalize(rise + Maths.Normalize(Forward));
    }

    protected override void OnFrame()
    {
        if (!startMotion) return;
        var totalTime = Distance / Speed;
        // Cuts the last step to the time left, so the way is exactly Distance.
        var seconds = MathF.Min(Time.Delta, totalTime - currentTime);
        currentTime += Time.Delta;
        Transform.Position += direction * (Speed * seconds);
        Transform.LocalScale = new Vector3(1 - Maths.Clamp01(currentTime / totalTime));
        Transform.LocalRotation *= Maths.AngleAxis(SpinDegreesPerStep * seconds / Time.FixedDelta, Vector3.UnitY);
        if (currentTime >= totalTime) Finish();
    }
}
