/*
 * Checks what a character has in his hands, and which action he is in, after something breaks in
 * on him: going down, death and rebirth, a slip, a blast, water or a lost connection. A test
 * builds a rig or a battle, gives items, drives the client with simulated keys, touches or direct
 * commands, lets game time run, and only then interrupts. Being helped up is mostly played by
 * setting the character state straight to Alive, while the tests about helping a mate use the real
 * key. The waits between the steps decide which moment is hit, so changing one can make a test
 * miss the case it is there for.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using Tavrin.World;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    [Fact]
    public void Whoever_goes_down_as_his_last_grenade_leaves_his_hand_has_his_gun_once_he_is_helped_up()
    {
        var (hud, enemy) = InDuo();
        // The fall comes 0, 1 and then 2 frames after the grenade has left the bag. The passes
        // share one rig, so a pass must end with the gun back in hand, which the last assertion
        // checks, before the next grenade is given.
        for (var frames = 0; frames < 3; frames++)
        {
            hud.Battle.Give(hud.Player, Frag);
            GameWorld.Run(seconds: 0.3);
            Tap(EKey.G, thenSeconds: 1);
            Tap(EKey.MouseLeft);
            TestBattle.RunUntil(() => hud.Player.CharDataOwner.BagCount(Frag) == 0, "the throw");
            GameWorld.RunFrames(frames);
            Arena.Fell(hud.Player, enemy);
            GameWorld.Run(seconds: 1);
            // The frame count stands on both sides only so that a failure names the pass that
            // broke. An empty text from Held means empty hands.
            Assert.Equal((frames, ""), (frames, Held(hud)));
            hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
            GameWorld.Run(seconds: 1.5);
            Assert.Equal((frames, $"{Skylark}"), (frames, Held(hud)));
        }
    }

    [Fact]
    public void Whoever_dies_as_he_works_the_bolt_of_a_gun_that_stays_behind_holds_nothing()
    {
        var hud = new HudRig(TestBattle.Against(mates: 0, enemies: 1).Begin());
        // The first main slot is emptied before the Osprey is given. No key is pressed to draw it,
        // so the shot below relies on the new gun coming to hand within the 1.5 seconds.
        hud.Player.ItemNetComp.UnEqpWeapon(CharEqpItemType.WeaponMain1);
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        // Makes sure that the fall comes while the bolt is being worked; otherwise the last
        // assertion would say nothing about this case.
        Assert.Equal(AgentActionFactory.AgentState.ManualReload, hud.Actor.AgentState);
        Arena.Fell(hud.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        GameWorld.Run(seconds: 1);
        Assert.Equal(-1, hud.Actor.m_WeaponsManger!.activeWeaponIndex);
    }

    [Fact]
    public void A_gun_that_fires_once_a_press_does_not_fire_again_after_the_water()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D3, thenSeconds: 1);
        // The button stays down to the end of the test. If the held button counted as a new press
        // after the water, fewer than 6 rounds would be left.
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        // The swimming state is entered by a direct call with his own height as the level, so the
        // playground needs no water.
        WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        GameWorld.Run(seconds: 1);
        WaterTriggerHandler.ChangeToStandState(hud.Actor);
        GameWorld.Run(seconds: 1);
        Assert.Equal(6, hud.Rounds);
    }

    [Fact]
    public void A_blast_that_keeps_him_from_the_bolt_leaves_it_for_afterwards()
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft);
        // The blast is sent directly after the shot, from a point one unit off along X and Z. The
        // two waits then fix the order: Repelled first, ManualReload after it. No key is pressed
        // in between, so the work on the bolt must have been kept in mind through the blast.
        hud.Player.SyncNetComp.Target_OilDrumBomb(hud.Player.SimulatedBy, hud.Player.Transform.Position + new Vector3(1, 0, 1));
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Repelled, "the blast");
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.ManualReload, "the bolt", seconds: 3);
    }

    [Fact]
    public void Whoever_runs_on_by_himself_stops_to_help_his_mate_up()
    {
        var (hud, enemy) = InDuo();
        var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
        // This key sets him running with nothing held down. It is not pressed a second time, so
        // the tap on F must itself bring him to a halt, and the 8 seconds after it must suffice
        // for the whole rescue.
        Tap(EKey.Equal, thenSeconds: 0.5);
        hud.Battle.Place(mate, hud.Player.Transform.Position + hud.Player.Transform.Forward);
        Arena.Fell(mate, enemy);
        TestBattle.RunUntil(() => hud.Shows("RescueBtn"), "his button");
        Tap(EKey.F, thenSeconds: 8);
        Assert.Equal(EStateType.Alive, mate.StateComp.CurStateType);
    }

    [Fact]
    public void Whoever_was_killed_while_he_ran_on_by_himself_stands_after_his_rebirth()
    {
        var battle = TestBattle.Against();
        var hud = new HudRig(battle.Begin());
        Tap(EKey.Equal, thenSeconds: 0.5);
        // Both the actor and the character data must say that he runs; otherwise the checks after
        // his death would pass without proving anything.
        Assert.True(hud.Actor.Running && battle.Player.CharDataOwner.IsOnSprint);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        // The pattern matches if either flag is set, so both must be cleared while he still lies
        // dead, before the rebirth.
        Assert.False(battle.Player.CharDataOwner is { IsOnSprint: true } or { IsMove: true });
        TestBattle.RunUntil(() => !hud.Actor.Died, "the rebirth", seconds: 15);
        // No key is pressed after the rebirth, so if the run had outlived him he would cover more
        // than 0.05 metres in this second.
        Assert.Equal(0, hud.MetresIn(1), 0.05);
    }

    [Fact]
    public void Whoever_was_killed_with_a_finger_on_the_screen_and_his_gun_away_has_his_buttons_as_at_first_after_his_rebirth()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        var picture = hud["ActionGroup/FireBtn/Icon"].Get<Image>()!;
        // The icon is remembered while the gun is in hand. Putting the gun away changes it, as is
        // checked below, so finding the same sprite again shows that the button was restored.
        var gun = picture.Sprite;
        SwitchTouchControlsOn();
        // This finger is never lifted, so the look-around control has to be reset without a
        // release.
        Touch(0, Vector2.Round(hud.PixelOf("FreeSeeBtn")));
        GameWorld.Run(seconds: 0.2);
        Tap(EKey.X, thenSeconds: 1.5);
        Assert.True(hud.Shows("FreeSeeBtn/FreeSeeGround"));
        Assert.NotEqual(gun, picture.Sprite);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        TestBattle.RunUntil(() => !hud.Actor.Died, "the rebirth", seconds: 15);
        GameWorld.Run(seconds: 0.5);
        Assert.False(hud.Shows("FreeSeeBtn/FreeSeeGround") || hud.Shows("DragArea/FireBtn"));
        Assert.Equal(gun, picture.Sprite);
    }

    [Fact]
    public void Whoever_is_killed_over_a_bandage_has_an_empty_bar()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Tap(EKey.H, thenSeconds: 1);
        var healAhead = hud["recBar/recHp/recImgPreHp"].Get<Image>()!;
        // The preview of the healing must be seen first, or its absence after his death would
        // prove nothing.
        Assert.True(healAhead.Enabled);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 1);
        Assert.Equal((true, false), (hud.Actor.Died, healAhead.Enabled));
    }

    /// <summary>He asks for medicine, for free hands, for another fire mode or for another weapon.</summary>
    [Theory, InlineData(EKey.H), InlineData(EKey.X), InlineData(EKey.B), InlineData(EKey.D3), InlineData(EKey.G)]
    public void Whatever_he_asks_for_while_he_is_dead_his_gun_is_in_his_hand_as_it_was_after_his_rebirth(EKey key)
    {
        const int Soda = 30600001;
        var hud = new HudRig(TestBattle.Against().Begin());
        foreach (var thing in (int[])[Soda, Shooter.Pistol, Frag]) hud.Battle.Give(hud.Player, thing);
        var gun = GunAndMode();
        hud.Hurt(1000);
        // RespawnTime is in milliseconds. With 5000, for example, this would run 4.5 seconds, so
        // the key falls into the last half second before the rebirth. The assertion after the tap
        // makes sure that he was still dead then.
        GameWorld.Run(AgainstGoodsConfigCache.Instance.RespawnTime / 1000.0 - 0.5);
        Tap(key);
        Assert.True(hud.Actor.Died);
        GameWorld.Run(seconds: 2);
        // The one soda must still be there: a request made while dead may not be carried out after
        // the rebirth either.
        Assert.Equal(1, hud.Player.CharDataOwner.BagCount(Soda));
        Assert.Equal((AgentActionFactory.AgentState.Idle, gun), (hud.Actor.AgentState, GunAndMode()));

        (int, Combat.FireMode)? GunAndMode() => hud.Actor.m_WeaponsManger!.GetActiveWeapon() is { } held ? (held.ConfigId, held.CurFireType) : null;
    }

    [Fact]
    public void Whoever_was_killed_with_a_grenade_in_hand_has_his_gun_in_it_after_his_rebirth()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        var weapons = hud.Actor.m_WeaponsManger!;
        var gun = weapons.GetActiveWeapon();
        hud.Battle.Give(hud.Player, Frag, 2);
        Tap(EKey.G, thenSeconds: 1);
        Assert.NotNull(weapons.ActiveGrenade);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        TestBattle.RunUntil(() => !hud.Actor.Died, "the rebirth", seconds: 15);
        GameWorld.Run(seconds: 0.5);
        // The same weapon object must be in hand again, not merely one of the same kind, and no
        // grenade beside it.
        Assert.Equal((gun, null), (weapons.GetActiveWeapon(), weapons.ActiveGrenade));
    }

    [Theory, InlineData(EKey.H, false), InlineData(EKey.H, true), InlineData(EKey.R, false), InlineData(EKey.R, true)]
    public void No_key_ends_a_slip_and_what_he_was_busy_with_goes_on_after_it_at_a_walk(EKey key, bool isBusyBefore)
    {
        // Set before the rig is built, so that the reload behind the R cases has a known length.
        ConfigOverrides.Add($"Weapon.{Skylark}.BattleReloadTime=4");
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        // The wound gives the bandage something to heal, and the shot below gives the reload a
        // round to replace.
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        // The key comes either 0.4 seconds before the slip or 0.1 seconds into it, depending on
        // the case. Both must end alike.
        if (isBusyBefore) Tap(key, thenSeconds: 0.4);
        hud.Player.SyncNetComp.Rpc_OnOnBananaTrapEnter();
        GameWorld.Run(seconds: 0.1);
        if (!isBusyBefore) Tap(key);
        var hasRisen = false;
        // The flag stays true once set, so even a short moment out of Repelled fails the test,
        // though he might be back in it at the end.
        Watch(seconds: 0.5, () => hasRisen |= hud.Actor.AgentState != AgentActionFactory.AgentState.Repelled);
        Assert.False(hasRisen);
        TestBattle.RunUntil(() => hud.Actor.AgentState != AgentActionFactory.AgentState.Repelled, "the end of the slip");
        foreach (var run in (EKey[])[EKey.LeftShift, EKey.W]) Hold(run);
        // What he has asked for meanwhile has waited for this.
        Assert.False(hud.Actor.Running);
    }

    [Theory, InlineData(Const.EnergySwordId), InlineData(Const.BowId)]
    public void Whoever_slips_just_as_he_begins_to_charge_has_free_hands_afterwards(int weapon)
    {
        var ground = new Playground();
        ground.Arm(weapon);
        Hold(EKey.MouseLeft);
        var sync = ground.Battle.Player.SyncNetComp;
        // The server has begun, and his client does not know it yet.
        TestBattle.RunUntil(() => ground.Battle.Player.StateComp.CurSubStateType == ESubStateType.Charge, "the charge", seconds: 2);
        // The slip has to be sent at this very point. The button is kept down until the slip has
        // passed and let go only afterwards, so the release cannot be what ends the charge early.
        sync.Rpc_OnOnBananaTrapEnter();
        ground.Battle.Run(3);
        Hold(EKey.MouseLeft, isDown: false);
        ground.Battle.Run(1);
        // The actor and the character state are both checked, since one could be free while the
        // other is still stuck in the charge.
        Assert.Equal((AgentActionFactory.AgentState.Idle, ESubStateType.Normal), (ground.Actor.AgentState, ground.Battle.Player.StateComp.CurSubStateType));
    }

    [Fact]
    public void Whose_line_is_lost_stands_there_with_his_gun_in_hand_and_neither_aims_nor_crouches()
    {
        var battle = TestBattle.Survival();
        var guest = battle.AddPlayer("guest");
        battle.AddPlayer("third");
        battle.Begin();
        battle.Give(guest, Skylark);
        battle.Run(1);
        // The slot is remembered here because the switch below names it again. Asking for the slot
        // already in use puts the gun away, as the null check confirms, so the gun in the last
        // assertion can only have come back through the lost connection.
        var slot = guest.ItemNetComp.m_NetCurWeapon;
        TestBattle.Command(guest.ItemNetComp, "Cmd_SwitchAimState", guest.NetId, WeaponType.Assault, true);
        TestBattle.Command(guest.SyncNetComp, "Cmd_SneakyState", true);
        TestBattle.Command(guest.SyncNetComp, "Cmd_SwitchWeapon", slot);
        Assert.Null(guest.ItemNetComp.GetActiveWeapon());
        battle.GuestOf(guest).Disconnect();
        battle.Run(1);
        Assert.Equal((slot, false, false), (guest.ItemNetComp.m_NetCurWeapon, guest.CharDataOwner.IsAim, guest.CharDataOwner.IsOnSneak));
    }

    /// <summary>Before that he had empty hands, or another gun in them.</summary>
    [Theory, InlineData(EKey.X), InlineData(EKey.D3)]
    public void Whoever_goes_down_in_any_moment_of_taking_out_his_gun_has_it_back_once_he_is_helped_up(EKey before)
    {
        var (hud, enemy) = InDuo();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        // The fall is tried after 1 to 29 frames of drawing the gun, to meet the draw at many
        // stages. One rig serves the whole loop, and the first tap of a pass brings back the
        // starting state.
        for (var frames = 1; frames < 30; frames++)
        {
            Tap(before, thenSeconds: 1);
            Tap(EKey.D1, thenSeconds: 0);
            GameWorld.RunFrames(frames);
            Arena.Fell(hud.Player, enemy);
            GameWorld.Run(seconds: 1);
            Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
            hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
            GameWorld.Run(seconds: 1.5);
            // An empty hand is turned into the id 0, so it fails as a plain mismatch that still
            // shows the frame count.
            Assert.Equal((frames, Skylark), (frames, hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId ?? 0));
        }
    }

    /// <summary>The next bandage would have followed.</summary>
    [Theory, InlineData(EKey.G), InlineData(EKey.H), InlineData(EKey.MouseLeft), InlineData(EKey.MouseLeft, true)]
    public void What_he_asks_for_just_before_he_is_helped_up_he_gets_then(EKey key, bool isHeldAlready = false)
    {
        var (hud, enemy) = InDuo();
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        // In the held case the button goes down before the fall and is not released, so he comes
        // to lie there with the trigger already pressed.
        if (isHeldAlready) Hold(key);
        Arena.Fell(hud.Player, enemy);
        GameWorld.Run(seconds: 1);
        Hold(key);
        GameWorld.Run(seconds: 0.3);
        var weapons = hud.Actor.m_WeaponsManger!;
        // Read while he is down with the key already pressed, so a lower count later means a shot
        // fired after he was helped up.
        var rounds = weapons.GetWeaponAtSlotIndex(0)!.CurAmmo;
        hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        hud.Player.CharDataOwner.SetCurrentHealth(30);
        GameWorld.Run(seconds: 1.2);
        // Just one of the three may have happened. For G the expected values are (true, false,
        // false): the grenade is in hand, no bandage is in use and no round is gone.
        Assert.Equal((key == EKey.G, key == EKey.H, key == EKey.MouseLeft), (weapons.ActiveGrenade != null, hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem, weapons.GetWeaponAtSlotIndex(0)!.CurAmmo < rounds));
    }

    [Theory, InlineData(EKey.H), InlineData(EKey.G)]
    public void A_finger_that_lies_on_the_trigger_while_he_is_down_neither_takes_away_nor_throws_what_he_asks_for_next(EKey key)
    {
        var (hud, enemy) = InDuo();
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        Arena.Fell(hud.Player, enemy);
        GameWorld.Run(seconds: 1);
        // The trigger is held from here to the end. Taken for a fresh press after the help, it
        // would throw the grenade or break the bandage off.
        Hold(EKey.MouseLeft);
        Tap(key, thenSeconds: 0.3);
        hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        hud.Player.CharDataOwner.SetCurrentHealth(30);
        GameWorld.Run(seconds: 1.2);
        // With H his hands are empty and he is using the item; with G he stands idle with the
        // grenade still in hand.
        Assert.Equal(key == EKey.H ? ("", AgentActionFactory.AgentState.UseItem) : ($"{Frag}", AgentActionFactory.AgentState.Idle), (Held(hud), hud.Actor.AgentState));
    }

    [Fact]
    public void Whoever_goes_down_between_two_bandages_has_no_gun_in_hand_until_he_is_helped_up()
    {
        var (hud, enemy) = InDuo();
        hud.Battle.Give(hud.Player, Bandage, 5);
        hud.Player.CharDataOwner.SetCurrentHealth(10);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H, thenSeconds: 1);
        // The count falling from 5 to 4 marks the end of the first bandage, and the fall follows
        // at once, before the next is used up.
        TestBattle.RunUntil(() => hud.Player.CharDataOwner.BagCount(Bandage) == 4, "the end of the first bandage");
        Arena.Fell(hud.Player, enemy);
        GameWorld.Run(seconds: 2);
        Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
    }

    /// <summary>Whoever is down has no fire button.</summary>
    [Fact]
    public void A_finger_that_leaves_the_trigger_while_he_is_down_has_let_go_of_it()
    {
        var (hud, _) = InDuo();
        SwitchTouchControlsOn();
        // The place is read while the button is still shown, and used again for the release, when
        // there is no button under the finger.
        var fire = hud.PixelOf("ActionGroup/FireBtn");
        Touch(0, fire);
        hud.Player.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        GameWorld.Run(seconds: 0.5);
        Touch(0, fire, isDown: false);
        hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
        GameWorld.Run(seconds: 1);
        var rounds = hud.Rounds;
        GameWorld.Run(seconds: 0.5);
        // A trigger still thought to be pressed would go on using up rounds in this half second.
        // The new touch afterwards must cost one round, which shows that the button has not simply
        // gone dead.
        Assert.Equal(rounds, hud.Rounds);
        Touch(0, fire);
        Assert.Equal(rounds - 1, hud.Rounds);
    }

    [Fact]
    public void The_bow_of_whoever_is_killed_while_he_draws_it_is_slack_for_the_next_one()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1);
        Tap(EKey.D2, thenSeconds: 2);
        // The animator is kept from before his death, because the bow need not be the active
        // weapon afterwards, and it is this very bow that must be slack.
        var bow = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!.m_Animator!;
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Assert.True(bow.GetBool(AnimHelper.startChargeHashId));
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Actor.Died);
        Assert.False(bow.GetBool(AnimHelper.startChargeHashId));
    }

    /// <summary>His client loads the empty gun before it knows that he helps.</summary>
    [Fact]
    public void Whoever_turns_to_his_mate_as_his_last_round_leaves_helps_him_up()
    {
        var (hud, enemy) = InDuo();
        var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
        hud.Battle.Place(mate, hud.Player.Transform.Position + hud.Player.Transform.Right);
        Arena.Fell(mate, enemy);
        GameWorld.Run(seconds: 1);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        // The inner assignment runs first and yields 0, so the character data and the gun itself
        // are both emptied by one statement.
        gun.InitAmmo(hud.Player.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!.Bullet = 0);
        Tap(EKey.F);
        TestBattle.RunUntil(() => hud.Player.StateComp.CheckCurSubState(ESubStateType.Rescue), "the help");
        // Sent by hand once the rescue has begun, this stands for the reload that his client had
        // started too early. It must not push him out of the rescue.
        TestBattle.Command(hud.Player.SyncNetComp, "Cmd_Reload", 2f, false, ReloadAnimType.Normal);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(AgentActionFactory.AgentState.Rescue, hud.Actor.AgentState);
    }

    /// <summary>It would follow his landing, and break the help off.</summary>
    [Fact]
    public void Whoever_asks_for_loot_in_a_jump_and_then_helps_his_mate_up_goes_on_with_that()
    {
        var (hud, enemy) = InDuo();
        // With automatic pickup on, the helmet could be taken before he asks for it in the jump.
        GameSettings.Instance.PickupSetting.AutoPickupOn = false;
        var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
        // The mate lies 12 units off at first, out of the way while the loot is asked for, and is
        // moved beside him only during the jump.
        hud.Battle.Place(mate, hud.Player.Transform.Position + hud.Player.Transform.Right * 12);
        Arena.Fell(mate, enemy);
        var loot = Arena.Lay(hud.Player, Helmet);
        GameWorld.Run(seconds: 1);
        Tap(EKey.Space, thenSeconds: 0.1);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, loot.NetId, 1);
        GameWorld.Run(seconds: 0.1);
        // The mate keeps his own height. The player is in the air, so copying his whole position
        // would lift the mate off the ground.
        hud.Battle.Place(mate, hud.Player.Transform.Position with { Y = mate.Transform.Position.Y } + hud.Player.Transform.Right);
        GameWorld.Run(seconds: 0.15);
        Tap(EKey.F, thenSeconds: 1.5);
        Assert.Equal(AgentActionFactory.AgentState.Rescue, hud.Actor.AgentState);
    }

    /// <summary>He has asked to lie down, to crouch, or for a bandage, while he still jumps.</summary>
    [Theory, InlineData(EKey.Z), InlineData(EKey.C), InlineData(EKey.H), InlineData(EKey.C, AgentActionFactory.AgentState.Draw)]
    public void Whatever_he_asks_for_in_a_jump_does_not_end_the_help_or_the_draw_of_a_sword_that_he_begins_after_that(EKey before, AgentActionFactory.AgentState begun = AgentActionFactory.AgentState.Rescue)
    {
        var (hud, enemy) = InDuo();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        var beside = hud.Player.Transform.Position + hud.Player.Transform.Right;
        // The sword lies where the mate would otherwise lie, so the same F key begins a draw in
        // this case and a rescue in the others.
        if (begun == AgentActionFactory.AgentState.Draw) GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, beside, Vector3.Zero, 0);
        else
        {
            var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
            hud.Battle.Place(mate, beside);
            Arena.Fell(mate, enemy);
        }
        TestBattle.RunUntil(() => hud.Shows("RescueBtn") || hud.Shows("DrawBtn"), "the button");
        // The order matters: jump, then the request 0.2 seconds later, then F soon after. The
        // request is thus still waiting when the help or the draw begins, and 1.5 seconds later
        // that action must still be going on.
        Tap(EKey.Space, thenSeconds: 0.2);
        Tap(before, thenSeconds: 0.05);
        Tap(EKey.F, thenSeconds: 1.5);
        Assert.Equal(begun, hud.Actor.AgentState);
    }
}
