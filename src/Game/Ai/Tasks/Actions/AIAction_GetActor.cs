/*
 * Hands the bot's own character to other tasks through a shared variable, and succeeds at once.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIAction_GetActor : AIActionBase
{
    public SharedActor Actor = new();

    protected override ETaskStatus OnUpdate()
    {
        Actor.Value = actor;
        return ETaskStatus.Success;
    }
}
