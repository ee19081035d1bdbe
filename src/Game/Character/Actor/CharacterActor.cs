using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.View;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

/// <summary>
/// A character's body, on every peer. The client that controls it (see <see cref="IsLocal"/>) simulates its movement and
/// writes its animator; everybody else shows what the network brings. The server keeps its hit boxes.
/// </summary>
public sealed partial class CharacterActor : CharacterNetCompoentBase, IAimed
{
    public delegate void HitDelegate(Vector3 source);

    public delegate void onActorAction();

    /// <summary>The action that the character is busy with. It gates the input.</summary>
    public AgentState AgentState;
    public TrapState TrapState;
    public bool IsAim;
    /// <summary>The gun in hand points into a wall right ahead.</summary>
    public bool OnBarrier;

    readonly Surroundings surroundings;

    /// <summary>The client side has been set up.</summary>
    bool inited;

    public CharacterActor() => surroundings = new Surroundings(this);

    /// <summary>The character was hit from this place.</summary>
    public event HitDelegate? onHit;

    /// <summary>With every step of walking input.</summary>
    public event onActorAction? OnMoved;

    public event onActorAction? OnJumpStart;

    /// <summary>This client simulates the character: it is the local player, or a bot that runs here.</summary>
    public bool IsLocal => IsLocalPlayer || HasAuthority;

    /// <summary>A human, not a bot.</summary>
    public bool IsRealPlayer => Core.CharData.IsRealPlayer;

    /// <summary>A bot that this client simulates. Setting it gives the bot a control rig; clearing it leaves the rig.</summary>
    public bool IsLocalAI
    {
        get;
        set
        {
            field = value;
            if (!value) return;
            LocalPlayerCreateController();
            ikDirection = Transform.Forward;
        }
    }

    /// <summary>Out of the battle for good.</summary>
    public bool Over { get; set; }

    public bool Died { get; set; }

    public uint NetID => NetId;

    public uint playerNetID => NetId;

    /// <summary>The downed teammate who is near enough to be helped up; 0 for none.</summary>
    public uint RescueUId { get; set; }

    public Transform AutoAimAnchor => Transform;

    public float height => CurrentHeight;

    /// <summary>Null on a dedicated server, and for somebody who was dead when this client first saw him.</summary>
    public WeaponsManger? m_WeaponsManger { get; private set; }

    /// <summary>A weapon is being put away or taken out.</summary>
    public bool ChangeWeapon => m_WeaponsManger?.IsSwitching == true;

    /// <inheritdoc cref="m_WeaponsManger"/>
    public ActionCenter? ActionCenter { get; private set; }

    /// <summary>Only the local player and bots have one.</summary>
    TriggerManager? TriggerMgr { get; set; }

    /// <summary>The sounds that end with this character.</summary>
    public AudioPlayCacheCom? audioPlayCacheCom { get; private set; }

    public AudioMono? m_AudioMono { get; private set; }

    /// <summary>The track on which this client hears the character.</summary>
    public StateTrackType SoundTrack =>
        IsLocalPlayer ? StateTrackType.SELF : Core.CharData.IsInRoomBoo ? StateTrackType.OTHER : StateTrackType.OUT_OTHER;

    /// <summary>Plays a sound that goes with the character, or with one of its bones. Returns the play id, 0 for none.</summary>
    public int PlaySound(int soundId, string clip = "", Transform? at = null) =>
        audioPlayCacheCom?.PlayAudio(soundId, SoundTrack, clip, at ?? Transform) ?? 0;

    public void OnHit(Vector3 source) => onHit?.Invoke(source);

    /// <summary>A bullet of his passes the other so near that it is meant for him, from whatever height.</summary>
    public bool FacesNearly(CharacterActor other)
    {
        const float PastMetres = 2;
        var toOther = (other.Transform.Position - Transform.Position) with { Y = 0 };
        return Vector3.Dot(Transform.Forward, toOther) > 0 && Vector3.Cross(Transform.Forward, toOther).Length() < PastMetres;
    }

    public void OnAmmoFire()
    {
        Core.TellPlayer(Events.HUD_REFRESH_WEAPON_INFO);
    }

    /// <summary>Puts the character somewhere at once.</summary>
    public void ServerSetPoint(Vector3 position, Vector3 euler)
    {
        if (!ServerOff()) SetPoint(position, euler);
    }

    void UpdateActorLogic() => logic?.OnUpdate();

    void updateTriggers() => TriggerMgr?.Update();

    public void projectleObjectTrackUpdate()
    {
        if (AgentState == AgentState.Hold) m_WeaponsManger?.ShowTrack();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        var settings = GameSettings.Instance.BattleSetting;
        StandHeight = settings.Camera_StandHeight;
        SquatHeight = settings.Camera_SquatHeight;
        ProneHeight = settings.Camera_ProneHeight;
        jumps = JumpConfig.Read();
    }

    protected override void OnFrame()
    {
        UpdateActorLogic();
        UpdateLogic();
        TurnModel();
        if (!IsServer) return;
        UpdateBounds();
        WatchLine();
    }

    protected override void OnFixedStep()
    {
        if (!IsClient || !inited || !IsLocal || Over) return;
        projectleObjectTrackUpdate();
        checkGroundNormal();
    }

    void UpdateLogic()
    {
        if (!inited) return;
        AdvancePoseChange();
        if (IsLocal && !Over) Simulate();
        else if (IsLocal) FallDead();
        m_AudioMono?.Update();
        uploadCameraParsUpdate();
    }

    void Simulate()
    {
        updateTriggers();
        LeaveGround();
        calculateMotionParam();
        updateAnimatorParam();
        keepVertical();
        if (AgentState == AgentState.Burst) doBurst();
        else
        {
            // What a blast or a fall has left of a rush must not become the next one.
            rush = null;
            if (AgentState != AgentState.Repelled) MoveFreely();
        }
        applyForceMotion();
        surroundings.Update();
        UpdateIK();
    }

    void MoveFreely()
    {
        doJumping();
        doFalling();
        doSkillUp();
        applyMotion();
    }

    bool IsInState(EStateType state) => Core.StateComp.CheckCurState(state);

    [ClientCall]
    void OnRpcSetPoint(Vector3 position, Vector3 euler)
    {
        if (!HasAuthority) return;
        SetPoint(position, euler);
        EventCenter.targetFire(this, Events.ON_CLIENT_INVINCIBLE);
    }

    [TargetCall]
    void OnTargetSetPoint(Vector3 position, Vector3 euler) => SetPoint(position, euler);

    void SetPoint(Vector3 position, Vector3 euler) => Transform.SetPositionAndRotation(position, Maths.Euler(euler));
}
