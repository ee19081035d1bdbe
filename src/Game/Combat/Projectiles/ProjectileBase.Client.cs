using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Combat;

public abstract partial class ProjectileBase
{
    SceneObject? model;
    string modelPath = "";
    SceneObject? trailVFX;

    protected abstract ProjectileLook Look { get; }

    public override void onClientStart()
    {
        if (!CommonConst.isHost) OnCreate();
    }

    public override void onClientStop() => ReleaseModel();

    /// <summary>Shows the model with its trail.</summary>
    public virtual void OnCreate()
    {
        var look = Look;
        if (model.IsAlive()) return;
        modelPath = look.Model;
        model = PoolHelper.LoadPrefabFromPool(modelPath);
        if (model == null) return;
        model.ShowBelow(Transform, scale: look.ModelScale);
        model.SetRenderVisible(true);
        trailVFX = BattleEffectManager.PlayVFXWithParent(look.TrailEffect, model.Transform, Vector3.Zero, Quaternion.Identity, 0);
    }

    void ReleaseModel()
    {
        if (trailVFX.IsAlive()) BattleEffectManager.RecyleEffect(trailVFX);
        PoolHelper.RecylePrefabToPool(modelPath, model);
        trailVFX = model = null;
    }
}
