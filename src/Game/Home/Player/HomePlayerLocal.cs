using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.View;

namespace Tavrin.Home;

/// <summary>The player's figure in the home land. It hears the same events as a battle's character, from <see cref="HomeLandMainView"/>.</summary>
public sealed partial class HomePlayerLocal : Component
{
    const float FallOutHeight = -10;
    const float GroundSearchMetres = 100;
    /// <summary>What the scripts are told in place of a slot or a suite.</summary>
    const int Nothing = -1;

    /// <summary>Metres from the feet to the head, which the camera follows.</summary>
    public float CurrentHeight = 1.8f;
    /// <summary>A slot is offered for building within so many metres.</summary>
    public float quickBtnCheckDis = 5;

    readonly Subscriptions listeners = new();
    Transform avatarRoot = null!, m_AttachNode = null!;
    Animator? animator;
    CharacterController? charController;
    AudioPlayCacheCom? audioPlayCacheCom;
    Action? dressOverCallBack;
    Transform? bornPoint;

    public Camera? fpCamera { get; private set; }
    public Transform cameraNode { get; private set; } = null!;
    public HomeCameraController cameraCtrl { get; private set; } = null!;
    public AvatarChar? avatar { get; private set; }
    /// <summary>An emote is playing. His animator blends out of it by itself as soon as he moves.</summary>
    public bool inMotionAnim { get; private set; }

    /// <param name="idArr">Rows of <c>Avatar</c>.</param>
    public void DressUpPlayerr(int[] idArr, Action? overCallBack)
    {
        dressOverCallBack = overCallBack;
        if (avatar != null) avatar.CoverAllParts(idArr, OnDressed);
        else avatar = AvatarManager.instance.CreateAvatarByAvatarRoot(avatarRoot.SceneObject, idArr, ELayer.IgonreRaycast, OnDressed, underBattle: false);
    }

    /// <param name="bornPoint">He also returns to it when he falls out of the world. Null is the world's origin.</param>
    public void ResetPlayer(Transform? bornPoint)
    {
        this.bornPoint = bornPoint;
        Transform.SetPositionAndRotation(bornPoint?.Position ?? Vector3.Zero, bornPoint?.Rotation ?? Quaternion.Identity);
    }

    /// <summary>Puts him on the floor below a point, facing a node. Without a floor there he stays.</summary>
    public void SetPlayerLocation(Vector3 pos, Transform node)
    {
        if (!Physics.Raycast(pos, -Vector3.UnitY, out var floor, GroundSearchMetres, LayerHelper.GetDefaultMask())) return;
        Transform.SetPositionAndRotation(floor.Point, Maths.LookRotation((node.Position - floor.Point) with { Y = 0 }));
    }

    public void EnablePlayer()
    {
        AudioMgr.instance?.RefreshListener(Transform);
        SceneObject.Active = true;
    }

    public void DisablePlayer()
    {
        AudioMgr.instance?.RefreshLobbyListener();
        SceneObject.Active = false;
    }

    public void CallDestroy()
    {
        AvatarManager.instance.ClearAvatar(avatar);
        avatar = null;
    }

    public void SetPlayerRenderEnable(bool isShown) => avatar?.SetRenderEnable(isShown, isForce: false);

    public void SetPlayerRenderAlpha(float alpha) => avatar?.SetRenderAlpha(alpha);

    public Vector3 GetCameraFolloPoint() => m_AttachNode.Position;

    public void Turnaround(float angleY) => Transform.Rotate(Vector3.UnitY, angleY);

    /// <summary>In build mode, tells the scripts of the nearest slot, if it is in reach and in sight.</summary>
    public void updateOnMove()
    {
        if (HomeLandManager.instance is not { HomeType: EHomeLandType.BuildMode, homeDesign: { } design }) return;
        var slot = FindSlotInReach(design);
        var suite = slot == null ? null : design.GetIndexSuite(slot.SlotsId);
        EventCenter.fire(Events.HOMELAND_UPDATE_QUICK_BUILD,
            slot?.SlotsId ?? Nothing, suite?.suiteType ?? EHomeLandQuickType.build, suite?.suiteID ?? Nothing, canIsTriggerLuaBoo: true);
    }

    /// <summary>Stops his sounds for good.</summary>
    void clearAudio()
    {
        audioPlayCacheCom?.Recycle();
        audioPlayCacheCom = null;
    }

    protected override void OnCreated()
    {
        jump = HomeJumpConfig.Read();
        avatarRoot = Transform.Find("avatarRoot")!;
        animator = avatarRoot.Get<Animator>();
        charController = Get<CharacterController>();
        m_AttachNode = Transform.Find("AttachNode")!;
        cameraNode = m_AttachNode.Find("freeViewNode/camNode")!;
        fpCamera = cameraNode.Find("FpCamera")?.Get<Camera>();
        cameraCtrl = cameraNode.Get<HomeCameraController>()!;
        cameraCtrl.InjectPlayer(this);

        listeners.Add(Events.HUD_CONTROL_JOYSTICK_MOVE, (delta, _) => Walk(delta));
        listeners.Add(Events.HUD_CONTROL_JOYSTICK_UP, _ => StopWalking());
        listeners.Add(Events.JumpAction, Jump);
        listeners.Add(Events.MSG_MOTION_SHOW, PlayMotion);
        AudioMgr.instance?.RefreshListener(Transform);
        audioPlayCacheCom = AudioMgr.instance?.GetAudioPlayCacheComFromPool();
    }

    protected override void OnDisabled() => StopWalking();

    protected override void OnDestroyed()
    {
        clearAudio();
        listeners.Clear();
    }

    protected override void OnFrame()
    {
        ReadGround();
        var rise = IsJump ? RiseInJump() : IsFalling ? Accelerate(jump.jumpDownPower) : 0;
        Move(rise);
        Animate();
        if (bornPoint.IsAlive() && Transform.Position.Y <= FallOutHeight) ResetPlayer(bornPoint);
        updateAudio();
    }

    void OnDressed() => dressOverCallBack?.Invoke();

    SuiteNodeData? FindSlotInReach(HomeDesign design)
    {
        SuiteNodeData? nearest = null;
        var nearestMetres = quickBtnCheckDis;
        foreach (var slot in design.nodeTrDict.Values)
        {
            var metres = Vector3.Distance(Transform.Position, slot.nodeTr.Position);
            if (metres >= nearestMetres) continue;
            nearest = slot;
            nearestMetres = metres;
        }
        return nearest != null && HomeWalkRules.IsInSight(Transform.Position, nearest.nodeTr.Position) ? nearest : null;
    }

    void Animate()
    {
        if (animator == null) return;
        animator.SetBool(AnimHelper.superJumpHashId, isSuperJump);
        animator.SetBool(AnimHelper.isGroundHashId, IsGround);
        animator.SetBool(AnimHelper.isJumpAnimHashId, IsJump);
        animator.SetFloat(AnimHelper.speedAnimHashId, MoveFlag);
        animator.SetFloat(AnimHelper.moveXAnimHashId, moveX);
        animator.SetFloat(AnimHelper.moveZAnimHashId, moveZ);
    }

    void PlayMotion(int motionId)
    {
        if (avatar == null) return;
        inMotionAnim = true;
        avatar.Play(motionId, () => inMotionAnim = false, canIsUI: false, isLoop: false);
    }
}
