using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using static Tavrin.Skills.SkillExpressionProgressStateType;
using static Tavrin.Skills.SkillExpressionUseStateType;

namespace Tavrin.Skills;

public sealed partial class SkillExpressionComp
{
    /// <summary>A granted use that has released nothing by then is over. Aiming counts too.</summary>
    public const int LongestUseSeconds = 30;
    const int HandControlDelayMilliseconds = 100;

    readonly SkillStageMachine serverStages = new();
    Configs.ActiveSkillItem? m_ServerSkillCfg;
    SkillExpressionUseStateType m_ServerCurUseStateType;
    bool m_ServerIsFirstCDBoo;
    /// <summary>When the use state last changed, by the game's clock.</summary>
    double serverStateSeconds;
    SkillConjureAimData m_SaveConjureAimData;
    uint m_ServerSaveHandObjNetID;
    /// <summary>What he gets back after this use.</summary>
    (int Weapon, uint Grenade)? putAway;

    public SkillOperationLimits m_ServerOperationLimitDic { get; } = new();

    public SkillExpressionProgressStateType m_ServerCurProgressStateType => serverStages.Current;

    double ServerStateMilliseconds => (Time.Now - serverStateSeconds) * 1000;

    bool ServerIsInUse => m_ServerCurUseStateType == USE_STATE || serverStages.IsInNumberedStage;

    Transform ServerHand => Core.Actor.CharBone.GetBone(CharacterBonePartType.RightHand) ?? Core.Transform;

    public void initSkillData(int roleSkillId, int skillId)
    {
        Log.log("主动技能系统：初始化技能数据", roleSkillId, skillId);
        m_ServerSkillCfg = FindSkill(skillId) ?? m_ServerSkillCfg;
        _ServerChangeUseState(Core.StateComp.CheckCurState(EStateType.Ready) ? NO_COUNT_CD_STATE : CAN_USE_STATE);
        m_SkillRoleSyncComp.m_SkillIsFirstCDBoo = m_ServerIsFirstCDBoo = true;
        m_SkillRoleSyncComp.m_SyncSkillExpressionData = new(roleSkillId, skillId, 0, (int)m_ServerCurUseStateType, (int)NO_USEING_STATE);
    }

    public void _ServerChangeUseState(SkillExpressionUseStateType state)
    {
        if (m_ServerSkillCfg == null) return;
        m_ServerCurUseStateType = state;
        serverStateSeconds = Time.Now;
        if (state == CAN_USE_STATE) m_SkillRoleSyncComp.m_SkillIsFirstCDBoo = m_ServerIsFirstCDBoo = false;
        m_SkillRoleSyncComp.m_IntervalCDTime = 0;
        m_SkillRoleSyncComp.m_SkillUseType = state;
        if (m_SkillRoleSyncComp.IsServer) m_SkillRoleSyncComp.Rpc_ChangeUseStateType(state, m_ServerIsFirstCDBoo);
    }

    /// <summary>The owner asks to use his skill. Only now does the server look whether the cooldown is over.</summary>
    public void onUseSkill()
    {
        if (m_ServerSkillCfg is { } skill && ServerCanUse(skill)) ServerGrantUse(skill);
        else m_SkillRoleSyncComp.TargetRpc_UseSkillFail(Core.SimulatedBy);
    }

    public void serverReceiveAimComplete(SkillConjureAimData aim)
    {
        if (m_ServerCurUseStateType != USE_STATE || m_ServerSkillCfg is not { } skill || !skill.IsAimed()) return;
        if (skill.IsThrown())
        {
            var speed = skill.SkillConjureParam.ElementAtOrDefault(0);
            m_SaveConjureAimData = SkillRules.CheckedThrow(aim, ServerHand.Position, Core.Transform.Forward, speed);
        }
        m_SkillRoleSyncComp.Rpc_AimComplete(m_SaveConjureAimData);
    }

    /// <summary>Releases the one entity of a granted use.</summary>
    public void serverReceiveCreateSkillEntity(Connection? owner)
    {
        if (m_ServerCurUseStateType != USE_STATE || m_ServerSkillCfg is not { } skill || owner == null) return;
        var aim = m_SaveConjureAimData;
        if (aim.m_Type == 0) aim = aim with { m_SendPosition = Core.Transform.Position };
        _ServerChangeUseState(skill.CooldownStart() == SkillExpressionCDType.NOW ? CD_STATE : EFFECT_STATE);
        var entity = new CreateSkillEntityData(
            skill.Id, (SkillEntityType)skill.SkillType, skill.SkillEntityID, Core.NetId, aim, m_ServerSaveHandObjNetID, HandControlDelayMilliseconds);
        EventCenter.fire(Events.SERVER_ADD_SKILL_ENTITY, entity, owner);
    }

    /// <summary>Takes the owner's word for the next stage, or for the end.</summary>
    public void ServerTakeReportedStage(SkillExpressionProgressStateType stage)
    {
        var isNext = stage is >= ONE_STATE and <= FIVE_STATE && stage == serverStages.Current + 1;
        if (isNext || stage == NO_USEING_STATE) _ServerChangeProgressState(stage);
    }

    /// <summary>Breaks the stages off. A use that has released nothing cools down whatever the client says; a living entity is waited for.</summary>
    public void serverBreakProgressState(bool canComeInCD)
    {
        _ServerChangeProgressState(NO_USEING_STATE);
        m_SkillRoleSyncComp.Rpc_ChangeProgressStateType(NO_USEING_STATE);
        var coolsDown = m_ServerCurUseStateType == USE_STATE || (canComeInCD && m_ServerCurUseStateType != EFFECT_STATE);
        if (coolsDown) _ServerChangeUseState(CD_STATE);
    }

