namespace Tavrin.Skills;

/// <summary>A kind of action that a running skill may forbid.</summary>
public enum SkillOperationLimitConditionType
{
    MOVE_TYPE = 0,
    /// <summary>Jumping, crouching and lying down.</summary>
    POST_TYPE = 1,
    FIRE_TYPE = 2,
    USE_WEAPON_TYPE = 3,
    USE_ITEM_TYPE = 4,
    NUM = 5,
}
