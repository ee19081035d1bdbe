using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Skills;

/// <summary>What a released skill is in the world. The server runs and ends it; clients show it.</summary>
public sealed partial class SkillEntitySyncComp : SkillObjectBase
{
    bool hasClientStarted;

    public SkillEntitySyncComp() => SkillEntityComp = new(this);

    public SkillEntityComp SkillEntityComp { get; }

    [Synced] public partial uint UID { get; set; }
    /// <summary>Empty at the spawn.</summary>
    [Synced(nameof(C_Init))] public partial CreateSkillEntityData EntityData { get; set; }
    [Synced] public partial Vector3 direction { get; set; }
    /// <summary>The velocity with which a thrown skill starts.</summary>
    [Synced] public partial Vector3 speed { get; set; }
    /// <summary>Sent along, but nothing reads it: what is thrown falls by its body's gravity.</summary>
    [Synced] public partial Vector3 accleration { get; set; }

    public void initEntitySyncComp(CreateSkillEntityData data)
    {
        if (ServerOff()) return;
        Log.log("主动技能系统：初始化技能实体:::", NetId);
        Transform.Position = data.m_SaveConjureAimData.m_SendPosition;
        SkillEntityComp.InitSkillEntityComp(data);
        UID = NetId;
        EntityData = data;
    }

    public void ServerRecycle()
    {
        if (!ServerOff()) NetworkServer.Destroy(SceneObject);
    }

    public override void onServerClear()
    {
        SkillEntityComp.onServerClear();
        _ClearEnterCDState();
    }

    public override void onClientStart()
    {
        hasClientStarted = true;
        SkillEntityComp.C_Init(EntityData);
    }

    public override void onClientClear()
    {
        SkillEntityComp.onClientClear();
        base.onClientClear();
    }

    protected override void OnFrame()
    {
        var milliseconds = Time.Delta * 1000;
        if (IsServer) SkillEntityComp.onServerUpdate(milliseconds);
        if (IsClient) SkillEntityComp.onClientUpdate(milliseconds);
    }

    void C_Init(CreateSkillEntityData old, CreateSkillEntityData now)
    {
        if (hasClientStarted) SkillEntityComp.C_Init(now);
    }

    void _ClearEnterCDState()
    {
        if (Configs.ActiveSkill.GetValueOrDefault(EntityData.m_SkillID)?.CooldownStart() != SkillExpressionCDType.AFTER_EFFECT) return;
        var caster = CharacterManager.GetCharacterServer(EntityData.m_ParentNetID);
        if (caster.IsAlive() && caster.IsServer) caster.GetNetComponent<SkillRoleSyncComp>()?.serverChangeSkillUseState(SkillExpressionUseStateType.CD_STATE);
    }

    /// <summary>There is nothing to answer: the record comes as <see cref="EntityData"/>.</summary>
    [Command]
    void OnCmd_RequestInitData() { }

    [TargetCall]
    void OnTargetRpc_RespondInitData() { }

    [ClientCall]
    void OnRpc_RespondEnterUpSkill(uint netId)
    {
        EventCenter.fire(Events.MSG_CYCLONE_JUMP_SKILL, netId);
        // A bot has no controller that would hear it.
        if (CharacterManager.GetCharacterClient(netId) is { HasAuthority: true, CharData.IsRealPlayer: false } bot) bot.Actor.SkillUp();
    }

    [ClientCall]
    void OnRpc_EneterTransferGate(uint playerNetId, Vector3 transferPos) => SkillTransferHandler.Show(playerNetId, Transform.Position, transferPos);
}
