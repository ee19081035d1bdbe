using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Server: makes food tables, and the food for them and for bonfires.</summary>
public static class FoodsCreator
{
    static FoodsConfigCache Config => FoodsConfigCache.Instace;

    /// <summary>A table with its food; null when its own chance fails.</summary>
    public static SceneObject? CreateFoodsGroup(string path, RefreshEnable refreshEnable, string layout, Vector3 position, Quaternion rotation)
    {
        if (!RandomExtention.RandomPercent(SurvivalGoodsConfigCache.CalcOpenCountWeight(refreshEnable, Config.refreshEnables))) return null;
        if (BattleHelper.LoadResourcesPrefab(path)?.Instantiate(position, rotation) is not { } table) return null;
        table.Get<SceneFoodsGroup>()?.SetLayout(layout);
        NetworkServer.Spawn(table);
        return table;
    }

    /// <param name="rot">Pitch, yaw and roll.</param>
    public static SceneObject? CreateTableFood(Vector3 pos, Vector3 rot) => CreateFood(Config.TableFoodsWeight, Config.TableFoodsWeightTotal, pos, rot);

    /// <inheritdoc cref="CreateTableFood"/>
    public static SceneObject? CreateBonfireFood(Vector3 pos, Vector3 rot) => CreateFood(Config.BonfireFoodsWeight, Config.BonfireFoodsWeightTotal, pos, rot);

    static SceneObject? CreateFood(int[] weights, int total, Vector3 position, Vector3 rotation) =>
        GoodsConfigCache.Instace.RandomGoodsId(1, weights, total) is [var food]
            ? GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(food.Id, position, rotation, count: 0)
            : null;
}
