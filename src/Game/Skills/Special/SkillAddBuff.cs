using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>Settles the row's <c>HitAccountID</c> on the caster, and is over.</summary>
public sealed class SkillAddBuff(Configs.SkillShootItem row) : ShootSkillBase(row)
{
    public override void S_Update(float milliseconds)
    {
        Entity.skillAcountID = skillCfg.HitAccountID;
        Entity.TakeSkillEffect(Entity.ownerID);
        Entity.SyncComp.ServerRecycle();
    }
}
