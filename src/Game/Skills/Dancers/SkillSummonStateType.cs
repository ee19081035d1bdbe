namespace Tavrin.Skills;

/// <summary>Where a summon stands in its life.</summary>
public enum SkillSummonStateType
{
    WAIT_STATE = 0,
    ACTIVE_STATE = 1,
    END_STATE = 2,
}
