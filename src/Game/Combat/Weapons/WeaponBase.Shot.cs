using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Combat;

// One shot: its pellets, its round and its animation.
public sealed partial class WeaponBase
{
    /// <summary>Metres a second, from which the body's kick is left out.</summary>
    const float WalkingSpeed = 1;
    const float FireBlendSeconds = 0.2f;
    const float CapsuleMetres = 1;
    const int BodyLayer = 1 << (int)ELayer.Damageable;

    int autoAimLayer = -1;

    int getAutoAimLayer() => autoAimLayer == -1 ? autoAimLayer = LayerHelper.GetAutoAimLayerMask() : autoAimLayer;

    /// <summary>Whether a shot down the middle would strike an enemy whom the player sees. Smoke, leaves and a worn bush hide him.</summary>
    public bool IsOnEnemy()
    {
        if (WeaponInHand is not { IsGun: true }) return false;
        var way = Vector3.Transform(Vector3.UnitZ, FireRotation);
        var range = wpData.ValidFireRange + Parts.GunPosIncrement;
        if (Physics.Raycast(FirePosition, way, out var hit, range, getAutoAimLayer() | BodyLayer, triggers: false))
        {
            var struck = hit.SceneObject.GetInParents<IAimed>();
            if (struck is { Over: false } and not CharacterActor) return Sees(hit.Distance);
            // The capsule around a player is larger than he.
            range = hit.Distance + (struck == null ? 0 : CapsuleMetres);
        }
        if (CharacterManager.GetVisibleCharactersClient() is not { } characters) return false;
        foreach (var other in characters.Values)
        {
            if (!other.IsAlive() || other.CharData.TeamId == m_Owner.Core.CharData.TeamId || other.StateComp.CheckCurState(EStateType.Died)) continue;
            if (other.CharData.GetEqpDataOrin(CharEqpItemType.Special) != null) continue;
            if (PlayerRaycast.Meets(other, FirePosition, way, range, out _, out var metres) && Sees(metres)) return true;
        }
        return false;

        bool Sees(float metres) => !SightCover.Hides(FirePosition, FirePosition + way * metres, onlySmoke: false);
    }

    void OnFireHandler(double shotTime)
    {
        WeaponInHand?.LastShotTime = shotTime;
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
            m_Owner.Core.SyncNetComp.HearOwnLaunch(Shrapnel.ShotSound);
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
        m_Owner.Core.TellPlayer(Events.MSG_GUIDE_FIRE);
        if (m_Owner.IsAim) PlayFireAnimation(weapon);
        CountShotOfPull(weapon);

        if (m_Owner.IsAim) shootOverTime = Time.Now + weapon.Row.AdsOffDelay;
        else FinishShot(weapon);
        assistingCamera?.WeaponCallOnFireEnd();
        isReleaseShotDue = false;
    }

    void CountShotOfPull(WeaponController weapon)
    {
        if (fireMode == FireMode.auto) return;
        if (fireMode == FireMode.burst && --burstFireCount > 0)
        {
            if (!weapon.HasAmmo()) burstFireCount = 0;
            return;
        }
        // Another pull, made since, is still to have its shots.
        if (!recordStart) NormalStopFire();
    }

    /// <summary>Lets the bolt be worked or the empty gun be reloaded.</summary>
    void FinishShot(WeaponController weapon)
    {
        shootOverTime = double.PositiveInfinity;
        if (weapon.isActive) m_Owner.m_WeaponsManger!.OnShootOverHandler(weapon);
    }

    void doFire(WeaponController weapon, uint aimTargetId)
    {
        var range = wpData.ValidFireRange + Parts.GunPosIncrement;
        for (var pellet = 0; pellet < wpData.Gun.BulletNum; pellet++)
        {
            var sample = new Vector2(Randoms.Range(-1f, 1f), Randoms.Range(-1f, 1f));
            SendPellet(SpreadRules.PelletDirection(FireRotation, curAcc, sample), range, weapon.ConfigId, aimTargetId);
        }
        m_Owner.Core.SyncNetComp.TellShot(curFireCount);
    }

    /// <summary>
    /// A client sees the others where they were a moment ago. So it says where on whom the pellet struck, and the server
    /// sends it to that spot of him. A host sees them where the server has them.
    /// </summary>
    void SendPellet(Vector3 direction, float range, int weaponId, uint aimTargetId)
    {
        var sync = m_Owner.Core.SyncNetComp;
        var needsCorrection = m_Owner.IsLocalPlayer && !CommonConst.isHost;
        var (struckId, point) = needsCorrection ? FindStruck(direction, range) : default;
        var target = needsCorrection ? CharacterManager.GetCharacterClient(struckId != 0 ? struckId : aimTargetId) : null;
        if (target == null)
        {
            sync.CmdFire(FirePosition, direction, range, weaponId);
            return;
        }
        var position = target.Transform.Position;
        sync.CmdFireWithAutoAim(FirePosition, direction, range, weaponId, target.NetId, position, struckId != 0 ? point - position : Vector3.Zero);
    }

    /// <summary>Whom a pellet meets on this client, and where; 0 for nobody.</summary>
    (uint NetId, Vector3 Point) FindStruck(Vector3 direction, float range) =>
        Physics.Raycast(FirePosition, direction, out var hit, range, getAutoAimLayer() | BodyLayer)
        && hit.SceneObject.GetInParents<IAimed>() is { } struck
            ? (struck.playerNetID, hit.Point)
            : default;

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
