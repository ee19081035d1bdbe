/*
 * Checks the shipped island as data: where bots, loot, props, cover, bridges and hot zones lie,
 * and whether they can be reached. The constructor loads the colliders with the battle logic on
 * top and keeps the terrain and the list of buildings, which the tests share. Two kinds of proof
 * are used: queries over a grid of spots or a list of points, and Walk, which moves a real figure
 * step by step. Heights count from the water at 0, with ground down to WadingDepth below it still
 * passable.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

/// <summary>What a battle on Bird Island relies on, as a dedicated server has the island.</summary>
public sealed class IslandTests
{
    const int MapId = 1;
    const float WadingDepth = 0.6f;

    /// <summary>
    /// The middle of the 1600 by 1600 metres that Spots covers.
    /// </summary>
    static readonly Vector2 center = new(800, 800);
    /// <summary>
    /// Start of the ways that AssertUsable searches, so a point is usable only if it can be reached
    /// from here.
    /// </summary>
    static readonly Vector3 square = new(850, 6, 760);

    readonly Terrain ground;
    readonly List<BuildingSetting> buildings;

    /// <summary>
    /// The order matters: component classes are registered before the scenes that use them, the
    /// logic goes on top of the colliders, and the terrain can only be found once they are loaded.
    /// </summary>
    public IslandTests()
    {
        ComponentType.RegisterAll(typeof(Network.NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Scenes.Load("BirdIslandColliders");
        Scenes.Load("SurvivalLogic", onTop: true);
        ground = Scenes.FindComponent<TerrainCollider>()!.Terrain!;
        buildings = Assets.LoadBuiltIn<BuildingGroupSetting>(RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING_BUILDINGS)!.BuildingSettings;
    }

    static List<Vector3> BotPoints => Scenes.FindComponent<AISpawnPosition>()!.m_AllPoints;

    [Fact]
    public void A_bot_can_stand_on_every_point_and_one_lies_in_range_of_all_land_and_reef()
    {
        foreach (var point in BotPoints) ShippedMapTests.AssertStandable(point, MapId);
        var points = BotPoints.ConvertAll(OnGround);
        // A bot point nearer than 45 metres does not help a spot. At least one must lie between 45
        // and 90 metres away, measured on the ground.
        Assert.DoesNotContain(Spots(every: 16, above: -WadingDepth), spot => !points.Exists(point => Vector2.Distance(spot, point) is >= 45 and <= 90));
    }

    /// <summary>Piercing bullets go through it, and hits and steps sound like it.</summary>
    [Fact]
    public void Whatever_lies_about_and_is_made_of_wood_counts_as_wood()
    {
        // The names must stay in ordinal order, since they are compared as a sequence with the
        // sorted names found. Each must also occur on the island at least once.
        string[] wooden = ["Cargo", "Cart", "Crate", "FallenLog", "Fence", "LogPile", "Planks", "Stall", "Woodpile"];
        var solid = Scenes.FindComponents<Collider>().Select(static part => part.SceneObject).Where(part => wooden.Contains(part.Name)).ToList();
        Assert.Equal(wooden, solid.Select(static part => part.Name).Distinct().Order(StringComparer.Ordinal));
        // The name is in both tuples only so that a failure tells which part has the wrong tag.
        Assert.All(solid, static part => Assert.Equal((part.Name, ETag.Wood), (part.Name, part.Tag)));
    }

    [Fact]
    public void All_loot_and_props_lie_on_a_dry_surface_and_can_be_walked_to()
    {
        var goods = Groups<GoodsGourpSetting>(RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING);
        var boxes = Groups<BoxGourpSetting>(RESOURCES_RES_NAME.COMMON_BOXGOURPSETTING);
        var food = Groups<FoodsTableGroupSetting>(RESOURCES_RES_NAME.COMMON_FOODSGOURPSETTING);
        foreach (var building in buildings)
        {
            // The lookups throw if a building has no group of its own name, so this loop also
            // proves that goods, boxes and food are set up for each building.
            Assert.NotEmpty(goods[building.Name].GoodsSettings);
            var points = goods[building.Name].GoodsSettings.Select(static point => point.Position)
                .Concat(boxes[building.Name].BoxSettings.Select(static point => point.Position))
                .Concat(food[building.Name].FoodsTableSettings.Select(static point => point.Position));
            // Navigation keeps to the ground floor. The kit's own test walks up the stairs.
            foreach (var point in points) AssertUsable(building.Position + Vector3.Transform(point, Maths.Euler(building.Rotation)), isUpstairs: point.Y > 1);
        }
        foreach (var (manager, count) in ((string, int)[])[("EnergySwordManager", 4), ("BombDrumManager", 23), ("BananaTreeManager", 22), ("BonfireManager", 20)])
        {
            Assert.Equal((manager, count), (manager, ChildrenOf(manager).Count));
            foreach (var marker in ChildrenOf(manager)) AssertUsable(marker);
        }
        // These markers hang 2 metres above the ground, so they are lowered before the check.
        foreach (var animals in ChildrenOf("SpawnerRoot")) AssertUsable(animals - Vector3.UnitY * 2);

        static Dictionary<string, T> Groups<T>(string folder) where T : Asset => Assets.LoadAllBuiltIn<T>(folder).ToDictionary(static group => group.Name);

        static List<Vector3> ChildrenOf(string manager) =>
            [.. Assets.LoadBuiltIn<SceneObject>($"Common/Prefabs/Network/Manager/{manager}")!.Transform.Children.Select(static child => child.Position)];
    }

    /// <summary>A detour differs with the end from which it is searched.</summary>
    [Fact]
    public void The_way_back_is_about_as_long_as_the_way_there()
    {
        // Every fortieth point is kept, and each is paired with the next one, so three ends would
        // give two journeys.
        var ends = BotPoints.Where(static (_, i) => i % 40 == 0).ToList();
        foreach (var (from, to) in ends.Zip(ends.Skip(1)))
        {
            var (there, back) = (Metres(from, to), Metres(to, from));
            // Ten percent and 5 metres are allowed: if the shorter way is 100 metres, the longer
            // must stay below 115.
            Assert.True(MathF.Max(there, back) < 1.1f * MathF.Min(there, back) + 5, $"{there:0} m from {from} to {to}, and {back:0} m back.");
        }

        static float Metres(Vector3 from, Vector3 to)
        {
            var way = new List<Vector3>();
            Assert.True(Navigation.CalculatePath(from, to, Navigation.AllAreas, way));
            return way.Zip(way.Skip(1), Vector3.Distance).Sum();
        }
    }

    [Fact]
    public void No_kind_lies_both_inside_and_outside_a_hot_zone()
    {
        var zones = Assert.Single(Assets.LoadAllBuiltIn<HotZonePositionsSetting>(RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING)).HotZonePositions;
        Assert.NotEmpty(zones);
        foreach (var zone in zones)
        {
            // One building in a hot zone lifts its whole kind, so a name found on both sides of
            // the rim would also make the buildings outside rich.
            var kinds = buildings.ToLookup(building => Vector2.Distance(OnGround(building.Position), OnGround(zone.Position)) <= zone.Radius, static building => building.Name);
            Assert.NotEmpty(kinds[true]);
            Assert.Empty(kinds[true].Intersect(kinds[false]));
        }
    }

    [Fact]
    public void No_land_is_far_from_loot_cover_or_a_landmark()
    {
        var loot = buildings.ConvertAll(static building => OnGround(building.Position));
        var wheel = new Vector2(1130, 640);
        // The ray starts 60 metres above a building and ends 43 metres lower, so it only hits what
        // rises at least 17 metres above the building's base. The wheel is no building and is
        // added by hand.
        var landmarks = buildings.Where(static building => Physics.Raycast(building.Position + Vector3.UnitY * 60, -Vector3.UnitY, distance: 43))
            .Select(static building => OnGround(building.Position)).Append(wheel).ToList();
        var cover = Scenes.FindComponents<Collider>().Where(IsCover).Select(static collider => collider.Bounds).ToList();
        var land = Spots(every: 10, above: 0);

        Assert.DoesNotContain(land, spot => !loot.Exists(building => Vector2.Distance(spot, building) <= 55));
        Assert.DoesNotContain(land, spot => !landmarks.Exists(landmark => Vector2.Distance(spot, landmark) <= 350));
        // The spot is raised to the height of the box's middle, so only the distance on the ground
        // counts.
        Assert.DoesNotContain(land, spot => !cover.Exists(box => box.DistanceTo(new Vector3(spot.X, box.Center.Y, spot.Y)) <= 18));

        // Something is cover if its top is more than 0.8 metres above the terrain under its
        // middle. Low parts and other layers don't count.
        bool IsCover(Collider collider) => collider.SceneObject.Layer == ELayer.Default && collider.Bounds.Max.Y > ground.HeightAt(OnGround(collider.Bounds.Center)) + 0.8f;
    }

    [Fact]
    public void Nobody_has_to_swim_where_the_airship_throws_him_out()
    {
        // A circle of 720 metres around the middle, looked at every quarter of a degree.
        var ring = Enumerable.Range(0, 1440).Select(static i => center + OnGround(Vector3.Transform(Vector3.UnitZ * 720, Maths.Euler(0, i / 4f, 0))));
        Assert.DoesNotContain(ring, point => ground.HeightAt(point) < -WadingDepth);
    }

    [Fact]
    public void A_figure_walks_over_the_bridges_and_out_of_the_pools()
    {
        (Vector2 From, Vector2 To)[] bridges =
            [(new(758.5f, 802.6f), new(690.9f, 820.8f)), (new(778.3f, 722.3f), new(716.5f, 689.5f)), (new(838.9f, 647.2f), new(807.1f, 584.8f)),
             (new(814.2f, 1065.3f), new(747.2f, 1085.7f)), (new(1004.7f, 479.4f), new(939.7f, 453.2f))];
        // Walk gives the lowest height on the way, so a figure that dropped from the bridge into
        // the river bed would fall below 1 even if it got across. Both directions are tried.
        foreach (var (from, to) in bridges) Assert.InRange(Math.Min(Walk(from, to), Walk(to, from)), 1, 5);
        // Who comes beside the road is led onto the bridge, not down to the river.
        foreach (var (from, to) in bridges)
        {
            // This vector is at right angles to the bridge and 5 metres long. The way there starts
            // on one side of the road and the way back on the other.
            var aside = Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X)) * 5;
            Assert.InRange(Math.Min(Walk(from + aside, to + aside), Walk(to - aside, from - aside)), 1, 5);
        }

        // For the pools the height does not matter. Walk itself fails if the figure gets stuck on
        // the rim.
        Walk(new Vector2(1135, 1270), new Vector2(1115, 1270));
        Walk(new Vector2(1085, 1275), new Vector2(1096, 1275));
        Walk(new Vector2(1158, 1248), new Vector2(1158, 1237));
        Walk(new Vector2(780, 290), new Vector2(850, 290));
    }

    /// <summary>Straight on, and it must arrive. Gives the lowest height on its way.</summary>
    float Walk(Vector2 from, Vector2 to)
    {
        const float stride = 0.1f;
        var body = WalkingFigure.At(new Vector3(from.X, ground.HeightAt(from) + stride, from.Y));
        var lowest = float.MaxValue;
        // At 0.1 metres a step this allows 300 metres, after which a stuck figure ends the loop
        // and fails the assertion below.
        for (var i = 0; i < 3000 && Way().Length() > stride; i++)
        {
            // Each step also presses the figure down by a stride, so it follows falling ground
            // instead of floating. The clamp keeps the last step from overshooting the goal.
            body.Move(Maths.ClampLength(Way(), stride) - Vector3.UnitY * stride);
            lowest = MathF.Min(lowest, body.Transform.Position.Y);
        }
        Assert.True(Way().Length() <= stride, $"Stuck at {body.Transform.Position} on the way to {to}.");
        // The figure must not stand in the way of the next walk.
        body.SceneObject.DestroyNow();
        return lowest;

        // Worked out from the body's present position at each call. Height is dropped, so a goal
        // above or below still counts as reached.
        Vector3 Way() => (new Vector3(to.X, 0, to.Y) - body.Transform.Position) with { Y = 0 };
    }

    static void AssertUsable(Vector3 point, bool isUpstairs = false)
    {
        const float tolerance = 0.12f;
        // The surface may lie up to 12 centimetres above or below the point.
        Assert.True(Physics.Raycast(point + Vector3.UnitY * tolerance, -Vector3.UnitY, 2 * tolerance, LayerHelper.GetEnviromentLayerMask()), $"{point} lies on nothing.");
        Assert.False(ShippedMapTests.IsUnderWater(point), $"{point} is wet.");
        if (isUpstairs) return;
        var way = new List<Vector3>();
        // The path's end is checked as well, because a search can succeed and still stop short of
        // the point.
        Assert.True(Navigation.CalculatePath(square, point, Navigation.AllAreas, way) && Vector3.Distance(way[^1], point) < 1, $"No way leads to {point}.");
    }

    static Vector2 OnGround(Vector3 point) => new(point.X, point.Z);

    List<Vector2> Spots(int every, float above)
    {
        // At 10 metres a side has 160 spots, and index 161 becomes column 1, row 1, which is the
        // spot (10, 10). A distance that doesn't divide 1600 would leave a strip at the far edges
        // untested.
        var side = 1600 / every;
        return [.. Enumerable.Range(0, side * side).Select(i => new Vector2(i % side, i / side) * every).Where(spot => ground.HeightAt(spot) > above)];
    }
}
