namespace Tavrin.Skills;

/// <summary>Where the effect of a skill entity hangs.</summary>
public enum SkillEntityEffectPointType
{
    ROOT = 0,
}
