namespace Tavrin.Skills;

/// <summary>Where a character's skill stands between ready and cooling down.</summary>
public enum SkillExpressionUseStateType
{
    NULL = 0,
    CAN_USE_STATE = 1,
    CD_STATE = 2,
    USE_STATE = 3,
    EFFECT_STATE = 4,
    NO_COUNT_CD_STATE = 5,
}
