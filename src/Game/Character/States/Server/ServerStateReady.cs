using Tavrin.Skills;

namespace Tavrin.Character;

/// <summary>Before the battle. Skills do not cool down, and begin to when it does (<see cref="SkillExpressionComp"/>).</summary>
public sealed class ServerStateReady : ServerStateBase
{
    public override void onEnterState(EStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.GetNetComponent<SkillRoleSyncComp>()?.serverChangeSkillUseState(SkillExpressionUseStateType.NO_COUNT_CD_STATE);
    }
}
