using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Walks, runs and jumps under the keys, seen from the main camera.</summary>
public sealed class Walker : Component
{
    const float WalkSpeed = 1.7f, RunSpeed = 4.6f, JumpHeight = 1.1f, Gravity = 16;
    /// <summary>How long a jump still counts after the edge, and a press before the landing.</summary>
    const float Grace = 0.12f;

    /// <summary>Who left the land comes back.</summary>
    const float LowestPoint = -20;

    public Figure Figure = null!;

    CharacterController body = null!;
    Vector3 start;
    Vector3 velocity;
    Vector3 speedChange;
    float heading = 215, turning;
    float sinceGround, sinceJump = 1;

    /// <summary>Keys don't move it, for instance while somebody types.</summary>
    public bool IsHeld { get; set; }

    public bool IsAiming { get; private set; }
    public bool IsGrounded => sinceGround < Grace;
    /// <summary>Stairs are no falls.</summary>
    public bool IsFalling => sinceGround > 0.3f && velocity.Y < -1;
    public float Speed => new Vector2(velocity.X, velocity.Z).Length();

    protected override void OnCreated()
    {
        body = Add<CharacterController>();
        (body.Height, body.Radius, body.Center) = (1.8f, 0.28f, new(0, 0.9f, 0));
    }

    protected override void OnStart() => start = Transform.Position;

    protected override void OnFrame()
    {
        var camera = Camera.Main is { } main ? main.Transform.Euler.Y : 0;
        var stick = IsHeld ? Vector2.Zero : Maths.ClampLength(new Vector2(Axis(EKey.D, EKey.A), Axis(EKey.W, EKey.S)), 1);
        IsAiming = !IsHeld && Input.IsDown(EKey.MouseRight);

        var way = Vector3.Transform(new Vector3(stick.X, 0, stick.Y), Maths.Euler(0, camera, 0));
        var wanted = way * (Input.IsDown(EKey.LeftShift) && !IsAiming ? RunSpeed : WalkSpeed);
        var flat = Maths.SmoothDamp(velocity with { Y = 0 }, wanted, ref speedChange, IsGrounded ? 0.12f : 0.5f, Time.Delta);
        velocity = flat with { Y = Fall() };
        body.Move(velocity * Time.Delta);
        if (body.IsGrounded) sinceGround = 0;
        if (Transform.Position.Y < LowestPoint) Transform.Position = start;
        // Walls take the speed away that led into them.
        var moved = body.Velocity;
        velocity = new(Shorter(velocity.X, moved.X), velocity.Y > 0 ? MathF.Min(velocity.Y, moved.Y) : velocity.Y, Shorter(velocity.Z, moved.Z));

        Turn(camera, stick);
        Figure.Show(this, heading, Maths.DeltaAngle(heading, MathF.Atan2(velocity.X, velocity.Z) * Maths.ToDegrees));
    }

    static float Axis(EKey plus, EKey minus) => (Input.IsDown(plus) ? 1 : 0) - (Input.IsDown(minus) ? 1 : 0);

    static float Shorter(float wanted, float moved) => MathF.Abs(moved) < MathF.Abs(wanted) ? moved : wanted;

    /// <summary>The new speed upward.</summary>
    float Fall()
    {
        sinceGround += Time.Delta;
        sinceJump += Time.Delta;
        if (!IsHeld && Input.WasPressed(EKey.Space)) sinceJump = 0;
        if (sinceJump < Grace && IsGrounded)
        {
            (sinceJump, sinceGround) = (1, 1);
            Figure.Jump();
            return MathF.Sqrt(2 * Gravity * JumpHeight);
        }
        // A little speed downward keeps it on slopes.
        return body.IsGrounded && velocity.Y <= 0 ? -2 : velocity.Y - Gravity * Time.Delta;
    }

    /// <summary>It looks where it goes. Who aims looks at the target, and his legs may point away from it a little.</summary>
    void Turn(float camera, Vector2 stick)
    {
        var wanted = heading;
        if (IsAiming) wanted = camera + (stick.Y < 0 ? -1 : 1) * MathF.Atan2(stick.X, MathF.Abs(stick.Y)) * Maths.ToDegrees * 0.6f;
        else if (stick != Vector2.Zero) wanted = camera + MathF.Atan2(stick.X, stick.Y) * Maths.ToDegrees;
        heading = Maths.SmoothDampAngle(heading, wanted, ref turning, 0.1f, Time.Delta);
    }
}
