/*
 * Follows goods through their life in a running battle: laid on the ground, shown by a model,
 * listed as near, taken, dropped, pooled and restocked. Most tests lay goods at or around the
 * player's feet, run a few frames so that spawning, display and the near list can catch up, and
 * then look at the item or at BagModel. Frames and seconds are advanced by hand, so the number run
 * between two steps is part of what is tested. The last tests cover the hosts that stock buildings
 * and place props once the player is close enough.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.World;
using static Tavrin.Battle.Tests.Items.Goods;

namespace Tavrin.Battle.Tests.World;

public sealed class GoodsTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each begins with its own
    /// training battle.
    /// </summary>
    readonly TestBattle battle = TestBattle.Training();

    /// <summary>
    /// Read anew at each use, so after the player has been placed elsewhere it gives the new
    /// position.
    /// </summary>
    Vector3 Feet => battle.Player.Transform.Position;

    /// <summary>
    /// An asked count of 0 means the count of the goods' own row, so rifle ammunition comes as 30
    /// and wood as 1. Any other count is kept, as the 7 shows.
    /// </summary>
    [Theory]
    [InlineData(RifleAmmo, 0, typeof(Item), 30)]
    [InlineData(RifleAmmo, 7, typeof(Item), 7)]
    [InlineData(Wood, 0, typeof(Item), 1)]
    [InlineData(Skylark, 0, typeof(SurvivalItemWeapon), 1)]
    [InlineData(RedDot, 0, typeof(ItemWeaponSlot), 1)]
    [InlineData(BeltBag, 0, typeof(ItemEquip), 1)]
    [InlineData(Frag, 0, typeof(ItemGrenade), 1)]
    public void Goods_get_the_class_of_their_kind_and_the_count_of_their_row(int itemId, uint asked, Type kind, int count)
    {
        var goods = Lay(itemId, Feet, asked);
        GameWorld.RunFrames(5);

        Assert.Equal((kind, itemId, count), (goods.GetType(), goods.ItemId, goods.Count));
        Assert.NotEmpty(goods.Name);
    }

    [Theory]
    [InlineData(Skylark, false)]
    [InlineData(Pelican, true)]
    public void In_Against_a_dropped_gun_keeps_its_rounds_and_only_a_high_level_one_has_more_and_is_listed_again(int gunId, bool isHighLevel)
    {
        // The mode has to be set before the gun is laid, because the cast on the next line relies
        // on the class that guns get in this mode.
        TavrinNetworkManager.Instance!.curPlayMode = EPlayMode.AgainstMode;
        var gun = (AgainstItemWeapon)Lay(gunId, Feet);
        GameWorld.RunFrames(3);
        Assert.Equal(isHighLevel, gun.SyncCurAmmo > Configs.Weapon[gunId].Magzine);
        var rounds = gun.SyncCurAmmo;

        // What OnItemCollect returns is handed straight to OnItemDrop, so the gun goes through a
        // whole taking and dropping before its rounds are compared.
        gun.OnItemDrop(gun.OnItemCollect(battle.Player.NetId));
        GameWorld.RunFrames(3);

        Assert.Equal((rounds, isHighLevel), (gun.SyncCurAmmo, BagModel.Instance.CheckNearShow()));
    }

    [Fact]
    public void Goods_that_are_put_into_a_crate_lie_in_its_middle()
    {
        var (crate, goods) = (Lay(Wood, Feet), Lay(Bandage, Feet + Vector3.UnitX));
        // Parent holds the crate's network id, not a reference. The transform has followed it
        // after a few frames, and the metre between the two is gone because the goods move to the
        // crate's own position.
        goods.Parent = (int)crate.NetId;
        GameWorld.RunFrames(3);
        Assert.Equal((crate.Transform, crate.Transform.Position), (goods.Transform.Parent, goods.Transform.Position));
    }

    [Fact]
    public void Goods_that_were_taken_hang_below_nothing_for_clients_either()
    {
        var crate = Lay(Wood, Feet).Identity;
        var goods = GoodsCreator.SpawnGoods<AirdropGoodsBehaviour>(Bandage, crate, 0)!.Get<Item>()!;
        Assert.Equal((int)crate.NetId, goods.Parent);

        goods.OnItemDrop(goods.OnItemCollect(battle.Player.NetId));

        // No frame runs after the drop, so the id and the transform's parent must both be cleared
        // within the calls themselves.
        Assert.Equal((Item.Nobody, null), (goods.Parent, goods.Transform.Parent));
    }

    [Fact]
    public void A_client_keeps_the_controller_for_an_id_of_the_same_kind_and_makes_a_new_one_for_another()
    {
        var goods = Lay(Bandage, Feet);
        GameWorld.RunFrames(3);
        var controller = goods.Drug!;

        // Bandage and first aid are both drugs, so the controller object stays and only reads the
        // new row, whose CostTime is 5. A helmet is another kind: the drug controller must go and
        // an equipment controller take its place.
        goods.ItemId = FirstAid;
        Assert.Same(controller, goods.Drug);
        Assert.Equal(5, controller.CostTime);

        goods.ItemId = LightHelmet;
        Assert.Null(goods.Drug);
        Assert.Equal(CharEqpItemType.Helmet, goods.Equip!.EqpType);
    }

    [Fact]
    public void The_pool_gives_an_item_that_can_be_dropped_and_seen()
    {
        var item = ItemPool.Instance.Get<Item>(FirstAid)!;
        GameWorld.RunFrames(3);
        item.OnCreateByCharacter((int)battle.Player.NetId);
        // This item was never laid on the ground. It comes from the pool, belongs to the player,
        // and is dropped with null instead of the result of a collection, yet it must get a
        // visible model and an entry in the near list.
        item.OnItemDrop(null);
        GameWorld.RunFrames(5);

        Assert.True(item.ClientBehaviour!.showObj!.ActiveInScene);
        Assert.Equal(item.NetId, Assert.Single(BagModel.Instance.GetNearInfoList()).netID);
    }

    [Fact]
    public void Rare_goods_show_model_glow_and_pick_collider_and_give_all_back_when_taken()
    {
        var kit = Lay(FirstAid, Feet);
        var common = Lay(Bandage, Feet);
        GameWorld.RunFrames(5);
        var display = (OnGroundGoodsBehaviour)kit.ClientBehaviour!;
        var (model, glow) = (display.showObj!, display.qualityEffectObj!);
        Assert.StartsWith("fx_glow_blue_S", glow.Name, StringComparison.Ordinal);
        Assert.Null(((OnGroundGoodsBehaviour)common.ClientBehaviour!).qualityEffectObj);
        // The ray starts a metre in front of the kit and 0.2 above it, and runs back towards it
        // for 2 metres. The mask holds only the GoodsTrigger layer, so neither the ground nor the
        // model can be what it hits.
        Assert.True(Physics.Raycast(kit.Transform.Position + new Vector3(0, 0.2f, 1), -Vector3.UnitZ, out var hit, 2, 1 << (int)ELayer.GoodsTrigger));
        Assert.NotNull(hit.Collider.SceneObject.GetInParents<Item>());

        battle.Player.ItemNetComp.PickUpItemToBag(kit);

        // The model and glow were fetched before the pick-up because the kit lets go of them then.
        // They must lie idle in the pool, not merely be detached from the kit.
        Assert.Equal(0, kit.Transform.ChildCount);
        Assert.True(Pool.IsIdle(model) && Pool.IsIdle(glow));
    }

    [Fact]
    public void A_model_that_arrives_after_its_goods_are_gone_goes_to_the_pool()
    {
        var goods = new SceneObject("goods");
        goods.Add<OnGroundGoodsBehaviour>().Create(Wood, ItemType.UnCombat);
        // The goods are destroyed before any frame has run, so the model that Create asked for
        // arrives when nobody is left to own it. It must end up in the pool of its model path.
        goods.DestroyNow();
        GameWorld.RunFrames(5);

        Assert.Single(Pool.GetPoolBySign(PoolHelper.sign + Configs.NonCombatBag[Wood].ModelUrl)!);
    }

    [Fact]
    public void A_name_from_the_wire_adds_nothing_but_a_display()
    {
        var goods = Lay(Bandage, Feet);
        GameWorld.RunFrames(3);

        // The type arrives as a plain string. Camera is a real component but no display, so it
        // must not be added, and the goods are left without any display.
        goods.GoodsBehaviorType = nameof(Camera);

        Assert.Null(goods.Get<Camera>());
        Assert.Null(goods.Get<GoodsBehaviour>());
    }

    [Fact]
    public void The_near_list_follows_the_player_within_reach_and_height_the_nearest_of_equals_first()
    {
        battle.Place(battle.Player, new Vector3(100, 0, 26));
        // Only the bandage at 2.9 metres is listed: the first aid lies 3.1 metres away, and the
        // ammunition is within reach but 2.5 metres up.
        Lay(Bandage, Feet + new Vector3(2.9f, 0, 0));
        Lay(FirstAid, Feet + new Vector3(-3.1f, 0, 0));
        Lay(RifleAmmo, Feet + new Vector3(0, 2.5f, 0));
        GameWorld.RunFrames(3);
        Assert.Equal(Bandage, Assert.Single(BagModel.Instance.GetNearInfoList()).itemID);

        // A step of 0.3 turns the distances round: the bandage is now 3.2 metres away and the
        // first aid 2.8. One frame must be enough for the list to follow.
        battle.Place(battle.Player, Feet - new Vector3(0.3f, 0, 0));
        GameWorld.RunFrames(1);
        Assert.Equal(FirstAid, Assert.Single(BagModel.Instance.GetNearInfoList()).itemID);

        Lay(Bandage, Feet);
        GameWorld.RunFrames(3);
        Assert.Equal([Bandage, FirstAid], BagModel.Instance.GetNearInfoList().Select(row => row.itemID));
    }

    /// <summary>They are looked for cell by cell, which must not show.</summary>
    [Theory, InlineData(2.5f), InlineData(5)]
    public void Goods_are_reached_from_just_as_far_as_their_reach_wherever_one_stands(float reach)
    {
        GoodsBehaviour.BaseCheckDistace = reach;
        // Three places, at x 100, 100.9 and 101.8, put the player at different spots within a
        // cell. At each one goods lie 5 centimetres inside the reach on one side and 5 centimetres
        // outside it on the other.
        for (var x = 100f; x < 102; x += 0.9f)
        {
            battle.Place(battle.Player, new Vector3(x, 0, 60));
            Item[] goods = [Lay(Bandage, Feet + new Vector3(reach - 0.05f, 0, 0)), Lay(FirstAid, Feet - new Vector3(reach + 0.05f, 0, 0))];
            GameWorld.RunFrames(3);
            Assert.Equal(Bandage, Assert.Single(BagModel.Instance.GetNearInfoList()).itemID);
            // Goods left over from this place would turn up in the near list of the next one.
            foreach (var each in goods) each.SceneObject.DestroyNow();
        }
    }

    [Fact]
    public void A_bench_fills_up_when_its_goods_are_taken_and_not_when_they_are_refused()
    {
        var point = Scenes.FindComponent<TrainingGoodsManager>()!.TrainingGoodsSettings.Single(each => each.Id == Skylark);
        // The item is looked up again in each round, since a taken one is replaced by another with
        // its own network id.
        for (var i = 0; i < 5; i++) battle.Player.SyncNetComp.PickupItem(point.SceneObject.GetInChildren<Item>()!.NetId, -2, truePick: true);

        // One gun lies on the bench and two more exist elsewhere, although five pick-ups were
        // asked for. If a refused pick-up also refilled the bench, there would be more of them.
        Assert.Single(point.SceneObject.GetAllInChildren<Item>(hidden: true));
        Assert.Equal(3, All().Count(item => item.ItemId == Skylark));
    }

    [Fact]
    public void The_benches_hold_every_weapon_part_and_kind_of_ammunition()
    {
        var onBenches = All().Select(item => item.ItemId).ToHashSet();
        // The kinds after "is" form one pattern, so the sword is left out whichever kind it has.
        var wanted = Configs.BattleItemRefresh.Keys.Where(id => id != Const.EnergySwordId
            && ItemConfigUtils.GetItemType(id) is ItemType.Weapon or ItemType.WeaponSlot or ItemType.Charger or ItemType.Equipment or ItemType.Grenade);

        Assert.Empty(wanted.Except(onBenches));
    }

    [Fact]
    public void What_is_dropped_on_the_range_vanishes_fifteen_seconds_after_its_last_drop()
    {
        var inventory = battle.Player.ItemNetComp;
        var kit = battle.Give(battle.Player, FirstAid);
        inventory.DropItemFromBag(kit.NetId, kit);
        battle.Run(seconds: 10);
        inventory.PickUpItemToBag(kit);
        // The second drop restarts the clock. After 14 more seconds the kit is 24 seconds past its
        // first drop and still there, and 2 seconds later it is 16 past its last and gone.
        inventory.DropItemFromBag(kit.NetId, kit);

        battle.Run(seconds: 14);
        Assert.Single(BagModel.Instance.GetNearInfoList());
        battle.Run(seconds: 2);
        Assert.False(kit.IsAlive());
        Assert.Empty(BagModel.Instance.GetNearInfoList());
    }

    [Fact]
    public void A_host_stocks_each_building_once_when_the_player_comes_near()
    {
        battle.Place(battle.Player, new Vector3(90, 0, 30));
        var buildings = SurvivalGoodsConfigCache.Instace.BuildingSettingDict;
        buildings.Clear();
        // From x 90 the huts are 44 and 46 metres away, so only the first is stocked. From x 110
        // they are 24 and 26 metres away, and the first must not be reported again.
        buildings["hut"] = [new() { Name = "near", Position = new Vector3(134, 0, 30) }, new() { Name = "far", Position = new Vector3(136, 0, 30) }];
        var stocked = new List<string>();
        new SceneObject("stocking").Add<HostSurvivalGoodsCreateHelper>().CreateHandle += building => stocked.Add(building.Name);

        battle.Run(seconds: 1);
        Assert.Equal(["near"], stocked);
        battle.Place(battle.Player, new Vector3(110, 0, 30));
        battle.Run(seconds: 1);
        Assert.Equal(["near", "far"], stocked);
    }

    [Fact]
    public void A_host_makes_the_props_around_the_player_one_a_frame()
    {
        var points = Enumerable.Range(0, 11).Select(_ => new SceneObject("point").Transform).ToList();
        // The first point lies 90 metres away and the other ten only 5, so ten props are to be
        // expected from eleven points.
        foreach (var point in points) point.Position = Feet + new Vector3(point == points[0] ? 90 : 5, 0, 0);
        // The training range has goods of its own, so only the difference from this count tells
        // what the spawner made.
        var before = All().Count();

        new SceneObject("spawner").Add<CreateSceneIdentityController>().Create(points, RESOURCES_RES_NAME.COMMON_SURVIVAL_GOODS);

        GameWorld.RunFrames(4);
        // One prop a frame makes four, and the range allows one more at the start. A second later
        // the ten near ones are there and the far one is still missing.
        Assert.InRange(All().Count() - before, 4, 5);
        battle.Run(seconds: 1);
        Assert.Equal(10, All().Count() - before);
    }
}
