using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Combat;

// The fire button and the fire modes.
public sealed partial class WeaponBase
{
    public const int DryFireSound = 104;
    /// <summary>For so long a gun that is ready, or raised, lets its shot wait for a wall to pass.</summary>
    const float WallPatience = 0.5f;

    bool isHoldingFire;
    bool isReleaseShotDue;
    double releaseShotUntil;

    /// <summary>A gun that fires when the trigger is let go is aimed until that shot.</summary>
    public bool HoldsSights => isReleaseShotDue || (isHoldingFire && WeaponInHand is { CurAmmo: > 0 });

    /// <summary>The trigger is pulled, and the first shot is still to come.</summary>
    public bool HasPull => wantedFire && recordStart;

    /// <summary>He raises his gun for a shot, or the rest of a salvo is to come.</summary>
    public bool HasBegunShots => transitionFire || burstFireCount > 0;

    /// <summary>The trigger is pulled, and nothing but the gun's own pace, his somersault or his run still keeps him from the shot, or from the rest of the salvo.</summary>
    public bool AwaitsShot =>
        (HasPull || HasBegunShots) && !canHoldFire
        && WeaponInHand is { IsGun: true, CurAmmo: > 0 }
        && m_Owner is { IsLocalPlayer: true, OnBarrier: false, ChangeWeapon: false, AgentState: AgentActionFactory.AgentState.Idle };

    /// <summary>When the gun in hand is ready for its next shot.</summary>
    public double ReadyTime => WeaponInHand is { } gun ? Math.Max(gun.LastShotTime + wpData.FireRate * Parts.FireRate, gun.BoltHomeTime) : 0;

    public bool IsReady => Time.Now >= ReadyTime;

    /// <summary>It is being loaded round by round, and has one already.</summary>
    public bool IsLoadingMore => m_Owner is { AgentState: AgentActionFactory.AgentState.Reload, Core.StateComp.ReloadType: ReloadAnimType.Single } && WeaponInHand is { CurAmmo: > 0 };

    /// <summary>The player has chosen that this kind of gun aims on the press and fires on the release.</summary>
    bool canHoldFire
    {
        get
        {
            if (WeaponInHand is not { } weapon || !m_Owner.IsLocalPlayer) return false;
            var settings = GameSettings.Instance.SwitchSetting;
            return weapon.weaponType switch
            {
                WeaponType.Sniper => settings.SniperPressFire && fireMode == FireMode.plug,
                WeaponType.ShotGun => settings.ShotGunPressFire,
                _ => false,
            };
        }
    }

    public void StartFire()
    {
        if (m_Owner.IsLocalPlayer && WeaponInHand is { IsGun: true, CurAmmo: < 1 }) CombatSounds.Play(DryFireSound);
        // A press that has waited for this weapon begins in the frame in which it comes.
        NoticeWeapon();
        if (canHoldFire) isHoldingFire = true;
        else NormalStartFire();
    }

    /// <summary>From now on <see cref="StopFire"/> only ends the fire, and shoots no more.</summary>
    public void DropPress() => isHoldingFire = recordStart = false;

    /// <summary>The shot that has not left yet is not wanted any more.</summary>
    public void DropPull()
    {
        NormalStopFire();
        recordStart = transitionFire = false;
    }

    public void StopFire()
    {
        if (canHoldFire) HoldStopFire();
        else NormalStopFire();
        transitionFireOver = false;
    }

    void NormalStartFire()
    {
        if (wantedFire) return;
        wantedFire = true;
        recordStart = true;
    }

    void NormalStopFire()
    {
        curFireCount = 0;
        wantedFire = false;
    }

    void HoldStopFire()
    {
        wantedFire = isReleaseShotDue = isHoldingFire && CanFireSoon();
        releaseShotUntil = Math.Max(Time.Now, ReadyTime) + WallPatience;
        isHoldingFire = false;
    }

    void DropReleaseShot()
    {
        if (isReleaseShotDue) NormalStopFire();
        isReleaseShotDue = false;
    }

    /// <summary>A press that has fired in the last mode fires no more in this one.</summary>
    public void SwitchFireMode(FireMode target)
    {
        wpData.Mode = target;
        burstFireCount = 0;
        if (!recordStart) NormalStopFire();
    }
}
