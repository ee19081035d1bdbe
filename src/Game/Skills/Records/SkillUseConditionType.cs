namespace Tavrin.Skills;

/// <summary>The situations of the column <c>UseCondition</c>, where 1 allows the skill.</summary>
public enum SkillUseConditionType
{
    STAND_TYPE = 0,
    AIR_TYPE = 1,
    SWIMMING_TYPE = 2,
    DRIVE_TYPE = 3,
    DOWN_TYPE = 4,
    TENMA_TYPE = 5,
    STROP_TYPE = 6,
    ROLLER_COASTER_TYPE = 7,
    NUM = 8,
}
