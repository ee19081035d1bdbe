namespace Tavrin.Skills;

/// <summary>Where an area stands in its life.</summary>
public enum SkillRangeCompState
{
    NONE = -1,
    WAIT = 0,
    ACTIVE = 1,
    END = 2,
}
