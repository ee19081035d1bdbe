/*
 * Drives the player's hands through keys, wheel and touches, and checks which input counts when it
 * comes during a weapon change, a blow, a reload or a throw. A test builds a HudRig, gives the
 * player things, feeds input, lets GameWorld run, and then reads the held thing, its rounds or the
 * actor's state. The pauses are part of each case: a later input has to fall inside what the
 * earlier one began, so a changed pause can leave a test green that no longer checks anything.
 * Armed() leaves him with Skylark in the first slot, which D1 takes, with 30 rounds.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Skills;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    /// <summary>He has dropped the bat out of his hand, and found a gun.</summary>
    [Fact]
    public void Whoever_has_no_bat_any_more_puts_his_gun_away_with_X()
    {
        var hud = new HudRig();
        foreach (var id in new[] { Frag, Shooter.Bat }) hud.Battle.Give(hud.Player, id);
        // G may bring the grenade before the bat, so it is pressed until the bat is in his hand,
        // three times at most.
        for (var i = 0; i < 3 && Held(hud) != $"{Shooter.Bat}"; i++) Tap(EKey.G, thenSeconds: 1);
        var bat = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Player.SyncNetComp.Cmd_DropEquipment(bat.EqpItemType, bat.NetId);
        GameWorld.Run(seconds: 1);
        // He gets the gun only after the bat is gone, so that X meets a hand whose earlier weapon
        // no longer exists.
        hud.Armed();
        Tap(EKey.X, thenSeconds: 1);
        Assert.Equal("", Held(hud));
    }

    /// <summary>The blow before it ends only itself.</summary>
    [Fact]
    public void Nobody_strikes_faster_because_he_has_changed_weapons_in_a_blow()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Bat);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.X, thenSeconds: 1);
        var blows = new List<double>();
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows.Add(Time.Now);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        // The change falls 0.1 seconds after the click, while the first blow is still under way.
        // The button then stays down, so that the blows follow each other as fast as the weapon
        // lets them.
        Tap(EKey.G, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 4);
        // Each gap is the time between two neighbouring blows. The first gap is skipped because it
        // starts with the blow before the change; the others may be at most 0.03 seconds shorter
        // than the bat's FireRate. At least three blows must land in the 4 seconds, since Min
        // throws on an empty sequence.
        Assert.InRange(blows.Zip(blows.Skip(1), static (one, next) => next - one).Skip(1).Min(), Configs.MeleeWeapon[Shooter.Bat].FireRate - 0.03, 2);
    }

    /// <summary>Each key, or the button under his finger, in the moment in which he still reaches for a gun.</summary>
    [Theory]
    [InlineData(EKey.R, "rifle 30"), InlineData(EKey.B, "rifle 29 single"), InlineData(EKey.G, "frag"), InlineData(EKey.None, "rifle 29"), InlineData(EKey.X, "")]
    [InlineData(EKey.None, "rifle 30", "ActionGroup/ReloadBtn"), InlineData(EKey.None, "rifle 29 single", "DragArea/SwitchFireMode")]
    [InlineData(EKey.R, "rifle 30 single", null, EKey.B), InlineData(EKey.B, "rifle 29", null, EKey.B), InlineData(EKey.R, "rifle 30", null, EKey.D1)]
    [InlineData(EKey.None, "frag", "RecGrenade/GrenadeBox/UseBtn"), InlineData(EKey.None, "pistol", "WeaponBG/WeaponAssist/UnSelected"), InlineData(EKey.None, "rifle 29", "WeaponBG/Weapon1/UnSelected")]
    public void What_he_asks_for_while_he_changes_weapons_is_not_lost(EKey key, string expected, string? button = null, EKey then = EKey.None)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Items.Goods.Heron, Shooter.Pistol, Frag]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        // One shot brings the rifle from 30 to 29, so the expected text tells whether a reload was
        // carried out: "rifle 30" with it, "rifle 29" without.
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Tap(EKey.D2, thenSeconds: 1.5);
        // Both guns lack a round, so that the button for it is lit.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);

        // This begins the change. With neither key nor button the wheel does it, and a second step
        // follows below; both steps together must lead from the second gun to the rifle.
        if (key == EKey.None && button == null) Input.FeedScroll(-1);
        else Tap(EKey.D1, thenSeconds: 0);
        GameWorld.Run(seconds: 0.2);
        // Guards the case itself: if the change were already over, the next input would be an
        // ordinary one and the test would prove nothing.
        Assert.True(hud.Actor.ChangeWeapon);
        if (button != null) TapWithFinger(button);
        else if (key == EKey.None) Input.FeedScroll(-1);
        else Tap(key, thenSeconds: 0.05);
        // A second request must add to the first or undo it. R and then B gives "rifle 30 single",
        // B twice gives "rifle 29" in its old mode, and D1 after R does not cancel the reload.
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 4);
        var weapons = hud.Actor.m_WeaponsManger!;
        // A grenade in hand is no active weapon, so it shows as null with ActiveGrenade set. An
        // empty hand falls through to the last arm, where the missing ConfigId becomes the empty
        // text that X expects.
        Assert.Equal(expected, weapons.GetActiveWeapon() switch
        {
            { ConfigId: Skylark } rifle => $"rifle {rifle.CurAmmo}{(rifle.CurFireType == FireMode.single ? " single" : "")}",
            { ConfigId: Shooter.Pistol } => "pistol",
            null when weapons.ActiveGrenade != null => "frag",
            var other => $"{other?.ConfigId}",
        });

        void TapWithFinger(string button)
        {
            SwitchTouchControlsOn();
            // Press and release get a frame each, so that the HUD sees the finger go down before
            // it goes up.
            foreach (var isDown in new[] { true, false })
            {
                Touch(0, Vector2.Round(hud.PixelOf(button)), isDown);
                GameWorld.RunFrames(1);
            }
        }
    }

    [Fact]
    public void A_finger_that_asks_for_the_sights_while_he_changes_weapons_has_them_on_the_next_one()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Items.Goods.Heron);
        GameWorld.Run(seconds: 0.5);
        SwitchTouchControlsOn();
        new KeyPointer(20).Tap(hud["WeaponBG/Weapon2/UnSelected"]);
        GameWorld.Run(seconds: 0.1);
        // Only 0.1 seconds after the tap on the second weapon, so the request for the sights comes
        // before that weapon is ready. It must carry over to Heron instead of being spent on the
        // rifle.
        new KeyPointer(20).Tap(hud["ActionGroup/AimBtn"]);
        GameWorld.Run(seconds: 1);
        Assert.Equal((Items.Goods.Heron, true), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId, hud.Actor.IsAim));
    }

    [Fact]
    public void Whoever_takes_his_bow_out_while_he_lies_can_draw_it_at_once()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.Z, thenSeconds: 1.5);
        // The handler asks for the draw from within the switch event itself, the first moment at
        // which the bow counts as taken. It is added after the earlier waits, so that only the
        // change with D2 sets it off.
        hud.Actor.m_WeaponsManger!.onSwitchedToWeapon += _ => EventCenter.targetFire(hud.Actor, Events.ACTION_CHARGE, true);
        Tap(EKey.D2, thenSeconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.Charge, hud.Actor.AgentState);
    }

    /// <summary>He reloads or strikes, and would click once more. The server puts what he picks up into his hand.</summary>
    [Theory, InlineData(EKey.R), InlineData(EKey.MouseLeft)]
    public void A_click_for_what_he_holds_does_not_fire_the_gun_that_he_picks_up(EKey busyWith)
    {
        var hud = new HudRig();
        // For R he needs a gun that lacks a round, or there would be nothing to reload. For the
        // mouse button he stays without a gun, so that the click is a blow.
        if (busyWith == EKey.R)
        {
            hud.Armed();
            hud.Battle.Give(hud.Player, Items.Goods.Swift);
            Tap(EKey.MouseLeft, thenSeconds: 0.5);
        }
        Tap(busyWith, thenSeconds: 0.2);
        // This second click comes while he is still busy, and belongs to what he holds now.
        Tap(EKey.MouseLeft, thenSeconds: 0.05);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, Items.Goods.Heron).NetId, 1);
        GameWorld.Run(seconds: 1.5);
        // The full 30 rounds show that the waiting click was dropped when the new gun came into
        // his hand.
        Assert.Equal(($"{Items.Goods.Heron}", 30), (Held(hud), hud.Rounds));
    }

    [Fact]
    public void A_click_fires_one_gun_though_he_exchanges_it_before_he_lets_go()
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Skylark, Items.Goods.Heron]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        // Single fire, so that the held button accounts for one shot from the first gun, and a
        // second one could only come from the exchange or from letting go.
        Tap(EKey.B);
        var fired = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired++;
        Hold(EKey.MouseLeft);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, Shooter.BoltRifle).NetId, 1);
        GameWorld.Run(seconds: 0.2);
        // The new gun has to be in his hand while the button is still down; otherwise the release
        // below would not concern it.
        Assert.Equal($"{Shooter.BoltRifle}", Held(hud));
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal(1, fired);
    }

    /// <summary>He has pressed it in the middle of a blow, and lets go before the gun or the grenade is there.</summary>
    [Theory, InlineData(EKey.D1), InlineData(EKey.G)]
    public void What_he_reaches_for_with_his_finger_on_the_trigger_does_nothing_once_he_has_let_go(EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.X, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        // Pressed during the blow and released about 0.1 seconds after the key, before the gun or
        // grenade has come.
        Hold(EKey.MouseLeft);
        Tap(key, thenSeconds: 0.1);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 3);
        // Read from the slot and the bag, not from his hand, so that one line serves both cases:
        // D1 must cost no round, and G no grenade.
        Assert.Equal((30, 1), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>The key for a gun that he does not have asks for nothing.</summary>
    [Theory, InlineData(EKey.G), InlineData(EKey.X), InlineData(EKey.D3), InlineData(EKey.H, 0.23), InlineData(EKey.X, 0.234), InlineData(EKey.X, 0.07, EKey.D2)]
    public void A_click_is_for_what_he_has_asked_for_last(EKey first, double thenSeconds = 0.1, EKey then = EKey.None)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Frag, Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        // He is hurt so that the bandage, which H asks for, has something to heal.
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(first, thenSeconds);
        // The last request that counts. D1 names the rifle that he already had, and must call off
        // whatever the first key began. In the last case D2 follows the click, but he has no
        // second gun, so the click still belongs to the rifle.
        Tap(EKey.D1, thenSeconds: 0.1);
        Tap(EKey.MouseLeft, thenSeconds: 0.03);
        Tap(then, thenSeconds: 3);
        // One click makes 30 into 29, and the grenade is still in his bag.
        Assert.Equal((Skylark, 29, 1), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId, hud.Rounds, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>He has worked the bolt, and his gun is still not ready when he clicks for the next one.</summary>
    [Theory, InlineData(EKey.None), InlineData(EKey.B)]
    public void A_click_for_the_next_weapon_leaves_him_the_shot_before_it(EKey then)
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Osprey, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        var sniper = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        // Waits for the state and not for a fixed time, because the clicks must fall between the
        // end of the bolt and the moment when the gun can fire again.
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the bolt", seconds: 3);
        var rounds = sniper.CurAmmo;
        foreach (var key in (EKey[])[EKey.MouseLeft, EKey.D3, EKey.MouseLeft, then]) Tap(key, thenSeconds: 0.03);
        // No round has gone yet, which proves that the first click is still waiting when the other
        // keys arrive.
        Assert.Equal(rounds, sniper.CurAmmo);
        GameWorld.Run(seconds: 2);
        // The first click still costs the sniper one round, though D3 was pressed before that shot
        // went off; the second click is left to the pistol.
        Assert.Equal((rounds - 1, $"{Shooter.Pistol}", 6), (sniper.CurAmmo, Held(hud), hud.Rounds));
    }

    /// <summary>He could not have let go before without throwing or shooting.</summary>
    [Theory, InlineData(Frag, EKey.G), InlineData(Const.BowId, EKey.D2)]
    public void Whoever_holds_a_throw_or_an_arrow_and_takes_his_gun_does_not_fire_it(int thing, EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        Tap(key, thenSeconds: 1);
        // The button is never let go in this test, as a release would throw the grenade or loose
        // the arrow. D1 thus arrives with the finger still down, and the rifle must keep its 30
        // rounds.
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D1, thenSeconds: 1);
        Assert.Equal(($"{Skylark}", 30), (Held(hud), hud.Rounds));
    }

    /// <summary>
    /// The check comes about 0.4 seconds after the first press and 0.2 after the second. If the
    /// second press began the change anew, the pistol would not be there yet.
    /// </summary>
    [Fact]
    public void Whoever_presses_the_key_of_a_gun_twice_has_it_no_later()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D3, thenSeconds: 0.2);
        Tap(EKey.D3, thenSeconds: 0.2);
        Assert.Equal($"{Shooter.Pistol}", Held(hud));
    }

    /// <summary>He has fired with the last gun, runs, and lets go while he raises this one.</summary>
    [Fact]
    public void A_finger_that_goes_on_with_the_next_gun_fires_it_only_while_it_is_down()
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D2, thenSeconds: 0);
        // Stops as soon as the gun is in his hand, so that the rounds are counted and the button
        // released before he can do more with it. Any shot after that changes the count.
        TestBattle.RunUntil(() => Held(hud) == $"{Shooter.BoltRifle}", "the next gun");
        var rounds = hud.Rounds;
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal(rounds, hud.Rounds);
    }

    [Fact]
    public void Whoever_presses_the_key_of_his_gun_twice_fires_it_before_he_takes_the_next()
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Shooter.BurstRifle, Skylark]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        // Kept from the slot, because its rounds are read after it has left his hand.
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        var rounds = gun.CurAmmo;
        Tap(EKey.D2, thenSeconds: 1);
        // Counted by the pauses alone: D1 at 0, a click at 0.12, D1 again at 0.13, a click at 0.42
        // and D2 at 0.48 seconds. The second D1 must not swallow the first click, nor D2 the
        // second. Six rounds are gone only if both bursts were fired.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.D1, 0.12), (EKey.MouseLeft, 0.01), (EKey.D1, 0.29), (EKey.MouseLeft, 0.06), (EKey.D2, 1.5)]) Tap(key, seconds);
        Assert.Equal((rounds - 6, $"{Skylark}"), (gun.CurAmmo, Held(hud)));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_who_takes_another_gun_waits_long_for_his_launcher_first(bool holds)
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Const.MGLId, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        // A second press right after the first shot leaves the launcher with another one asked
        // for, held or already released. Neither may keep the pistol from his hand for longer than
        // the 0.5 seconds below.
        Hold(EKey.MouseLeft);
        if (!holds) Hold(EKey.MouseLeft, isDown: false);
        Tap(EKey.D3, thenSeconds: 0.5);
        Assert.Equal($"{Shooter.Pistol}", Held(hud));
    }

    /// <summary>It is his bandage that has put it away, or his last grenade that leaves his hand.</summary>
    [Theory, InlineData(EKey.H), InlineData(EKey.MouseLeft)]
    public void The_wheel_goes_on_from_the_gun_that_comes_back(EKey busyWith)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage, Frag]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        if (busyWith == EKey.MouseLeft) Tap(EKey.G, thenSeconds: 1);
        Tap(busyWith, thenSeconds: 0.15);
        // At this moment no gun is in his hand. The step has to count from the rifle that is about
        // to return, and so gives the pistol; counted from the empty hand it would only bring the
        // rifle back.
        Input.FeedScroll(-1);
        GameWorld.Run(seconds: 2);
        Assert.Equal(Shooter.Pistol, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId);
    }

    /// <summary>He holds a grenade, his bat or nothing.</summary>
    [Theory, InlineData(EKey.G, Frag), InlineData(EKey.G, Shooter.Bat), InlineData(EKey.X, Frag)]
    public void Without_a_gun_in_hand_the_wheel_brings_back_the_last(EKey key, int thing)
    {
        var hud = new HudRig().Armed();
        foreach (var id in (int[])[Shooter.Pistol, thing]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 0.5);
        // D3 makes the pistol the last gun before the key takes it out of his hand. The rifle lies
        // in the first slot, so a wheel that simply began there would fail.
        foreach (var next in (EKey[])[EKey.D3, key]) Tap(next, thenSeconds: 1.5);
        Input.FeedScroll(-1);
        GameWorld.Run(seconds: 2);
        Assert.Equal($"{Shooter.Pistol}", Held(hud));
    }

    /// <summary>He has fired his rifle until now.</summary>
    [Fact]
    public void A_finger_that_is_still_down_draws_no_bow_that_he_takes_out()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        // The finger is down from the rifle's shots until after the bow is out. Had that press
        // drawn the bow, letting go below would loose the arrow, and the count would not be 1.
        Tap(EKey.D2, thenSeconds: 1.5);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(($"{Const.BowId}", 1), (Held(hud), hud.Rounds));
    }

    /// <summary>He has his rifle in hand, and corrects himself. Nor does his skill wait for the wrong one.</summary>
    [Theory, InlineData(EKey.D1, Skylark), InlineData(EKey.D3, Skylark, Shooter.Pistol)]
    public void Whoever_turns_from_one_gun_to_another_never_has_the_first_one(EKey then, params int[] expected)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        foreach (var gun in (int[])[Shooter.BurstRifle, Shooter.Pistol]) hud.Battle.Give(hud.Player, gun);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.D2, then, EKey.Q]) Tap(key, thenSeconds: 0.08);
        // Checked 0.08 seconds after Q: the skill must already have left the state in which it can
        // be used, and not wait for a gun that he no longer wants.
        Assert.NotEqual(SkillExpressionUseStateType.CAN_USE_STATE, SkillField.StateOf(hud.Player).m_ClientCurUseStateType);
        var held = new List<string>();
        Watch(seconds: 1.5, () => held.Add(Held(hud)));
        // Distinct leaves each thing once, in the order in which it was first seen. With D3 that
        // must be Skylark and then the pistol; a BurstRifle or an empty hand in between, even for
        // one sample, breaks the equality.
        Assert.Equal(expected.Select(static gun => $"{gun}"), held.Distinct());
    }

    [Fact]
    public void A_gun_that_comes_into_his_hand_under_his_finger_stays_there()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.X, thenSeconds: 1);
        SwitchTouchControlsOn();
        var slot = Vector2.Round(hud.PixelOf("WeaponBG/Weapon1/UnSelected"));
        Put(isDown: true);
        Put(isDown: false);
        // The first tap has asked for the gun, which arrives while this second touch is down. Its
        // release must not count as a tap on the gun now in his hand, which would put it away.
        Put(isDown: true, thenSeconds: 0.6);
        Put(isDown: false, thenSeconds: 1);
        Assert.Equal(Skylark, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId);
        // The counter-check: a fresh tap, begun with the gun in hand, does put it away.
        Put(isDown: true);
        Put(isDown: false, thenSeconds: 1);
        Assert.Null(hud.Actor.m_WeaponsManger.GetActiveWeapon());

        void Put(bool isDown, double thenSeconds = 0.05)
        {
            Touch(0, slot, isDown);
            GameWorld.Run(thenSeconds);
        }
    }

    /// <summary>
    /// Both orders are tried, so that neither the lower nor the higher slot can win by its number.
    /// </summary>
    [Theory, InlineData(EKey.D1, EKey.D3, Shooter.Pistol), InlineData(EKey.D3, EKey.D1, Skylark)]
    public void Of_two_weapons_that_he_asks_for_in_one_frame_he_gets_the_later_one(EKey first, EKey then, int expected)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        Tap(EKey.X, thenSeconds: 1.5);
        // No time passes between this press and the one inside Tap, so both reach the game in the
        // same frame.
        Input.FeedKey(first, isDown: true);
        Tap(then, thenSeconds: 1.5);
        Assert.Equal($"{expected}", Held(hud));
    }

    /// <summary>He has changed their places in his bag, or slipped on a peel and picked it up again.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_gun_keeps_the_fire_mode_that_he_has_chosen(bool slips)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Items.Goods.Heron);
        Tap(EKey.B, thenSeconds: 0.5);
        // The id finds the gun again after it has changed its slot or has lain on the ground.
        var id = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!.NetId;
        if (!slips) hud.Player.ItemNetComp.Server_SwapTwoWeapon();
        else
        {
            hud.Player.ItemNetComp.UnEqpWeaponRandom(CharEqpItemType.WeaponMain1);
            TestBattle.RunUntil(() => Item.Find<Item>(id)!.CheckCanCollect(), "the gun on the ground");
            // Makes sure that he has really lost it, so that the mode below is that of a gun
            // picked up again.
            Assert.Null(hud.Actor.m_WeaponsManger.GetWeaponByNetId(id));
            EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, id, 1);
        }
        GameWorld.Run(seconds: 1);
        Assert.Equal(FireMode.single, hud.Actor.m_WeaponsManger.GetWeaponByNetId(id)?.CurFireType);
    }
}
