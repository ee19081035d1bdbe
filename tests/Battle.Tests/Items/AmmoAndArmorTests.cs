/*
 * Checks the arithmetic and bookkeeping of the player's inventory: reloading, magazines, armour
 * wear, scope swaps, gun swaps and the count of shots. Each case starts its own training battle,
 * gives the player items and then calls the inventory component directly. Some results are read at
 * once from the inventory. What BagModel shows is read after a few frames, when the change has had
 * time to reach it.
 */
using Tavrin.Engine;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using static Tavrin.Battle.Tests.Items.Goods;
using static Tavrin.Items.CharEqpItemType;

namespace Tavrin.Battle.Tests.Items;

public sealed class AmmoAndArmorTests
{
    readonly TestBattle battle = TestBattle.Training();

    CharacterNetCore Player => battle.Player;

    ItemSyncComp Inventory => Player.ItemNetComp;

    /// <summary>
    /// The gun lacks 25 rounds. From stacks of 10, 30 and 20 the 10 goes whole and the 20 gives 15,
    /// which leaves 30 and 5 in their old order. A stack of -1 fills the gun without being used up,
    /// and the 10 beside it stays untouched.
    /// </summary>
    [Theory]
    [InlineData(new[] { 12 }, 17, new int[0])]
    [InlineData(new[] { 10, 30, 20 }, 30, new[] { 30, 5 })]
    [InlineData(new[] { -1, 10, -1 }, 30, new[] { -1, 10, -1 })]
    [InlineData(new int[0], 5, new int[0])]
    public void A_reload_of_a_gun_with_five_of_thirty_takes_from_the_smallest_stacks(int[] before, int loaded, int[] after)
    {
        battle.Give(Player, Skylark);
        Player.Gun().Bullet = 5;
        foreach (var count in before) Player.Stuff(RifleAmmo, count);
        Assert.Equal(loaded - 5, Inventory.ReloadCount());

        Inventory.OnReloaded();

        Assert.Equal(loaded, Player.Gun().Bullet);
        Assert.Equal(after, Player.Stacks(RifleAmmo));
        // Nothing more can be loaded, either because the gun is full or because the bag is empty,
        // as with the 12 rounds that bring it to 17.
        Assert.Equal(0, Inventory.ReloadAmmo(1));
    }

    [Fact]
    public void The_rounds_that_only_an_extended_magazine_held_go_back_into_the_bag_with_it()
    {
        battle.Give(Player, Skylark);
        battle.Give(Player, ExtendedMagazine);
        Player.Stuff(RifleAmmo, 30);
        Inventory.OnReloaded();
        Assert.True(Player.Gun().Bullet > 30);

        Inventory.UnEqpSlotToBag(WeaponMain1_Magazine);
        GameWorld.RunFrames(5);

        // The gun drops to 30 and the surplus joins what was left of the 30 stuffed rounds. The
        // stacks are summed because it does not matter how they are divided.
        Assert.Equal((30, 30), (Player.Gun().Bullet, Player.Stacks(RifleAmmo).Sum()));
    }

    /// <summary>
    /// Piercing is subtracted from the 45 percent: at 0.15 the armour takes 30 percent of 50, which
    /// is 15, so 35 gets through and 200 becomes 185. Limb and head hits pass whole and cause no
    /// wear. A durability of -1 does not wear. With 10 left the armour still takes its full 22.5,
    /// and ends at 0 instead of below it.
    /// </summary>
    [Theory]
    [InlineData(DamagePart.Body, 0.15f, 200, 35, 185)]
    [InlineData(DamagePart.Limb, 0.9f, 200, 50, 200)]
    [InlineData(DamagePart.Head, 0, 200, 50, 200)]
    [InlineData(DamagePart.Body, 0, -1, 27.5f, -1)]
    [InlineData(DamagePart.Body, 0, 10, 27.5f, 0)]
    public void Armour_of_45_percent_takes_its_share_of_a_hit_of_50_and_wears_by_it(DamagePart part, float piercing, float before, float damage, float after)
    {
        var armour = battle.Give(Player, HeavyArmour);
        Player.CharData.GetEqpData<CharEqpItemArmor>(Armor)!.Durability = before;
        // The durability was written straight into the data object, so it has to be synced before
        // the hit.
        Player.CharData.SyncEqpData(Armor);

        // This call returns the damage that gets through and also wears the armour, so it may run
        // just once here.
        Assert.Equal(damage, Inventory.GetDamageReduction(part, 50, piercing), 0.001f);
        GameWorld.RunFrames(2);

        Assert.Equal(after, BagModel.Instance.GetBodyWeaponInfo().durability, 0.001f);
        Assert.Equal(after != 0, armour.IsAlive());
    }

    [Theory]
    [InlineData(Scope2x, Scope2x, 0)]
    [InlineData(Scope8x, 0, 1)]
    public void A_scope_that_is_in_the_way_changes_guns_if_it_can_and_else_goes_into_the_bag(int inTheWay, int onTheRifle, int inBag)
    {
        // The order of giving decides where the parts land: the dot goes on the rifle while that
        // is the one gun, and the other scope then goes on the second gun.
        battle.Give(Player, Skylark);
        var dot = (ItemWeaponSlot)battle.Give(Player, RedDot);
        battle.Give(Player, GoldenEagle);
        battle.Give(Player, inTheWay);

        Inventory.SwitchWeaponPart(WeaponMain2, dot.NetId, WeaponMain1_Scope, dot);

        Assert.Equal((onTheRifle, RedDot), (Player.In(WeaponMain1_Scope), Player.In(WeaponMain2_Scope)));
        Assert.Equal(inBag, Player.Stacks(inTheWay).Length);
    }

    [Fact]
    public void The_main_guns_change_slots_with_their_parts_and_the_one_in_hand_stays_there()
    {
        battle.Give(Player, Skylark);
        battle.Give(Player, RedDot);
        battle.Give(Player, Heron);

        // The slots trade contents but the hand keeps its gun, so the active Skylark is now found
        // in the second slot with its red dot.
        Inventory.Server_SwapTwoWeapon();
        GameWorld.RunFrames(3);

        Assert.Equal((Skylark, WeaponMain2), (Inventory.GetActiveWeapon()!.ConfigId, Inventory.GetActiveWeapon()!.EqpItemType));
        Assert.Equal(BagNoWeaponType.WEAPON_RIGHT, Player.Gun().MainWeaponPos);
        var (main, reserve) = (BagModel.Instance.GetMainWeaponInfo(), BagModel.Instance.GetReserveWeaponInfo());
        Assert.Equal([Heron, 0, Skylark, RedDot], [main.weaponID, main.mirrorID, reserve.weaponID, reserve.mirrorID]);
    }

    /// <summary>He is further on than the server, whose older count would throw him back.</summary>
    [Fact]
    public void A_shooter_who_is_watched_is_not_told_of_his_own_shots()
    {
        battle.Give(Player, Skylark);
        Player.CharData.watchedPlayerList.Add(99);
        var told = 0;
        // Counts change events on the equipment data. The shot must lower the gun's count to 29
        // without raising one.
        Player.CharData.eqpItemData.Changed += (_, _, _) => told++;
        TestBattle.Command(Inventory, "Cmd_UseAmmo", Player.Gun().NetID);
        GameWorld.RunFrames(3);
        Assert.Equal((29, 0), (Player.Gun().Bullet, told));
        Player.CharData.watchedPlayerList.Clear();
    }
}
