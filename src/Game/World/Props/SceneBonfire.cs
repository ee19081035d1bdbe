using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

/// <summary>A fire with food in a ring around it.</summary>
public sealed partial class SceneBonfire : NetWorkBehaviourBase
{
    const float SearchHeight = 3;
    const float GroundSearchMetres = 100;

    /// <summary>Where on the ring the first food lies, in degrees.</summary>
    public float foodsOrigonAngleOffset;
    public float radius = 2;

    public override void onServerStart()
    {
        var count = BonfireManager.refreshEnables is { Count: > 0 } counts ? counts.RandomPick() : 0;
        var above = Transform.Position + Vector3.UnitY * SearchHeight;
        foreach (var point in CircleUtils.GetAverageAnglePoints(above, count, radius, foodsOrigonAngleOffset))
        {
            var hasGround = Physics.Raycast(point, -Vector3.UnitY, out var ground, GroundSearchMetres, LayerHelper.GetEnviromentLayerMask());
            FoodsCreator.CreateBonfireFood(hasGround ? ground.Point : point with { Y = 0 }, Vector3.Zero);
        }
    }

    public override void onClientStart() => Add<ClientModelDisplay>().Display(BATTLE_RES_PATH.FOODS_GROUP_BONFIRE_URL);
}
