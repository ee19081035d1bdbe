using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Ai;

/// <summary>The bot's hands are free for the next shot or blow.</summary>
public sealed class AIConditional_IsReady : AIConditionalBase
{
    protected override bool Holds() => actor.AgentState == AgentState.Idle && !actor.ChangeWeapon && !controller.IsFiring;
}
