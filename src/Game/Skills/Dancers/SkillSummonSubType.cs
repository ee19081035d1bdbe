namespace Tavrin.Skills;

/// <summary>Where a summon goes. Only the caster himself is served.</summary>
public enum SkillSummonSubType
{
    TARGET_ROLE = 1,
    TARGET_POS = 2,
    MAGIC_CIRCLE = 3,
}
