using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;

namespace Tavrin.Skills;

/// <summary>The logic of a skill entity: its dancer, which times it, and its hit volume. On a host both sides share the dancer.</summary>
public sealed class SkillEntityComp(SkillEntitySyncComp syncComp) : SkillBaseComp
{
    bool isShown;

    public SkillEntitySyncComp SyncComp { get; } = syncComp;
    /// <summary>Empty on a client.</summary>
    public CreateSkillEntityData S_EntityData { get; private set; }
    public SkillDancer? SkillDancer { get; private set; }
    public SkillBounds? SkillBounds { get; private set; }
    public SkillAcountHandler? acountHandler { get; set; }
    public SkillExitHandler? exitHandler { get; set; }

    /// <summary>Server: the caster.</summary>
    public uint ownerID => S_EntityData.m_ParentNetID;

    /// <summary>The row of <c>SkillAcount</c> that a hit settles. Setting one replaces the <see cref="acountHandler"/>.</summary>
    public int skillAcountID
    {
        get;
        set
        {
            field = value;
            if (value > 0) acountHandler = SettleAccount;
        }
    }

    static SkillMgr? Manager => BattleHelper.GetNetManager<SkillMgr>();

    public void InitSkillEntityComp(CreateSkillEntityData data)
    {
        S_EntityData = data;
        SkillDancer = GetSkillComp(data.m_SkillEntityType);
        SkillDancer?.S_Init(data.m_SkillEntityID, this);
    }

    /// <summary>Once, as soon as the record is there.</summary>
    public void C_Init(CreateSkillEntityData data)
    {
        if (isShown || data == default) return;
        isShown = true;
        SkillDancer ??= GetSkillComp(data.m_SkillEntityType);
        if (SkillDancer == null) Log.logError("技能系统客户端初始化失败！");
        else SkillDancer.C_Init(data.m_SkillEntityID, SyncComp);
    }

    /// <summary>Server: gives the entity a volume, which checks nothing until it is started.</summary>
    public void InitSkillBounds(int type, string[] parameters)
    {
        SkillBounds? volume = (SkillBoundsType)type switch
        {
            SkillBoundsType.Sphere => Manager?.RecoverClass<SkillSphereBounds>(SkillPoolType.SphereSkill),
            SkillBoundsType.Box => Manager?.RecoverClass<SkillBoxBounds>(SkillPoolType.BoxSkill),
            _ => null,
        };
        if (volume == null) Log.logError("当前没有碰撞类型：" + type);
        else if (volume.Init(this, parameters)) SkillBounds = volume;
        else Log.logError($"The hit volume of skill {S_EntityData.m_SkillID} has too few or broken numbers.");
    }

    /// <summary>Server: its volume checks from now on.</summary>
    public void onSkillBegin() => SkillBounds?.Start();

    /// <summary>A volume ends with its entity, not before.</summary>
    public void onSkillStop() { }

    public void TakeSkillEffect(uint playerId) => acountHandler?.Invoke(playerId);

    public void ExitSkill(uint playerId) => exitHandler?.Invoke(playerId);

    public override void onServerUpdate(float milliseconds)
    {
        SkillDancer?.S_Update(milliseconds);
        SkillBounds?.Update(milliseconds);
    }

    public override void onClientUpdate(float milliseconds)
    {
        if (isShown) SkillDancer?.C_Update(milliseconds);
    }

    public override void onServerClear() => Recycle();

    public override void onClientClear() => Recycle();

    static SkillDancer? GetSkillComp(SkillEntityType type)
    {
        if (Manager is not { } manager)
        {
            Log.logError("技能系统找不到SkillMgr");
            return null;
        }
        SkillDancer? dancer = type switch
        {
            SkillEntityType.SHOOT => manager.RecoverClass<SkillShootComp>(SkillPoolType.ShootSkill),
            SkillEntityType.MOVE => manager.RecoverClass<SkillMoveComp>(SkillPoolType.MoveSkill),
            SkillEntityType.RANGE => manager.RecoverClass<SkillRangeComp>(SkillPoolType.RangeSkill),
            SkillEntityType.SUMMON => manager.RecoverClass<SkillSummonComp>(SkillPoolType.SummonSkill),
            _ => null,
        };
        if (dancer == null) Log.logError("主动技能系统：找不到对应层：" + type);
        return dancer;
    }

    /// <summary>Gives dancer and volume back, once, though a host clears both its sides.</summary>
    void Recycle()
    {
        var dancer = SkillDancer;
        var volume = SkillBounds;
        SkillDancer = null;
        SkillBounds = null;
        if (volume != null) Manager?.RecycleClass(volume.PoolType, volume);
        if (dancer == null) return;
        if (S_EntityData != default) dancer.S_Destroy();
        Manager?.RecycleClass(dancer.PoolType, dancer);
    }

    void SettleAccount(uint playerId)
    {
        if (CharacterManager.GetCharacterServer(playerId) is { } player) player.GetNetComponent<SkillRoleSyncComp>()?.triggerAcountID(skillAcountID, ownerID);
        else Log.logError("主动技能系统：找不到玩家：" + playerId);
    }
}
