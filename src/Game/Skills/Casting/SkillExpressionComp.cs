using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>
/// The state of one character's active skill. The owner's client times the five stages and reports them; the server grants
/// the use, follows the stages and keeps the cooldown; other clients time the stages for themselves, to show them.
/// </summary>
public sealed partial class SkillExpressionComp(SkillRoleSyncComp m_SkillRoleSyncComp) : SkillBaseComp
{
    CharacterNetCore Core => m_SkillRoleSyncComp.Core;

    public SkillRoleSyncComp getSkillRoleSyncComp() => m_SkillRoleSyncComp;

    static Configs.ActiveSkillItem? FindSkill(int skillId)
    {
        if (!Configs.ActiveSkill.TryGetValue(skillId, out var skill)) Log.logError("主动技能系统：不存在此主动技能", skillId);
        return skill;
    }

    float CooldownMilliseconds(Configs.ActiveSkillItem skill, bool isFirst) => Core.CharDataOwner.skillCDRate * skill.CooldownMilliseconds(isFirst);
}
