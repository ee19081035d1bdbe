/*
 * On the server, the start of a battle reads the spawn times from the battle config and starts one
 * timer routine for each. When a timer ends, it draws a random child from the list they all share,
 * spawns a sword there and calls RpcOnSpawn. On a client, OnRpcOnSpawn passes the news on as a
 * local event.
 */
using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Places the energy swords at set times, each on another one of its children.</summary>
public sealed partial class EnergySwordManager : NetWorkBehaviourBase
{
    public const int ENERGY_SWORD_CONFIGID = Const.EnergySwordId;

    const int SwordTimesRow = 53;

    /// <summary>From a death box to where its sword lies.</summary>
    public static readonly Vector3 ENERGY_SWORD_OFFSET = Vector3.UnitX;

    /// <summary>Those that have had no sword yet.</summary>
    readonly List<Transform> spawnPositions = [];
    /// <summary>Seconds after the battle begins.</summary>
    List<int> EnergySwordTime = [];

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_START_BATTLE, OnStartBattle);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_START_BATTLE, OnStartBattle);

    public override void onServerClear() => StopAllRoutines();

    void AnalysisConfig() => EnergySwordTime = BattleConfigUtils.GetBattleConfigInt(SwordTimesRow);

    void OnStartBattle()
    {
        AnalysisConfig();
        spawnPositions.AddRange(Transform.Children);
        // All timers start together, so equal times give swords at the same moment, on different
        // children.
        foreach (var seconds in EnergySwordTime) StartRoutine(SpawnTimer(seconds));
    }

    IEnumerator SpawnTimer(int delay)
    {
        yield return Wait.Seconds(delay);
        // With three children and four times, the last timer finds the list empty and spawns
        // nothing.
        if (spawnPositions.RandomPick() is not { } point)
        {
            EngineLog.Error("配置生成点不足");
            yield break;
        }
        // Taken out so that no later timer can draw this place again.
        spawnPositions.Remove(point);
        GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(
            ENERGY_SWORD_CONFIGID, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, point.Position, point.Euler, count: 0);
        EngineLog.Info($"SpawnGoods {ENERGY_SWORD_CONFIGID}{point.Position}");
        RpcOnSpawn();
    }

    [ClientCall]
    void OnRpcOnSpawn() => EventCenter.fire(Events.ON_SPAWN_ENERGY_SWORD);
}
