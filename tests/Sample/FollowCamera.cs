using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Circles the walker under the mouse, over his shoulder, and keeps out of walls.</summary>
public sealed class FollowCamera : Component
{
    const float DegreesPerPixel = 0.15f;

    public Walker Target = null!;

    Camera camera = null!;
    Vector3 center;
    float climbing;
    float yaw = 180, pitch = 10;
    float wanted = 4.2f, distance = 4.2f;
    float aiming;

    protected override void OnCreated() => camera = Get<Camera>()!;

    protected override void OnLateFrame()
    {
        if (Input.IsMouseCaptured)
        {
            yaw += Input.Look.X * DegreesPerPixel;
            pitch = Math.Clamp(pitch - Input.Look.Y * DegreesPerPixel, -50, 75);
            wanted = Math.Clamp(wanted - Input.Scroll * 0.5f, 1.8f, 9);
        }
        aiming = Maths.MoveTowards(aiming, Target.IsAiming ? 1 : 0, Time.Delta * 5);
        camera.FieldOfView = Maths.Lerp(60, 45, aiming);

        // Sideways it stays with him, up and down it follows softly: stairs don't shake it.
        var at = Target.Transform.Position;
        center = center == default ? at : new(at.X, Maths.SmoothDamp(center.Y, at.Y, ref climbing, 0.12f, Time.Delta), at.Z);
        var turn = Maths.Euler(pitch, yaw, 0);
        var head = center + Vector3.UnitY * 1.5f;
        var shoulder = head + Step(head, Vector3.Transform(Vector3.UnitX, turn), Maths.Lerp(0.35f, 0.75f, aiming), out _);
        var back = Step(shoulder, Vector3.Transform(-Vector3.UnitZ, turn), Maths.Lerp(wanted, 2.3f, aiming), out var free);
        // A wall brings it near at once, and it leaves slowly.
        distance = MathF.Min(free, distance + (free - distance) * MathF.Min(1, Time.Delta * 5));
        Transform.SetPositionAndRotation(shoulder + Maths.Normalize(back) * distance, turn);
    }

    /// <summary>As far as a ball gets that way.</summary>
    static Vector3 Step(Vector3 from, Vector3 way, float length, out float free)
    {
        free = Physics.SphereCast(from, 0.2f, way, out var hit, length, triggers: false) ? hit.Distance : length;
        return way * free;
    }
}
