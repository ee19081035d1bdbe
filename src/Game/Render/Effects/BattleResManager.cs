using System.Diagnostics;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The pooled effects of a battle, on a client: where each is placed, and when it goes back. One that is missing is left out.</summary>
public static class BattleResManager
{
    const int ShortMilliseconds = 500;
    /// <summary>Until the last smoke of a blast is gone.</summary>
    const int BlastMilliseconds = 3000;
    const float SmokeStepSeconds = 0.1f;
    const int ScorchMilliseconds = 15_000;
    const float ScorchSearchMetres = 1.2f;
    /// <summary>Above the oil on which drums stand.</summary>
    const float ScorchLiftMetres = 0.04f;
    const int MountMilliseconds = 5000;
    /// <summary>How far a hole and a puff stand off their wall.</summary>
    const float HoleLiftMetres = 0.04f;
    const float PuffLiftMetres = 0.1f;
    const float HoleRadius = 0.06f;

    static BattleResManager() => Statics.OnReset(() => CollectPreloadAssetsFunc = null);

    /// <summary>Tells what the battle that is entered will need.</summary>
    public static Func<List<PreloadResData>>? CollectPreloadAssetsFunc { get; set; }

    /// <summary>Fills the pools, so that no first use stalls a frame.</summary>
    public static void PreLoadBattleAssets()
    {
        var start = Stopwatch.GetTimestamp();
        Log.log("预加载战斗资源开始");
        foreach (var asset in CollectPreloadAssetsFunc?.Invoke() ?? [])
        {
            if (asset.isPrefab) PoolHelper.PreloadPrefabToPool(asset.resName, asset.instanceCont);
        }
        Log.log("预加载战斗资源结束,耗时:", Stopwatch.GetElapsedTime(start).TotalSeconds);
    }

    /// <param name="parent">What was hit; the hole moves with it.</param>
    public static void SpawnBulletHole(Vector3 pos, Vector3 forward, Transform? parent)
    {
        var (lift, facing) = (Maths.Normalize(forward) * HoleLiftMetres, Maths.LookRotation(forward));
        if (Play(BATTLE_RES_PATH.BULLET_HOLE, AwayFromEdges(pos, lift, facing) + lift, facing, Const.RecycleTime) is not { } hole) return;
        // Its last wall may have been scaled.
        hole.Transform.LocalScale = Vector3.One;
        hole.Transform.SetParent(parent);
    }

    /// <summary>Over an edge, a hole would jut out into the air.</summary>
    static Vector3 AwayFromEdges(Vector3 pos, Vector3 lift, Quaternion facing)
    {
        var place = pos;
        foreach (var way in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY])
        {
            var rim = Vector3.Transform(way * HoleRadius, facing);
            if (!Physics.LineTest(pos + rim + lift, pos + rim - lift, LayerHelper.GetHitLayerMask(), triggers: false)) place -= rim;
        }
        return place;
    }

    public static void PlayEffectHitFx(Vector3 pos, Quaternion rot) => Play(BATTLE_EFFECT.HIT_FX, pos, rot, ShortMilliseconds);

    /// <summary>The puff of a miss. It faces the player.</summary>
    public static void PlayEffefctHitWallFx(Vector3 pos, Quaternion rot, Vector3 normal)
    {
        var puff = Play(BATTLE_EFFECT.HIT_WALL_FX, pos + normal * PuffLiftMetres, rot, ShortMilliseconds);
        var camera = CharacterManager.GetLocalCharacter()?.Actor.playerController?.m_FpCamera;
        if (camera.IsAlive()) puff?.Transform.LookAt(camera.Transform.Position);
    }

    public static void PlayEffectHitWaterFx(Vector3 pos, Quaternion rot) => Play(BATTLE_EFFECT.HIT_WATER_FX, pos, rot, ShortMilliseconds);

    /// <summary>The overlay of a wound. The caller gives it back.</summary>
    public static SceneObject? PlayEffectBloodFx() => PlayVFXManual(BATTLE_EFFECT.INJURED_FX);

    /// <summary>The overlay of one who has little health left. The caller gives it back.</summary>
    public static SceneObject? PlayLowHealthFx() => PlayVFXManual(BATTLE_EFFECT.BLOOD_FX);

    public static void PlayEffectMuzzleFx(Transform parent) =>
        BattleEffectManager.PlayVFXWithParent(BATTLE_EFFECT.MUZZLE_FX, parent, Vector3.Zero, Quaternion.Identity, ShortMilliseconds);

    /// <summary>An explosion, which scorches the ground.</summary>
    public static void PlayEffectBombVFX(string path, Vector3 pos)
    {
        Play(path, pos, Quaternion.Identity, BlastMilliseconds);
        if (path != BATTLE_EFFECT.BOMB_WATER_VFX) Scorch(pos);
    }

    /// <summary>The cloud of a smoke grenade as it is some seconds after the blast. The caller gives it back.</summary>
    public static SceneObject? PlaySmoke(Vector3 pos, float ageSeconds)
    {
        var cloud = Play(BATTLE_EFFECT.SMOKE_BOMB_VFX, pos, Quaternion.Identity, 0);
        var puffs = cloud?.GetInChildren<ParticleSystem>();
        for (var age = 0f; age < ageSeconds; age += SmokeStepSeconds) puffs?.Simulate(SmokeStepSeconds);
        return cloud;
    }

    static void Scorch(Vector3 blast)
    {
        var above = blast + Vector3.UnitY * PuffLiftMetres;
        if (!Physics.Raycast(above, -Vector3.UnitY, out var ground, ScorchSearchMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false)) return;
        Play(BATTLE_EFFECT.SCORCH, ground.Point + ground.Normal * ScorchLiftMetres, Maths.FromTo(Vector3.UnitY, ground.Normal), ScorchMilliseconds);
    }

    /// <summary>The dust of somebody who is knocked down.</summary>
    public static void PlayEffectSmokeVFX(Vector3 pos) => Play(BATTLE_EFFECT.SMOKE_WEAK_VFX, pos, Quaternion.Identity, ShortMilliseconds);

    public static void PlayEffectMount(Vector3 pos) => Play(BATTLE_EFFECT.MOUNT_TIANMA, pos, Quaternion.Identity, MountMilliseconds);

    /// <summary>An effect that stays until <see cref="RecyleVFXManual"/>.</summary>
    public static SceneObject? PlayVFXManual(string path) => BattleEffectManager.PlayVFXWithOutSetting(path);

    public static void RecyleVFXManual(string path, SceneObject? effect) => PoolHelper.RecylePrefabToPool(path, effect);

    static SceneObject? Play(string path, Vector3 position, Quaternion rotation, int milliseconds) =>
        BattleEffectManager.PlayEffectFullPath(path, position, rotation, null, milliseconds);
}
