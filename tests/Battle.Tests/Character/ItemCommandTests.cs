/*
 * Sends item commands in a player's name and compares what the server then holds: the bag, the
 * worn equipment and clothes, and the items on the ground. Red does most of the asking, while Blue
 * and Red2 own or wear what he tries to get at. xUnit builds the class anew for each case, so each
 * one starts with its own arena. Commands with bad counts or the wrong owner are sent on purpose,
 * and the checks then show that nothing was gained.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

public sealed class ItemCommandTests
{
    const int Bush = 30400001;
    const int Hoodie = 50001003;
    const int WorkJacket = 50000034;

    readonly Arena arena = new();

    CharacterNetCore Red => arena.Red;

    CharacterDataOwner Bag => Red.CharDataOwner;

    /// <summary>
    /// Goes through the spawned network objects and keeps those that carry this item and can be
    /// collected now. Items 5 or more below the arena's centre are left out, so only what lies
    /// within reach of the floor counts.
    /// </summary>
    static List<Item> OnGround(int itemId) =>
        [.. NetworkServer.Objects.Select(o => o.Get<Item>()).OfType<Item>()
            .Where(item => item.ItemId == itemId && item.CheckCanCollect() && item.Transform.Position.Y > Center.Y - 5)];

    /// <summary>His pockets hold 80, and a bandage weighs 2.</summary>
    [Theory, InlineData(-74, 3), InlineData(-80, 0), InlineData(-200, 0)]
    public void He_takes_as_much_of_a_stack_as_he_can_carry(int capacityChange, int taken)
    {
        // 80 - 74 leaves room for 6, which is three bandages of 2, and seven stay in the stack.
        // With -200 the capacity would fall below zero, and still nothing is taken and nothing
        // lost.
        Bag.ChangeExtraBagCapacity(capacityChange);
        var stack = arena.Battle.Give(Red, Bandage, 10);
        Assert.Equal((taken, 10 - taken), (Bag.BagCount(Bandage), stack.Count));
    }

    /// <summary>
    /// The count asked for is held between 0 and what the stack has: 9 of 5 drops 5, and -3 drops
    /// none instead of adding to the bag.
    /// </summary>
    [Theory, InlineData(2, 2), InlineData(5, 5), InlineData(9, 5), InlineData(0, 0), InlineData(-3, 0)]
    public void What_he_drops_leaves_the_bag_and_is_not_picked_up_again_by_itself(int count, int dropped)
    {
        Send(Red, "Cmd_AbandonItem", arena.Battle.Give(Red, Bandage, 5).NetId, count);
        // The pickup is asked for right after the drop. Were it granted, the bag would be full
        // again and the sums below would not fit.
        foreach (var item in OnGround(Bandage)) Send(Red, "Cmd_AutoPickupItem", item.NetId);
        Assert.Equal((5 - dropped, dropped), (Bag.BagCount(Bandage), OnGround(Bandage).Sum(item => item.Count)));
    }

    /// <summary>
    /// With the change of -0.2 in force the use ends between 1.9 and 2.1 seconds. A cancel at 1.9
    /// keeps both bandages, and one at 2.1 comes too late to save the first.
    /// </summary>
    [Theory, InlineData(1.9, 2), InlineData(2.1, 1)]
    public void An_item_is_used_up_only_when_its_time_has_passed(double seconds, int left)
    {
        var bandages = arena.Battle.Give(Red, Bandage, 2);
        Bag.ChangeItemUseTime(BattleItemType.Drug, -0.2f);
        Send(Red, "Cmd_UseItem", bandages.NetId);
        // While the use runs, neither dropping the stack nor the client's own word that it has
        // finished may have an effect. Otherwise the slowing of 0.5 would be gone or the bandage
        // count at the end would differ.
        Send(Red, "Cmd_AbandonItem", bandages.NetId, 2);
        Send(Red, "Cmd_FinishAction", ESubStateType.UseItem);
        Assert.Equal(0.5f, Bag.SpeedReduceFactor);
        arena.Battle.Run(seconds);
        Send(Red, "Cmd_CancelAction", AgentActionFactory.AgentState.UseItem);
        arena.Battle.Run(1);
        Assert.Equal((left, 0), (Bag.BagCount(Bandage), Bag.SpeedReduceFactor));
    }

    [Fact]
    public void What_another_wears_cannot_be_taken_from_him()
    {
        var bush = arena.Battle.Give(arena.Blue, Bush);
        Send(Red, "Cmd_TakeSpecialItem", bush.NetId, CharEqpItemType.Special);
        Assert.Equal(((int)arena.Blue.NetId, null), (bush.ownerId, Red.CharData.GetEqpDataOrin(CharEqpItemType.Special)));
    }

    [Fact]
    public void A_helmet_is_not_taken_off_as_a_bush_is()
    {
        var helmet = arena.Battle.Give(Red, Helmet);
        Send(Red, "Cmd_DisTakeSpecialItem", helmet.NetId, CharEqpItemType.Helmet);
        // A helmet that is given goes straight onto the head, so the bag holds none. It must still
        // be worn, and not have moved to the bag, after the command meant for the special slot.
        Assert.Equal((helmet.NetId, 0), (Red.CharData.GetEqpDataOrin(CharEqpItemType.Helmet)?.NetID, Bag.BagCount(Helmet)));
    }

    [Theory, InlineData(EStateType.Alive, ESubStateType.Normal, true), InlineData(EStateType.Died, ESubStateType.SurvivalDead, false)]
    public void A_bush_that_lies_about_hides_the_living_alone(EStateType main, ESubStateType sub, bool can)
    {
        Red.StateComp.ChangeCharState(main, sub);
        Send(Red, "Cmd_TakeSpecialItem", Lay(Red, Bush).NetId, CharEqpItemType.Special);
        Assert.Equal(can, Red.CharData.GetEqpDataOrin(CharEqpItemType.Special) != null);
    }

    [Fact]
    public void Only_a_piece_that_he_wears_can_be_dropped_and_another_can_put_it_on()
    {
        Red.CharData.avatartProjectDic[0] = [WorkJacket, Hoodie, 50000016];
        // Sent twice for one hoodie: the first drops it, the second finds none worn. A second
        // hoodie on the ground would be a duplicate, which the single match below rules out.
        for (var i = 0; i < 2; i++) Send(Red, "Cmd_AbandonClothesItem", (uint)Hoodie, 0, ClothesAbandonType.ItemID);
        // The remaining pieces close up and the free place at the end becomes 0, so the list keeps
        // its length of three.
        Assert.Equal([WorkJacket, 50000016, 0], Red.CharData.avatartProjectDic[0]);
        var hoodie = Assert.Single(OnGround(Hoodie));

        // He wears another that he found, and still can't drop what a mate has on.
        var jacket = GoodsCreator.SpawnClothesGoods<OnGroundGoodsBehaviour>(WorkJacket, Red.Transform.Position, Vector3.Zero, count: 1)!.Get<Item>()!;
        Send(Red, "Cmd_PickedClothesItem", jacket.NetId, 0u, ClothesAbandonType.None);
        var other = arena.Red2.CharData;
        // Red2 names the jacket he has on as the piece to give up for the hoodie. It leaves his
        // list and doesn't turn up on the ground either.
        Send(arena.Red2, "Cmd_PickedClothesItem", hoodie.NetId, (uint)WorkJacket, ClothesAbandonType.ItemID);
        Send(Red, "Cmd_AbandonClothesItem", hoodie.NetId, 0, ClothesAbandonType.NetID);
        Assert.Equal(Hoodie, Assert.Single(other.avatartProjectItemDic[0]).ConfigId);
        Assert.Contains(Hoodie, arena.Red2.Actor.combineAvatarAndEquip());
        Assert.DoesNotContain(WorkJacket, other.avatartProjectDic[0]);
        Assert.Empty(OnGround(Hoodie).Concat(OnGround(WorkJacket)));

        // The same request that failed for Red works for the wearer himself, and puts one hoodie
        // back on the ground.
        Send(arena.Red2, "Cmd_AbandonClothesItem", hoodie.NetId, 0, ClothesAbandonType.NetID);
        Assert.Empty(other.avatartProjectItemDic[0]);
        Assert.Single(OnGround(Hoodie));
    }
}
