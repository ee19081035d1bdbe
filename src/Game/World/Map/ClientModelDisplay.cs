using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Shows a pooled model on its object when asked, and gives it back when it goes.</summary>
public sealed class ClientModelDisplay : Component
{
    public string modelUrl = "";

    public SceneObject? modelObj { get; set; }

    public SceneObject? Display(string url)
    {
        modelUrl = url;
        return Display();
    }

    /// <summary>The model, loaded at the first call; null when it cannot be loaded.</summary>
    public SceneObject? Display() => modelObj.IsAlive() ? modelObj : modelObj = Load(modelUrl, Transform);

    internal static SceneObject? Load(string url, Transform parent)
    {
        if (PoolHelper.LoadPrefabFromPool(url, parent) is not { } model) return null;
        model.Transform.SetParent(parent, keepLocal: true);
        model.Transform.LocalPosition = Vector3.Zero;
        model.Transform.LocalRotation = Quaternion.Identity;
        return model;
    }

    protected override void OnDestroyed()
    {
        if (modelObj.IsAlive()) PoolHelper.RecylePrefabToPool(modelUrl, modelObj);
        modelObj = null;
    }
}
