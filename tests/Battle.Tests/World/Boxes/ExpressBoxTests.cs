/*
 * Checks what a killed character leaves behind: an ExpressBox holding his goods, with its place,
 * glow and quick mark. The constructor adds the victim and a bystander before the battle begins,
 * puts the victim 8 units ahead and keeps inReach current from the neighbour goods event. Tests
 * equip the victim, then call Die, which kills him, lets half a second pass and returns the box on
 * the floor, or null. What he is to leave must therefore be given to him before Die.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Social;
using Tavrin.World;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.World;

public sealed class ExpressBoxTests
{
    const int Frag = 10401001, HeavyArmour = 30100003, MedicalCase = 40300003, Wood = 60400001;

    readonly Playground ground;
    readonly CharacterNetCore victim, bystander;
    /// <summary>
    /// Replaced as a whole by each event, so it holds the net ids of the latest report only and
    /// stays empty until the first one.
    /// </summary>
    List<uint> inReach = [];

    public ExpressBoxTests()
    {
        var battle = TestBattle.Survival();
        victim = battle.AddPlayer("victim");
        bystander = battle.AddPlayer("bystander");
        ground = new Playground(battle.Begin());
        battle.Place(victim, InWorld(Vector3.UnitZ * 8));
        EventCenter.register(Events.UpdateNeighboursGoods, near => inReach = [.. near.Select(static each => each.NetId)]);
    }

    [Fact]
    public void His_things_lie_in_the_box_which_glows_as_the_first_best_until_all_are_taken()
    {
        // Listed from best to least, because the box shows the best thing still in it and the loop
        // below takes them in this order.
        Item[] things = [Give(HeavyArmour), Give(MedicalCase), Give(Rifle), Give(Frag), Give(Goods.RifleAmmo)];
        var wood = Give(Wood);
        var trace = new EventTrace().Of(Events.MSG_GUIDE_KILLEDBOXBTN_SHOW);

        var box = Die()!;
        // There is no glow yet half a second after the death; it is looked for again once another
        // second has run.
        Assert.Null(box.qualityEffectObj);
        ground.Battle.Run(1);
        ground.Place(Vector3.UnitZ * 7);

        Assert.Equal(("victim", (int)victim.NetId, HeavyArmour), (box._name, box.ThrowId, box._id));
        Assert.Contains("orange", box.qualityEffectObj!.Name);
        Assert.Empty(victim.CharData.eqpItemData);
        // Wood does not go into the box: its owner is still the victim, whereas ammunition left in
        // a box belongs to Item.Nobody.
        Assert.Equal((int)victim.NetId, wood.ownerId);
        Assert.Contains(box.NetId, inReach);
        Assert.NotEmpty(trace.Lines);
        // Pairs each thing with what should lead once it is gone: after the armour the medical
        // case, and after the ammunition -1, when the glow must vanish too.
        foreach (var (item, nextBest) in things.Zip([MedicalCase, Rifle, Frag, Goods.RifleAmmo, -1]))
        {
            Assert.IsType<ExpressBoxGoodsBehaviour>(item.ClientBehaviour);
            Assert.Contains(item.NetId, inReach);
            Take(item);
            Assert.Equal(nextBest, box._id);
        }
        Assert.Null(box.qualityEffectObj);
    }

    [Fact]
    public void When_another_takes_some_of_a_stack_the_list_tells_at_once_how_much_is_left()
    {
        var ammo = ground.Battle.Give(victim, Goods.RifleAmmo, 30);
        Die();
        ground.Battle.Run(1);
        ground.Place(Vector3.UnitZ * 7);
        // Fails unless the victim's entry has exactly one row, so a stale second row for the same
        // stack would be noticed.
        int Listed() => Assert.Single(BagModel.Instance.GetPlayerBoxDic()[(int)victim.NetId]).itemNum;
        Assert.Equal(30, Listed());

        // Loaded with 38 bandages, he gets only part of the 30 rounds. If he took them all, there
        // would be no remainder to compare with the list.
        bystander.Stuff(Goods.Bandage, 38);
        bystander.SyncNetComp.PickupItem(ammo.NetId, pickType: -2, truePick: true);
        ground.Battle.Run(0.2);
        Assert.InRange(ammo.Count, 1, 29);
        Assert.Equal(ammo.Count, Listed());
    }

    [Fact]
    public void It_can_be_marked()
    {
        var marks = new List<int>();
        EventCenter.register(Events.Quick_Mark, (_, id, _, _) => marks.Add(id));
        Give(Rifle);
        var box = Die()!;
        Input.FeedLook(new(0, -250));
        ground.Battle.Run(2);
        // The box is moved to the point that is aimed at, so the mark has to hit it wherever the
        // body fell.
        box.Transform.Position = BattleTalkModel.Instance.GetHidPos()!.Value;
        HudRig.Tap(EKey.MouseMiddle, thenSeconds: 1);
        Assert.Equal([QuickTags.DeathBox], marks);
    }

    [Fact]
    public void The_rounds_that_were_left_in_his_gun_lie_with_those_of_his_bag()
    {
        var ammo = ground.Battle.Give(victim, Goods.RifleAmmo, 30);
        Give(Rifle);
        ((CharEqpItemGun)victim.CharData.GetEqpDataOrin(CharEqpItemType.WeaponMain1)!).Bullet = 12;
        Die();
        // The 30 rounds of the bag and the 12 of the gun end in one stack of 42.
        Assert.Equal((42, Item.Nobody), (ammo.Count, ammo.ownerId));
    }

    [Fact]
    public void A_drawn_energy_sword_lies_beside_the_box_and_can_be_picked_up()
    {
        var sword = GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(
            Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, victim.Transform.Position, Vector3.Zero, 0)!.Get<Item>()!;
        ground.Battle.Run(0.1);
        Assert.True(HasBeam());
        TestBattle.Command(victim.SyncNetComp, "Cmd_DrawEnergySword", sword.NetId, 0f);
        ground.Battle.Run(4);
        // Recorded only from here on, so the single entry expected below comes from the death and
        // not from the drawing before it.
        var dropped = Record(Events.ON_DROP_ENERGY_SWORD);

        var box = Die()!;
        // The sword's position includes its own offset, which is taken off before comparing with
        // the spot one unit along x from the box.
        AssertNear(box.Transform.Position + Vector3.UnitX, sword.Transform.Position - sword.offsetPos);
        Assert.Equal([victim.NetId], dropped);
        Assert.False(HasBeam());

        ground.Place(new Vector3(2, 0, 7));
        // The player may already have picked it up by himself when he came near, so either outcome
        // counts.
        Assert.True(inReach.Contains(sword.NetId) || sword.ownerId == ground.Battle.Player.NetId);

        // It marks one that has to be drawn.
        bool HasBeam() => sword.SceneObject.Find("fx_sword_2") != null;
    }

    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(4, 0, 3.88f)]
    public void The_box_lies_on_the_ground_beside_the_body_or_afloat_above_it(float water, float bodyHeight, float boxHeight)
    {
        if (water > 0) Flood(water);
        ground.Battle.Place(victim, InWorld(new Vector3(0, bodyHeight, 8)));

        // Both rows expect the box 0.9 to the side. On dry ground a body 3 up leaves it at height
        // 0; with water of 4 it floats at 3.88.
        AssertNear(InWorld(new Vector3(0.9f, boxHeight, 8)), Die()!.Transform.Position);
    }

    [Fact]
    public void On_a_pillar_it_lies_where_he_died()
    {
        // The pillar reaches from 0 to 4 and is 1 wide, so a box 0.9 to the side would miss its
        // top. The box has to stay at his own place instead.
        Box(new Vector3(0, 2, 8), new Vector3(1, 4, 1));
        ground.Battle.Place(victim, InWorld(new Vector3(0, 4, 8)));
        AssertNear(InWorld(new Vector3(0, 4, 8)), Die()!.Transform.Position);
    }

    [Theory, InlineData("stands", true), InlineData("flies", false), InlineData("waits off the map", false)]
    public void A_bot_leaves_one_too_unless_nobody_could_reach_it(string state, bool leavesBox)
    {
        var bot = ground.Battle.AddBot("bot");
        ground.Battle.Place(bot, InWorld(Vector3.UnitZ * 8));
        ground.Battle.Give(bot, Rifle);
        ServerConst.Settings.enableParachuting = true;
        if (state == "flies") bot.Get<AirshipInteraction>()!.StartFly();
        if (state == "waits off the map") bot.Identity.SetVisibleInClient(false);

        Assert.Equal(leavesBox, Die(bot) != null);
        // Without a box he must keep what he wears, or the goods would be lost with nothing to
        // hold them.
        Assert.Equal(leavesBox, bot.CharData.eqpItemData.Count == 0);
    }

    Item Give(int id) => ground.Battle.Give(victim, id);

    void Take(Item item)
    {
        TestBattle.Command(ground.Battle.Player.SyncNetComp, "Cmd_PickupItem", item.NetId);
        ground.Battle.Run(0.2);
    }

    ExpressBox? Die(CharacterNetCore? who = null)
    {
        (who ?? victim).CharDataOwner.Suicide();
        ground.Battle.Run(0.5);
        // Gives null when no box lies there and throws when there are several, so a test can use
        // this for one box at most.
        return StockingTests.OnFloor<ExpressBox>().SingleOrDefault();
    }
}
