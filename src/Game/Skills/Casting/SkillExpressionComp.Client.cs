using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using static Tavrin.Skills.SkillExpressionProgressStateType;
using static Tavrin.Skills.SkillExpressionUseStateType;

namespace Tavrin.Skills;

public sealed partial class SkillExpressionComp
{
    const int StillActiveText = 1138;
    const int NotReadyText = 1139;
    const int NotBeforeBattleText = 1181;
    public const int NotNowText = 1153;
    /// <summary>The server may take so long to give a weapon back.</summary>
    const float AnswerSeconds = 0.5f;

    readonly SkillStageMachine clientStages = new();
    readonly SkillCountdown countdown = new();
    readonly Subscriptions ownerListeners = new();
    /// <summary>Milliseconds since the first stage began, without the wait for the aim.</summary>
    float m_ClientCurRunTime;
    /// <summary>The end of the stage, on the same scale.</summary>
    float m_ClientCurAllTime;
    /// <summary>The number of the stage: 0 before the first use, 6 after the last stage.</summary>
    int m_ClientAddStateCount;
    /// <summary>The server takes what he holds out of his hand for this use, and gives him a weapon back after it.</summary>
    bool hasPutWeaponAway;
    double weaponIsDueBy;
    bool m_ClientIsAimComplegeBoo;
    bool m_ClientIsAimStopBoo;
    /// <summary>Owner: he has let go, which the server may not have heard yet.</summary>
    bool hasAimed;

    /// <summary>The row of <c>RoleSkills</c>, with name and icon; 0 without a skill.</summary>
    public int m_ClientCurRoleSkillID { get; private set; }
    int m_ClientCurActiveSkillID { get; set; }
    public Configs.ActiveSkillItem? m_ClientCurSkillCfg { get; private set; }
    /// <summary>Only the owner's client leaves a cooldown by itself; see <see cref="ClientCooldownLeftMilliseconds"/> for the others.</summary>
    public SkillExpressionUseStateType m_ClientCurUseStateType { get; private set; }
    public bool m_ClientIsFirstCDBoo { get; internal set; }
    uint m_ClientHandObjNetID { get; set; }
    public SkillOperationLimits m_ClientOperationLimitDic { get; } = new();

    public SkillExpressionProgressStateType m_ClientCurProgressStateType => clientStages.Current;

    /// <summary>What is left of a cooldown by the server's last word.</summary>
    public float ClientCooldownLeftMilliseconds => m_ClientCurUseStateType == CD_STATE && m_ClientCurSkillCfg is { } skill
        ? MathF.Max(0, CooldownMilliseconds(skill, m_ClientIsFirstCDBoo) - m_SkillRoleSyncComp.m_IntervalCDTime)
        : 0;

    /// <summary>It is ready, and allowed in what its owner does.</summary>
    public bool IsUsableNow => m_ClientCurUseStateType == CAN_USE_STATE && m_ClientCurSkillCfg?.ButtonAllows(Core.Actor) == true;

    /// <summary>Owner: his hand is only empty for this use, and soon holds again what it held before. He may aim for as long as he likes.</summary>
    public bool AwaitsWeapon => hasPutWeaponAway && (hasAimed || !m_ClientIsAimStopBoo) && (clientStages.Current != NO_USEING_STATE || Time.Now < weaponIsDueBy);

    /// <summary>Owner: he holds what he throws or conjures with, and nothing else.</summary>
    public bool NeedsHand => m_ClientCurSkillCfg is { TakeOffHandObjBoo: 1 } && clientStages.Current != NO_USEING_STATE;

    /// <summary>Owner: what it has put away is in his hand again.</summary>
    public void OnArmed() => hasPutWeaponAway = false;

    bool IsOwner => m_SkillRoleSyncComp.IsLocalPlayer;

    bool HasAskedForEntity => m_ClientAddStateCount >= m_ClientCurSkillCfg?.ReleaseStage;

