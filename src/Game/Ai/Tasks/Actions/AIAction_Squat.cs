/*
 * Asks the bot's character to squat and succeeds at once, without checking that the pose was
 * taken.
 */
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIAction_Squat : AIActionBase
{
    protected override ETaskStatus OnUpdate()
    {
        actor.ChangePoseState(eActorState.Squat);
        return ETaskStatus.Success;
    }
}
