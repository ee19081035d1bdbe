using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>One pull of the trigger: at a bone of the target, past it, or straight ahead.</summary>
public sealed class AIAction_Fire : AIActionBase
{
    public SharedActor Actor = new();
    /// <summary>Without it, the shot passes between <see cref="MinOffset"/> and <see cref="MaxOffset"/> metres beside the bone.</summary>
    public SharedBool Hit = new();
    public SharedBone Bone = new(CharacterBonePartType.Spine1);
    public SharedFloat MinOffset = new();
    public SharedFloat MaxOffset = new();
    public SharedBool AimTarget = new(true);

    protected override ETaskStatus OnUpdate()
    {
        if (!AimTarget.Value) TurnAndFire(Transform.Forward);
        else if (Actor.Present is { } target) FireAt(target);
        return ETaskStatus.Success;
    }

    void FireAt(CharacterActor target)
    {
        if (!controller.TryGetFirePos(out _))
        {
            TurnAndFire(Maths.Normalize(target.Transform.Position - Transform.Position));
            return;
        }
        controller.FireAt(target, Bone.Value, Hit.Value, MinOffset.Value, MaxOffset.Value);
    }

    void TurnAndFire(Vector3 direction)
    {
        controller.LookDir(direction);
        controller.Fire(direction);
    }
}
