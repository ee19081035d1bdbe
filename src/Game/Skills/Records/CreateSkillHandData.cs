namespace Tavrin.Skills;

/// <summary>What a skill puts into its caster's hand.</summary>
public readonly record struct CreateSkillHandData(
    int m_SkillID,
    SkillEntityType m_SkillEntityType,
    int m_SkillEntityID,
    uint m_ParentNetID);
