using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Tools;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>
/// The control rig: cameras and first-person weapon, hung on a character. For the local player it turns the HUD's
/// events into moving, looking, aiming and firing. Bots that run here have one too, and so has a spectator.
/// </summary>
public sealed partial class CharaController : Controller
{
    /// <summary>The weapons manager sets it: the bolt is to be worked once the trigger is let go or the aim ends.</summary>
    public bool NeedManualReload;
    /// <summary>Walking and looking are inverted.</summary>
    public bool isBaffleControl;
    public bool isBaffleFire;
    public bool isBaffleActing;
    public bool hasBaffleAct;
    public eBaffleAct baffleAct;

    /// <summary>These end when the rig lets go of its actor.</summary>
    readonly Subscriptions actorListeners = new();
    /// <summary>These last as long as the rig: it may hear of them between a death and a rebirth.</summary>
    readonly Subscriptions rigListeners = new();
    readonly Subscriptions viewSwitchListeners = new();
    IActorBehaviour? autoTestBhv;
    /// <summary>He has won, and only dances.</summary>
    VictoryShow? victory;
    Vector3 lastPos;

    public Transform? m_CamNode { get; private set; }

    /// <summary>Draws the aimed weapon over the world.</summary>
    public Camera? m_WeaponCam { get; private set; }

    /// <summary>The player's camera.</summary>
    public Camera? m_FpCamera { get; private set; }

    /// <summary>Holds the aimed weapon.</summary>
    public Transform? m_WpNode { get; private set; }

    public CameraController? m_CamControl { get; private set; }

    public Scope? m_Scope { get; private set; }

    /// <summary>The fire loop.</summary>
    public WeaponBase? m_Weapon { get; private set; }

    Transform? m_BodyTrs => Agent?.CharBone.GetBone(CharacterBonePartType.Spine1);

    public Transform? m_FootTrs => Agent?.CharBone.GetBone(CharacterBonePartType.Footsteps) ?? m_BodyTrs;

    bool IsWatch { get; set; }

    public bool IsFireDown { get; private set; }

    public IProxy? Proxy { get; private set; }

    /// <summary>The battle is won, and he celebrates.</summary>
    public bool HasWon => victory != null;

    public AgentProxy? AgentProxy => Proxy as AgentProxy;

    public Transform? CameraNode => m_CamNode;

    /// <summary>How far the view points up, in degrees; negative downward.</summary>
    public float CameraAngle => m_CamNode == null ? 0 : Maths.DeltaAngle(m_CamNode.LocalEuler.X, 0);

    bool DrivesLocalHuman => Agent is { IsLocalPlayer: true, IsRealPlayer: true };

    public WeaponBase? GetWeaponLogic() => m_Weapon;

    /// <summary>Finds the rig's parts. It may be called again.</summary>
    public void Init(bool isWatch)
    {
        IsWatch = isWatch;
        m_CamNode = Transform.Find("freeViewNode/camNode");
        m_CamControl = m_CamNode?.SceneObject.GetOrAdd<CameraController>();
        m_WeaponCam = m_CamNode?.Find("WpCamera")?.Get<Camera>();
        m_WeaponCam.SafeSetActive(false);
        m_FpCamera = m_CamNode?.Find("FpCamera")?.Get<Camera>();
        m_FpCamera?.FieldOfView = defaultFOV;
        if (isWatch) m_Scope = m_CamNode?.SceneObject.GetOrAdd<Scope>();
        m_WpNode = m_CamNode?.Find("WpNode");
        m_Weapon = m_WpNode?.SceneObject.GetOrAdd<WeaponBase>();
        if (rigListeners.IsEmpty) rigListeners.Add(Events.SET_SCOPE_ACTIVE, OnScopeStateChanged);
    }

    /// <summary>Takes control of a character that this client simulates.</summary>
    public void AttachToTargetActor(CharacterActor? actor)
    {
        if (actor == null) return;
        if (actor.IsLocal)
        {
            m_Weapon?.Init(actor);
            m_CamControl?.Init(actor, isWatch: false);
        }
        AttachToActor(actor);
        if (!DrivesLocalHuman) return;
        EventCenter.fire(Events.HUD_SET_ACTOR, actor);
        EventCenter.fire(Events.UpdateAimState, false);
        actor.SetIsAim(false);
        EventRegister();
        PlayerGazeManager.m_CamControl = m_CamControl;
        ListenFrom(actor);
    }

    public override void AttachToActor(CharacterActor actor)
    {
        RemoveActorListeners();
        base.AttachToActor(actor);
        m_CamControl?.ResetPos();
        if (actor is { IsLocal: true, m_WeaponsManger: { } weapons })
        {
            Proxy = new AgentProxy(this, actor, weapons);
            Proxy.AddListener();
            if (ClientConst.isAutoRun && !actor.IsLocalAI) autoTestBhv = new AutoTestBehaviour();
        }

        actorListeners.Add(actor, Events.ACTION_START_FIRE, startFire);
        actorListeners.Add(actor, Events.ACTION_STOP_FIRE, stopFire);
        actorListeners.Add(Events.CLIENT_END_BATTLE, DropPress);
        actorListeners.Add(Events.MSG_CYCLONE_JUMP_SKILL, OnCycloneHandler);
        if (DrivesLocalHuman) ListenToPlayer();
        else HideCameras();
    }

    /// <summary>The rig stays where it hangs until <see cref="CameraDetach"/>.</summary>
    public override void DetachFromActor()
    {
        if (Agent == null) return;
        m_Weapon?.DropPress();
        stopFire();
        RemoveActorListeners();
        curAttachedActor = null;
    }

