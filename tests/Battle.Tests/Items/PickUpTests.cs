/*
 * Checks what a player gets when he picks something up, where it goes and when it stays on the
 * ground. Goods are given directly, asked for by the event of the pick-up action, or requested by
 * the manual and automatic commands, since each way has rules of its own. The results are read
 * from the slots, the stacks of the bag and the item that is left. Many cases rest on weight: a
 * bandage weighs 2 and empty pockets hold 80, so the number of bandages sets the room that
 * remains.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using static Tavrin.Battle.Tests.Items.Goods;
using static Tavrin.Items.CharEqpItemType;

namespace Tavrin.Battle.Tests.Items;

public sealed class PickUpTests
{
    readonly TestBattle battle = TestBattle.Training();

    CharacterNetCore Player => battle.Player;

    ItemSyncComp Inventory => Player.ItemNetComp;

    [Fact]
    public void The_first_gun_is_taken_in_hand_the_second_holstered_and_a_third_left_lying()
    {
        battle.Give(Player, Skylark);
        battle.Give(Player, Heron);
        var third = battle.Give(Player, Swift);
        battle.Give(Player, Raven);
        // Even for a caller who did not test first.
        Inventory.Server_PickupWeapon(third, BagNoWeaponType.NO_WEAPON);

        Assert.Equal([Skylark, Heron, Raven], [Player.In(WeaponMain1), Player.In(WeaponMain2), Player.In(WeaponAssist)]);
        // Only the first gun is active, and it comes with a full magazine; the second hangs at the
        // left.
        Assert.Equal((true, Configs.Weapon[Skylark].Magzine), (Player.Gun().isActive, Player.Gun().Bullet));
        Assert.Equal((false, BagNoWeaponType.WEAPON_LEFT), (Player.Gun(WeaponMain2).isActive, Player.Gun(WeaponMain2).MainWeaponPos));
        Assert.True(third.CheckCanCollect());
    }

    [Fact]
    public void The_first_gun_takes_the_place_of_a_bat_in_hand_and_the_second_leaves_it_there()
    {
        battle.Give(Player, Bat);
        battle.Give(Player, Skylark);
        // Gives the character's own weapon manager time to follow the inventory, because the next
        // line compares both.
        battle.Run(1);
        Assert.Equal((Skylark, Skylark), (Inventory.GetActiveWeapon()?.ConfigId, Player.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId));

        // Takes the bat in hand on purpose. This time the new gun meets an occupied hand as well
        // as a first gun that is already there, and the bat stays.
        Player.SyncNetComp.SwitchWeapon(Player.Gun(MeleeWeapon).WeaponIndex);
        battle.Give(Player, Heron);
        Assert.Equal(Bat, Inventory.GetActiveWeapon()?.ConfigId);
    }

    /// <summary>
    /// The second value is what he holds afterwards. Null means that his hands stay empty, so the
    /// bat is stowed while the energy sword is drawn at once.
    /// </summary>
    [Theory, InlineData(Bat, null), InlineData(Const.EnergySwordId, Const.EnergySwordId)]
    public void Whoever_has_put_his_gun_away_takes_no_bat_in_hand(int found, int? inHand)
    {
        battle.Give(Player, Skylark);
        Inventory.GetOffAllWeapon();
        battle.Give(Player, found);
        Assert.Equal(inHand, Inventory.GetActiveWeapon()?.ConfigId);
    }

    [Fact]
    public void He_is_told_why_something_stays_on_the_ground()
    {
        foreach (var gun in (int[])[Skylark, Heron]) battle.Give(Player, gun);
        battle.Run(1.5);
        Input.FeedKey(EKey.MouseRight, true);
        battle.Run(0.5);
        AssertStays(Bandage, "aims");
        Input.FeedKey(EKey.MouseRight, false);
        battle.Run(0.5);
        AssertStays(Skylark, "has one like it");
        // Filled last, as a full bag would be a second reason for things to stay and could hide
        // the two tested before.
        Player.Stuff(Bandage, 40);
        AssertStays(FirstAid, "has a full bag");

        void AssertStays(int itemId, string because)
        {
            var item = Lay(itemId, Player.Transform.Position);
            battle.Run(0.1);
            EventCenter.targetFire(Player.Actor, Events.ACTION_PICK_UP_ITEM, item.NetId, 1);
            battle.Run(0.1);
            Assert.True(item.CheckCanCollect(), because);
            // The reason serves both as the message of a failed check and as the choice of the
            // text expected on screen, so a new reason needs a case of its own here or falls to
            // the last one.
            var text = because switch { "aims" => 1056, "has a full bag" => 313, _ => 6218 };
            Assert.Contains(LanguageUtil.GetDescTextByKey(text), HudRig.FindView("FlowMsgView")!.GetAllInChildren<Text>().Select(static line => line.Value));
        }
    }

    [Theory, InlineData(LightHelmet, HeavyHelmet, Helmet), InlineData(LightArmour, HeavyArmour, Armor), InlineData(BeltBag, ExpeditionPack, Bag)]
    public void With_a_full_bag_he_can_still_change_what_he_wears(int worn, int better, CharEqpItemType place)
    {
        battle.Give(Player, worn);
        // Read after the worn piece is on, so its capacity counts: pockets alone take 80 / 2 = 40
        // bandages, with a belt bag it is 140 / 2 = 70. The bag is then exactly full.
        Player.Stuff(Bandage, Inventory.GetCapacity() / 2);
        var item = Lay(better, Player.Transform.Position);
        battle.Run(0.1);
        EventCenter.targetFire(Player.Actor, Events.ACTION_PICK_UP_ITEM, item.NetId, 1);
        battle.Run(0.1);
        Assert.Equal(better, Player.In(place));
    }

    [Fact]
    public void A_part_goes_to_an_empty_slot_then_in_place_of_a_worse_one_then_into_the_bag()
    {
        battle.Give(Player, Skylark);
        battle.Give(Player, Heron);
        int[] Magazines() => [Player.In(WeaponMain1_Magazine), Player.In(WeaponMain2_Magazine)];

        battle.Give(Player, ExtendedMagazine);
        Assert.Equal([ExtendedMagazine, 0], Magazines());
        battle.Give(Player, QuickMagazine);
        // The first gun is taken, so the quick magazine goes to the second. The next one finds no
        // empty slot and replaces the extended magazine, which moves into the bag.
        Assert.Equal([ExtendedMagazine, QuickMagazine], Magazines());
        battle.Give(Player, QuickMagazine);
        Assert.Equal([QuickMagazine, QuickMagazine], Magazines());
        battle.Give(Player, ExtendedMagazine);
        // Two stacks of one: the magazine that was replaced and the one just given, which improves
        // neither gun. Parts don't merge.
        Assert.Equal([1, 1], Player.Stacks(ExtendedMagazine));
    }

    [Fact]
    public void A_new_gun_gets_the_strongest_scope_of_the_bag_that_it_can_carry()
    {
        // With no gun to carry them the scopes all go into the bag, in this order.
        foreach (var scope in new[] { Scope4x, Scope8x, RedDot }) battle.Give(Player, scope);
        battle.Give(Player, Skylark);

        // The eightfold scope is stronger but doesn't fit this gun, so the choice falls on the
        // next one and the others keep their places.
        Assert.Equal(Scope4x, Player.In(WeaponMain1_Scope));
        Assert.Equal([Scope8x, RedDot], Player.CharDataOwner.bagItemData.Select(entry => entry.ItemID));
    }

    /// <summary>
    /// A stack holds 60. With 50 there and 30 taken, 10 fill it up and 20 start a new one; in the
    /// second case the stack of 5 is left alone, as only one is filled. A count of -1 is an
    /// unlimited stack and must not be added to.
    /// </summary>
    [Theory]
    [InlineData(new[] { 50 }, 30, new[] { 60, 20 })]
    [InlineData(new[] { 50, 5 }, 30, new[] { 60, 5, 20 })]
    [InlineData(new[] { 10 }, 30, new[] { 40 })]
    [InlineData(new[] { -1 }, 30, new[] { -1, 30 })]
    public void Rounds_fill_up_one_stack_and_never_an_unlimited_one(int[] before, uint taken, int[] after)
    {
        foreach (var count in before) Player.Stuff(RifleAmmo, count);
        var goods = battle.Give(Player, RifleAmmo, taken);

        Assert.Equal(after, Player.Stacks(RifleAmmo));
        // The object lives on only if a new stack was made from it; when all of it went into an
        // old stack it has to be gone.
        Assert.Equal(after.Length > before.Length, goods.IsAlive());
    }

    [Theory]
    [InlineData(38, 4, 26)]
    [InlineData(45, 0, 30)]
    public void Of_a_stack_he_takes_what_fits_and_nothing_when_he_is_overloaded(int bandages, int taken, int left)
    {
        // A bandage weighs 2, and the pockets hold 80.
        Configs.Battle_Bag[RifleAmmo].Weight = 0.5f;
        Player.Stuff(Bandage, bandages);
        Player.Stuff(RifleAmmo, 4);
        // Set far above the numbers used, so that the weight alone limits what he takes.
        Inventory.m_ItemPickSetting[RifleAmmo] = 300;
        var goods = Lay(RifleAmmo, Player.Transform.Position, 30);
        // 38 bandages and 4 rounds weigh 76 + 2 = 78, which leaves room for 2 / 0.5 = 4 rounds out
        // of 30. 45 bandages weigh 90, more than the pockets hold, so the answer has to be 0 and
        // not negative.
        Assert.Equal((taken, taken), (Inventory.CanPickupPartCount(goods), Inventory.GetAppropriateCount(goods)));

        Player.SyncNetComp.Cmd_PickupItem(goods.NetId);
        GameWorld.RunFrames(3);
        Assert.Equal((4 + taken, left, taken > 0), (Player.Stacks(RifleAmmo).Sum(), goods.Count, SharedGoodsTests.IsTold(SharedGoodsTests.PickedUp)));
    }

    /// <summary>
    /// He has 45 rounds. A setting of 60 leaves 15 to take; one of 20 is already exceeded and gives
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(60, 15)]
    [InlineData(20, 0)]
    public void The_automatic_pick_up_stops_at_his_setting(int setting, int taken)
    {
        Player.Stuff(RifleAmmo, 45);
        Inventory.m_ItemPickSetting[RifleAmmo] = setting;
        var goods = Lay(RifleAmmo, Player.Transform.Position, 30);

        Player.SyncNetComp.Cmd_AutoPickupItem(goods.NetId);
        GameWorld.RunFrames(3);
        Assert.Equal((45 + taken, 30 - taken), (Player.Stacks(RifleAmmo).Sum(), goods.Count));
    }

    /// <summary>
    /// The middle case offers the same helmet again, so an equal one is refused as well as a worse
    /// one.
    /// </summary>
    [Theory, InlineData(30200001, false), InlineData(30200002, false), InlineData(30200003, true)]
    public void Over_a_battle_helmet_only_a_better_one_is_picked_up_by_itself(int offered, bool isTaken)
    {
        const int BattleHelmet = 30200002;
        battle.Give(Player, BattleHelmet);
        Player.SyncNetComp.Cmd_AutoPickupItem(Lay(offered, Player.Transform.Position).NetId);
        GameWorld.RunFrames(3);
        Assert.Equal(isTaken ? offered : BattleHelmet, Player.In(Helmet));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_pistol_is_picked_up_by_itself_only_if_he_wants_that(bool isWanted)
    {
        GameSettings.Instance.PickupSetting.AutoPickupPistol = isWanted;
        var pistol = Lay(Raven, Player.Transform.Position);
        battle.Run(0.5);
        Assert.Equal(isWanted, Player.Actor.playerController!.AgentProxy!.AutoPickup(pistol));
    }

    [Fact]
    public void Whatever_ammunition_his_gun_fires_is_picked_up_by_itself()
    {
        // Gathers the ammunition from the table of weapons, so a new gun is covered without a
        // change here. Weapons that fire none yield 0 and are left out.
        var fired = Configs.Weapon.Keys.Select(BagRules.AmmoIdOf).Distinct().Where(static ammo => ammo != 0).ToList();
        Assert.All(fired, static ammo => Assert.True(BagModel.Instance.AutoPickup(ammo), $"{ammo} is left lying."));
    }

    /// <summary>
    /// The rule holds for the automatic pick-up alone and is asked of the controller's proxy;
    /// nothing is taken in this test.
    /// </summary>
    [Theory, InlineData(Skylark, false), InlineData(Heron, true)]
    public void By_himself_he_takes_a_second_gun_only_of_another_kind(int found, bool isTaken)
    {
        battle.Give(Player, Skylark);
        battle.Run(1);
        var gun = Lay(found, Player.Transform.Position);
        battle.Run(0.5);
        Assert.Equal(isTaken, Player.Actor.playerController!.AgentProxy!.AutoPickup(gun));
    }

    [Fact]
    public void A_smaller_bag_is_taken_only_if_the_load_fits_into_it()
    {
        var pack = battle.Give(Player, ExpeditionPack);
        var load = Player.Stuff(Bandage, 100);
        battle.Give(Player, BeltBag);
        Assert.Equal(ExpeditionPack, Player.In(Bag));

        // 100 bandages weigh 200 and can't go into 140. With 30 fewer they weigh exactly 140, so a
        // load that just fits is accepted.
        Inventory.ChangeItemAmount(load.NetID, -30);
        battle.Give(Player, BeltBag);
        Assert.Equal(BeltBag, Player.In(Bag));
        Assert.True(pack.CheckCanCollect());
    }

    [Fact]
    public void A_special_item_keeps_its_wear_in_the_bag_and_one_from_a_skill_gets_an_object()
    {
        var bush = battle.Give(Player, Bush);
        // An odd value that no new shrub would have, so it can be recognised after its time in the
        // bag.
        Player.CharData.GetEqpData<CharEqpItemArmor>(Special)!.Durability = 7;
        Inventory.AddSpecialItem(new CharEqpItemArmor { ItemID = SummonedBush, IType = ItemType.Shrup, EqpType = Special, Durability = 100 });
        // Changes nothing: as long as the summoned shrub is worn, the one in the bag can't take
        // its place.
        Inventory.SwitchSpecialItem(bush.NetId, Special);
        Assert.Equal(SummonedBush, Player.In(Special));

        // The summoned record was made without a net id, so it is addressed by 0. Taking it off
        // gives it an item object with the player as owner, which the last lines look up.
        Inventory.RemoveSpecialItem(0, Special);
        Inventory.SwitchSpecialItem(bush.NetId, Special);
        Assert.Equal(7, Player.CharData.GetEqpData<CharEqpItemArmor>(Special)!.Durability);
        var summoned = Item.Find<ItemSpecial>(Assert.Single(Player.CharDataOwner.bagItemData).NetID)!;
        Assert.Equal((SummonedBush, (int)Player.NetId), (summoned.ItemId, summoned.ownerId));
    }

    [Fact]
    public void A_bush_is_put_on_as_it_is_picked_up()
    {
        const int Bush = 30400001;
        var bush = Lay(Bush, Player.Transform.Position);
        battle.Run(0.1);
        EventCenter.targetFire(Player.Actor, Events.ACTION_PICK_UP_ITEM, bush.NetId, 1);
        battle.Run(0.5);
        // The shrub goes straight into its slot, and its object can no longer be collected by
        // anyone else.
        Assert.Equal((Bush, false), (Player.In(Special), bush.CheckCanCollect()));
    }
}
