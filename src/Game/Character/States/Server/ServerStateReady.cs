using Tavrin.Skills;

namespace Tavrin.Character;

/// <summary>Before the battle. Skills do not cool down.</summary>
public sealed class ServerStateReady : ServerStateBase
{
    public override void onEnterState(EStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.GetNetComponent<SkillRoleSyncComp>()?.serverChangeSkillUseState(SkillExpressionUseStateType.NO_COUNT_CD_STATE);
    }

    public override void onExitState(EStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        // Whoever waves on the deck is Alive from then on. His skill still waits for the battle.
        if (!MatchRules.IsWarmUp) charCore.GetNetComponent<SkillRoleSyncComp>()?.serverChangeSkillUseState(SkillExpressionUseStateType.CD_STATE);
    }
}
