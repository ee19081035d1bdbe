using Tavrin.Config;
using static Tavrin.Skills.SkillExpressionProgressStateType;

namespace Tavrin.Skills;

/// <summary>The stage that one side is in.</summary>
sealed class SkillStageMachine
{
    readonly Dictionary<SkillExpressionProgressStateType, SkillBaseState> states = [];
    SkillBaseState? state;

    public SkillExpressionProgressStateType Current => state?.curStateType ?? NO_USEING_STATE;

    public bool IsInNumberedStage => Current is >= ONE_STATE and <= FIVE_STATE;

    /// <returns>False if it is in that stage already.</returns>
    public bool Change(
        SkillExpressionProgressStateType stage,
        Func<SkillExpressionProgressStateType, SkillBaseState> create,
        SkillExpressionComp expression,
        Configs.ActiveSkillItem skill)
    {
        var former = Current;
        if (stage == former) return false;
        if (!states.TryGetValue(stage, out var next))
        {
            states[stage] = next = create(stage);
            next.InitData(expression, stage, skill);
        }
        state?.onExitState(stage);
        // Before it is entered: a buff of the stage may kill the caster, and so end the stage again.
        state = next;
        next.onEnterState(former);
        return true;
    }

    public void Break()
    {
        state?.onBreak();
        state = null;
    }
}
