using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using static Tavrin.Battle.Tests.Items.Goods;
using static Tavrin.Items.CharEqpItemType;

namespace Tavrin.Battle.Tests.Items;

/// <summary>Several players of a Survival battle, at one place.</summary>
public sealed class SharedGoodsTests
{
    internal const int PickedUp = 295, NotPickedUp = 310;
    const int BagFull = 313, RoundsKept = 7822;

    readonly TestBattle battle = TestBattle.Survival();
    readonly CharacterNetCore ann;
    readonly CharacterNetCore bob;
    readonly Vector3 place;

    public SharedGoodsTests()
    {
        GameSettings.Instance.PickupSetting.AutoPickupOn = false;
        ann = battle.AddPlayer("ann");
        bob = battle.AddPlayer("bob");
        // So that the battle outlasts both.
        battle.AddBot("bot");
        // By then he has come to his place.
        battle.Begin().Run(seconds: 0.5);
        place = battle.Player.Transform.Position;
        battle.Place(ann, place);
        battle.Place(bob, place);
    }

    internal static bool IsTold(int text) =>
        HudRig.FindView("FlowMsgView")?.GetAllInChildren<Text>().Any(line => line.Value.StartsWith(LanguageUtil.GetDescTextByKey(text).Split("{0}")[0])) == true;

