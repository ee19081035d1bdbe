/*
 * Checks the goods of an Against battle: the starting kit, racks that refill, the weapon that
 * comes to the middle on a timer, and what a character owns after his rebirth. Config overrides
 * are added before TestBattle.Against sets up the battle. OnWestRack and InTheMiddle search the
 * scene anew at each call and filter Lying by position, so their results are snapshots. Tests with
 * a death use AgainstScoreTests.Kill and then let time pass until the rebirth is done.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public sealed class AgainstGoodsTests
{
    const int Rifle = 10101001, Launcher = 10107001, Bow = 10107002, HeavyArmour = 30100003, LightArmour = 30100001;

    /// <summary>
    /// Hidden objects are searched too, so CheckCanCollect alone decides what counts as lying
    /// there.
    /// </summary>
    static List<Item> Lying(Func<Item, bool> isWanted) => Scenes.FindComponents<Item>(hidden: true).FindAll(item => item.CheckCanCollect() && isWanted(item));

    static List<Item> OnWestRack() => Lying(static item => item is ItemWeapon && item.Transform.Position.X < -45);

    /// <summary>
    /// The distance is measured from the world's origin in all three axes, so something high above
    /// the middle does not count.
    /// </summary>
    static List<Item> InTheMiddle() => Lying(static item => item.Transform.Position.Length() < 2);

    static void Take(TestBattle battle, Item item) => TestBattle.Command(battle.Player.SyncNetComp, "Cmd_PickupItem", item.NetId);

    [Fact]
    public void Everybody_is_armed_and_the_rack_is_refilled_only_when_a_gun_is_really_taken()
    {
        // Fixes the starting gun, so that the check below can demand this very rifle of everybody.
        ConfigOverrides.Add($"MPConfig.5.Para={Rifle}");
        var battle = TestBattle.Against();
        // The rack stays empty until the battle begins, which shows that beginning it does the
        // stocking.
        Assert.Empty(OnWestRack());
        battle.Begin();
        Assert.All(TestBattle.Team(TestBattle.Enemies).Append(battle.Player), static player =>
        {
            Assert.True(player.CharData.eqpItemData[CharEqpItemType.WeaponMain1] is CharEqpItemGun { ItemID: Rifle, Bullet: > 0, isActive: true });
            Assert.Equal(4, player.CharDataOwner.bagItemData.Count(static entry => BagRules.IsUnlimited(entry.Count)));
            Assert.Equal(LightArmour, player.CharData.eqpItemData[CharEqpItemType.Armor].ItemID);
        });

        // Kept as pairs of id and place, because a refilled gun is a new item and could not be
        // compared by identity.
        var stock = OnWestRack().Select(static item => (item.ItemId, item.Transform.Position)).ToHashSet();
        var taken = OnWestRack()[0];
        Take(battle, taken);
        // The second command asks for a gun that is already taken and must not refill the rack
        // again. The count of 6 is needed beside the set, since a set would hide a duplicate in
        // the same place.
        Take(battle, taken);
        Assert.Equal(6, OnWestRack().Count);
        Assert.Equal(stock, OnWestRack().Select(static item => (item.ItemId, item.Transform.Position)).ToHashSet());

        // The rifle holds the first main slot, so the rack's gun went into the second. Once put
        // down it must be destroyed and not left lying.
        battle.Player.ItemNetComp.UnEqpWeapon(CharEqpItemType.WeaponMain2);
        battle.Run(0.1);
        Assert.True(taken.IsDestroyed);
    }

    [Fact]
    public void Of_what_vanishes_as_he_drops_it_nothing_is_said()
    {
        var battle = TestBattle.Against().Begin();
        battle.Player.ItemNetComp.UnEqpEquipment(CharEqpItemType.Armor);
        battle.Run(0.1);
        Assert.False(Items.SharedGoodsTests.IsTold(Items.SharedGoodsTests.NotPickedUp));
    }

    [Fact]
    public void Who_loses_both_his_guns_by_dying_is_reborn_with_a_loaded_one_and_whole_armour()
    {
        var battle = TestBattle.Against().Begin();
        // The same collection is read before the death and after the rebirth, so it must be
        // changed in place and not replaced.
        var worn = battle.Player.CharData.eqpItemData;
        // Frees the first main slot, so that launcher and bow fill both and the death takes both
        // away.
        battle.Player.ItemNetComp.UnEqpWeapon(CharEqpItemType.WeaponMain1);
        battle.Give(battle.Player, Launcher);
        battle.Give(battle.Player, Bow);
        // Worn down to 1, so that the 80 expected after the rebirth can only come from a renewal.
        battle.Player.CharData.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Armor)!.Durability = 1;
        battle.Place(battle.Player, Vector3.Zero);
        AgainstScoreTests.Kill(battle.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        Assert.DoesNotContain(worn.Keys, BattleHelper.IsGunWeapon);

        TestBattle.RunUntil(() => worn.Keys.Any(BattleHelper.IsGunWeapon), "his new gun");
        battle.Run(0.5);
        // Those of the old gun.
        Assert.Equal(3, worn.Values.Count(static record => record.IType == ItemType.WeaponSlot));
        Assert.DoesNotContain(battle.Player.CharDataOwner.bagItemData, static entry => entry.IType == ItemType.WeaponSlot);
        Assert.False(Items.SharedGoodsTests.IsTold(Items.SharedGoodsTests.PickedUp));
        // Single also proves that he got one gun and not one for each that he lost.
        Assert.True(worn.Values.OfType<CharEqpItemGun>().Single(static record => BattleHelper.IsGunWeapon(record.EqpType)) is { Bullet: > 0, isActive: true });
        Assert.Equal(80, battle.Player.CharData.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Armor)!.Durability);

        var bot = TestBattle.Team(TestBattle.Enemies)[0];
        bot.CharData.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Armor)!.Durability = 1;
        AgainstScoreTests.Kill(bot, battle.Player);
        TestBattle.RunUntil(() => bot.StateComp.CheckCurSubState(Character.ESubStateType.Invincible), "the bot's rebirth");
        // The bot's armour stays at 1 through its rebirth; only the human player's was restored to
        // 80 above.
        Assert.Equal(1, bot.CharData.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Armor)!.Durability);
    }

    [Fact]
    public void Who_loses_both_his_rifles_by_dying_is_reborn_with_his_pistol_loaded_in_his_hand()
    {
        var battle = TestBattle.Against().Begin();
        var inventory = battle.Player.ItemNetComp;
        inventory.UnEqpWeapon(CharEqpItemType.WeaponMain1);
        // The pistol goes into WeaponAssist, which the death does not empty, so he needs no new
        // gun as long as he has it.
        foreach (var gun in (int[])[Launcher, Bow, Shooter.Pistol]) battle.Give(battle.Player, gun);
        // The inner assignment empties the record and passes the same 0 on to the weapon, so both
        // agree that the pistol has no rounds.
        inventory.GetWeaponByIndex(2)!.InitAmmo(battle.Player.CharData.GetEqpData<CharEqpItemGun>(CharEqpItemType.WeaponAssist)!.Bullet = 0);
        battle.Place(battle.Player, Vector3.Zero);
        AgainstScoreTests.Kill(battle.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurSubState(Character.ESubStateType.Invincible), "his rebirth");
        var pistol = battle.Player.CharData.GetEqpData<CharEqpItemGun>(CharEqpItemType.WeaponAssist)!;
        // Id, active state and rounds are joined in one text, so a failure shows all three. The 7
        // rounds must come from the rebirth, as the pistol was empty.
        Assert.Equal($"{Shooter.Pistol} True 7", $"{inventory.GetActiveWeapon()?.ConfigId} {pistol.isActive} {pistol.Bullet}");
    }

    [Fact]
    public void A_refresh_point_counts_down_to_a_weapon_which_its_taker_leaves_behind_when_he_dies_to_be_reborn_with_his_own()
    {
        // The first weapon comes after 5 seconds and the next one 8 seconds after a taking. Weight
        // 0 keeps the bow out of the draw, so the launcher is sure to come.
        foreach (var change in new[] { "MPConfig.7.Para=5", "MPConfig.8.Para=8", "BattleItemRefresh.10107002.HighendWeaponWeight=0" }) ConfigOverrides.Add(change);
        var battle = TestBattle.Against().Begin();
        var dial = Scenes.FindComponents<AgainstRefreshGoodsPoint>().Single(static point => point._againstRefreshPointType == AgainstRefreshPointType.Weapon)
            .SceneObject.GetInChildren<Canvas>()!.SceneObject;
        battle.Run(2.5);
        // After 2.5 of 5 seconds the dial is expected at exactly three fifths, not at a half.
        Assert.Equal(0.6f, dial.Find("progress")!.Get<Image>()!.Fill);
        Assert.Empty(InTheMiddle());
        battle.Run(3);
        Assert.False(dial.Active);

        var launcher = Assert.Single(InTheMiddle());
        Assert.Equal(Launcher, launcher.ItemId);
        Take(battle, launcher);
        var weapons = battle.Player.Actor.m_WeaponsManger!;
        // The launcher has to be in his hand when he dies, or the later check of the fire mode
        // would prove nothing.
        weapons.SwitchWeapon_Req(weapons.GetWeaponByNetId(launcher.NetId)!.WeaponIndex);
        battle.Run(1);
        Assert.Equal(Launcher, weapons.GetActiveWeapon()?.ConfigId);
        var armour = battle.Give(battle.Player, HeavyArmour);
        // This object outlasts the death, so its fire mode must be brought in line with the new
        // gun; the launcher's single would otherwise stay.
        var trigger = battle.Player.Actor.playerController!.m_Weapon!;
        Assert.Equal(FireMode.single, trigger.fireMode);
        // An unusual number of rounds that marks this launcher: it must still hold 3 when it is
        // picked up again after his death.
        battle.Player.CharData.GetEqpData<CharEqpItemGun>(launcher.NetId)!.Bullet = 3;
        AgainstScoreTests.Kill(battle.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        battle.Run(0.5);
        Assert.False(Items.SharedGoodsTests.IsTold(Items.SharedGoodsTests.NotPickedUp));
        battle.Run(5.5);
        Assert.True(launcher.IsAlive() && launcher.CheckCanCollect() && armour.IsDestroyed);
        Assert.Equal(LightArmour, battle.Player.CharData.eqpItemData[CharEqpItemType.Armor].ItemID);
        Assert.NotEqual(FireMode.single, trigger.fireMode);
        Assert.Equal(weapons.GetActiveWeapon()?.CurFireType, trigger.fireMode);
        // Since the taking 1 + 0.5 + 5.5 = 7 seconds have run, short of the 8 set above; another
        // 1.5 bring the next weapon.
        Assert.Empty(InTheMiddle());
        battle.Run(1.5);
        Assert.Single(InTheMiddle());
        Take(battle, launcher);
        Assert.Equal(3, battle.Player.CharData.GetEqpData<CharEqpItemGun>(launcher.NetId)!.Bullet);
        battle.Run(1);
        // The model that floated in the middle is still for whoever holds it next.
        Assert.Empty(Scenes.FindComponents<FloatingObj>(hidden: true));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_weapon_from_the_middle_is_announced_to_the_human_who_took_it_and_to_nobody_for_a_bot(bool isHuman)
    {
        ConfigOverrides.Add("MPConfig.7.Para=1");
        var battle = TestBattle.Against().Begin();
        var taker = isHuman ? battle.Player : TestBattle.Team(TestBattle.PlayerId)[1];
        // The bot is simulated by the human's own connection, so only PlayedBy tells them apart.
        // An announcement sent to whoever simulates the taker would reach the human wrongly.
        Assert.Equal((battle.Player.PlayedBy, isHuman), (taker.SimulatedBy, taker.PlayedBy != null));
        var heard = new List<AudioTriggerType>();
        EventCenter.register(Events.CLIENT_AUDIO_TRIGGER_EVENT, (_, what) => heard.Add(what));
        TestBattle.RunUntil(() => InTheMiddle().Count > 0, "the weapon");
        TestBattle.Command(taker.SyncNetComp, "Cmd_PickupItem", InTheMiddle()[0].NetId);
        battle.Run(0.2);
        Assert.Equal(isHuman, heard.Contains(AudioTriggerType.PICK_UP_HIGH_WEAPON));
    }

    [Fact]
    public void Who_stands_at_a_rack_gets_only_what_he_asks_for_and_is_not_offered_what_he_has()
    {
        ConfigOverrides.Add($"MPConfig.5.Para={Rifle}");
        var battle = TestBattle.Against().Begin();
        var weapons = battle.Player.Actor.m_WeaponsManger!;
        var rack = OnWestRack();
        battle.Place(battle.Player, rack[0].Transform.Position with { Y = 0.1f });
        battle.Run(3);
        // After 3 seconds beside the rack he still has only his rifle, so nothing was picked up
        // without his asking.
        Assert.Equal(1, weapons.allWeaponCount);
        var offered = BagModel.Instance.GetNearInfoList().Select(static row => row.itemID).ToList();
        Assert.NotEmpty(offered);
        Assert.DoesNotContain(Rifle, offered);

        // It must be a main weapon other than his rifle, so that it fills the free second slot and
        // the twin below finds both taken.
        var second = rack.First(item => item.Weapon is { weaponPos: WeaponPos.Main } gun && gun.OriginId != Rifle);
        Take(battle, second);
        battle.Run(1);
        var twin = GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(second.ItemId, battle.Player.Transform.Position, Vector3.Zero, 0)!.Get<Item>()!;
        battle.Run(0.5);
        EventCenter.targetFire(battle.Player.Actor, Events.ACTION_PICK_UP_ITEM, twin.NetId, 1);
        battle.Run(1);
        // Asking for a twin of a gun he holds changes nothing: he still has one of each. The ids
        // are sorted because their slots do not matter.
        Assert.Equal([Rifle, second.ItemId], weapons.m_WeaponSlots.OfType<WeaponController>().Select(static gun => gun.ConfigId).Order());
    }

    [Fact]
    public void A_gun_that_has_fired_its_last_round_is_exchanged_for_a_full_one_of_its_make()
    {
        var battle = TestBattle.Against().Begin();
        var weapons = battle.Player.Actor.m_WeaponsManger!;
        var empty = battle.Give(battle.Player, Launcher);
        // Sets both the record and the weapon to 0 rounds, since the exchange is meant only for a
        // gun with nothing left in it.
        weapons.GetWeaponByNetId(empty.NetId)!.InitAmmo(battle.Player.CharData.GetEqpData<CharEqpItemGun>(empty.NetId)!.Bullet = 0);
        var full = GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Launcher, battle.Player.Transform.Position, Vector3.Zero, 0)!.Get<Item>()!;
        battle.Run(0.5);
        EventCenter.targetFire(battle.Player.Actor, Events.ACTION_PICK_UP_ITEM, full.NetId, 1);
        battle.Run(1);
        // The empty gun is gone and there are still two main weapons, so the full one took its
        // place and not that of the rifle.
        Assert.Equal((null, 2), (weapons.GetWeaponByNetId(empty.NetId), weapons.mainWeaponCount));
        Assert.NotNull(weapons.GetWeaponByNetId(full.NetId));
    }
}
