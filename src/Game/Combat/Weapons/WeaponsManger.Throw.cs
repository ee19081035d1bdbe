using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

// The grenade in hand, and its throw.
public sealed partial class WeaponsManger
{
    const int FuseText = 502;
    internal const float ThrowChargeType = 1;
    const string WindUpState = "Charge";
    const float FollowSeconds = 1;
    /// <summary>Nobody answers sooner to what he sees.</summary>
    const float ReactionSeconds = 0.15f;

    /// <summary>The label of the fuse on the HUD, which shows it while he holds the grenade, and by which it is taken away.</summary>
    ActionLabel fuseLabel;
    bool throwStageReady;
    /// <summary>The player let go before the grenade was ready.</summary>
    bool throwFire;
    Routine? throwReadyCor;
    /// <summary>He has thrown the last of its kind, and by then at the latest he reaches for what follows it.</summary>
    double followsBy;
    /// <summary>When he sees at the latest that another grenade has followed the last one of its kind.</summary>
    double followerSeenAt;

    /// <summary>Another grenade has followed the last one of its kind by itself, and he can't have seen it yet.</summary>
    public bool HasUnseenFollower => Time.Now < followerSeenAt;

    public GrenadeController? ActiveGrenade { get; private set; }

    /// <summary>The preview of the throw; only the local player has one.</summary>
    public GrenadeTrack? curGrenade { get; private set; }

    /// <summary>He has let go, and the grenade has not left his hand yet, or what follows the last one is not there.</summary>
    public bool IsThrowing => (IsHoldingThrow && throwFire) || Time.Now < followsBy;

    /// <summary>The grenade that is about to leave his hand is not the last of its kind.</summary>
    public bool HasNextGrenade => ActiveGrenade is { } grenade && m_Actor.Core.CharDataOwner.GetBagData(grenade.NetId) is { Count: > 1 };

    bool IsHoldingThrow => m_Actor.AgentState == AgentActionFactory.AgentState.Hold;

    public void EquipGrenade_Res(GrenadeController grenade)
    {
        ActiveGrenade = grenade;
        followerSeenAt = Time.Now < followsBy ? Time.Now + ReactionSeconds : 0;
        followsBy = 0;
        if (m_Actor.IsLocalPlayer)
        {
            PrepareTrack();
            Rig?.GetWeaponLogic()?.SetWeaponData(grenade.ConfigId);
        }
        grenade.Equip(WeaponRoot);
        OnHandsChanged();
        AnnounceGrenade(inHand: true);
    }

    /// <summary>Whoever has asked for the next grenade before he could see that it comes by itself has it.</summary>
    public bool HasAnswered(double wishTime)
    {
        if (wishTime >= followerSeenAt) return false;
        followerSeenAt = 0;
        return true;
    }

    public void UnEquipGrenade_Res()
    {
        if (IsHoldingThrow) StopThrowGrenade();
        ActiveGrenade = null;
        followerSeenAt = 0;
        OnHandsChanged();
        AnnounceGrenade(inHand: false);
    }

