using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Skills;

/// <summary>What a caster holds in his right hand while his skill runs. A thrown skill takes it over, and it flies.</summary>
public sealed partial class SkillHandSyncComp : SkillObjectBase
{
    readonly Subscriptions listeners = new();
    bool hasModel;

    [Synced(nameof(C_Init))] public partial CreateSkillHandData m_CreateSkillHandData { get; set; }
    /// <summary>It moves by its <see cref="NetworkTransform"/>, not with a bone.</summary>
    [Synced] public partial bool m_NetTrsEnable { get; set; } = true;
    /// <summary>Who holds it; 0 once it is free.</summary>
    [Synced(nameof(_ChangeParentNetID))] public partial uint m_ParentNetID { get; set; }
    [Synced(nameof(_ChangeBonePoint))] public partial CharacterBonePartType m_ParentBoneType { get; set; } = CharacterBonePartType.None;

    /// <summary>On this side; null if it is gone.</summary>
    public static SkillHandSyncComp? Find(uint netId) =>
        (NetworkServer.IsActive ? NetworkServer.Objects : NetworkClient.Objects).Find(netId)?.Get<SkillHandSyncComp>();

    public void initSkillHandSyncComp(CreateSkillHandData data)
    {
        if (ServerOff()) return;
        Log.log("主动技能系统：初始化手上节点预制实体:::", NetId);
        m_CreateSkillHandData = data;
    }

    public void ServerAttach(uint holderId, Transform rightHand)
    {
        HangOn(rightHand);
        m_NetTrsEnable = false;
        m_ParentNetID = holderId;
        m_ParentBoneType = CharacterBonePartType.RightHand;
    }

    /// <summary>From now on the caller moves it, and ends it.</summary>
    public void ServerTakeOver()
    {
        HangOn(null);
        m_NetTrsEnable = true;
        m_ParentNetID = 0;
        m_ParentBoneType = CharacterBonePartType.None;
    }

    public void ServerRecycle()
    {
        if (!ServerOff()) NetworkServer.Destroy(SceneObject);
    }

    public override void onClientAddListener() => listeners.Add(Events.CLIENT_DESTORY_PLAYER, OnCharacterGone);

    public override void onClientStart()
    {
        LoadModel();
        FollowHolder();
    }

    public override void onClientRemoveListener() => listeners.Clear();

    void C_Init(CreateSkillHandData old, CreateSkillHandData now) => LoadModel();

    void _ChangeParentNetID(uint old, uint now) => FollowHolder();

    void _ChangeBonePoint(CharacterBonePartType old, CharacterBonePartType now) => FollowHolder();

    void LoadModel()
    {
        if (hasModel || Configs.ActiveSkill.GetValueOrDefault(m_CreateSkillHandData.m_SkillID) is not { SkillsModelRes: not "" } skill) return;
        hasModel = true;
        ClientPlayEffect(skill.SkillsModelRes, milliseconds: 0);
    }

    void FollowHolder()
    {
        if (m_ParentNetID == 0) HangOn(null);
        else if (m_ParentBoneType == CharacterBonePartType.None) return;
        else if (CharacterManager.GetCharacterClient(m_ParentNetID)?.Actor.CharBone.GetBone(m_ParentBoneType) is { } bone) HangOn(bone);
    }

    /// <summary>Its holder has left this client's sight, and must not take it along.</summary>
    void OnCharacterGone(uint netId)
    {
        if (netId == m_ParentNetID && !IsServer) HangOn(null);
    }

    void HangOn(Transform? bone)
    {
        if (Transform.Parent == bone) return;
        Transform.SetParent(bone);
        if (bone != null) Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (Get<NetworkTransform>() is { } mover) mover.Enabled = bone == null;
    }
}
