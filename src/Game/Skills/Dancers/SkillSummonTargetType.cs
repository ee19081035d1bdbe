namespace Tavrin.Skills;

/// <summary>Whether the caster keeps a summoned item, or it is taken away with the summon.</summary>
public enum SkillSummonTargetType
{
    OWNER = 1,
    FLOWER = 2,
}