    /// <summary>Ends a use whose owner will not.</summary>
    public void ServerAbandonUse()
    {
        if (ServerIsInUse) serverBreakProgressState(canComeInCD: false);
    }

    public void ServerOnDied()
    {
        if (m_ServerSkillCfg?.IsBrokenBy(EStateType.Died) == true) ServerAbandonUse();
    }

    public override void onServerUpdate(float milliseconds)
    {
        if (m_ServerSkillCfg is not { } skill) return;
        // A swimmer needs his hands.
        if (ServerIsInUse && skill.TakeOffHandObjBoo == 1 && Core.Actor.Server_PoseState == eActorState.Swimming) ServerAbandonUse();
        // Whoever waves on the deck is no longer Ready, but his skill still waits for the battle.
        if (m_ServerCurUseStateType == NO_COUNT_CD_STATE && !Core.StateComp.CheckCurState(EStateType.Ready) && !MatchRules.IsWarmUp) _ServerChangeUseState(CD_STATE);
        if (m_ServerCurUseStateType == CD_STATE)
        {
            // It stops at the end, or it would travel for as long as the skill is not used.
            var length = MathF.Ceiling(CooldownMilliseconds(skill, m_ServerIsFirstCDBoo));
            m_SkillRoleSyncComp.m_IntervalCDTime = (int)Math.Min(ServerStateMilliseconds, length);
        }
        else if (m_ServerCurUseStateType == USE_STATE && ServerStateMilliseconds > LongestUseSeconds * 1000)
        {
            Log.log("A skill was held for too long, and is broken off.", Core.NetId);
            ServerAbandonUse();
        }
    }

    public override void onServerClear() => ServerRecycleHand();

    bool ServerCanUse(Configs.ActiveSkillItem skill)
    {
        var hasCooledDown = m_ServerCurUseStateType == CD_STATE && ServerStateMilliseconds >= CooldownMilliseconds(skill, m_ServerIsFirstCDBoo);
        if (hasCooledDown) _ServerChangeUseState(CAN_USE_STATE);
        // Whoever has just stood up may ask before his new pose has come.
        var pose = Core.Actor.Server_PoseState;
        if ((pose == eActorState.Weak && Core.StateComp.CheckCurState(EStateType.Alive)) || (pose == eActorState.Prone && !Core.CharDataOwner.IsOnSneak)) pose = eActorState.Stand;
        return m_ServerCurUseStateType == CAN_USE_STATE && skill.Allows(SkillRules.ServerSituation(pose));
    }

    void ServerGrantUse(Configs.ActiveSkillItem skill)
    {
        ServerRecycleHand();
        m_SaveConjureAimData = default;
        _ServerChangeUseState(USE_STATE);
        _ServerChangeProgressState(CHECK_STATE);
        if (skill.TakeOffHandObjBoo == 1) ServerEmptyHands();
        if (skill.SkillsModelRes != "" && !ServerCreateHand(skill))
        {
            ServerAbandonUse();
            return;
        }
        Core.SyncNetComp.ShutDownCurState();
        m_SkillRoleSyncComp.Rpc_UseSkillSuccess(0, m_ServerSaveHandObjNetID);
    }

    void _ServerChangeProgressState(SkillExpressionProgressStateType stage)
    {
        if (m_ServerSkillCfg is not { } skill) return;
        serverStages.Change(stage, ServerSkillStageState.Create, this, skill);
        if (stage != NO_USEING_STATE) return;
        ServerRecycleHand();
        ServerDrawWeaponAgain();
    }

    void ServerEmptyHands()
    {
        var items = Core.ItemNetComp;
        putAway = items.CurWeaponType == CurWeaponType.Riot ? null : items.LastInHand;
        items.GetOffAllWeapon();
    }

    /// <summary>Server: the skill needs the hand that has room for a weapon which he has just found. He gets that after this use, unless it gives him another back.</summary>
    public bool ServerKeepsForLater(int weapon)
    {
        if (m_ServerSkillCfg is not { TakeOffHandObjBoo: 1 } || serverStages.Current == NO_USEING_STATE) return false;
        putAway ??= (weapon, 0);
        return true;
    }

    /// <summary>Nobody should be left unarmed in a fight by his own skill. Who is down or swims gets the weapon back afterwards.</summary>
    void ServerDrawWeaponAgain()
    {
        if (putAway is { } lastInHand) Core.ItemNetComp.GiveBack(lastInHand);
        putAway = null;
    }

    bool ServerCreateHand(Configs.ActiveSkillItem skill)
    {
        var handObject = BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.SKILL_HAND_PREFAB_PATH);
        if (handObject?.Get<SkillHandSyncComp>() is not { } hand)
        {
            Log.logError("The template of a skill's hand object lacks its component.");
            handObject?.Destroy();
            return false;
        }
        NetworkServer.Spawn(handObject, Core.SimulatedBy);
        hand.initSkillHandSyncComp(new(skill.Id, (SkillEntityType)skill.SkillType, skill.SkillEntityID, Core.NetId));
        hand.ServerAttach(Core.NetId, ServerHand);
        m_ServerSaveHandObjNetID = hand.NetId;
        return true;
    }

    /// <summary>One that was thrown belongs to its entity.</summary>
    void ServerRecycleHand()
    {
        if (SkillHandSyncComp.Find(m_ServerSaveHandObjNetID) is { m_ParentNetID: not 0 } hand) hand.ServerRecycle();
    }
}
