using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>An object from the pool that is shown below another, and may be given back and shown again.</summary>
sealed class PooledModel(Transform parent, Action<SceneObject> onShown)
{
    PooledEffect? current;

    /// <summary>Its template; nothing is shown while this is empty.</summary>
    public string Url { get; set; } = "";

    public SceneObject? Shown => current?.Shown;

    public void Show()
    {
        if (Url.Length == 0) return;
        current ??= new PooledEffect(Url);
        // Not below the parent, which may be gone by then.
        current.Load(Place);
    }

    public void Return()
    {
        current?.Remove();
        current = null;
    }

    void Place(SceneObject model)
    {
        model.Transform.SetParent(parent);
        model.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        onShown(model);
    }
}
