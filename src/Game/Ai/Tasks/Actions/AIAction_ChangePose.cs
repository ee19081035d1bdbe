using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Asking for the low pose that the bot has stands it up.</summary>
public sealed class AIAction_ChangePose : AIActionBase
{
    public SharedActorState State = new();

    protected override ETaskStatus OnUpdate()
    {
        actor.ChangePoseState(State.Value);
        return ETaskStatus.Success;
    }
}
