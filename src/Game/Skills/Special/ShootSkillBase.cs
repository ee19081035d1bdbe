/*
 * Sets an entity's direction, speed and account id on the server from its aim and row; a subclass
 * that reads them in its own S_Init must call this one first.
 */
using System.Numerics;
using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>The logic of a row of <c>SkillShoot</c>.</summary>
public abstract class ShootSkillBase(Configs.SkillShootItem row) : SkillLogicBase
{
    protected Configs.SkillShootItem skillCfg { get; } = row;

    public override void S_Init(SkillDancer dancer)
    {
        base.S_Init(dancer);
        var sync = Entity.SyncComp;
        sync.accleration = Vector3.UnitZ * 2;
        sync.direction = Entity.S_EntityData.m_SaveConjureAimData.m_SendDirection;
        // An empty Param gives speed 0.
        sync.speed = sync.direction * skillCfg.Param.ElementAtOrDefault(0);
        Entity.skillAcountID = skillCfg.DiffuseAccountID;
    }
}
