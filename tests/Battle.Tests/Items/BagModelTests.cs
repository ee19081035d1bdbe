/*
 * Checks what the client's bag screens are told and shown, by changing a real player's belongings
 * and then reading the bag model. xUnit builds a new instance of the class for each case, so each
 * one starts a training battle of its own, while the model is reached through a static singleton.
 * Goods arrive either by the normal give, which may equip them, or by Stuff, which writes straight
 * into the bag. The assertions then look at the model's lists, its weights and the events it
 * sends, and some run a few frames first so that pending updates arrive.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using static Tavrin.Battle.Tests.Items.Goods;
using static Tavrin.Items.CharEqpItemType;

namespace Tavrin.Battle.Tests.Items;

public sealed class BagModelTests
{
    readonly TestBattle battle = TestBattle.Training();

    CharacterNetCore Player => battle.Player;

    static BagModel Model => BagModel.Instance;

    [Fact]
    public void The_screens_hear_of_new_ammunition_in_a_fixed_order()
    {
        // The listeners without arguments write down the name of their event, so the list holds
        // the order across all of them and not just how often each fired. They have to be
        // registered before the stack is added, because nothing is replayed to a late listener.
        var heard = new List<string>();
        EventName[] events = [Events.BAG_CONSUME_LIST_UPDATE, Events.BAG_GRENADE_LIST_UPDATE, Events.BAG_LIST_UPDATE, Events.BAG_BEAR_INFO_UPDATE, Events.REFRESH_AMMO];
        foreach (var name in events) EventCenter.register(name, () => heard.Add(name.Text));
        EventCenter.targetRegister(Player.SceneObject, Events.ON_AMMO_CHANGED, () => heard.Add("ON_AMMO_CHANGED"));
        EventCenter.register(Events.PICKUP_AMMO, id => heard.Add($"PICKUP_AMMO {id}"));

        var stack = Player.Stuff(RifleAmmo, 30);
        Assert.Equal(
            ["BAG_CONSUME_LIST_UPDATE", "BAG_GRENADE_LIST_UPDATE", "BAG_LIST_UPDATE", "BAG_BEAR_INFO_UPDATE", "ON_AMMO_CHANGED", "REFRESH_AMMO", $"PICKUP_AMMO {RifleAmmo}"],
            heard);

        heard.Clear();
        // A change of an existing stack announces the ammunition first and the lists afterwards,
        // the reverse of a new stack, and sends neither PICKUP_AMMO nor the consumable and grenade
        // updates.
        Player.ItemNetComp.ChangeItemAmount(stack.NetID, -9);
        Assert.Equal(["ON_AMMO_CHANGED", "REFRESH_AMMO", "BAG_LIST_UPDATE", "BAG_BEAR_INFO_UPDATE"], heard);
        // 30 - 9 leaves 21 rounds, which weigh 6.3 at 0.3 each and are shown as 7.
        Assert.Equal((21, (int)MathF.Ceiling(21 * Configs.Battle_Bag[RifleAmmo].Weight)), (Model.GetAmmo(Skylark), Model.GetBagBeBear()));
    }

    /// <summary>Ten rounds weigh three.</summary>
    [Theory, InlineData(20, 6), InlineData(21, 7), InlineData(50, 15), InlineData(90, 27), InlineData(100, 30)]
    public void Tenths_add_up_to_whole_units(int rounds, int units)
    {
        Player.Stuff(RifleAmmo, rounds);
        Assert.Equal(units, Model.GetBagBeBear());
        // The way back rounds down through integer division: 7 units of room give 70 / 3 = 23
        // rounds, since a 24th would bring the weight to 7.2. The 200 on offer exceeds every case,
        // so only the room limits the answer.
        Assert.Equal(units * 10 / 3, BagRules.CountThatFits(RifleAmmo, 200, room: units));
    }

    [Fact]
    public void A_bat_is_heard_when_it_is_picked_up_and_not_as_it_changes_hands()
    {
        var pickUp = Configs.MeleeWeapon[Bat].PickUpSoundID;
        // With a gun already in hand the bat is put away when it comes, so that the keys below
        // have something to draw.
        battle.Give(Player, Skylark);
        battle.Run(1);
        // The flag keeps the give to the first call of the callback, however often it is called
        // while the sounds are being recorded.
        var isGiven = false;
        var heard = Ears.Starts(0.5, () =>
        {
            if (!isGiven) battle.Give(Player, Bat);
            isGiven = true;
        });
        Assert.Equal([(pickUp, "pick_up_melee")], heard.Select(static start => (start.Sound, start.Clip)));
        foreach (var key in (EKey[])[EKey.G, EKey.D1, EKey.G])
        {
            Input.FeedKey(key, true);
            Input.FeedKey(key, false);
            Assert.DoesNotContain(Ears.Starts(1.5), start => start.Sound == pickUp);
        }
        // Without this check the silence above would prove nothing, as keys that did nothing would
        // be silent too.
        Assert.Equal(Bat, Player.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId);
    }

    [Fact]
    public void A_first_render_shows_what_is_carried_once_whatever_the_model_held_before()
    {
        foreach (var id in new[] { Skylark, RedDot, Scope8x, BeltBag, Bandage, Frag, Bat }) battle.Give(Player, id);
        // Joins the four lists in a fixed order and ends with load and capacity, so one string
        // comparison finds a missing, doubled or misplaced row.
        string Picture() => string.Join(
            ' ',
            Model.GetBagInfoList().Concat(Model.GetBagConsumeInfoList()).Concat(Model.GetBagGrenadeInfoList()).Concat(Model.GetBagMirrorInfoList())
                .Select(row => $"{row.itemID}×{row.itemNum}").Append($"{Model.GetBagBeBear()}/{Model.GetBagTotalBear()}"));
        // The bandages, the frag and the eightfold scope appear twice because they stand in the
        // general list and again in the list of their kind. The red dot appears once, since it
        // sits on the gun and not in the bag.
        var expected = $"{Scope8x}×1 {Bandage}×5 {Frag}×1 {Bandage}×5 {Frag}×1 {Bat}×1 {RedDot}×1 {Scope8x}×1 24/140";
        Assert.Equal(expected, Picture());

        // Plants a row that the player doesn't own. The first render has to drop it and must not
        // add the real goods a second time.
        Model.AddBagInfo(new BagInfo { itemID = FirstAid, itemNum = 1, netID = 99_999 });
        Player.ItemNetComp.FirstRenderPlayerEquip();
        GameWorld.RunFrames(5);
        Assert.Equal(expected, Picture());
    }

    [Fact]
    public void A_cleared_bag_forgets_its_scopes_and_what_the_automatic_pick_up_had_counted()
    {
        // The limit equals the number given below, so the refusal shows that the five were counted
        // and the later consent that the count went back to zero.
        GameSettings.Instance.PickupSetting.m_AutoPickupDic[Bandage] = 5;
        battle.Give(Player, RedDot);
        battle.Give(Player, Bandage, 5);
        Assert.False(Model.AutoPickup(Bandage));

        Player.CharDataOwner.RemoveAllBagData();

        Assert.True(Model.AutoPickup(Bandage));
        Assert.Empty(Model.GetBagMirrorInfoList());
    }

    /// <summary>
    /// A fitted id of 0 means that the gun in hand has no scope, and a target of None that no
    /// request may be sent. In the second case the red dot occupies the first gun, so the free
    /// Heron is asked; in the third the other gun is no candidate, so the scope goes to the gun in
    /// hand although that one is occupied.
    /// </summary>
    [Theory]
    [InlineData(Skylark, 0, Heron, Scope2x, WeaponMain1)]
    [InlineData(Skylark, RedDot, Heron, Scope2x, WeaponMain2)]
    [InlineData(Skylark, RedDot, EagleOwl, Scope2x, WeaponMain1)]
    [InlineData(Skylark, 0, Heron, Scope8x, None)]
    public void A_scope_of_the_bag_is_asked_onto_a_free_gun_and_else_onto_the_one_in_hand(int inHand, int fitted, int other, int scope, CharEqpItemType target)
    {
        // The order matters: the red dot comes before the second gun, so the gun in hand is the
        // only place where it can go.
        foreach (var id in new[] { inHand, fitted, other }.Where(id => id != 0)) battle.Give(Player, id);
        // Stuff leaves the scope in the bag, where a normal give would mount it at once on a gun
        // with a free slot.
        var row = Model.GetBagInfoByNetId(Player.Stuff(scope, 1).NetID)!;
        var asked = None;
        EventCenter.register(Events.BAG_TAKE_ITEM, (slot, _, _, _) => asked = slot);

        Model.TakePart(row, Configs.Battle_Bag[scope], WeaponPartType.Scope);

        Assert.Equal(target, asked);
        // The row has to count as usable exactly when taking it leads to a request.
        Assert.Equal(target != None, Model.CheckBagSlotInfoUseBoo(row));
    }

    [Fact]
    public void A_piece_is_taken_off_only_if_the_load_fits_without_it_and_a_bandage_used_only_below_its_limit()
    {
        battle.Give(Player, BeltBag);
        battle.Give(Player, LightArmour);
        // 60 bandages weigh 120. That fits into the 140 of pockets and belt bag, so the armour may
        // go, but not into what is left without the belt bag.
        var bandages = Model.GetBagInfoByNetId(Player.Stuff(Bandage, 60).NetID)!;
        Assert.Equal((false, true), (Model.CheckAbandonArmorTypeBear(BeltBag), Model.CheckAbandonArmorTypeBear(LightArmour)));

        Player.CharDataOwner.SetCurrentHealth(75);
        Assert.False(Model.CheckCureInfoUseBoo(bandages));
        // 75 is the first value at which a bandage is refused, so the two healths test both sides
        // of the limit.
        Player.CharDataOwner.SetCurrentHealth(74);
        Assert.True(Model.CheckCureInfoUseBoo(bandages));
    }

    [Fact]
    public void Near_goods_are_listed_by_priority_behind_the_highlighted_and_a_peel_only_for_who_lies_prone()
    {
        // Laid in an order unlike the expected one, so that a list in order of arrival would fail.
        // The indexes are used below: 1 is the ammunition and 4 the bandage.
        var goods = new[] { Wood, RifleAmmo, Peel, Skylark, Bandage }.Select(id => Lay(id, Player.Transform.Position)).ToList();
        var boxed = Lay(FirstAid, Player.Transform.Position);
        // Collected for owner 77 and then put into a box, the kit has to leave the near list and
        // show up under that owner's number.
        boxed.OnItemDropToBox(boxed.OnItemCollect(77), Player.Transform);
        GameWorld.RunFrames(3);
        int[] Listed() => [.. Model.GetNearInfoList().Select(row => row.itemID)];
        Assert.Equal([Skylark, Bandage, RifleAmmo, Wood], Listed());
        Assert.Equal(FirstAid, Assert.Single(Model.GetPlayerBoxDic()[77]).itemID);

        Player.Actor.ChangePoseState(eActorState.Prone);
        Model._UpdateNearHightList([goods[1]]);
        // Lying down and a new highlight don't bring the peel in; it appears only when the near
        // items are handed over again below.
        Assert.Equal([RifleAmmo, Skylark, Bandage, Wood], Listed());
        goods[4].SceneObject.DestroyNow();
        // The destroyed bandage is still among the identities and has to be passed over. Their
        // reversed order shows that the priority sorts the list and not the input.
        Model._ChangeNearItemList([.. goods.Select(item => item.Identity).Reverse()]);
        Assert.Equal([RifleAmmo, Skylark, Peel, Wood], Listed());
    }

    [Fact]
    public void Picked_up_clothes_replace_the_presets_piece_or_else_one_that_was_picked_up_before()
    {
        const int StrawHat = 50001001, BambooHat = 50001008, DefaultHair = 50000001;
        var (data, preset) = (Player.CharData, Model.GetClothesUseIndex());
        var hat = Lay(StrawHat, Player.Transform.Position + new Vector3(30, 0, 0));
        var asked = new List<(uint, ClothesAbandonType)>();
        EventCenter.cleanUp();
        EventCenter.register(Events.BAG_PICK_UP_CLOTHES_ITEM, (_, replaced, namedBy) => asked.Add((replaced, namedBy)));

        // Three states are asked in turn: nothing to replace, a hat picked up earlier that is
        // named by its net id, and a piece of the preset that is named by its config id. The
        // earlier hat stays on record in the third, which shows that the preset's piece goes
        // first.
        data.avatartProjectDic[preset] = [];
        Model.PickClothesItem(hat.NetId);
        data.avatartProjectItemDic[preset] = [new ClothesItemData { NetId = 900, ConfigId = BambooHat }];
        Model.PickClothesItem(hat.NetId);
        data.avatartProjectDic[preset] = [DefaultHair];
        Model.PickClothesItem(hat.NetId);

        Assert.Equal([(0, ClothesAbandonType.None), (900, ClothesAbandonType.NetID), (DefaultHair, ClothesAbandonType.ItemID)], asked);
        Assert.Equal(900u, Model.GetAvatartPartInfo(preset, AvatarPartType.headWear)!.netID);
    }

    [Fact]
    public void All_that_heals_or_strengthens_is_offered_for_the_quick_button()
    {
        int[] ids = [Bandage, 30600001, 40200001, 40200003, 40402005];
        foreach (var id in ids) Player.Stuff(id, 1);
        Assert.Equal(ids, Model.GetBagConsumeInfoList().Select(row => row.itemID));
        // The bandage was added first, so entry 0 is the bandage and the remaining ids keep their
        // order.
        Player.ItemNetComp.RemoveItemFromBag(Player.CharDataOwner.bagItemData[0].NetID);
        GameWorld.RunFrames(3);
        Assert.Equal(ids[1..], Model.GetBagConsumeInfoList().Select(row => row.itemID));
    }
}
