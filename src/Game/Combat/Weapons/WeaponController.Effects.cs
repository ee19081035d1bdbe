using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Combat;

// The muzzle flash and the tracer.
public sealed partial class WeaponController
{
    const int FlashMilliseconds = 500;
    /// <summary>Before the eye a flash is smaller and lower, so that it flares beside the gun and leaves the target free.</summary>
    const float AimedFlashScale = 0.75f;
    const float AimedFlashDropMetres = 0.09f;
    const float ShortestTracerMetres = 10;
    /// <summary>Before the eye a tracer begins this far out. From the muzzle on, it would cover the target in a scope.</summary>
    const float AimedTracerGapMetres = 7;
    const float TracerSpeed = 150;

    SceneObject? bulletVFX;
    ParticleSystem? bulletParticleSys;

    /// <param name="magnification">Of the scope before the eye, through which the flash must not cover the target either.</param>
    public void PlayMuzzEffect(float magnification)
    {
        if (Row.Muzzle == "" || !MuzzlePoint.IsAlive()) return;
        var flash = BattleEffectManager.PlayVFXWithParent(Row.Muzzle, MuzzlePoint, Vector3.Zero, Quaternion.Identity, FlashMilliseconds);
        if (flash == null) return;
        // Hanging on a gun, a flash is scaled, hidden and moved between cameras with it, and comes back to the pool so.
        flash.Transform.LocalScale = new Vector3(IsBeforeEye ? AimedFlashScale / (magnification * magnification) : 1);
        if (IsBeforeEye) flash.Transform.LocalPosition = -Vector3.UnitY * AimedFlashDropMetres;
        flash.SetLayerOfAll(MuzzlePoint.SceneObject.Layer);
        flash.SetRenderVisible(true);
    }

    /// <summary>Draws a tracer from the muzzle to a point, unless that is near.</summary>
    public void PlayBallisticEffect(Vector3 hitPoint)
    {
        if (Row.BallisticEffect == "" || !MuzzlePoint.IsAlive()) return;
        var muzzle = MuzzlePoint.Position;
        var metres = Vector3.Distance(muzzle, hitPoint);
        if (metres < ShortestTracerMetres) return;

        PoolHelper.LoadPrefabFromPool(BATTLE_RES_PATH.BULLET_PREFAB)?.Get<Bullet>()?.Init(muzzle, hitPoint, TracerSpeed);
        if (!bulletVFX.IsAlive())
        {
            bulletVFX = BattleEffectManager.PlayVFXWithOutSetting(Row.BallisticEffect);
            bulletParticleSys = bulletVFX?.GetInChildren<ParticleSystem>();
        }
        if (bulletVFX == null || bulletParticleSys == null) return;
        var gap = IsBeforeEye ? AimedTracerGapMetres : 0;
        bulletVFX.Transform.Position = Maths.MoveTowards(muzzle, hitPoint, gap);
        bulletVFX.Transform.LookAt(hitPoint);
        // The streak ends where the bullet does, not somewhere behind the target.
        bulletParticleSys.Life = new Vector2((metres - gap) / TracerSpeed);
        bulletParticleSys.Play();
    }

    void clearBallisticEffect()
    {
        if (bulletVFX.IsAlive()) BattleEffectManager.RecyleEffect(bulletVFX);
        bulletVFX = null;
        bulletParticleSys = null;
    }
}
