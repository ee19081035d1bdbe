using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Combat;

// The muzzle flash and the tracer.
public sealed partial class WeaponController
{
    const int FlashMilliseconds = 500;
    /// <summary>Before the eye a flash is so small that it stays below the line of sight.</summary>
    const float AimedFlashScale = 0.4f;
    const float ShortestTracerMetres = 10;
    const float TracerSpeed = 150;

    SceneObject? bulletVFX;
    ParticleSystem? bulletParticleSys;

    public void PlayMuzzEffect()
    {
        if (MuzzEffectPath == "" || !MuzzlePoint.IsAlive()) return;
        var flash = BattleEffectManager.PlayVFXWithParent(MuzzEffectPath, MuzzlePoint, Vector3.Zero, Quaternion.Identity, FlashMilliseconds);
        if (flash == null) return;
        // Hanging on a gun, a flash is scaled, hidden and moved between cameras with it, and comes back to the pool so.
        var layer = MuzzlePoint.SceneObject.Layer;
        flash.Transform.LocalScale = new Vector3(layer == ELayer.FPS ? AimedFlashScale : 1);
        flash.SetLayerOfAll(layer);
        flash.SetRenderVisible(true);
    }

    /// <summary>Draws a tracer from the muzzle to a point, unless that is near.</summary>
    public void PlayBallisticEffect(Vector3 hitPoint)
    {
        if (BallisticEffectPath == "" || !MuzzlePoint.IsAlive()) return;
        var muzzle = MuzzlePoint.Position;
        var metres = Vector3.Distance(muzzle, hitPoint);
        if (metres < ShortestTracerMetres) return;

        PoolHelper.LoadPrefabFromPool(BATTLE_RES_PATH.BULLET_PREFAB)?.Get<Bullet>()?.Init(muzzle, hitPoint, TracerSpeed);
        if (!bulletVFX.IsAlive())
        {
            bulletVFX = BattleEffectManager.PlayVFXWithOutSetting(BallisticEffectPath);
            bulletParticleSys = bulletVFX?.GetInChildren<ParticleSystem>();
        }
        if (bulletVFX == null || bulletParticleSys == null) return;
        bulletVFX.Transform.Position = muzzle;
        bulletVFX.Transform.LookAt(hitPoint);
        // The streak ends where the bullet does, not somewhere behind the target.
        bulletParticleSys.Life = new Vector2(metres / TracerSpeed);
        bulletParticleSys.Play();
    }

    public void clearBallisticEffect()
    {
        if (bulletVFX.IsAlive()) BattleEffectManager.RecyleEffect(bulletVFX);
        bulletVFX = null;
        bulletParticleSys = null;
    }
}
