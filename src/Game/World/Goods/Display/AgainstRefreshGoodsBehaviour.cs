using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Goods on a refresh point of Against: they float, and have no glow.</summary>
public sealed class AgainstRefreshGoodsBehaviour : OnGroundGoodsBehaviour
{
    const float RiseMetres = 0.2f;
    const float RadiansPerSecond = 1.5f;

    FloatingObj? floatingObj;

    public override void HostRecyleModelToPool()
    {
        // The model goes back to a pool from which guns in hand come too.
        if (floatingObj.IsAlive()) floatingObj.DestroyNow();
        base.HostRecyleModelToPool();
    }

    protected override void OnDisplay(int id) => loadItemShowObj();

    protected override void OnGameobjectLoaded(SceneObject model)
    {
        base.OnGameobjectLoaded(model);
        floatingObj = model.GetOrAdd<FloatingObj>();
        floatingObj.offset = Vector3.UnitY * RiseMetres;
        floatingObj.amplitude = RadiansPerSecond;
        floatingObj.floatingOffsetType = FloatingOffsetType.Absolute;
        floatingObj.Play();
    }
}
