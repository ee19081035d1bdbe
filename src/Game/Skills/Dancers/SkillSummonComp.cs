/*
 * Takes a summon through waiting, active and end, with a separate clock for server and client.
 * S_Init finds the row and starts listening for the destroy event. S_Update then puts the item on
 * at the start, at intervals or at the end, as the row asks, and at the end destroys the entity,
 * whose clearing calls S_Destroy. C_Update drives only effects and sounds. On a host one instance
 * serves both sides, and C_Init relies on the row that S_Init has found.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.View;

namespace Tavrin.Skills;

/// <summary>The dancer of a row of <c>SkillSummon</c>: it dresses the caster in a special item, and may take it off again.</summary>
public sealed class SkillSummonComp : SkillDancer
{
    readonly List<int> m_AudioKeyList = [];
    Configs.SkillSummonItem? config;
    /// <summary>
    /// A host calls both updates on this one dancer, so a shared clock would run at double speed.
    /// </summary>
    SkillSummonTimeline serverTimeline, clientTimeline;
    float m_ServerIntervalRunTime;

    public override SkillPoolType PoolType => SkillPoolType.SummonSkill;

    public override void Reset()
    {
        base.Reset();
        config = null;
        serverTimeline = clientTimeline = default;
        m_ServerIntervalRunTime = 0;
        m_AudioKeyList.Clear();
    }

    public override void S_Init(int rowId, SkillEntityComp entity)
    {
        base.S_Init(rowId, entity);
        FindRow(rowId);
        EventCenter.register(Events.SERVER_SUMMON_DESTROY_ITEM, _SummonItemDstroy);
    }

    /// <summary>
    /// The dancer goes back to a pool, and a handler left registered would still be called there.
    /// </summary>
    public override void S_Destroy() => EventCenter.unRegister(Events.SERVER_SUMMON_DESTROY_ITEM, _SummonItemDstroy);

    public override void S_Update(float milliseconds)
    {
        if (config is not { } row) return;
        if (serverTimeline.Advance(row, milliseconds))
        {
            if (serverTimeline.State == SkillSummonStateType.END_STATE) _ServerEnterEnd(row);
            else if (row.StarAccountID != 0) _AddEquipItemToRole(row);
        }
        // This also runs in the frame that enters the active state, so that frame's whole time
        // counts towards the first interval.
        if (serverTimeline.State == SkillSummonStateType.ACTIVE_STATE && row.IntervalTime >= 1) _IntervarUpdate(row, milliseconds);
    }

    public override void C_Init(int rowId, SkillEntitySyncComp entity)
    {
        base.C_Init(rowId, entity);
        if (entityComp == null) FindRow(rowId);
    }

    public override void C_Update(float milliseconds)
    {
        if (config is not { } row || !clientTimeline.Advance(row, milliseconds)) return;
        // On entering the active state the list is empty; on entering the end it holds the sounds
        // that Show started.
        foreach (var playId in m_AudioKeyList) AudioMgr.instance?.StopAudio(playId);
        m_AudioKeyList.Clear();
        if (clientTimeline.State == SkillSummonStateType.ACTIVE_STATE) Show(row.Effect, row.ActiveTime, row.Sound, row.SoundID, m_AudioKeyList);
    }

    void FindRow(int rowId)
    {
        // A missing row leaves config null, and both updates then return at once.
        if (!Configs.SkillSummon.TryGetValue(rowId, out config)) Log.logError("主动技能系统：不存在此实体层ID", rowId);
    }

    void _IntervarUpdate(Configs.SkillSummonItem row, float milliseconds)
    {
        m_ServerIntervalRunTime += milliseconds;
        // With an interval of 1000 and frames of 400, this passes at 1200 and counts again from 0,
        // dropping the extra 200.
        if (m_ServerIntervalRunTime <= row.IntervalTime) return;
        m_ServerIntervalRunTime = 0;
        _AddEquipItemToRole(row);
    }

    void _ServerEnterEnd(Configs.SkillSummonItem row)
    {
        if (row.EndAccountID != 0) _AddEquipItemToRole(row);
        if (row.TargetType == (int)SkillSummonTargetType.FLOWER) _RemoveItemInRole(row);
        entityComp!.SyncComp.ServerRecycle();
    }

    /// <summary>The caster, if this is a summon that equips him.</summary>
    CharacterNetCore? WearerOf(Configs.SkillSummonItem row)
    {
        var isEquipment = (SkillSummonType)row.SummonType is not (SkillSummonType.RETINUE or SkillSummonType.MONSTER or SkillSummonType.BUFF);
        return isEquipment && row.SummonSubType == (int)SkillSummonSubType.TARGET_ROLE ? CharacterManager.GetCharacterServer(entityComp!.ownerID) : null;
    }

    void _AddEquipItemToRole(Configs.SkillSummonItem row)
    {
        if (WearerOf(row) is { } wearer && !wearer.CharDataOwner.CheckIsDie()) wearer.ItemNetComp.WearSpecialItem(row.TargetID);
    }

    void _RemoveItemInRole(Configs.SkillSummonItem row)
    {
        if (WearerOf(row) is not { } wearer) return;
        // If the caster has since changed to another special item, that one stays on.
        if (wearer.CharData.GetEqpDataOrin(CharEqpItemType.Special) is not { } worn || worn.ItemID != row.TargetID) return;
        wearer.CharData.RemoveEqpData(worn.EqpType);
        if (worn.NetID != 0) BattleHelper.DestoryNetworkIdentity(worn.NetID);
    }

    void _SummonItemDstroy(uint wearerId)
    {
        if (wearerId == entityComp?.ownerID) entityComp.SyncComp.ServerRecycle();
    }
}
