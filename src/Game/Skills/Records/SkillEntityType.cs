namespace Tavrin.Skills;

/// <summary>The kind of thing that a skill puts into the world.</summary>
public enum SkillEntityType
{
    NULL = 0,
    SHOOT = 1,
    MOVE = 2,
    RANGE = 3,
    SUMMON = 4,
}
