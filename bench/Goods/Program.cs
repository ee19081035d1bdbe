/*
 * Weighs the tick of one running server twice, first empty and then with the goods spawned into
 * it, so the difference is what the goods cost. Component types are registered and the server is
 * started before either measurement, and both time the same number of ticks.
 */
using System.Diagnostics;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Bench;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

// What a server spends on goods that lie about: its tick without any, and with an island's worth from the shipped templates.
const int GoodsCount = 3000;
const int IslandMetres = 1600;
Log.setLogSwitcher(isOpenLog: false, isOpenError: true, isOpenWaring: false);
Randoms.Seed(1);
ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
ComponentType.RegisterAll(typeof(GoodsCreator).Assembly);
var manager = new SceneObject("network").Add<NetworkManager>();
manager.Port = 0;
manager.StartServer();

// Has to come before the goods are spawned, as the same server is filled afterwards.
var empty = Calls.Measure(2000, Tick);
var weights = GoodsConfigCache.Column(row => row.NormalItemWeight);
var start = Stopwatch.GetTimestamp();
foreach (var (id, _) in GoodsConfigCache.Instace.RandomGoodsId(GoodsCount, weights, weights.Sum()))
{
    var path = SurvivalGoodsPrefabPath.GetLoadPath(id);
    // Loading and registering the template lie within the timed loop, so the printed time for
    // making goods includes them.
    NetworkTemplates.Register(path, BattleHelper.LoadResourcesPrefab(path)!);
    var place = new Vector3(Randoms.Range(0, IslandMetres), 0, Randoms.Range(0, IslandMetres));
    GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(id, path, place, Vector3.Zero, 0);
}
Console.WriteLine($"making {NetworkServer.Objects.Count} goods: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");

var stocked = Calls.Measure(2000, Tick);
Console.WriteLine($"a tick without goods: {empty.Nanoseconds / 1e6:0.0000} ms, {empty.Bytes:0} bytes");
Console.WriteLine($"a tick with them:     {stocked.Nanoseconds / 1e6:0.0000} ms, {stocked.Bytes:0} bytes (goal: under 0.2 ms more)");

static void Tick(int count)
{
    for (var i = 0; i < count; i++) FrameLoop.RunFrame(Time.FixedDelta);
}
