namespace Tavrin.Skills;

/// <summary>Which skill a character has, and how far its use has come.</summary>
/// <param name="m_UseState">A <see cref="SkillExpressionUseStateType"/>.</param>
/// <param name="m_ProgressState">A <see cref="SkillExpressionProgressStateType"/>.</param>
public readonly record struct SkillExpressionData(int m_RoleSkillID, int m_SkillID, int m_ActiveTime, int m_UseState, int m_ProgressState);
