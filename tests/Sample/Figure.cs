using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Shows with body, head and hands what the walker does.</summary>
public sealed class Figure : Component
{
    static readonly int speedId = Animator.Hash("Speed"), paceId = Animator.Hash("Pace"), groundedId = Animator.Hash("IsGrounded"),
        fallingId = Animator.Hash("IsFalling"), aimingId = Animator.Hash("IsAiming"), greetId = Animator.Hash("Greet"), jumpId = Animator.Hash("Jump");

    const float WalkSpeed = 1.7f;

    AimIk aim = null!;
    SceneObject tool = null!;
    Transform grip = null!, head = null!;
    Vector3 looksAt;
    float lookWeight, gripWeight;
    float height, climbing;
    float lean;

    public Animator Animator { get; private set; } = null!;

    /// <summary>The clip in the slot "Wave" is another one now.</summary>
    public bool Cheers => Animator.GetClip("Wave")?.Name == "Cheer";

    protected override void OnCreated()
    {
        Animator = Get<Animator>()!;
        head = Bone("Neck/Bip001 Head");
        tool = Bone("R Clavicle/Bip001 R UpperArm/Bip001 R Forearm/Bip001 R Hand/tool").SceneObject;
        grip = tool.Find("grip")!.Transform;
        aim = Add<AimIk>();
        aim.Bones = [Transform.Find("Bip001/Bip001 Pelvis/Bip001 Spine")!, Bone("")!, Bone("Neck")];
        aim.Weights = [0.3f, 0.5f, 0.4f];
        (aim.Aimed, aim.Weight) = (head, 0);

        Transform Bone(string name) => Transform.Find($"Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/{(name == "" ? "" : "Bip001 " + name)}")!;
    }

    public void Jump() => Animator.SetTrigger(jumpId);

    public void Greet() => Animator.SetTrigger(greetId);

    /// <summary>Puts another clip in the place of the greeting's own, or takes it out again.</summary>
    public void SwapGreeting() => Animator.SetClip("Wave", Cheers ? null : Assets.Load<AnimationClip>("Assets/Figure/Cheer.clip"));

    /// <param name="heading">Where it looks, in degrees.</param>
    /// <param name="drift">Where it moves, in degrees away from that.</param>
    public void Show(Walker walker, float heading, float drift)
    {
        var speed = walker.Speed;
        Animator.SetFloat(speedId, speed);
        Animator.SetFloat(paceId, MathF.Max(0.5f, MathF.Min(1, speed / WalkSpeed)) * (MathF.Abs(drift) > 100 ? -1 : 1));
        Animator.SetBool(groundedId, walker.IsGrounded);
        Animator.SetBool(fallingId, walker.IsFalling);
        Animator.SetBool(aimingId, walker.IsAiming);
        tool.Active = gripWeight > 0.3f || walker.IsAiming;
        gripWeight = Maths.MoveTowards(gripWeight, walker.IsAiming ? 1 : 0, Time.Delta * 5);
        aim.Weight = gripWeight;

        // Into a curve it leans, and over a step it glides.
        lean = Maths.Lerp(lean, Math.Clamp(drift, -40, 40) * speed * -0.06f, Time.Delta * 6);
        var ground = walker.Transform.Position.Y;
        height = walker.IsGrounded ? Maths.SmoothDamp(height, ground, ref climbing, 0.06f, Time.Delta) : ground;
        Transform.LocalPosition = new(0, Math.Clamp(height - ground, -0.35f, 0.35f), 0);
        Transform.LocalRotation = Maths.Euler(0, heading, lean);
        Look(walker);
    }

    /// <summary>The eyes follow the camera's view, as far as a neck turns.</summary>
    void Look(Walker walker)
    {
        if (Camera.Main is not { } camera) return;
        var target = camera.Transform.Position + camera.Transform.Forward * 30;
        aim.Target = target;
        var isAhead = Maths.Angle(Transform.Forward, (target - head.Position) with { Y = 0 }) < 80;
        lookWeight = Maths.MoveTowards(lookWeight, isAhead && !walker.IsAiming ? 0.8f : 0, Time.Delta * 2.5f);
        if (isAhead) looksAt = looksAt == default ? target : Vector3.Lerp(looksAt, target, MathF.Min(1, Time.Delta * 8));
    }

    protected override void OnAnimatorIk(int layer)
    {
        if (lookWeight > 0) Animator.SetLookAt(looksAt, lookWeight, body: 0.15f);
        if (gripWeight > 0) Animator.SetGoal(ELimb.LeftHand, grip.Position, grip.Rotation, gripWeight, gripWeight);
    }
}
