using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>The dancer of a row of <c>SkillShoot</c>. It leaves all to the logic of the row's <c>ShootType</c>.</summary>
public sealed class SkillShootComp : SkillDancer
{
    const int AddBuffType = 1;
    const int PoisonShoesType = 3;

    ShootSkillBase? shootSkill;

    public override SkillPoolType PoolType => SkillPoolType.ShootSkill;

    public override void Reset()
    {
        base.Reset();
        shootSkill = null;
    }

    public override void S_Init(int rowId, SkillEntityComp entity)
    {
        base.S_Init(rowId, entity);
        shootSkill = GetSkillLogic(rowId);
        shootSkill?.S_Init(this);
    }

    public override void S_Update(float milliseconds) => shootSkill?.S_Update(milliseconds);

    public override void S_Destroy() => shootSkill?.Exit();

    public override void C_Init(int rowId, SkillEntitySyncComp entity)
    {
        base.C_Init(rowId, entity);
        // A host keeps the server's logic, which has its own fields for each side.
        if (entityComp == null) shootSkill = GetSkillLogic(rowId);
        shootSkill?.C_Init(this);
    }

    public override void C_Update(float milliseconds) => shootSkill?.C_Update(milliseconds);

    static ShootSkillBase? GetSkillLogic(int rowId)
    {
        var row = Configs.SkillShoot.GetValueOrDefault(rowId);
        ShootSkillBase? logic = row?.ShootType switch
        {
            AddBuffType => new SkillAddBuff(row),
            PoisonShoesType => new PoisonShoes(row),
            _ => null,
        };
        if (logic == null) Log.logError("找不到对应技能配置" + rowId);
        return logic;
    }
}
