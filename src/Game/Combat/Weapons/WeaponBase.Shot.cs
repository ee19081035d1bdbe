using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Combat;

// One shot: its pellets, its round and its animation.
public sealed partial class WeaponBase
{
    /// <summary>Metres a second, from which the body's kick is left out.</summary>
    const float WalkingSpeed = 1;
    const float FireBlendSeconds = 0.2f;

    int autoAimLayer = -1;

    public int getAutoAimLayer() => autoAimLayer == -1 ? autoAimLayer = LayerHelper.GetAutoAimLayerMask() : autoAimLayer;

    void OnFireHandler(double shotTime)
    {
        lastFireTime = shotTime;
        if (WeaponInHand is not { CurAmmo: > 0 } weapon)
        {
            burstFireCount = 0;
            return;
        }

        if (m_Owner.MoveSpeed < WalkingSpeed) m_Owner.PlayAnimation("Fire", AnimHelper.UpperLayer, 0);
        var assistingCamera = m_Owner.IsLocalPlayer ? OwnerCamera : null;
        var aimTargetId = assistingCamera?.WeaponCallOnFire() ?? 0;
        if (weapon.IsMGLSpecialType())
        {
            m_Owner.Core.SyncNetComp.Cmd_MGLFire(weapon.MuzzlePosition, FirePosition, Vector3.Transform(Vector3.UnitZ, FireRotation));
        }
        else
        {
            Kick(weapon);
            doFire(weapon, aimTargetId);
        }

        curFireCount++;
        weapon.UseAmmo();
        m_Owner.Core.ItemNetComp.CallUseAmmo(weapon.NetId);
        evtOnFire?.Invoke();
        EventCenter.fire(Events.MSG_GUIDE_FIRE);
        if (m_Owner.IsAim) PlayFireAnimation(weapon);
        CountShotOfPull(weapon);

        if (m_Owner.IsAim) shootOverTime = Time.Now + weapon.ManualReloadTime;
        else FinishShot(weapon);
        assistingCamera?.WeaponCallOnFireEnd();
    }

    void CountShotOfPull(WeaponController weapon)
    {
        if (fireMode == FireMode.auto) return;
        if (fireMode == FireMode.burst && --burstFireCount > 0)
        {
            if (!weapon.HasAmmo()) burstFireCount = 0;
            return;
        }
        NormalStopFire();
    }

    /// <summary>Lets the bolt be worked or the empty gun be reloaded.</summary>
    void FinishShot(WeaponController weapon)
    {
        shootOverTime = double.PositiveInfinity;
        if (weapon.isActive) m_Owner.m_WeaponsManger!.OnShootOverHandler(weapon);
    }

    void doFire(WeaponController weapon, uint aimTargetId)
    {
        var sync = m_Owner.Core.SyncNetComp;
        // A host sees its targets where the server has them, so its shots need no correction.
        var target = CommonConst.isHost || aimTargetId == 0 ? null : CharacterManager.GetCharacterClient(aimTargetId);
        var range = wpData.ValidFireRange + Parts.GunPosIncrement;
        for (var pellet = 0; pellet < wpData.FireBulletNum; pellet++)
        {
            var sample = new Vector2(Randoms.Range(-1f, 1f), Randoms.Range(-1f, 1f));
            var direction = SpreadRules.PelletDirection(FireRotation, curAcc, sample);
            if (target == null)
            {
                sync.CmdFire(FirePosition, direction, range, weapon.ConfigId);
                continue;
            }

            var targetPosition = target.Transform.Position;
            var hitsTarget = Physics.Raycast(FirePosition, direction, out var hit, range, getAutoAimLayer())
                && hit.SceneObject.GetInParents<IAimed>()?.playerNetID == aimTargetId;
            var hitOffset = hitsTarget ? hit.Point - targetPosition : Vector3.Zero;
            sync.CmdFireWithAutoAim(FirePosition, direction, range, weapon.ConfigId, aimTargetId, targetPosition, hitOffset);
        }
        sync.Cmd_FireEffect(curFireCount);
    }

    void PlayFireAnimation(WeaponController weapon)
    {
        if (weapon.m_Animator is not { } animator) return;
        var isSprayingThroughScope = Sight == ESight.Magnified && curFireCount >= 2;
        var state = isSprayingThroughScope ? AnimHelper.Attack_Scope_Small
            : Sight == ESight.Magnified ? AnimHelper.Attack_Scope
            : BattleHelper.IsDesertEagleType(weapon.ConfigId) ? AnimHelper.Pistol_SingleAttack_Aim
            : AnimHelper.Attack_Aim;
        var blends = isSprayingThroughScope ? curFireCount == 2 : AnimHelper.IsWeaponWalkAnim(animator.CurrentState());
        if (blends) animator.CrossFade(state, FireBlendSeconds);
        else animator.Play(state);
    }
}
