using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Ai;

/// <summary>The bot's hands are free for the next shot or blow, or load a gun round by round that has some already.</summary>
public sealed class AIConditional_IsReady : AIConditionalBase
{
    protected override bool Holds() =>
        (actor.AgentState == AgentState.Idle || (actor.AgentState == AgentState.Reload && controller.WeaponInHand?.HasAmmo() == true))
        && !actor.ChangeWeapon && !controller.IsFiring;
}
