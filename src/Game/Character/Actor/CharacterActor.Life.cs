using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.Ui;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    static readonly Vector3 BodyTriggerCenter = new(0, 0.96f, 0);

    ActorLogicBase? logic;
    bool avatarHasLoadOver;
    bool createLogiHasComplete;
    bool itemModelLoadOver;
    Routine? m_CheckInRoomCor;

    /// <summary>The avatar is built, and its worn equipment has been asked for.</summary>
    public bool clientHasLoaderOver { get; private set; }

    /// <summary>Avatar, logic and the models of the carried items are all there.</summary>
    public bool ClientHasLoadOver => avatarHasLoadOver && createLogiHasComplete && itemModelLoadOver;

    public GuidanceManager? m_GuidanceManager { get; private set; }

    public GuiderType m_GuiderType { get; private set; }

    /// <summary>Nothing is built for somebody who is dead for good when the client first sees him.</summary>
    bool IsDeadAtJoin => IsInState(EStateType.Died) && !Core.StateComp.CheckCurSubState(ESubStateType.AgainstDead);

    public override void onServerDressUp()
    {
        base.onServerDressUp();
        m_Animator = AvatarRoot?.Get<Animator>();
        CharBone.Rebind(AvatarRoot, AvatarName);
        SkillBounds = default;
        if (NetworkClient.IsActive || AvatarRoot == null) return;

        if (MatchRules.IsSurvival)
        {
            AvatarRoot.SceneObject.SetLayerOfAll(ELayer.IgonreRaycast);
            AddBodyTrigger(AvatarRoot.SceneObject);
        }
        BuildHitSkeleton(AvatarRoot);
    }

    public override void onClientDreeUp()
    {
        base.onClientDreeUp();
        if (IsDeadAtJoin) return;
        ActionCenter = new ActionCenter(this);
        CreateAvatar();
    }

    public override void onClientInit()
    {
        base.onClientInit();
        if (IsDeadAtJoin) return;
        m_Animator = AvatarRoot?.Get<Animator>();
        m_WeaponsManger = new WeaponsManger(this);
        m_WeaponsManger.Init();
        audioPlayCacheCom = AudioMgr.instance?.GetAudioPlayCacheComFromPool();
        m_AudioMono = new AudioMono();
        m_AudioMono.Init(this);
        _InitFootEffect();
        m_AttachNode = Transform.Find("AttachNode");
        m_AttachNode?.LocalPosition = Vector3.UnitY * StandHeight;
        if (IsLocalPlayer || !IsRealPlayer)
        {
            AddController();
            AddTriggers();
        }
        // Whoever was away still crouches or lies there.
        if (IsLocalPlayer && IsInState(EStateType.Alive) && Server_PoseState is eActorState.Squat or eActorState.Prone) TakePose(Server_PoseState);
        inited = true;
    }

    public override void onClientAddListener()
    {
        base.onClientAddListener();
        if (IsDeadAtJoin) return;
        ActionCenter?.AddListener();
        m_AudioMono?.ClientAddEventListener();
    }

    public override void onClientAddListenerLocal()
    {
        base.onClientAddListenerLocal();
        EventCenter.register(Events.ACTIVE_QUITE_BATTLE, onActiveQuiteBattle);
    }

    public override void onClientStart()
    {
        base.onClientStart();
        if (IsDeadAtJoin) return;
        if (IsLocal)
        {
            LocalPlayerCreateController();
            if (IsLocalPlayer) GameSettings.Instance.SyncServer();
            m_CheckInRoomCor = StartRoutine(surroundings._CheckPlayerInRoomCor());
        }
        onLogicComplete();
        if (avatarIsWaiting) afterAvatarInit();
    }

    public override void onClientCreateOver()
    {
        base.onClientCreateOver();
        if (!IsLocalPlayer) return;
        OnBarrier = Core.CharDataOwner.OnBarrier;
        if (IsInState(EStateType.Died)) Died = true;
        StartGuidance();
        SceneObject.GetOrAdd<ReportPing>();
    }

    public override void onClientRemoveListener()
    {
        base.onClientRemoveListener();
        ActionCenter?.RemoveListener();
        m_AudioMono?.ClientRemoveEventListener();
    }

    public override void onClientRemoveListenerLocal()
    {
        base.onClientRemoveListenerLocal();
        EventCenter.unRegister(Events.ACTIVE_QUITE_BATTLE, onActiveQuiteBattle);
    }

    public override void onClientStop()
    {
        base.onClientStop();
        StopRoutine(m_CheckInRoomCor);
    }

    public override void onClientClear()
    {
        base.onClientClear();
        inited = false;
        RemoveLogic();
        if (IsLocalPlayer && AudioMgr.instance.IsAlive()) AudioMgr.instance.RefreshListener(null);
        audioPlayCacheCom?.Recycle();
        audioPlayCacheCom = null;
        recyleAvatarActor();
        m_WeaponsManger?.Dispose();
        avatarHasLoadOver = createLogiHasComplete = itemModelLoadOver = false;
    }

    void onAvatarLoadOver()
    {
        avatarHasLoadOver = true;
        checkLocalPlayerLoadOver();
    }

    void onLogicComplete()
    {
        createLogiHasComplete = true;
        checkLocalPlayerLoadOver();
    }

    /// <summary>The models of everything that the character carries have arrived, or are being loaded again.</summary>
    public void SetItemModelLoadOver(bool isOver)
    {
        itemModelLoadOver = isOver;
        if (ClientHasLoadOver) EventCenter.fire(Events.CLIENT_CREATE_ALL_MODEL_OVER, NetId);
    }

    /// <summary>Gives the actor the logic of its role, unless it has one.</summary>
    void AddActorLogic()
    {
        if (logic != null) return;
        logic = IsLocalPlayer ? new LocalPlayerLogic(this) : Core.CharData.isBeWatchByLocal ? new WatchedPlayerLogic(this) : new PlayerLogic(this);
        logic.OnCreate();
    }

    void RemoveLogic()
    {
        logic?.OnDestroy();
        logic = null;
    }

    /// <summary>A death that ends the battle for this character.</summary>
    public void OnSurvivalDeath()
    {
        // While the rig still listens and the gun is there, or one would look through the scope for good.
        LowerSights();
        Over = true;
        m_VelocityY = MathF.Min(m_VelocityY, 0);
        ShowDeath();
        EndGuidance();
        GiveUpControl();
        m_WeaponsManger?.Dispose();
        AnnounceLocalDeath();
        StopAllRoutines();
    }

    /// <summary>A death that a rebirth follows. The character keeps its weapons.</summary>
    public void OnAgainstDeath()
    {
        ShowDeath();
        AnnounceLocalDeath();
        if (IsLocalPlayer)
        {
            LeaveAim();
            SetRenderAlpha(1);
            SetRenderable(true);
        }
        ResetSpeed();
        GiveUpControl();
    }

    public void OnReborn()
    {
        Died = false;
        m_Animator?.SetBool(AnimHelper.isDeadHashId, false);
        SetAimIKState(true);
        ActionCenter?.AddListener();
        if (playerController.IsAlive()) AttachController(playerController);
        if (!IsLocalPlayer) return;
        // The camera may have hidden it on its way back from the sights.
        SetRenderable(true);
        EventCenter.fire(Events.HUD_CANCLE_FIRE, true);
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_REBORN);
        Core.TellPlayer(Events.HUD_REFRESH_WEAPON_INFO);
    }

    public void SurvivalActiveQuit() => Core.SyncNetComp.Cmd_ActiveDied();

    /// <summary>The server takes him off the map at once. His camera stays there until he is in the lobby.</summary>
    public void AgainstActiveQuit()
    {
        Core.GetNetComponent<CharConnectCtrlAgainst>()?.Cmd_clientQuiteBattle();
        if (!playerController.IsAlive()) return;
        playerController.CameraDetach();
        playerController.m_CamControl?.Init(null, isWatch: true);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_AudioMono?.Destroy();
        EndGuidance();
    }

    /// <summary>Runs when the avatar is built and when the start hook is through, in either order.</summary>
    void checkLocalPlayerLoadOver()
    {
        if (!avatarHasLoadOver || !createLogiHasComplete) return;
        Log.log("客户端完全创建完毕", NetId);
        AddActorLogic();
        EventCenter.targetFire(this, Events.ON_LOAD_OVER);
        Core.onClientCreateOver();
        EventCenter.fire(Events.CLIENT_CREATE_PLAYER_OVER, NetId, Core);
        if (IsLocalPlayer)
        {
            EventCenter.fire(Events.CLIENT_ON_START_GAME, false, canIsTriggerLuaBoo: true);
            EventCenter.fire(Events.LOCAL_CLIENT_CREATE_PLAYER_OVER, NetId, Core);
        }
        else attachRealPlayeCollider();
    }

    /// <summary>Other humans have no character controller here, so they get a capsule that triggers can notice.</summary>
    void attachRealPlayeCollider()
    {
        if (IsRealPlayer) AddBodyTrigger(SceneObject);
    }

    static void AddBodyTrigger(SceneObject holder)
    {
        var capsule = holder.GetOrAdd<CapsuleCollider>();
        capsule.IsTrigger = true;
        capsule.Center = BodyTriggerCenter;
        capsule.Height = STAND_CONTROLLER_HEIGHT;
    }

    void AddTriggers()
    {
        TriggerMgr = new TriggerManager();
        TriggerMgr.AttachToTargetActor(this);
        TriggerMgr.AddTrigger(new WaterTriggerHandler());
        if (!IsRealPlayer) return;
        // A splash that had to load first would have sunk with the body by then.
        PoolHelper.PreloadPrefabToPool(BATTLE_EFFECT.WATER_DROP, 1);
        TriggerMgr.AddTrigger(new WeaponTrigger());
        TriggerMgr.AddTrigger(new RollerCoasterTriggerHandler());
        TriggerMgr.AddTrigger(new CablewayTriggerHandler());
        TriggerMgr.AddTrigger(new CarriageTriggerHandler());
        TriggerMgr.AddTrigger(new FerrisWheelTriggerHandler());
        TriggerMgr.AddTrigger(new PreBattleFallingTrigger());
    }

    void StartGuidance()
    {
        if (CharacterDataManager.instance is not { } player) return;
        if (!IsRealPlayer || player.CompletedRoundCount >= CharacterDataManager.GuidedBattles || MatchRules.IsTraining || m_GuidanceManager != null) return;
        m_GuiderType = player.IsGreenHand ? GuiderType.Noob : GuiderType.HolyGod;
        m_GuidanceManager = new GuidanceManager(this);
        m_GuidanceManager.Init();
        player.IsNoobGame = true;
    }

    void EndGuidance()
    {
        m_GuidanceManager?.Dispose();
        m_GuidanceManager = null;
    }

    void ShowDeath()
    {
        Died = true;
        if (m_Animator is { } animator)
        {
            animator.SetFloat(AnimHelper.deathTypeHashId, AnimHelper.DeathTypeOf(animator));
            animator.SetBool(AnimHelper.isDeadHashId, true);
        }
        SetAimIKState(false);
    }

    void GiveUpControl()
    {
        if (playerController.IsAlive())
        {
            playerController.DetachFromActor();
            playerController.CameraDetach();
        }
        ActionCenter?.RemoveListener();
    }

    void AnnounceLocalDeath()
    {
        if (!IsLocalPlayer) return;
        EventCenter.fire(Events.HUD_CANCLE_FIRE, false);
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_DIED);
    }

    void onActiveQuiteBattle()
    {
        // A spectator has left this body behind.
        if (!IsLocalPlayer) return;
        Log.log("当本地玩家主动退出游戏");
        Context.SetArgs(HandlerEvent.ActiveQuite, this);
        Handler.Handle(HandlerEvent.ActiveQuite);
    }
}
