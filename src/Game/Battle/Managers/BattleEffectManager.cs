using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>
/// Plays pooled effects by the paths of their templates; null where there is no such template. An effect returns to its
/// pool after <c>autoDeSpawnTime</c> milliseconds or, with 0, at <see cref="RecyleEffect"/>.
/// </summary>
public static class BattleEffectManager
{
    /// <summary>At a place in the world, below a parent or none.</summary>
    public static SceneObject? PlayEffectFullPath(string effectPath, Vector3 pos, Quaternion rot, Transform? parent = null, int autoDeSpawnTime = 0)
    {
        var effect = Take(effectPath, parent);
        effect?.Transform.SetPositionAndRotation(pos, rot);
        return Show(effect, autoDeSpawnTime);
    }

    /// <summary>At a place in the world, unturned.</summary>
    public static SceneObject? PlayBattleEffect(string effectName, Vector3 pos, int autoDeSpawnTime = 0) =>
        PlayEffectFullPath(effectName, pos, Quaternion.Identity, null, autoDeSpawnTime);

    /// <summary>At a place in the world.</summary>
    public static SceneObject? PlayBattleEffect(string effectName, Vector3 pos, Quaternion rot, int autoDeSpawnTime = 0) =>
        PlayEffectFullPath(effectName, pos, rot, null, autoDeSpawnTime);

    /// <summary>Below a parent but at the world's origin: the caller places it.</summary>
    public static SceneObject? PlayBattleEffect(string effectName, Transform? parent, int autoDeSpawnTime = 0) =>
        PlayEffectFullPath(effectName, Vector3.Zero, Quaternion.Identity, parent, autoDeSpawnTime);

    /// <inheritdoc cref="PlayEffectFullPath"/>
    public static SceneObject? PlayBattleEffectWith(string effectName, Vector3 pos, Quaternion rot, Transform? parent, int autoDeSpawnTime = 0) =>
        PlayEffectFullPath(effectName, pos, rot, parent, autoDeSpawnTime);

    /// <inheritdoc cref="PlayEffectFullPath"/>
    public static SceneObject? PlayEffect(string effectName, Transform? parent, Vector3 pos, Quaternion rot, int autoDeSpawnTime = 0) =>
        PlayEffectFullPath(effectName, pos, rot, parent, autoDeSpawnTime);

    /// <summary>At a place relative to its parent.</summary>
    public static SceneObject? PlayVFXWithParent(string effectName, Transform? parent, Vector3 pos, Quaternion rot, int autoDeSpawnTime = 0)
    {
        var effect = Take(effectName, parent);
        effect?.Transform.SetLocal(pos, rot, effect.Transform.LocalScale);
        return Show(effect, autoDeSpawnTime);
    }

    /// <summary>At the origin, until the caller returns it.</summary>
    public static SceneObject? PlayVFXWithOutSetting(string effectName) => PlayVFXWithParent(effectName, null, Vector3.Zero, Quaternion.Identity);

    /// <summary>Without blocking. The callback names, places and shows the effect; it is given null when there is none.</summary>
    public static void PlayEffectFullPathAsync(string effectPath, int autoDeSpawnTime, CallBack<SceneObject?>? canCallback, Transform? canParentTrs = null)
    {
        PoolHelper.LoadPrefabFromPoolAsync(effectPath, OnLoaded, canParentTrs);

        void OnLoaded(SceneObject? effect)
        {
            canCallback?.Invoke(effect);
            if (effect != null && autoDeSpawnTime > 0) PoolHelper.RecylePrefabToPoolWithTime(effectPath, effect, autoDeSpawnTime);
        }
    }

    /// <summary>Returns an effect to the pool that it is named after.</summary>
    public static void RecyleEffect(SceneObject? target)
    {
        if (target.IsAlive()) PoolHelper.RecylePrefabToPool(target.Name, target);
    }

    /// <summary>An effect's name is its path.</summary>
    public static string fixBattleEffectName(string effectName) => effectName;

    /// <summary>Hidden until it stands in its place, so that no burst or trail begins where it last was.</summary>
    static SceneObject? Take(string path, Transform? parent)
    {
        if (PoolHelper.LoadPrefabFromPool(path, parent) is not { } effect) return null;
        effect.Active = false;
        effect.Name = path;
        return effect;
    }

    static SceneObject? Show(SceneObject? effect, int milliseconds)
    {
        if (effect == null) return null;
        effect.Active = true;
        if (milliseconds > 0) PoolHelper.RecylePrefabToPoolWithTime(effect.Name, effect, milliseconds);
        return effect;
    }
}
