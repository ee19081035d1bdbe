namespace Tavrin.Skills;

/// <summary>What a skill puts into the world, for whom, and with what aim.</summary>
public readonly record struct CreateSkillEntityData(
    int m_SkillID,
    SkillEntityType m_SkillEntityType,
    int m_SkillEntityID,
    uint m_ParentNetID,
    SkillConjureAimData m_SaveConjureAimData,
    uint m_HandObjNetID,
    int m_HandControlDelayTime);
