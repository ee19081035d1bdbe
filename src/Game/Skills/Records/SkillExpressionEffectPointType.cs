namespace Tavrin.Skills;

/// <summary>Where the effect of a stage hangs. <see cref="ROOT"/> is the spine.</summary>
public enum SkillExpressionEffectPointType
{
    UI = 0,
    ROOT = 1,
    RIGHT_HAND = 2,
    LEFT_HAND = 3,
    FOOT = 4,
    RUN_FOOT = 5,
}