    /// <summary>The text that says why a skill in this state cannot be used; null if it can.</summary>
    public static int? RefusalOf(SkillExpressionUseStateType state) => state switch
    {
        CAN_USE_STATE => null,
        USE_STATE or EFFECT_STATE => StillActiveText,
        NO_COUNT_CD_STATE => NotBeforeBattleText,
        _ => NotReadyText,
    };

    public override void onClientAddListenerLocal()
    {
        ownerListeners.Add(Events.CLIENT_CONTROL_USE_ACTIVE, _OnUseSkillEventCB);
        ownerListeners.Add(Events.CLIENT_CONTROL_AIM_RESULT_EVENT, _ClientAimCompleteEventCB);
        ownerListeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE, _ClientStateChange);
    }

    public override void onClientRemoveListenerLocal() => ownerListeners.Clear();

    public override void onClientClear() => clientStages.Break();

    public void clientReceiveSkillData(SkillExpressionData data)
    {
        Log.log("主动技能系统：收到技能请求数据", data.m_RoleSkillID, data.m_SkillID);
        m_ClientCurRoleSkillID = data.m_RoleSkillID;
        m_ClientCurActiveSkillID = data.m_SkillID;
        m_ClientCurSkillCfg ??= FindSkill(data.m_SkillID);
        clientChangeUseState((SkillExpressionUseStateType)data.m_UseState);
        // Whoever comes back in a cooldown knows only now how much of it is over.
        countdown.Start(ClientCooldownLeftMilliseconds);
    }

    public void clientChangeUseState(SkillExpressionUseStateType state)
    {
        if (state == m_ClientCurUseStateType) return;
        m_ClientCurUseStateType = state;
        if (!IsOwner) return;
        if (state == CD_STATE) countdown.Start(ClientCooldownLeftMilliseconds);
        var serverHasEndedUse = state != USE_STATE && clientStages.IsInNumberedStage && !HasAskedForEntity;
        if (serverHasEndedUse) ClientStopStages();
        EventCenter.fire(Events.CLIENT_USE_STATE_CHANGE, state, m_ClientIsFirstCDBoo);
    }

    public void clientReceiveUseSkillSuccess(float activeTime, uint handObjNetId)
    {
        if (m_ClientCurSkillCfg is not { } skill) return;
        m_ClientCurRunTime = activeTime;
        m_ClientCurAllTime = 0;
        m_ClientAddStateCount = 0;
        m_ClientHandObjNetID = handObjNetId;
        m_ClientIsAimComplegeBoo = false;
        Core.TellPlayer(Events.MSG_GUIDE_ACTIVESKILL_USE);
        ClientEnterNextStage(skill);
    }

    /// <summary>His hands are free again. If he has asked twice, the first use may have begun.</summary>
    public void clientReceiveUseSkillFail()
    {
        if (clientStages.Current != CHECK_STATE) return;
        hasPutWeaponAway = false;
        _ClientChangeProgressState(NO_USEING_STATE);
        Core.Actor.ShowRefusal(NotNowText);
    }

    public void clientReceiveAimComplete()
    {
        m_ClientIsAimComplegeBoo = true;
        m_ClientIsAimStopBoo = false;
    }

    /// <summary>The server has broken the stages off. The owner knows that already.</summary>
    public void clientRpcChangeProgressState(SkillExpressionProgressStateType stage)
    {
        if (IsOwner) return;
        if (stage == NO_USEING_STATE) ClientStopStages();
        else _ClientChangeProgressState(stage);
    }

    public override void onClientUpdate(float milliseconds)
    {
        if (m_ClientCurSkillCfg is not { } skill) return;
        var isCounting = IsOwner && m_ClientCurUseStateType == CD_STATE;
        if (isCounting && countdown.Advance(milliseconds) && countdown.IsOver) clientChangeUseState(CAN_USE_STATE);
        _ClientStateUpdate(skill, milliseconds);
    }

    void _ClientStateUpdate(Configs.ActiveSkillItem skill, float milliseconds)
    {
        var isHeld = IsOwner && m_ClientCurUseStateType == NO_COUNT_CD_STATE;
        if (m_ClientIsAimStopBoo || isHeld || !clientStages.IsInNumberedStage) return;
        m_ClientCurRunTime += milliseconds;
        if (m_ClientCurRunTime < m_ClientCurAllTime) return;
        m_ClientIsAimStopBoo = m_ClientAddStateCount == skill.ReleaseMethod && !m_ClientIsAimComplegeBoo;
        if (!m_ClientIsAimStopBoo) ClientEnterNextStage(skill);
    }

    void ClientEnterNextStage(Configs.ActiveSkillItem skill)
    {
        var number = ++m_ClientAddStateCount;
        if (number > SkillStage.Count)
        {
            _ClientChangeProgressState(NO_USEING_STATE);
            return;
        }
        m_ClientCurAllTime += SkillStage.Of(skill, number).Milliseconds;
        _ClientChangeProgressState(CHECK_STATE + number);
        if (IsOwner && number == skill.ReleaseStage) m_SkillRoleSyncComp.Cmd_RequeseCreateSkillEntity();
    }

    void _ClientChangeProgressState(SkillExpressionProgressStateType stage)
    {
        if (m_ClientCurSkillCfg is not { } skill || !clientStages.Change(stage, ClientSkillStageState.Create, this, skill)) return;
        if (!IsOwner) return;
        weaponIsDueBy = Time.Now + AnswerSeconds;
        // Whoever was running would glide on.
        if (m_ClientOperationLimitDic[SkillOperationLimitConditionType.MOVE_TYPE]) Core.Actor.ResetSpeed();
        m_SkillRoleSyncComp.Cmd_SyncClientProgressState(stage);
        if (stage != NO_USEING_STATE) return;
        // It may have broken off his bandage, or the reload of his empty gun.
        if (!hasPutWeaponAway && Core.Actor.AgentState == AgentActionFactory.AgentState.Idle) Core.Actor.m_WeaponsManger?.GetOnCurWeapon_Req();
        Core.TellPlayer(Events.ReloadAction);
    }

    void ClientStopStages()
    {
        m_ClientIsAimStopBoo = false;
        if (clientStages.IsInNumberedStage) ClientStopAnimAction();
        _ClientChangeProgressState(NO_USEING_STATE);
    }

    void _OnUseSkillEventCB()
    {
        if (RefusalOf(m_ClientCurUseStateType) is { } text)
        {
            Core.Actor.ShowRefusal(text);
            return;
        }
        hasAimed = false;
        var emptiesHand = m_ClientCurSkillCfg is { TakeOffHandObjBoo: 1 };
        if (emptiesHand) Core.Actor.m_WeaponsManger?.HurrySwitch();
        hasPutWeaponAway = emptiesHand && Core.Actor.m_WeaponsManger is { HoldsAnything: true };
        _ClientChangeProgressState(CHECK_STATE);
        m_SkillRoleSyncComp.Cmd_UseActiveSkill();
    }

    void _ClientAimCompleteEventCB(SkillConjureAimData aim)
    {
        hasAimed = true;
        m_SkillRoleSyncComp.Cmd_SendAimComplete(aim);
    }

    /// <summary>Whether a skill is in use is not asked: going down before the first use starts the cooldown too.</summary>
    void _ClientStateChange(EStateType state, ESubStateType subState)
    {
        if (m_ClientCurSkillCfg?.IsBrokenBy(state) == true) ClientBreakOff();
    }

    /// <summary>The owner does something else, and has nothing more of this use.</summary>
    public void ClientBreakOff()
    {
        ClientStopStages();
        m_SkillRoleSyncComp.Cmd_ClientBreakSkillProgressType(!HasAskedForEntity);
    }
}
