using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Skills;

/// <summary>Carries a character's one active skill between its owner, the server and those who see him. <see cref="SkillExpressionComp"/> decides.</summary>
public sealed partial class SkillRoleSyncComp : CharacterNetCompoentBase
{
    /// <summary>The calls tell of every change at once; the fields are for those who come later.</summary>
    const float SyncSeconds = 0.25f;

    readonly SkillExpressionComp m_SkillExpressionComp;
    readonly SkillAcountComp m_SkillAcountComp;

    public SkillRoleSyncComp()
    {
        m_SkillExpressionComp = new(this);
        m_SkillAcountComp = new(this);
    }

    /// <summary>Which skill he has, and how it began. Written once.</summary>
    [Synced(nameof(_OnSkillExpressionDataSync))] public partial SkillExpressionData m_SyncSkillExpressionData { get; set; }
    /// <summary>The next cooldown is the first one.</summary>
    [Synced(nameof(_OnSkillIsFirstUseBooSync))] public partial bool m_SkillIsFirstCDBoo { get; set; }
    /// <summary>The milliseconds of the cooldown that are over.</summary>
    [Synced] public partial int m_IntervalCDTime { get; set; }
    [Synced(nameof(_OnSkillUseTypeChange))] public partial SkillExpressionUseStateType m_SkillUseType { get; set; }

    /// <summary>Server: takes the skill from his cards, before the object is spawned. A mode without a <see cref="SkillMgr"/> has no skills.</summary>
    public void initSkillData(CreatePlayerMessage data)
    {
        if (ServerOff() || BattleHelper.GetNetManager<SkillMgr>() == null) return;
        foreach (var cardId in data.CardSkillArr ?? [])
        {
            if (Configs.RoleSkills.GetValueOrDefault(cardId) is not { IsActSkill: 1 }) continue;
            foreach (var levelId in data.InitiativeSkillLevelIds ?? [])
            {
                if (Configs.SkillLevel.TryGetValue(levelId, out var level)) m_SkillExpressionComp.initSkillData(cardId, level.BuffId);
            }
        }
    }

    /// <inheritdoc cref="SkillAcountComp.triggerAcountID"/>
    public void triggerAcountID(int acountId, uint casterId)
    {
        if (!ServerOff()) m_SkillAcountComp.triggerAcountID(acountId, casterId);
    }

    public void serverChangeSkillUseState(SkillExpressionUseStateType state)
    {
        if (!ServerOff()) m_SkillExpressionComp._ServerChangeUseState(state);
    }

    /// <summary>Server: whether the running stage forbids this.</summary>
    public bool serverGetOpenrationLimitDicByType(SkillOperationLimitConditionType type) => !ServerOff() && m_SkillExpressionComp.m_ServerOperationLimitDic[type];

    /// <inheritdoc cref="SkillExpressionComp.ServerKeepsForLater"/>
    public bool ServerKeepsForLater(int weapon) => !ServerOff() && m_SkillExpressionComp.ServerKeepsForLater(weapon);

    /// <summary>Client: whether the running stage forbids this. The server may ask too, for a bot that it moves.</summary>
    public bool clientGetOpenrationLimitDicByType(SkillOperationLimitConditionType type) => m_SkillExpressionComp.m_ClientOperationLimitDic[type];

    /// <summary>Client: the skill and its state, of any character in sight.</summary>
    public SkillExpressionComp? GetClientSkillExpressionComp() => ClientOff() ? null : m_SkillExpressionComp;

    public bool checkSkillReady() => GetClientSkillExpressionComp()?.m_ClientCurUseStateType == SkillExpressionUseStateType.CAN_USE_STATE;

    /// <inheritdoc cref="m_IntervalCDTime"/>
    public int getSkillIntervalTime() => ClientOff() ? 0 : m_IntervalCDTime;

    public override void onServerInit() => SyncInterval = SyncSeconds;

    public override void onServerPlayerDisconnect() => m_SkillExpressionComp.ServerAbandonUse();

    /// <summary>His client may have left the body by now, and then cannot break the skill off itself.</summary>
    public override void onServerPlayerDied() => m_SkillExpressionComp.ServerOnDied();

    public override void onServerClear() => m_SkillExpressionComp.onServerClear();

    public override void onClientAddListenerLocal() => m_SkillExpressionComp.onClientAddListenerLocal();

    public override void onClientStart() => TakeSkill();

    public override void onClientRemoveListenerLocal() => m_SkillExpressionComp.onClientRemoveListenerLocal();

    public override void onClientClear() => m_SkillExpressionComp.onClientClear();

    protected override void OnFrame()
    {
        var milliseconds = Time.Delta * 1000;
        if (IsServer) m_SkillExpressionComp.onServerUpdate(milliseconds);
        if (IsClient) m_SkillExpressionComp.onClientUpdate(milliseconds);
    }

    /// <summary>The record holds the state in which the skill began; the other fields hold the present one.</summary>
    void TakeSkill()
    {
        if (m_SyncSkillExpressionData == default) return;
        m_SkillExpressionComp.m_ClientIsFirstCDBoo = m_SkillIsFirstCDBoo;
        m_SkillExpressionComp.clientReceiveSkillData(m_SyncSkillExpressionData with { m_UseState = (int)m_SkillUseType });
    }

    void _OnSkillExpressionDataSync(SkillExpressionData old, SkillExpressionData now) => TakeSkill();

    void _OnSkillIsFirstUseBooSync(bool old, bool now) => m_SkillExpressionComp.m_ClientIsFirstCDBoo = now;

    void _OnSkillUseTypeChange(SkillExpressionUseStateType old, SkillExpressionUseStateType now) => m_SkillExpressionComp.clientChangeUseState(now);

    [Command]
    void OnCmd_UseActiveSkill() => m_SkillExpressionComp.onUseSkill();

    [Command]
    void OnCmd_SendAimComplete(SkillConjureAimData aim) => m_SkillExpressionComp.serverReceiveAimComplete(aim);

    [Command]
    void OnCmd_RequeseCreateSkillEntity() => m_SkillExpressionComp.serverReceiveCreateSkillEntity(Core.SimulatedBy);

    [Command]
    void OnCmd_SyncClientProgressState(SkillExpressionProgressStateType stage) => m_SkillExpressionComp.ServerTakeReportedStage(stage);

    [Command]
    void OnCmd_ClientBreakSkillProgressType(bool canComeInCD) => m_SkillExpressionComp.serverBreakProgressState(canComeInCD);

    [ClientCall]
    void OnRpc_UseSkillSuccess(float activeTime, uint handObjNetId) => m_SkillExpressionComp.clientReceiveUseSkillSuccess(activeTime, handObjNetId);

    [TargetCall]
    void OnTargetRpc_UseSkillFail() => m_SkillExpressionComp.clientReceiveUseSkillFail();

    [ClientCall]
    void OnRpc_AimComplete(SkillConjureAimData aim) => m_SkillExpressionComp.clientReceiveAimComplete();

    [ClientCall]
    void OnRpc_ChangeUseStateType(SkillExpressionUseStateType state, bool isFirstCD)
    {
        // The call overtakes the field, which may still hold the whole of the last cooldown.
        if (!IsServer) m_IntervalCDTime = 0;
        m_SkillExpressionComp.m_ClientIsFirstCDBoo = isFirstCD;
        m_SkillExpressionComp.clientChangeUseState(state);
    }

    [ClientCall]
    void OnRpc_ChangeProgressStateType(SkillExpressionProgressStateType stage) => m_SkillExpressionComp.clientRpcChangeProgressState(stage);
}