    [Theory]
    [InlineData(Skylark)]
    [InlineData(Bush)]
    [InlineData(Frag)]
    public void Of_two_who_reach_for_one_item_in_one_tick_the_first_gets_it(int itemId)
    {
        var goods = Lay(itemId, place);

        TestBattle.Command(ann.SyncNetComp, "Cmd_PickupItem", goods.NetId);
        TestBattle.Command(bob.SyncNetComp, "Cmd_PickupItem", goods.NetId);
        if (itemId == Bush) bob.ItemNetComp.SwitchSpecialItem(goods.NetId, Special);
        GameWorld.RunFrames(3);

        Assert.Equal(goods.NetId, Assert.Single(Carried(ann)).NetID);
        Assert.Empty(Carried(bob));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Only_what_he_drops_himself_and_would_pick_up_again_is_said_to_stay_on_the_ground(bool picksUpByItself)
    {
        GameSettings.Instance.PickupSetting.AutoPickupOn = picksUpByItself;
        battle.Give(battle.Player, LightHelmet);
        battle.Give(battle.Player, HeavyHelmet);
        battle.Run(0.1);
        Assert.False(IsTold(NotPickedUp));
        battle.Player.ItemNetComp.UnEqpEquipment(Helmet);
        battle.Run(0.1);
        Assert.Equal(picksUpByItself, IsTold(NotPickedUp));
    }

    [Theory, InlineData(1, false), InlineData(40, true)]
    public void Who_slips_on_a_peel_reads_why_the_rounds_of_his_gun_lie_on_the_ground(int bandages, bool isTold)
    {
        battle.Give(battle.Player, Skylark);
        battle.Player.Stuff(Bandage, bandages);
        battle.Player.Gun().Bullet = 12;
        battle.Run(1.5);
        battle.Player.ItemNetComp.UnEqpWeaponRandom(WeaponMain1);
        battle.Run(0.5);
        Assert.Equal(isTold, IsTold(BagFull));
    }

    [Theory, InlineData(1, RoundsKept), InlineData(40, BagFull)]
    public void He_is_told_where_the_rounds_of_a_gun_are_that_he_throws_away(int bandages, int text)
    {
        battle.Give(battle.Player, Skylark);
        battle.Player.Stuff(Bandage, bandages);
        battle.Run(1.5);
        var gun = battle.Player.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        EventCenter.targetFire(battle.Player.Actor, Events.ACTION_DROP_EQUIPMENT, gun.EqpItemType, gun.NetId);
        battle.Run(0.5);
        Assert.True(IsTold(text));
    }

    [Fact]
    public void A_gun_that_he_throws_away_by_hand_stays_on_the_ground()
    {
        GameSettings.Instance.PickupSetting.AutoPickupOn = true;
        var gun = Lay(Skylark, place);
        TestBattle.RunUntil(() => battle.Player.In(WeaponMain1) == Skylark, "him to pick it up by himself");
        battle.Player.SyncNetComp.Cmd_DropEquipment(WeaponMain1, gun.NetId);
        battle.Run(seconds: 3);
        Assert.Equal((0, true), (battle.Player.In(WeaponMain1), gun.CheckCanCollect()));
    }

    [Fact]
    public void Two_equal_guns_in_a_heap_do_not_keep_him_from_the_ammunition_beside_them()
    {
        GameSettings.Instance.PickupSetting.AutoPickupOn = true;
        foreach (var id in new[] { Skylark, Skylark, RifleAmmo }) Lay(id, place);
        battle.Run(seconds: 3);
        Assert.Equal((Skylark, 0, 1), (battle.Player.In(WeaponMain1), battle.Player.In(WeaponMain2), battle.Player.Stacks(RifleAmmo).Count()));
    }

    [Theory, InlineData(1, true), InlineData(40, false)]
    public void Food_is_picked_up_by_itself_and_he_is_told_when_it_stays_because_his_bag_is_full(int bandages, bool fits)
    {
        const int GoldenBanana = 40402004;
        GameSettings.Instance.PickupSetting.AutoPickupOn = true;
        battle.Player.Stuff(Bandage, bandages);
        battle.Run(0.1);
        Lay(GoldenBanana, place);
        battle.Run(1.5);
        Assert.Equal((fits ? 1 : 0, !fits), (battle.Player.Stacks(GoldenBanana).Sum(), IsTold(BagFull)));
    }

    [Fact]
    public void After_a_reconnect_he_carries_what_he_carried_and_can_drop_it()
    {
        foreach (var id in new[] { Skylark, RedDot, LightArmour, RifleAmmo }) battle.Give(ann, id);
        var kit = battle.Give(ann, FirstAid);
        var before = Carried(ann).Select(record => (record.NetID, record.Count)).ToList();

        battle.GuestOf(ann).Disconnect();
        battle.Run(seconds: 2);
        var back = new Guest(battle.GuestOf(ann).Session);
        back.Join("ann");
        battle.Run(seconds: 1);

        Assert.Equal(ann.Identity, back.Connection.PlayerObject);
        Assert.Equal(before, Carried(ann).Select(record => (record.NetID, record.Count)));
        TestBattle.Command(ann.SyncNetComp, "Cmd_AbandonItem", kit.NetId, 1);
        Assert.Contains(back.Connection.Id, kit.Identity.Observers.Keys);
    }

    [Fact]
    public void A_slipped_gun_lands_as_planned_when_its_landing_is_not_reported_or_not_believable()
    {
        var unreported = battle.Give(ann, Skylark);
        var misreported = battle.Give(ann, Heron);
        ann.ItemNetComp.UnEqpWeaponRandom(WeaponMain1);
        ann.ItemNetComp.UnEqpWeaponRandom(WeaponMain2);

        TestBattle.Command(bob.ItemNetComp, "Cmd_DropWeaponComplete", unreported.NetId, place, Quaternion.Identity);
        TestBattle.Command(ann.ItemNetComp, "Cmd_DropWeaponComplete", misreported.NetId, place + new Vector3(200, 0, 0), Quaternion.Identity);
        Assert.Equal((false, true), (unreported.CheckCanCollect(), misreported.CheckCanCollect()));

        battle.Run(seconds: 4.5);
        Assert.True(unreported.CheckCanCollect());
        Assert.InRange(Vector3.Distance(unreported.Transform.Position, ann.ItemNetComp.GetWeaponDropPosition(WeaponMain1)), 0, 0.5f);
        Assert.InRange(Vector3.Distance(misreported.Transform.Position, ann.ItemNetComp.GetWeaponDropPosition(WeaponMain2)), 0, 0.5f);
    }

    [Fact]
    public void Whatever_three_players_do_nothing_is_made_or_lost_and_the_clients_bag_agrees_with_the_server()
    {
        CharacterNetCore[] players = [battle.Player, ann, bob];
        var kinds = Configs.BattleItemRefresh.Keys.Where(id => id is not (Peel or Const.EnergySwordId) && !Configs.Avatar.ContainsKey(id)).Append(Wood).ToArray();
        foreach (var id in kinds)
            for (var i = 0; i < (id / 100_000 == RifleAmmo / 100_000 ? 8 : 2); i++) Lay(id, place);
        var expected = Totals(players);
        var play = new RandomPlay(new Random(7), expected);
        var living = players.ToList();
        var overloaded = 0;

        for (var step = 1; step <= 6000; step++)
        {
            // Two die with all that they carry, one after the other.
            if (step is 5000 or 5500) Die(step == 5000 ? bob : ann);
            play.Act(living[step % living.Count]);
            if (step % 10 != 0) continue;
            GameWorld.RunFrames(1);
            if (step % 50 != 0) continue;
            Assert.Equal(expected.Where(kind => kind.Value != 0), Totals(players));
            AssertBagModelAgrees();
            overloaded += players.Count(player => player.ItemNetComp.GetWeight() > player.ItemNetComp.GetCapacity());
        }

        Assert.True(overloaded > 0, "Nobody was ever overloaded.");
        Assert.All([ann, bob], static dead => Assert.Equal(EStateType.Died, dead.StateComp.CurStateType));

        void Die(CharacterNetCore player)
        {
            player.CharDataOwner.Suicide();
            living.Remove(player);
        }
    }

    /// <summary>The grenade in hand is only a copy of a bag entry. The dead still list what now lies in their boxes.</summary>
    static List<CharItemBase> Carried(CharacterNetCore player) =>
    [
        .. player.CharDataOwner.bagItemData.Where(record => player.StateComp.CurStateType != EStateType.Died || record.IType == ItemType.UnCombat),
        .. player.CharData.eqpItemData.Values.Where(record => record.EqpType != CharEqpItemType.Grenade),
    ];

    /// <summary>All that lies about or is carried, the rounds in guns included. Each carried object has exactly one record.</summary>
    static SortedDictionary<int, int> Totals(CharacterNetCore[] players)
    {
        var totals = new SortedDictionary<int, int>();
        var records = players.SelectMany(Carried).ToDictionary(record => record.NetID);
        var idle = ItemPool.Instance._pool.Values.SelectMany(queue => queue).ToHashSet();
        foreach (var item in All().Where(item => !idle.Contains(item)))
        {
            Assert.Equal(!item.CheckCanCollect(), records.Remove(item.NetId, out var record));
            var count = record?.Count ?? item.Count;
            Assert.True(count > 0, $"A stack of {count} × {item.ItemId}.");
            Add(item.ItemId, count);
            Add(BagRules.AmmoIdOf(item.ItemId), (record as CharEqpItemGun)?.Bullet ?? (item as ItemWeapon)?.SyncCurAmmo ?? 0);
        }
        Assert.Empty(records);
        return totals;

        void Add(int itemId, int count)
        {
            if (count != 0) totals[itemId] = totals.GetValueOrDefault(itemId) + count;
        }
    }

    void AssertBagModelAgrees()
    {
        var (model, player) = (BagModel.Instance, battle.Player);
        Assert.Equal(player.CharDataOwner.bagItemData.Select(entry => (entry.NetID, entry.Count)), model.GetBagInfoList().Select(row => (row.netID, row.itemNum)));
        foreach (var gun in new[] { model.GetMainWeaponInfo(), model.GetReserveWeaponInfo(), model.GetAssistantWeaponInfo() })
        {
            Assert.Equal(player.In(gun.EqpItemType), gun.weaponID);
            for (var part = WeaponPartType.Muzzle; part < WeaponPartType.Count; part++)
                Assert.Equal(player.In(BattleHelper.GetSlotSyncType(gun.EqpItemType, part)), gun.GetPart(part).Id);
        }
        Assert.All(All(), item => Assert.Equal(player.ItemNetComp.CheckBagBear(item, 1), model.CheckBagBear(item)));
    }
}