    public void CameraDetach() => Transform.SetParent(null);

    /// <summary>Lets the camera choose its kind of recoil for the weapon in hand.</summary>
    public void SetAutoRecoil() => m_CamControl?.SetAutoRecover();

    /// <summary>From where he looks, and which way. What is behind a player, between him and his camera, is none of it.</summary>
    public (Vector3 Place, Vector3 Way) Sight =>
        Agent is { IsLocalPlayer: true } && m_FpCamera is { } camera ? (camera.SightStart, camera.Transform.Forward) : m_CamNode is { } node ? (node.Position, node.Forward) : (Transform.Position, Transform.Forward);

    /// <summary>The local player shoots to where his camera looks, from his own side on: what is behind him stops no shot.</summary>
    public void ComputerShootDirection()
    {
        if (Agent is not { IsLocalPlayer: true } || m_Weapon == null || m_FpCamera == null) return;
        m_Weapon.FirePosition = m_FpCamera.SightStart;
        m_Weapon.FireRotation = m_FpCamera.Transform.Rotation;
    }

    protected override void OnFrame()
    {
        FollowMove();
        FollowAim();
        UpdateParabolic();
    }

    protected override void OnFixedStep()
    {
        if (ClientConst.isAutoRun && Agent.IsAlive()) autoTestBhv?.update(this, Agent);
    }

    protected override void OnDestroyed()
    {
        if (DrivesLocalHuman) ListenFrom(null);
        RemoveActorListeners();
        rigListeners.Clear();
        viewSwitchListeners.Clear();
        curAttachedActor = null;
    }

    static void ListenFrom(CharacterActor? actor)
    {
        if (AudioMgr.instance.IsAlive()) AudioMgr.instance.RefreshListener(actor?.Transform);
    }

    /// <summary>Tells when he has moved.</summary>
    void UpdateParabolic()
    {
        if (!Agent.IsAlive() || Maths.Approximately(Agent.Transform.Position, lastPos)) return;
        lastPos = Agent.Transform.Position;
        EventCenter.fire(Events.CLIENT_PLAYER_MOVE);
    }

    void ListenToPlayer()
    {
        m_Scope = m_CamNode?.SceneObject.GetOrAdd<Scope>();
        m_WeaponCam.SafeSetActive(false);
        actorListeners.Add(Events.MSG_ACTION_NORMAL_ATTACK, OnAttackHandler);
        actorListeners.Add(Events.JumpAction, OnJumpHandler);
        actorListeners.Add(Events.ProneAction, OnProneHandler);
        actorListeners.Add(Events.SquatAction, OnSquatHandler);
        actorListeners.Add(Events.AimBtnClick, OnAimHandler);
        actorListeners.Add(Events.AUTO_AIM, onAutoAiming);
        actorListeners.Add(Events.CLIENT_VICTORY, Celebrate);
        if (m_Weapon is { } weapon)
        {
            actorListeners.Add(() => weapon.onApplyRecoil += OnApplyRecoil, () => weapon.onApplyRecoil -= OnApplyRecoil);
            actorListeners.Add(() => weapon.evtOnFire += OnAmmoFire, () => weapon.evtOnFire -= OnAmmoFire);
        }

        if (!viewSwitchListeners.IsEmpty) return;
        viewSwitchListeners.Add(Events.SWITCH_CTRL_VIEW, isFree => IsFreeView = isFree);
        viewSwitchListeners.Add(Events.SWITCH_FREEZE_VIEW, isFrozen => IsFreezeView = isFrozen);
        viewSwitchListeners.Add(Events.SWITCH_JOYSTICK_CTRL, OnJoystickClose);
    }

    /// <summary>A bot's rig draws nothing, and a spectator who looks for the player's must not find it.</summary>
    void HideCameras()
    {
        m_WeaponCam.SafeSetActive(false);
        m_FpCamera.SafeSetActive(false);
        SceneObject.Tag = ETag.Untagged;
    }

    void RemoveActorListeners()
    {
        actorListeners.Clear();
        Proxy?.RemoveListener();
        Proxy = null;
    }

    /// <summary>Ends a press of the fire button without what its release would do.</summary>
    public void DropPress()
    {
        m_Weapon?.DropPress();
        if (Agent is { } actor) EventCenter.targetFire(actor, Events.ACTION_STOP_FIRE);
    }

    void startFire()
    {
        m_Weapon?.StartFire();
        IsFireDown = true;
    }

    void stopFire()
    {
        m_Weapon?.StopFire();
        if (!IsFireDown) return;
        IsFireDown = false;
        OnPlugHandler();
    }

    void OnPlugHandler()
    {
        if (!NeedManualReload) return;
        NeedManualReload = false;
        Agent?.m_WeaponsManger?.ValidSniperShoot();
    }

    void Celebrate()
    {
        if (Agent is { Died: false } actor && m_CamControl is { } camera && victory == null) (victory = SceneObject.Add<VictoryShow>()).Begin(actor, camera);
    }

    void OnAttackHandler(int meleeId) => m_Weapon?.Attack(meleeId);

    void OnAmmoFire()
    {
        m_CamControl?.AddFireCount();
        Agent?.OnAmmoFire();
    }

    void OnApplyRecoil(float yaw, float pitch, float vibrate) => m_CamControl?.RecoilSet(yaw, pitch, vibrate);

    void OnCycloneHandler(uint netId)
    {
        if (Agent?.NetId == netId) Agent.SkillUp();
    }
}
