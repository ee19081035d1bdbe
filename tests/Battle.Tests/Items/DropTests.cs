/*
 * Follows items out of a player's hands or bag onto the ground and, in several tests, back again.
 * A drop is made on the inventory component or by a command as a client would send it, then the
 * battle runs for a while, and the checks compare the player's records with the item object in the
 * world. That object's owner, thrower and readiness to be collected have to agree with what the
 * near list offers. Waiting times matter throughout, because drops, pick-ups and locks take effect
 * over frames or seconds.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using static Tavrin.Battle.Tests.Items.Goods;
using static Tavrin.Items.CharEqpItemType;

namespace Tavrin.Battle.Tests.Items;

public sealed class DropTests
{
    readonly TestBattle battle = TestBattle.Training();

    CharacterNetCore Player => battle.Player;

    ItemSyncComp Inventory => Player.ItemNetComp;

    [Fact]
    public void A_gun_is_dropped_bare_and_empty_and_its_parts_and_rounds_go_into_the_bag()
    {
        var gun = (ItemWeapon)battle.Give(Player, Skylark);
        battle.Give(Player, RedDot);
        Player.Stuff(RifleAmmo, 50);
        // A number below a full magazine that still overflows the stack in the bag: 50 + 12 fills
        // one stack to 60 and starts another with 2.
        Player.Gun().Bullet = 12;

        Inventory.UnEqpWeapon(WeaponMain1);
        GameWorld.RunFrames(3);

        Assert.Equal([60, 2], Player.Stacks(RifleAmmo));
        Assert.Equal([1], Player.Stacks(RedDot));
        Assert.Empty(Player.CharData.eqpItemData);
        Assert.Equal(CurWeaponType.Riot, Inventory.CurWeaponType);
        // An owner of -1 marks an item that belongs to nobody, while the thrower remains known.
        // The count is 0 because the 12 rounds have moved into the bag and must not exist twice.
        Assert.Equal((-1, (int)Player.NetId, 0), (gun.ownerId, gun.throwId, gun.SyncCurAmmo));
        Assert.InRange(Vector3.Distance(gun.Transform.Position, Player.Transform.Position), 0, 0.5f);
        Assert.Contains(BagModel.Instance.GetNearInfoList(), row => row.netID == gun.NetId);
    }

    [Fact]
    public void A_gun_that_is_exchanged_and_taken_back_loads_its_rounds_again()
    {
        var first = battle.Give(Player, Skylark);
        // Fills the second place for a main gun, so that each pick-up below has to be an exchange
        // with the gun in hand.
        battle.Give(Player, GoldenEagle);
        foreach (var wanted in new[] { Lay(Heron, Player.Transform.Position), first })
        {
            EventCenter.fire(Events.BAG_PICK_UP_ITEM, wanted.NetId, 1);
            // Long enough for the exchange and for a reload. The first gun lay empty on the
            // ground, so the 30 rounds found in it at the end can only have come out of the bag.
            battle.Run(seconds: 3);
        }
        Assert.Equal((first.NetId, 30), (Inventory.GetActiveWeapon()!.NetId, Player.Gun().Bullet));
        Assert.Equal(30, Player.Stacks(RifleAmmo).Sum());
    }

    [Fact]
    public void With_a_full_bag_the_rounds_of_a_dropped_gun_land_beside_it()
    {
        battle.Give(Player, Skylark);
        // 40 bandages of weight 2 fill the 80 of the pockets, which leaves no room for a single
        // round.
        Player.Stuff(Bandage, 40);
        Player.Gun().Bullet = 12;

        Inventory.UnEqpWeapon(WeaponMain1);

        Assert.Empty(Player.Stacks(RifleAmmo));
        // The thrower tells these rounds from others that may lie about, and Single also fails if
        // they were split into several heaps.
        Assert.Equal(12, All().Single(item => item.ItemId == RifleAmmo && item.throwId == Player.NetId).Count);
    }

    [Fact]
    public void On_a_host_what_is_dropped_and_taken_again_in_one_frame_stays_taken()
    {
        var kit = battle.Give(Player, FirstAid);

        // No frame may run between the two calls: the late effects of the drop would otherwise be
        // over before the kit is taken, and nothing would be tested.
        Inventory.DropItemFromBag(kit.NetId, kit);
        Inventory.PickUpItemToBag(kit);
        GameWorld.RunFrames(3);

        Assert.Equal((int)Player.NetId, kit.ownerId);
        Assert.False(kit.SceneObject.Active);
        Assert.Empty(BagModel.Instance.GetNearInfoList());
    }

    [Fact]
    public void What_he_dropped_is_left_alone_for_thirty_seconds_each()
    {
        var helmet = battle.Give(Player, LightHelmet);
        var armour = battle.Give(Player, LightArmour);
        // Asks afresh at each call, so the same line can be compared at several moments.
        bool[] Allowed() => [Inventory.CanAutoPickupItem(helmet), Inventory.CanAutoPickupItem(armour)];

        Inventory.UnEqpEquipment(Helmet);
        battle.Run(seconds: 10);
        Inventory.UnEqpEquipment(Armor);
        // The helmet has now lain for 29 seconds and the armour for 19. Three more bring the
        // helmet to 32 and the armour to 22, and another ten bring the armour to 32, so each item
        // runs on a clock of its own.
        battle.Run(seconds: 19);
        Assert.Equal([false, false], Allowed());
        battle.Run(seconds: 3);
        Assert.Equal([true, false], Allowed());
        battle.Run(seconds: 10);
        Assert.Equal([true, true], Allowed());
    }

    [Fact]
    public void A_gun_that_slips_from_his_hands_is_nobodys_to_take_until_his_client_has_seen_it_land()
    {
        var gun = battle.Give(Player, Skylark);

        Inventory.UnEqpWeaponRandom(WeaponMain1);
        GameWorld.RunFrames(3);
        // The gun has already left his hands but stays locked while it falls; 2.5 seconds later it
        // has to be free and within 1 of the drop position.
        Assert.False(gun.CheckCanCollect());

        battle.Run(seconds: 2.5);
        Assert.True(gun.CheckCanCollect());
        Assert.InRange(Vector3.Distance(gun.Transform.Position, Inventory.GetWeaponDropPosition(WeaponMain1)), 0, 1);
    }

    [Fact]
    public void A_piece_or_part_is_announced_once_and_a_client_cannot_fill_the_lists_of_the_server()
    {
        foreach (var id in (int[])[LightHelmet, Skylark]) battle.Give(Player, id);
        var sight = battle.Give(Player, RedDot);
        var frag = battle.Give(Player, Frag, 1);
        Player.SyncNetComp.Cmd_SwitchGrenade(frag.NetId);
        battle.Run(0.2);
        Player.SyncNetComp.Cmd_DropEquipment(Helmet, Player.CharData.GetEqpDataOrin(Helmet)!.NetID);
        Player.SyncNetComp.Cmd_DropEquipment(WeaponMain1_Scope, sight.NetId);
        // The same request five times over. The frag must not show up among the thrown items even
        // once, while helmet and sight are entered once each.
        for (var i = 0; i < 5; i++) Player.SyncNetComp.Cmd_DropEquipment(Grenade, frag.NetId);
        // Sends a thousand ids in one go, of which only those of real bag items may enter the
        // settings.
        Inventory.Cmd_PickSettingModify([.. Enumerable.Range(1, 1000)], new int[1000]);
        battle.Run(0.2);
        Assert.Equal([LightHelmet, RedDot], Inventory.ThrewItemList);
        Assert.Equal((0, true), (Player.In(WeaponMain1_Scope), sight.CheckCanCollect()));
        Assert.DoesNotContain(Inventory.m_ItemPickSetting.Keys, id => !BagRules.IsBagItem(id));
    }

    /// <summary>Whether they are exchanged at a stall, taken with full hands or put away.</summary>
    [Fact]
    public void Two_guns_never_hang_in_one_place()
    {
        battle.Give(Player, Skylark);
        battle.Give(Player, Heron);
        // Changes the gun in hand before the exchange, so that the second place is filled while
        // its gun hangs on the back.
        Player.SyncNetComp.SwitchWeapon(Player.Gun(WeaponMain1).WeaponIndex);
        battle.Run(0.2);
        var found = Lay(GoldenEagle, Player.Transform.Position);
        Player.SyncNetComp.Cmd_BagSwitchWeapon(WeaponMain2, found.NetId, None);
        battle.Run(0.5);
        Inventory.GetOffAllWeapon();
        battle.Run(0.2);
        // Sorted, because it doesn't matter which gun hangs on which side, only that the two sides
        // differ.
        Assert.Equal([BagNoWeaponType.WEAPON_LEFT, BagNoWeaponType.WEAPON_RIGHT], new[] { Player.Gun(WeaponMain1), Player.Gun(WeaponMain2) }.Select(gun => gun.MainWeaponPos).Order());
    }

    [Fact]
    public void His_own_paint_comes_with_a_gun_that_he_takes_and_goes_when_he_drops_it()
    {
        const int Sunset = 10101901;
        Player.CharDataOwner.WeaponSkinList.Add(Sunset);
        var gun = battle.Give(Player, Skylark);
        // The second round starts from a gun that was taken off the ground, so the paint has to
        // return with a pick-up as well as with the first give.
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal((Sunset, Sunset), (gun.ItemId, Inventory.GetActiveWeapon()!.ConfigId));
            Inventory.UnEqpWeapon(WeaponMain1);
            battle.Run(0.5);
            // The item itself changes its id: painted while it is carried, plain as soon as it
            // lies there for others.
            Assert.Equal((Skylark, true), (gun.ItemId, gun.CheckCanCollect()));
            EventCenter.fire(Events.BAG_PICK_UP_ITEM, gun.NetId, 1);
            battle.Run(1);
        }
    }

    [Fact]
    public void An_energy_sword_that_is_dropped_in_training_lies_there_to_be_taken_again()
    {
        battle.Give(Player, Const.EnergySwordId);
        for (var time = 0; time < 2; time++)
        {
            battle.Run(1);
            Assert.Equal(Const.EnergySwordId, Inventory.GetActiveWeapon()?.ConfigId);
            Inventory.UnEqpWeapon(MeleeWeapon);
            battle.Run(0.5);
            var row = Assert.Single(BagModel.Instance.GetNearInfoList(), static row => row.itemID == Const.EnergySwordId);
            Assert.True(Item.Find<Item>(row.netID)!.CheckCanCollect());
            // Counts the objects of the world and not the rows of the list, so a copy left over
            // from an earlier drop would be found here.
            Assert.Single(All(), static item => item.ItemId == Const.EnergySwordId);
            EventCenter.fire(Events.BAG_PICK_UP_ITEM, row.netID, 1);
        }
    }
}