    /// <summary>Pulls the pin: the fuse burns from now on.</summary>
    public void EnterGrenade()
    {
        if (IsHoldingThrow || ActiveGrenade is not { } grenade) return;
        m_Actor.Core.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, fuseLabel);
        fuseLabel = new ActionLabel(FuseText, grenade.ConfigId);
        // A peel does not go off.
        if (grenade.BombDelayTime > 0) m_Actor.Core.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, grenade.BombDelayTime, fuseLabel);
        m_Actor.Core.TellPlayer(Events.MSG_CANCEL_THROW_GRENADE, true);
        Sync.Cmd_ThrowState(true);

        StopReadyRoutine();
        m_Actor.AgentState = AgentActionFactory.AgentState.Hold;
        m_Actor.m_Animator?.SetFloat(ChargeTypeParameter, ThrowChargeType);
        m_Actor.PlayAnimation(WindUpState, AnimHelper.UpperLayer, 0);
        ShowTrack();
        throwReadyCor = m_Actor.After(grenade.ReadyDelayTime, OnThrowReady);
    }

    /// <summary>The player lets go. The grenade flies now, or as soon as it is ready.</summary>
    public void ThrowGrenade()
    {
        if (throwStageReady) ThrowOver();
        else throwFire = true;
        m_Actor.Core.TellPlayer(Events.MSG_CANCEL_THROW_GRENADE, false);
    }

    /// <summary>Draws the arc for where the player looks now.</summary>
    public void ShowTrack()
    {
        if (!curGrenade.IsAlive() || ActiveGrenade?.transform is not { } grenade || Rig is not { } rig) return;
        curGrenade.origin = ThrowRules.Origin(m_Actor.Transform.Position, grenade.Position);
        curGrenade.SetTrajectoryPoints(ThrowRules.Direction(m_Actor.Transform.Forward, m_Actor.Transform.Right, rig.CameraAngle));
    }

    /// <summary>Throws along the arc that is shown.</summary>
    void ThrowOver() => Release(curGrenade?.direction ?? Vector3.Zero);

    /// <summary>The player dies with the pin pulled: the grenade drops where he stood.</summary>
    public void DeadThrowOver() => Release(Vector3.Zero);

    /// <summary>Puts the pin back.</summary>
    public void StopThrowGrenade()
    {
        m_Actor.Core.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, fuseLabel);
        ThrowOverPassive();
        Sync.Cmd_ThrowState(false);
    }

    /// <summary>Ends the stance without a throw.</summary>
    public void ThrowOverPassive()
    {
        if (m_Actor.m_Animator?.IsInState(WindUpState, AnimHelper.UpperLayer) == true) m_Actor.PlayAnimation("Empty", AnimHelper.UpperLayer, 0);
        if (IsHoldingThrow) m_Actor.Core.TellPlayer(Events.MSG_CANCEL_THROW_GRENADE, false);
        EndThrowStance();
    }

    void OnThrowReady()
    {
        throwStageReady = true;
        if (throwFire) ThrowOver();
    }

    void Release(Vector3 direction)
    {
        if (!curGrenade.IsAlive() || !m_Actor.IsAlive()) return;
        m_Actor.Core.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, fuseLabel);
        if (!HasNextGrenade) followsBy = Time.Now + FollowSeconds;
        Sync.Cmd_ThrowGrenade(curGrenade.origin, direction);
        m_Actor.PlayAnimation("Burst", AnimHelper.UpperLayer, 0);
        EndThrowStance();
    }

    void EndThrowStance()
    {
        StopReadyRoutine();
        m_Actor.AgentState = AgentActionFactory.AgentState.Idle;
        if (curGrenade.IsAlive()) curGrenade.TaskOver();
    }

    void StopReadyRoutine()
    {
        throwReadyCor?.Stop();
        throwStageReady = false;
        throwFire = false;
    }

    void PrepareTrack()
    {
        if (ActiveGrenade?.GrenadeItem is not { } row || !WeaponRoot.IsAlive()) return;
        if (!curGrenade.IsAlive()) curGrenade = WeaponRoot.Add<GrenadeTrack>();
        curGrenade.InitSpeed(row.ThrowingSpeed);
        curGrenade.InitRadius(row.GrenadeRadius);
        curGrenade.ChangeMotionVelocity(ActiveGrenade.GrenadeType == GrenadeType.BananaPeel);
    }

    /// <summary>The hand belongs to a pooled body, whose next wearer must not inherit the preview.</summary>
    void DestroyTrack()
    {
        CommonExtension.Destroy(curGrenade);
        curGrenade = null;
    }

    void AnnounceGrenade(bool inHand)
    {
        m_Actor.Core.TellPlayer(Events.MSG_ACTIVE_GRENADE, inHand);
        m_Actor.Core.TellPlayer(Events.MSG_WEAPON_CHANGED, m_Actor);
    }
}
