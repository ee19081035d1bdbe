using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>What one side does in one stage of a skill. It is made once, and entered at every use.</summary>
public abstract class SkillBaseState
{
    protected SkillExpressionComp m_SkillExpressionComp = null!;
    protected Configs.ActiveSkillItem m_CurSkillCfg = null!;

    public SkillExpressionProgressStateType curStateType { get; private set; }

    /// <summary>Only for the stages one to five.</summary>
    protected SkillStage Columns => SkillStage.Of(m_CurSkillCfg, curStateType - SkillExpressionProgressStateType.CHECK_STATE);

    public void InitData(SkillExpressionComp expression, SkillExpressionProgressStateType stage, Configs.ActiveSkillItem skill)
    {
        m_SkillExpressionComp = expression;
        curStateType = stage;
        m_CurSkillCfg = skill;
    }

    public virtual void onEnterState(SkillExpressionProgressStateType oldStage) { }

    public virtual void onExitState(SkillExpressionProgressStateType newStage) { }

    /// <summary>The character goes, in the middle of the stage.</summary>
    public virtual void onBreak() { }
}
