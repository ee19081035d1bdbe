using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>An object from the pool that is shown below another. Its load may end after it is no longer wanted.</summary>
sealed class PooledModel(Transform parent, Action<SceneObject> onShown)
{
    bool isLoading;
    bool isWanted;

    /// <summary>Its template; nothing is shown while this is empty.</summary>
    public string Url { get; set; } = "";

    public SceneObject? Shown { get; private set; }

    public void Show()
    {
        isWanted = true;
        if (Url.Length == 0 || Shown != null || isLoading) return;
        isLoading = true;
        // Not below the parent, which may be gone by then.
        PoolHelper.LoadPrefabFromPoolAsync(Url, OnLoaded);
    }

    public void Return()
    {
        isWanted = false;
        PoolHelper.RecylePrefabToPool(Url, Shown);
        Shown = null;
    }

    void OnLoaded(SceneObject? model)
    {
        isLoading = false;
        if (model == null) return;
        if (!isWanted || !parent.IsAlive())
        {
            PoolHelper.RecylePrefabToPool(Url, model);
            return;
        }
        Shown = model;
        model.Transform.SetParent(parent);
        model.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        model.Active = true;
        onShown(model);
    }
}
