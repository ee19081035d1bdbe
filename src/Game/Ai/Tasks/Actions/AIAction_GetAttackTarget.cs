/*
 * Copies the controller's attack target, null included, into a shared variable, and succeeds at
 * once.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIAction_GetAttackTarget : AIActionBase
{
    public SharedActor Actor = new();

    protected override ETaskStatus OnUpdate()
    {
        Actor.Value = controller.AttackTarget;
        return ETaskStatus.Success;
    }
}
