/*
 * Copies the controller's Target, a separate property from its AttackTarget, into a shared
 * variable, and succeeds at once.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIAction_GetTarget : AIActionBase
{
    public SharedActor Actor = new();

    protected override ETaskStatus OnUpdate()
    {
        Actor.Value = controller.Target;
        return ETaskStatus.Success;
    }
}
