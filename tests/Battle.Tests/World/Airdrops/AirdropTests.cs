/*
 * Checks airdrops from the choice of goods, through the carrier's flight, to the crate on the
 * ground and the picking up of what it held. Settings go in through ConfigOverrides before the
 * battle or contents that read them are created. Carriers and crates are then found among the
 * server's network objects, while time advances only when a test runs the battle. Map points such
 * as the circle's centre lie 800 below world coordinates on both axes.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.World;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.World;

public sealed class AirdropTests
{
    static ParadropManager Manager => BattleHelper.GetNetManager<ParadropManager>()!;

    [Fact]
    public void A_gun_brings_two_packs_and_a_class_without_a_chance_nothing()
    {
        ConfigOverrides.Add("BattleConfig.72.Para=100|0|100");

        var goods = new ParadropContents().CalcGoods();

        var ammo = Configs.Weapon_Slot[goods[0]].AmmoID;
        // The order of the list matters: the gun comes first, its ammunition fills places 1 and 2,
        // and the other goods start at 3.
        Assert.Equal([ammo, ammo], goods[1..3]);
        Assert.Equal([2, 2, 2], goods[3..].Select(static id => Configs.BattleItemRefresh[id].AirDropID));
    }

    [Fact]
    public void Each_time_sends_a_carrier_from_the_border_to_the_safe_circle_but_not_to_the_edge_of_the_map()
    {
        ConfigOverrides.Add("BattleConfig.31.Para=4|5|6");
        ConfigOverrides.Add("BattleConfig.32.Para=180|1000|1|60");
        var battle = Start().Battle;
        Box(new Vector3(-80, -0.5f, 700), new Vector3(100, 1, 100));
        // In world coordinates this circle is centred on X 0, Z 800, right on the border. Its
        // radius of 15 explains the Z range of 785 to 815 below, while X is held at 20, inside the
        // map.
        var circle = BattleHelper.GetNetManager<PoisonCircle>()!;
        (circle.mPoint_inner, circle.mRadius_inner) = (new Vector2(-800, 0), 15);

        TestBattle.RunUntil(static () => All<Paradrop>().Count > 0, "a carrier");
        var start = All<Paradrop>()[0].Transform.Position;
        // The larger of the two offsets from the middle is 800 on all four sides of a 1600 metre
        // square, so one check covers whichever side the carrier starts from.
        Assert.Equal(800, MathF.Max(MathF.Abs(start.X - 800), MathF.Abs(start.Z - 800)), tolerance: 20f);
        battle.Run(6);

        Assert.Empty(All<Paradrop>());
        // One crate for each of the three times 4, 5 and 6.
        Assert.Equal(3, All<DecorateAirdrop>().Count);
        Assert.All(All<DecorateAirdrop>(), static crate => Assert.Equal(20, crate.Transform.Position.X, tolerance: 0.01f));
        Assert.All(All<DecorateAirdrop>(), static crate => Assert.InRange(crate.Transform.Position.Z, 785, 815));
    }

    [Theory, InlineData(0), InlineData(5)]
    public void The_crate_comes_to_rest_on_land_or_water_smokes_for_its_time_and_its_goods_can_be_taken(float water)
    {
        ConfigOverrides.Add("BattleConfig.32.Para=120|60|20|4");
        var ground = Start();
        if (water > 0) Flood(water);
        // With automatic pickup on, the goods could leave the floor before they are counted.
        GameSettings.Instance.PickupSetting.AutoPickupOn = false;
        var inReach = new HashSet<uint>();
        // The set gathers ids over the whole run, so goods reported only briefly, or wrongly,
        // still show up in the comparison at the end.
        EventCenter.register(Events.UpdateNeighboursGoods, near => inReach.UnionWith(near.Select(static each => each.NetId)));

        // On dry land he stands at height 0; with water at 5 he is placed at 4, a metre under the
        // surface. Either way he is 2.5 metres short of the landing spot.
        ground.Place(new Vector3(0, MathF.Max(0, water - 1), 7.5f));
        Manager.CreateParadrop(new Vector2(100, 80), new Vector2(100, 110));
        ground.Battle.Run(0.3);
        Assert.True(HoldsCrate());
        ground.Battle.Run(1.2);
        var crate = Assert.Single(All<DecorateAirdrop>());
        Assert.False(HoldsCrate());
        var view = crate.decorateAirdropDisplay!;
        Assert.Equal((true, false), (view.Parachute.Active, view.objEffet.Active));
        ground.Battle.Run(3.5);
        Assert.Equal((false, true), (view.Parachute.Active, view.objEffet.Active));
        ground.Battle.Run(2);
        Assert.False(view.objEffet.Active);
        AssertNear(InWorld(new Vector3(0, water, 10)), crate.Transform.Position, metres: 0.25f);

        // He has stood there all the time.
        var goods = StockingTests.OnFloor<Item>();
        Assert.Equal(8, goods.Count);
        // Sorting the ids puts the crate first, so it must have been given its id before its
        // goods, and nothing else may ever have been in reach.
        Assert.Equal([crate.NetId, .. goods.Select(static item => item.NetId)], inReach.Order());
        Assert.True(BagModel.Instance.CheckBoxShow());
        foreach (var item in goods) NetworkServer.Destroy(item.SceneObject);
        ground.Battle.Run(0.5);
        Assert.False(BagModel.Instance.CheckBoxShow(), "An empty box is offered.");
    }

    [Fact]
    public void No_crate_lands_on_a_roof_while_there_is_ground_beside_it()
    {
        ConfigOverrides.Add("BattleConfig.31.Para=" + string.Join('|', Enumerable.Repeat(1, 8)));
        ConfigOverrides.Add("BattleConfig.32.Para=180|1000|1000|60");
        var field = new Field();
        var circle = BattleHelper.GetNetManager<PoisonCircle>()!;
        (circle.mPoint_inner, circle.mRadius_inner) = (new Vector2(field.Origin.X, field.Origin.Z) - new Vector2(800), 30);
        // The slab covers X -30 to 0 from the field's origin, which is the whole western half of
        // the circle, so a crate on open ground must have a larger X than the origin.
        field.AddWall(new Vector3(-15, 5, 0), new Vector3(30, 1, 100));
        Manager.LaunchParadrop();
        TestBattle.RunUntil(static () => All<DecorateAirdrop>().Count >= 8, "the crates");
        Assert.All(All<DecorateAirdrop>(), crate => Assert.True(crate.Transform.Position.X > field.Origin.X, "It lies on the roof."));
    }

    [Fact]
    public void Without_a_speed_there_is_no_airdrop()
    {
        ConfigOverrides.Add("BattleConfig.32.Para=180");
        TestBattle.Survival();

        Manager.CreateParadrop(Vector2.Zero, Vector2.One);

        Assert.Empty(All<Paradrop>());
        // The refusal has to be reported exactly once; taking the errors also hands them to this
        // check.
        Assert.Contains("needs a speed", Assert.Single(GameWorld.TakeErrors()));
    }

    /// <summary>What a player sees below the only carrier.</summary>
    static bool HoldsCrate() => Assert.Single(All<Paradrop>()).SceneObject.GetInChildren<AirdropView>()!.airdrop!.Active;

    /// <summary>
    /// Builds a new list at each call, so a result kept from before a run does not show later
    /// arrivals.
    /// </summary>
    static List<T> All<T>() where T : class => [.. NetworkServer.Objects.Select(static each => each.Get<T>()).OfType<T>()];

    static Playground Start()
    {
        var battle = TestBattle.Survival();
        battle.AddPlayer("other");
        return new Playground(battle.Begin());
    }
}
