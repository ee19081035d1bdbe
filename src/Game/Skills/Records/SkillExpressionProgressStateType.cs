namespace Tavrin.Skills;

/// <summary>The stage that a running skill has reached.</summary>
public enum SkillExpressionProgressStateType
{
    NULL = 0,
    CHECK_STATE = 1,
    ONE_STATE = 2,
    TWO_STATE = 3,
    THREE_STATE = 4,
    FOUR_STATE = 5,
    FIVE_STATE = 6,
    NO_USEING_STATE = 7,
}
