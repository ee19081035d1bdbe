using System.Numerics;
using Tavrin.App;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Server: an energy sword, stuck in the ground.</summary>
public sealed class AddEnergySwordHandler : HandlerBase
{
    public override void Execute(object? data) => GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(
        Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, (Vector3)data!, rotation: Vector3.Zero, count: 0);
}
