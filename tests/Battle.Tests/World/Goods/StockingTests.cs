/*
 * Checks how buildings are filled with guns, ammunition, boxes and food tables, and where the
 * things end up in the world. A test first overrides config rows so that a draw has one outcome,
 * then lets Stocker start a battle with one hut, moves the weights to one kind of goods, calls
 * Create and runs the battle briefly. OnFloor then collects what was made, in order of network id.
 * The hut is turned by 90 degrees, so a mistake in the frame of reference shows up in the
 * positions.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.World;

public sealed class StockingTests
{
    const string Kind = "Test.Hut";
    const int Bandage = 40300001, Wood = 60400001;

    /// <summary>
    /// A quarter turn about Y takes local X to world -Z and local Z to world X. A point one metre
    /// along the hut's X therefore lies at (10, 0, 4) on the playground, the place that the tests
    /// below expect.
    /// </summary>
    static readonly BuildingSetting hut = new() { Name = Kind, Position = InWorld(new Vector3(10, 0, 5)), Rotation = new Vector3(0, 90, 0) };

    /// <summary>All networked objects of a class that lie on the playground's floor, in the order in which they were made.</summary>
    public static List<T> OnFloor<T>() where T : NetworkComponent =>
        [.. NetworkServer.Objects.OrderBy(static each => each.NetId).Select(static each => each.Get<T>()).OfType<T>()
            .Where(static each => Vector3.Distance(each.Transform.Position, InWorld(Vector3.Zero)) < 40)];

    /// <summary>
    /// The place of a weight is what gets drawn. In the first case the number of guns has its
    /// weight in the first place, which gives one gun, and the packs have theirs in the third,
    /// counted from 0, which gives two packs: three goods in all, laid out by Layout3.
    /// </summary>
    [Theory]
    [InlineData("1", "0|0|1", 3)]
    [InlineData("0|1", "1", 2)]
    [InlineData("0|0|0|1", "0|0|1", 6)]
    public void A_point_gets_its_guns_and_their_ammunition_in_the_layout_for_their_number_turned_with_the_building(string draws, string packs, int count)
    {
        Set(6, draws);
        Set(8, packs);
        var stocker = Stocker<GoodsCreateController>(out var battle);
        OnlyWeight(SurvivalGoodsConfigCache.Instace.normalItemWeightArr, Rifle);

        stocker.Create([new GoodsGourpSetting { Name = Kind, RefreshEnable = RefreshEnable.A, GoodsSettings = [new() { Position = Vector3.UnitX }] }], new());
        battle.Run(0.2);

        var goods = OnFloor<Item>();
        var places = BattleHelper.LoadResourcesPrefab($"{RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING_GOODSLAYOUT}/Layout{count}")!.Transform.Children;
        Assert.Equal(count, goods.Count);
        Assert.Equal(Rifle, goods[^1].ItemId);
        Assert.Equal(packs == "1" ? Rifle : RifleAmmo, goods[^2].ItemId);
        // The turn makes the layout's Z count along world X and its X along world -Z, both from
        // the point at (10, 0, 4). The item's own offset is taken off first, because it is added
        // to the place when goods are laid.
        foreach (var (item, place) in goods.Zip(places))
            AssertNear(InWorld(new Vector3(10 + place.LocalPosition.Z, 0, 4 - place.LocalPosition.X)), item.Transform.Position - item.offsetPos);
    }

    [Fact]
    public void One_building_on_the_rim_of_the_hot_zone_lifts_its_kind_for_this_battle_only()
    {
        // The second building is exactly 100 metres from the zone's middle on the ground, and its
        // height of 300 must not count. Radius 100 still includes it and 99 does not, and it alone
        // lifts the whole kind.
        SurvivalGoodsConfigCache.Instace.BuildingSettingDict[Kind] = [new() { Name = Kind }, new() { Name = Kind, Position = new Vector3(500, 300, 0) }];
        var group = new GoodsGourpSetting { Name = Kind };

        // The high area comes first on purpose. Both stockers get the same group object, so a
        // result written into the group would make the second answer High as well.
        Assert.Equal([BattleArea.High, BattleArea.Normal], [AreaWithZone(radius: 100), AreaWithZone(radius: 99)]);

        BattleArea AreaWithZone(float radius)
        {
            var stocker = new SceneObject("stocker").Add<GoodsCreateController>();
            stocker.Create([group], new HotZonePosition { Position = new Vector3(600, 0, 0), Radius = radius });
            return stocker.AreaOf(group);
        }
    }

    [Theory]
    [InlineData(BattleArea.Normal, 1001)]
    [InlineData(BattleArea.High, 1004)]
    public void A_box_gets_the_level_of_its_area_and_the_ordinary_row_of_that_level(BattleArea area, int boxId)
    {
        Set(62, "100");
        // The normal area has its only weight in the first place and gets box 1001, the high area
        // has its in the fourth and gets 1004.
        Set(63, "1");
        Set(64, "0|0|0|1");
        var stocker = Stocker<BoxCreateController>(out var battle);

        stocker.Create([new BoxGourpSetting { Name = Kind, RefreshEnable = RefreshEnable.A, BattleArea = area, BoxSettings = [new() { Position = Vector3.UnitX }] }], new());
        battle.Run(0.2);

        var box = Assert.Single(OnFloor<SceneBox>());
        Assert.Equal(boxId, box.ConfigId);
        AssertNear(InWorld(new Vector3(10, 0, 4)), box.Transform.Position);
        // The box turns with the hut, so its forward, local Z, points along world X.
        AssertNear(Vector3.UnitX, box.Transform.Forward);
    }

    /// <summary>The dragon's boxes are of level 4 too, and always hold loot.</summary>
    [Theory]
    [InlineData(1001, 1, 0)]
    [InlineData(1001, 1, 100)]
    [InlineData(1004, 4, 0)]
    public void A_box_holds_its_goods_then_the_ammunition_of_its_guns_then_by_its_own_chance_loot(int boxId, int level, int chance)
    {
        // Weight in the second place of row 65 gives two guns, and in the second place of row 8
        // one pack for each gun. That makes the two rifles and two packs of 30 below.
        Set(65, "0|1");
        Set(8, "0|1");
        ConfigOverrides.Add($"TreasurBox.{boxId}.NonCombatProbability={chance}");
        // With these rows at weight 0, wood by twos is the only loot left to draw for a box of
        // level 1.
        for (var row = 2; row <= 6; row++) ConfigOverrides.Add($"NonCombatItem.{row}.BoxWeight1=0");
        var cache = SurvivalGoodsConfigCache.Instace;
        OnlyWeight(level == 1 ? cache.boxLevel1ItemWeightArr : cache.boxLevel4ItemWeightArr, Rifle);

        // The order is part of the result: guns first, then their ammunition, then loot. The
        // chance is overridden for this box id alone, and at 0 nothing is added.
        List<(int, int)> goods = [(Rifle, 1), (Rifle, 1), (RifleAmmo, 30), (RifleAmmo, 30)];
        Assert.Equal(chance == 0 ? goods : [.. goods, (Wood, 2)], BoxCreator.DrawContents(boxId));
    }

    /// <summary>
    /// Two dishes find places on the layout and four do not, so the table then stays empty but is
    /// still there. At chance 0 there is neither table nor food.
    /// </summary>
    [Theory]
    [InlineData("100", "2", 1, 2)]
    [InlineData("100", "4", 1, 0)]
    [InlineData("0", "2", 0, 0)]
    public void A_table_is_there_by_its_own_chance_and_has_food_if_it_has_the_places(string chance, string dishes, int tables, int food)
    {
        Set(75, chance);
        Set(76, dishes);
        var stocker = Stocker<FoodsCreateController>(out var battle);
        OnlyWeight(FoodsConfigCache.Instace.TableFoodsWeight, Bandage);

        stocker.Create([new FoodsTableGroupSetting { Name = Kind, RefreshEnable = RefreshEnable.A, FoodsTableSettings = [new() { Layout = "Layout1.prefab" }] }]);
        battle.Run(0.2);

        // Only a group whose model has been loaded counts as a table.
        Assert.Equal(tables, OnFloor<SceneFoodsGroup>().Count(static table => table.Get<ClientModelDisplay>()!.modelObj != null));
        // Dishes in the same place count as one here, so two can only be reached if they lie
        // apart.
        Assert.Equal(food, OnFloor<Item>().DistinctBy(static item => item.Transform.Position).Count());
        foreach (var dish in OnFloor<Item>())
        {
            Assert.Equal(Bandage, dish.ItemId);
            // A ray of 0.2 metres straight down must meet the table itself, which shows that the
            // dish neither floats nor lies on the ground.
            Assert.True(Physics.Raycast(dish.Transform.Position, -Vector3.UnitY, out var below, 0.2f, LayerHelper.GetLandLayerMask()));
            Assert.NotNull(below.Collider.Get<SceneFoodsGroup>());
        }
    }

    [Fact]
    public void The_map_gets_the_hot_zone_whenever_it_asks()
    {
        TestBattle.Survival();
        // Recording starts before the request is fired, so that the answer is caught, and there
        // must be exactly one.
        var zones = Record(Events.UpdateHotZoneCircle);

        EventCenter.fire(Events.Init_Hot_Refresh_Area);

        Assert.Equal(100, Assert.Single(zones).Radius);
    }

    [Fact]
    public void A_rack_lays_its_goods_in_its_own_frame_and_tells_where()
    {
        TestBattle.Training();
        var rack = new SceneObject("rack").Add<SceneGoodsGroup>();
        var laid = new Dictionary<Item, (int ConfigId, Vector3 Position, Vector3 EulerAngles)>();

        rack.Init((GoodsGroupLayout.None, new Vector3(10, 0, 5), new Vector3(0, 90, 0)));
        rack.CreateGoods(new SceneObject("body").Add<GoodsGroupLayoutSetting>(), [(Bandage, Vector3.UnitX, Vector3.Zero)], laid);

        var (item, place) = Assert.Single(laid);
        // The reported place is the bare one, turned with the rack from (1, 0, 0) to (10, 0, 4).
        // The item itself stands at that place plus its own offset.
        AssertNear(new Vector3(10, 0, 4), place.Position);
        AssertNear(place.Position + item.offsetPos, item.Transform.Position);
    }

    /// <summary>
    /// Where a row holds a list, its weights are parted by bars. Tests that start a battle call
    /// this first, so that the battle begins with the overrides in place.
    /// </summary>
    static void Set(int row, string value) => ConfigOverrides.Add($"BattleConfig.{row}.Para={value}");

    /// <summary>Moves all the weight of a list to one kind of goods.</summary>
    static void OnlyWeight(int[] weights, int id)
    {
        // The list is changed in place, so the cache draws from it directly, and its sum stays
        // what it was. The weights run parallel to goodsIds. An id missing there would give index
        // -1 and throw.
        var total = weights.Sum();
        Array.Clear(weights);
        weights[Array.IndexOf(GoodsConfigCache.Instace.goodsIds, id)] = total;
    }

    /// <summary>A stocker of a battle in which the hut stands beside the player.</summary>
    static T Stocker<T>(out TestBattle battle) where T : Component, new()
    {
        // The battle comes first because the playground is built on it. Callers change weights
        // only after this method has returned.
        battle = TestBattle.Survival();
        _ = new Playground(battle);
        SurvivalGoodsConfigCache.Instace.BuildingSettingDict[Kind] = [hut];
        return new SceneObject("stocker").Add<T>();
    }
}
