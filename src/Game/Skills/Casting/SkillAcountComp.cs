using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>Server: gives a character the buffs of a skill that has reached him.</summary>
public sealed class SkillAcountComp(SkillRoleSyncComp m_SkillRoleSyncComp) : SkillBaseComp
{
    /// <summary>Settles a row of <c>SkillAcount</c> after its delay. A caster who is gone counts as an enemy.</summary>
    public void triggerAcountID(int acountId, uint casterId)
    {
        if (!Configs.SkillAcount.TryGetValue(acountId, out var account)) return;
        var buffs = RelationTo(casterId) switch
        {
            TriggerBuffTargetType.CONJURE => account.ConjureBuffArr,
            TriggerBuffTargetType.TEAMMATE => account.TeammateBuffArr,
            _ => account.EnemyBuffArr,
        };
        TimerManager.instance.Once(account.DelayTime, () => Give(buffs, casterId));
    }

    TriggerBuffTargetType RelationTo(uint casterId)
    {
        var ownId = m_SkillRoleSyncComp.NetId;
        if (casterId == ownId) return TriggerBuffTargetType.CONJURE;
        var isMate = CharacterManager.GetCharacterServer(casterId)?.teamModel?.IsTeammate(ownId) == true;
        return isMate ? TriggerBuffTargetType.TEAMMATE : TriggerBuffTargetType.ENEMY;
    }

    void Give(IEnumerable<int> buffs, uint casterId)
    {
        foreach (var id in buffs)
        {
            var isThere = m_SkillRoleSyncComp.IsAlive() && m_SkillRoleSyncComp.IsServer;
            if (!isThere || m_SkillRoleSyncComp.Core.CharDataOwner.CheckIsDie()) return;
            m_SkillRoleSyncComp.Core.Buffer.ServerDoAddBuffer(id, casterId);
        }
    }
}
