namespace Tavrin.Skills;

/// <summary>The events of the column <c>BreakCondition</c>. Only going down and dying are acted on.</summary>
public enum SkillBreakConditionType
{
    MOVE_TYPE = 0,
    FIRE_TYPE = 1,
    JUMP_TYPE = 2,
    BE_HIT_TYPE = 3,
    DOWN_TYPE = 4,
    DIE_TYPE = 5,
    BANANE_TYPE = 6,
    NUM = 7,
}
