namespace Tavrin.Skills;

/// <summary>How a skill is aimed; 0 is not at all.</summary>
public enum SkillConjureAimType
{
    Parabolic = 1,
}
