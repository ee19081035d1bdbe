namespace Tavrin.Skills;

/// <summary>When the cooldown starts: at the release of the entity, or at its end.</summary>
public enum SkillExpressionCDType
{
    NULL = 0,
    NOW = 1,
    AFTER_EFFECT = 2,
}
