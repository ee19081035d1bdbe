using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>The dancer of an area, a row of <c>SkillRange</c>: it waits, acts on whoever is inside, and ends.</summary>
public sealed class SkillRangeComp : SkillDancer
{
    Configs.SkillRangeItem? config;
    RangeSkillBase? s_skillLogic;
    double startSeconds;
    bool isShown;

    public SkillRangeCompState state { get; private set; } = SkillRangeCompState.NONE;

    public override SkillPoolType PoolType => SkillPoolType.RangeSkill;

    /// <summary>The state after some milliseconds; null in a frame whose whole milliseconds are no multiple of <c>IntervalTime</c>.</summary>
    public static SkillRangeCompState? StateAfter(Configs.SkillRangeItem row, double milliseconds)
    {
        if ((long)milliseconds % Math.Max(1, row.IntervalTime) != 0) return null;
        if (milliseconds < row.ActiveDelayTime) return SkillRangeCompState.WAIT;
        return milliseconds <= row.ActiveDelayTime + row.ActiveTime ? SkillRangeCompState.ACTIVE : SkillRangeCompState.END;
    }

    public override void Reset()
    {
        base.Reset();
        config = null;
        s_skillLogic = null;
        isShown = false;
        state = SkillRangeCompState.NONE;
    }

    public override void S_Init(int rowId, SkillEntityComp entity)
    {
        base.S_Init(rowId, entity);
        s_skillLogic = rowId switch
        {
            SkillUpdraft.RangeId => new SkillUpdraft(),
            SkillPortal.RangeId => new SkillPortal(),
            _ => null,
        };
        s_skillLogic?.S_Init(this);
        entity.acountHandler = s_skillLogic?.GetAcountHandler();
        Init(rowId);
        // At once, not at the first step: a server that stalls past the wait would leave the area without a volume.
        if (config != null) entity.InitSkillBounds(config.CollisionType, config.CollisionParam);
    }

    public override void S_Update(float milliseconds)
    {
        if (config == null || StateAfter(config, (Time.Now - startSeconds) * 1000) is not { } now || now == state) return;
        state = now;
        if (now == SkillRangeCompState.ACTIVE) entityComp?.onSkillBegin();
        else if (now == SkillRangeCompState.END) entityComp?.SyncComp.ServerRecycle();
    }

    public override void S_Destroy() => s_skillLogic?.Exit();

    public override void C_Init(int rowId, SkillEntitySyncComp entity)
    {
        base.C_Init(rowId, entity);
        if (entityComp == null) Init(rowId);
    }

    public override void C_Update(float milliseconds)
    {
        if (isShown || config == null) return;
        isShown = true;
        Show(config.Effect, config.ActiveDelayTime + config.ActiveTime, config.Sound, config.SoundID);
    }

    void Init(int rowId)
    {
        startSeconds = Time.Now;
        if (!Configs.SkillRange.TryGetValue(rowId, out config)) Log.logError("找不到对应技能配置" + rowId);
    }
}
