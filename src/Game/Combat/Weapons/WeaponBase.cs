using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Combat;

/// <summary>
/// The fire loop of a character that this client steers. It decides when the weapon in hand fires, and sends each pellet
/// to the server, which casts the rays.
/// </summary>
public sealed partial class WeaponBase : CompBase
{
    /// <summary>A sprinter or crawler needs this long to bring the gun up.</summary>
    const float TransitionSeconds = 0.25f;
    const float SprintPauseSeconds = 0.8f;
    /// <summary>Metres a second, above which a character counts as moving.</summary>
    const float MovingSpeed = 0.1f;

    /// <summary>Where pellets start, and where they are aimed: on the line of sight, beside him, for a player; the muzzle for a bot.</summary>
    public Vector3 FirePosition;
    public Quaternion FireRotation = Quaternion.Identity;

    readonly WeaponData wpData = new();

    CharacterActor m_Owner = null!;
    WeaponController? tempWeapon;
    double startFireTime = double.NegativeInfinity;
    bool recordStart;
    int curFireCount;

    // What is still to come. These are times, not routines, so that one call can drop them all.
    int burstFireCount;
    double nextBurstShotTime;
    bool transitionFire;
    bool transitionFireOver;
    double transitionEndTime;
    double shootOverTime = double.PositiveInfinity;

    /// <summary>After every shot of a gun.</summary>
    public event Action? evtOnFire;

    /// <summary>After the start of every melee attack.</summary>
    public event Action? evtOnAttack;

    /// <summary>The kick of a shot: yaw, pitch and roll in degrees.</summary>
    public event Action<float, float, float>? onApplyRecoil;

    /// <summary>The trigger is held, or a single shot waits.</summary>
    bool wantedFire { get; set; }

    /// <summary>The press has shots to come, other than those of a salvo that has begun.</summary>
    public bool IsTriggerHeld => isHoldingFire || (wantedFire && (recordStart || fireMode == FireMode.auto));

    WeaponState curState { get; set; }

    public FireMode fireMode => wpData.Mode;

    public WeaponData WeaponData => wpData;

    /// <summary>The gun is firing in this frame, or waits only for its next shot. A player's camera follows it.</summary>
    public bool FireState
    {
        get;
        set
        {
            field = value;
            if (!m_Owner.IsAlive() || !m_Owner.IsRealPlayer) return;
            OwnerCamera?.SetAutoFireOver(!value, wpData.Gun.RecoilRecoveryRateX, wpData.Gun.RecoilRecoveryRateY, wpData.Gun.RecoilRecoverySpeed);
        }
    }

    WeaponController? WeaponInHand => m_Owner.IsAlive() ? m_Owner.m_WeaponsManger?.GetActiveWeapon() : null;

    ItemParts Parts => m_Owner.m_WeaponsManger!.m_ItemParts;

    CameraController? OwnerCamera => m_Owner.playerController.IsAlive() ? m_Owner.playerController.m_CamControl : null;

    bool IsOwnerOut => m_Owner.Over || m_Owner.PoseState == eActorState.Weak || m_Owner.Core.StateComp.CurStateType == EStateType.Died;

    public void Init(CharacterActor owner)
    {
        m_Owner = owner;
        wantedFire = false;
        Reset();
    }

    /// <summary>Takes the numbers of another weapon or grenade.</summary>
    public void SetWeaponData(int configId)
    {
        wpData.SetWeaponId(configId);
        Reset();
        if (m_Owner.IsAlive()) EventCenter.targetFire(m_Owner, Events.ON_SET_WEAPON);
    }

    /// <summary>Ends the spray, and drops every shot that was still to come.</summary>
    public void Reset()
    {
        shotFire = 0;
        curFireCount = 0;
        curState = WeaponState.idle;
        burstFireCount = 0;
        transitionFire = false;
        shootOverTime = double.PositiveInfinity;
        isHoldingFire = false;
        DropReleaseShot();
    }

    public bool CanFire() => CanFireSoon() && !m_Owner.OnBarrier && !transitionFire && !m_Owner.isSuperJumping;

    /// <summary>At the latest when his somersault is over and no wall is before the muzzle.</summary>
    bool CanFireSoon() => WeaponInHand is { CurAmmo: > 0 } && AgentActionFactory.CanFire(m_Owner.AgentState);

    public bool CanSprint() => !FireState && curState == WeaponState.idle && Time.Now - startFireTime > SprintPauseSeconds;

    /// <summary>What the weapon in hand leaves of its bearer's speed.</summary>
    public float GetRate(bool isRun) => isRun ? wpData.runSpeedRate : wpData.walkSpeedRate;

