/*
 * Checks that each arena map treats both teams alike: equal born points, goods that can be
 * reached, no view of a base from the other half, and three lanes in use. The maps are found by
 * searching their files for a born point setting, so a new arena is tested without a change here.
 * Load brings in a map's colliders and gives its born points by team, and the physics and
 * navigation queries then run against that scene. The halves meet at x = 0.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

/// <summary>What makes an arena fair.</summary>
public sealed class ArenaTests
{
    /// <summary>Every map that has born points.</summary>
    public static TheoryData<int, string> Arenas => new(
        from file in Directory.GetFiles(Path.Combine(Repository.Root, "content", "Maps"), "*.map").Order()
        let id = Regex.Match(File.ReadAllText(file), nameof(AgainstBornPointSettingBehavior) + @"\W+MapId: (\d+)")
        where id.Success
        select (int.Parse(id.Groups[1].Value), Path.GetFileNameWithoutExtension(file)));

    /// <summary>
    /// Map files name components by their class, so the classes of both assemblies are registered
    /// before a test loads a map.
    /// </summary>
    public ArenaTests()
    {
        ComponentType.RegisterAll(typeof(Network.NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
    }

    [Theory, MemberData(nameof(Arenas))]
    public void Each_team_has_five_born_points_that_face_a_way_out_and_reach_all_goods(int mapId, string name)
    {
        var teams = Load(mapId, name);
        var refresh = Settings<AgainstGoodsRefreshPointSettingBehavior>(RESOURCES_RES_NAME.COMMON_AGAINST_GOODS_REFRESH_POINT_PREFAB).Single(setting => setting.MapId == mapId).GetRefreshPoint();
        var racks = Settings<AgainstMapSetting>(RESOURCES_RES_NAME.COMMON_AGAINST_GOODS_GROUP_PREFAB).Where(rack => rack.MapId == mapId).Select(static rack => rack.Transform.Position).ToList();
        Assert.Equal([5, 5], teams.Values.Select(static points => points.Count));
        // The order counts as well: the weapon point comes first, then the two item points.
        Assert.Equal([AgainstRefreshPointType.Weapon, AgainstRefreshPointType.Item, AgainstRefreshPointType.Item], refresh.Select(static point => point.Type));
        // One rack must stand on either side of x = 0.
        Assert.Equal([-1, 1], racks.Select(static rack => MathF.Sign(rack.X)).Order());
        foreach (var goods in refresh.Select(static point => point.Position).Concat(racks))
        {
            ShippedMapTests.AssertStandable(goods, mapId);
            // A way is searched from the first born point of each team only.
            foreach (var points in teams.Values) Way(points[0].Position, goods);
        }
        foreach (var (born, euler) in teams.Values.SelectMany(static points => points))
        {
            ShippedMapTests.AssertStandable(born, mapId);
            var facing = Vector3.Transform(Vector3.UnitZ, Maths.Euler(euler));
            // The sign turns the facing towards the middle for both sides. For a point at x -40
            // the factor is 1, so X itself must be at least 0.5, which is at most 60 degrees off
            // the straight way across. The 1.01 leaves room for rounding.
            Assert.InRange(facing.X * -MathF.Sign(born.X), 0.5f, 1.01f);
            Assert.False(Physics.Raycast(born + Vector3.UnitY * 1.6f, facing, out _, 8, LayerHelper.GetEnviromentLayerMask(), triggers: false), $"{born} faces a wall.");
        }
    }

    /// <summary>From every metre of it, at the eye's height on the ground, on high cover and in an upper storey.</summary>
    [Theory, MemberData(nameof(Arenas))]
    public void No_born_point_is_seen_from_the_other_half(int mapId, string name)
    {
        var heads = Load(mapId, name).Values.SelectMany(static points => points).Select(static point => point.Position + Vector3.UnitY * 1.8f);
        // Each head is tested against 52 by 65 spots at three heights, 10,140 eyes in all. The
        // sign puts them across the middle: for a head at x -40 they run from x 0 to 51. LineTest
        // is true when something is in between, so the pairs selected are those with a clear view.
        var seen =
            from head in heads
            from x in Enumerable.Range(0, 52)
            from z in Enumerable.Range(-32, 65)
            from height in (float[])[1.6f, 3.6f, 5.8f]
            let eye = new Vector3(-MathF.Sign(head.X) * x, height, z)
            where !Physics.LineTest(head, eye, 1 << (int)ELayer.Default)
            select (head, eye);
        Assert.Empty(seen);
    }

    [Theory, MemberData(nameof(Arenas))]
    public void The_shortest_ways_between_the_bases_use_all_three_lanes(int mapId, string name)
    {
        const float halfOfMiddleLane = 8;
        var teams = Load(mapId, name);
        // A way's lane is judged by where it crosses x = 0, on the first step that ends at or
        // beyond it. A step from (-2, 4) to (6, 12) in x and z crosses after a quarter of its
        // length at z 6, which is within 8 and so in the middle lane.
        var lanes =
            from west in teams[0]
            from east in teams[1]
            let way = Way(west.Position, east.Position)
            let step = way.Zip(way.Skip(1)).First(static step => step.Second.X >= 0)
            let z = float.Lerp(step.First.Z, step.Second.Z, step.First.X / (step.First.X - step.Second.X))
            select MathF.Abs(z) < halfOfMiddleLane ? 0 : MathF.Sign(z);
        Assert.Equal([-1, 0, 1], lanes.Distinct().Order());
    }

    static List<Vector3> Way(Vector3 from, Vector3 to)
    {
        var way = new List<Vector3>();
        Assert.True(Navigation.CalculatePath(from, to, NavMeshAreaHelper.AnimalWalkingArea, way), $"No way leads from {from} to {to}.");
        // A path may be found and still stop short of its goal, so its last point is checked too.
        Assert.InRange(Vector3.Distance(way[^1], to), 0, 1);
        return way;
    }

    static Dictionary<int, List<(Vector3 Position, Vector3 EulerAngles)>> Load(int mapId, string name)
    {
        Assert.NotNull(Scenes.Load(name + "Colliders"));
        // Single fails both when no setting belongs to the map and when two do.
        return Settings<AgainstBornPointSettingBehavior>(RESOURCES_RES_NAME.COMMON_AGAINST_BORN_POINT_PREFAB).Single(setting => setting.MapId == mapId).GetTeamPoint();
    }

    static IEnumerable<T> Settings<T>(string folder) where T : Component => BattleHelper.ResourcesLoadAll<SceneObject>(folder).Select(static setting => setting.Get<T>()!);
}
