/*
 * Applies the limits and buffs of one numbered stage on the server. SkillStageMachine makes each
 * state once through Create, then calls onEnterState at every use and onExitState or onBreak at
 * its end.
 */
using static Tavrin.Skills.SkillExpressionProgressStateType;

namespace Tavrin.Skills;

/// <summary>One of the five stages on the server: its buffs, and what it forbids.</summary>
public abstract class ServerSkillStageState : SkillBaseState
{
    public static SkillBaseState Create(SkillExpressionProgressStateType stage) => stage switch
    {
        CHECK_STATE => new ServerSkillCheckState(),
        ONE_STATE => new ServerSkillOneState(),
        TWO_STATE => new ServerSkillTwoState(),
        THREE_STATE => new ServerSkillThreeState(),
        FOUR_STATE => new ServerSkillFourState(),
        FIVE_STATE => new ServerSkillFiveState(),
        _ => new ServerSkillNoUseingState(),
    };

    public override void onEnterState(SkillExpressionProgressStateType oldStage)
    {
        var stage = Columns;
        // The limits go before the buffs: a buff may kill the caster and so end the stage inside
        // the loop, and limits set after that would outlast it.
        m_SkillExpressionComp.m_ServerOperationLimitDic.Set(stage.Limits);
        foreach (var id in stage.Buffs) m_SkillExpressionComp.getSkillRoleSyncComp().Core.Buffer.ServerDoAddBuffer(id);
    }

    /// <summary>
    /// Only the limits are lifted; the buffs added on entry are not taken back here.
    /// </summary>
    public override void onExitState(SkillExpressionProgressStateType newStage) => onBreak();

    public override void onBreak() => m_SkillExpressionComp.m_ServerOperationLimitDic.Reset();
}
