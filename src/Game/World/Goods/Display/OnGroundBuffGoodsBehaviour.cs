using Tavrin.App;

namespace Tavrin.World;

/// <summary>Goods that a buff added to a box: they wear a marker too.</summary>
public sealed class OnGroundBuffGoodsBehaviour : OnGroundGoodsBehaviour
{
    PooledModel Marker => field ??= new PooledModel(Transform, StandUpright) { Url = BATTLE_RES_NAME.RES_FX_BUFF_GOODS };

    protected override void loadAndShowEffect()
    {
        base.loadAndShowEffect();
        if (!hasDestory) Marker.Show();
    }

    protected override void recyleEffect()
    {
        base.recyleEffect();
        Marker.Return();
    }
}
