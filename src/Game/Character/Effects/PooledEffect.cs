using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>One effect from the pool. It may be removed while it is still loading, and then never shows.</summary>
public sealed class PooledEffect(string path)
{
    bool hasRemove;

    public bool IsLoading { get; private set; }

    /// <summary>Null until it has loaded.</summary>
    public SceneObject? Shown { get; private set; }

    /// <summary>Asks the pool, unless the effect is there or on its way. <paramref name="place"/> gets it, already active.</summary>
    public void Load(Action<SceneObject> place, Transform? parent = null)
    {
        if (IsLoading || Shown.IsAlive()) return;
        IsLoading = true;
        PoolHelper.LoadPrefabFromPoolAsync(path, OnLoaded, parent);

        void OnLoaded(SceneObject? effect)
        {
            IsLoading = false;
            if (effect == null) return;
            if (hasRemove)
            {
                PoolHelper.RecylePrefabToPool(path, effect);
                return;
            }
            Shown = effect;
            effect.Active = true;
            place(effect);
        }
    }

    /// <summary>Loads it, and hangs it at a node's own place.</summary>
    public void LoadAt(Transform node, Quaternion? turn = null) => Load(effect =>
    {
        effect.Transform.SetParent(node);
        effect.Transform.SetLocal(Vector3.Zero, turn ?? Quaternion.Identity, Vector3.One);
    }, node);

    /// <summary>Plays it again from its start. False if it has not loaded.</summary>
    public bool Restart()
    {
        if (!Shown.IsAlive()) return false;
        Shown.Active = false;
        Shown.Active = true;
        return true;
    }

    /// <summary>For good.</summary>
    public void Remove()
    {
        hasRemove = true;
        if (Shown.IsAlive()) PoolHelper.RecylePrefabToPool(path, Shown);
        Shown = null;
    }
}
