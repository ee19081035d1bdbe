using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Lets a figure look where a camera looks. It stands beside an animator that has a layer with an IK pass. No template carries it: players have a <see cref="NetworkIK"/>.</summary>
public sealed class AnimatorIK : Component
{
    /// <summary>How far ahead of the camera the figure looks, in metres.</summary>
    public float forward = 100;

    Animator? animator;
    Transform? targetCamera;

    public Vector3 targetPos { get; private set; }

    public void SetTarget(Transform camera) => targetCamera = camera;

    public void Reset() => targetCamera = null;

    protected override void OnStart() => animator = Get<Animator>();

    protected override void OnAnimatorIk(int layer)
    {
        if (animator == null) return;
        if (targetCamera.IsAlive())
        {
            targetPos = targetCamera.Position + targetCamera.Forward * forward;
            animator.SetLookAt(targetPos, weight: 1, body: 1, head: 1, eyes: 0);
            return;
        }
        animator.SetLookAt(targetPos, weight: 0);
        animator.SetGoal(ELimb.LeftHand, Vector3.Zero, Quaternion.Identity, 0, 0);
        animator.SetGoal(ELimb.RightHand, Vector3.Zero, Quaternion.Identity, 0, 0);
    }
}