    /// <summary>Starts a swing, unless his hands are busy or he lies.</summary>
    public void Attack(int meleeId)
    {
        if (!m_Owner.IsAlive() || m_Owner.AgentState != AgentActionFactory.AgentState.Idle || m_Owner.PoseState == eActorState.Prone) return;
        m_Owner.AgentState = AgentActionFactory.AgentState.Attack;
        var swing = (AgentActionAttack)AgentActionFactory.GetAction(AgentActionFactory.AgentActionType.Attack)!;
        swing.SetId(meleeId);
        swing.Excute(m_Owner);
        evtOnAttack?.Invoke();
    }

    /// <summary>Swings while the trigger is held.</summary>
    void handleAttack(int meleeId)
    {
        if (wantedFire) Attack(meleeId);
    }

    /// <summary>After the camera has turned, so that a shot goes where this very frame shows it.</summary>
    protected override void OnLateFrame()
    {
        if (!m_Owner.IsAlive()) return;
        if (IsOwnerOut || m_Owner.PoseState == eActorState.Swimming)
        {
            wantedFire = false;
            Reset();
            return;
        }

        NoticeWeapon();
        if (tempWeapon is not { IsGun: true })
        {
            handleAttack(tempWeapon?.ConfigId ?? Const.RiotId);
            return;
        }

        // He heals himself, or the like, is thrown about or reaches for another gun: the bolt is for afterwards, if he still has this one.
        if (Time.Now >= shootOverTime && m_Owner is { ChangeWeapon: false, AgentState: not AgentActionFactory.AgentState.Repelled } && !AgentActionFactory.EndsWithFire(m_Owner.AgentState)) FinishShot(tempWeapon);
        CaculateMotionAcc();
        handleFire(tempWeapon);
    }

    protected override void ForgetListeners()
    {
        evtOnFire = null;
        evtOnAttack = null;
        onApplyRecoil = null;
    }

    /// <summary>What was still to come from the last one is dropped.</summary>
    void NoticeWeapon()
    {
        if (tempWeapon == WeaponInHand) return;
        Reset();
        FireState = false;
        tempWeapon = WeaponInHand;
    }

    void handleFire(WeaponController gun)
    {
        // He works the bolt or reloads first, and would no longer expect it after that.
        var reloads = m_Owner.AgentState == AgentActionFactory.AgentState.Reload;
        if (!CanFireSoon() || reloads || (m_Owner.OnBarrier && Time.Now >= releaseShotUntil)) DropReleaseShot();
        if (reloads)
        {
            transitionFire = false;
            burstFireCount = 0;
        }
        if (transitionFire && Time.Now >= transitionEndTime)
        {
            // A wall has come before the muzzle since then.
            if (!m_Owner.OnBarrier) TransitionFire();
            else if (Time.Now >= transitionEndTime + WallPatience) transitionFire = false;
            return;
        }

        var wasFiring = FireState;
        FireState = burstFireCount > 0 || (wantedFire && CanFire());
        if (!FireState)
        {
            stopFireFrame();
            curState = WeaponState.idle;
        }
        else if (burstFireCount > 0)
        {
            if (Time.Now >= nextBurstShotTime) FireBurstShot();
        }
        else if (ReadyTime is var due && Time.Now >= due)
        {
            // A shot falls due between two frames. Counting on from that moment keeps the rate at any frame rate.
            fireFrame(shotTime: wasFiring ? Math.Max(due, Time.Now - Time.Delta) : Time.Now);
        }
    }

    void fireFrame(double shotTime)
    {
        curState = WeaponState.firing;
        if (recordStart) startFireTime = Time.Now;
        recordStart = false;

        var isCrawling = m_Owner.PoseState == eActorState.Prone && m_Owner.MoveSpeed > MovingSpeed;
        var isRunning = m_Owner.Running && m_Owner.PoseState != eActorState.Prone;
        var mustRaiseGun = !m_Owner.IsAim && !transitionFireOver && (isRunning || isCrawling);
        if (!mustRaiseGun)
        {
            Fire(shotTime);
            return;
        }
        transitionFire = true;
        transitionEndTime = Time.Now + TransitionSeconds;
        if (!isRunning) m_Owner.ResetSpeed();
    }

    void TransitionFire()
    {
        transitionFire = false;
        transitionFireOver = wantedFire;
        Fire(Time.Now);
    }

    void Fire(double shotTime)
    {
        if (fireMode != FireMode.burst)
        {
            OnFireHandler(shotTime);
            return;
        }
        burstFireCount = Math.Max(1, wpData.Gun.FireCount);
        nextBurstShotTime = shotTime;
        FireBurstShot();
    }

    void FireBurstShot()
    {
        var shotTime = nextBurstShotTime;
        nextBurstShotTime += wpData.FireInterval;
        OnFireHandler(shotTime);
    }
}
