/*
 * Keys the queues of idle objects; RecoverClass casts, so a key must keep one class.
 */
namespace Tavrin.Skills;

/// <summary>The pools of <see cref="SkillMgr"/>.</summary>
public enum SkillPoolType
{
    CreateSkill = 0,
    BoxSkill = 1,
    SphereSkill = 2,
    SkillExpress = 3,
    SkillAccount = 4,
    ShootSkill = 5,
    RangeSkill = 6,
    SummonSkill = 7,
    MoveSkill = 8,
}
