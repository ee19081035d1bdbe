/*
 * Feeds timed key, mouse and touch input into a simulated battle and checks what becomes of a
 * press that comes while the fighter's hands are busy: whether it waits, gives way to a later one,
 * or is dropped. The tests build a rig, give items, let game time run until a weapon is ready,
 * feed the presses, and then compare rounds, bag counts, events, agent states or the weapon in
 * hand. The delays are the heart of the cases: they place a press at a chosen point of a draw,
 * reload, shot or blow, so a changed delay tests something else. Input and GameSettings are
 * reached through static members, so the order of presses, releases and settings within a test
 * matters.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.Skills;
using Tavrin.Ui;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    /// <summary>
    /// The key names what stands in the way of the shot: None is a wall before the muzzle, D1 the
    /// drawing of a stowed rifle, MouseLeft the bolt rifle's own previous shot, and the rest the
    /// action of their key. The fire button then goes down once and stays down, so the later shot
    /// must come from that one early press.
    /// </summary>
    [Theory, InlineData(EKey.None), InlineData(EKey.D1), InlineData(EKey.MouseLeft), InlineData(EKey.R), InlineData(EKey.E), InlineData(EKey.Q)]
    public void A_press_that_comes_too_early_fires_as_soon_as_it_can(EKey busyWith)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle);
        if (busyWith == EKey.None) _ = new Playground(hud.Battle);
        hud.Armed();
        if (busyWith == EKey.MouseLeft) hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        // D1 can only delay him if the rifle is stowed first, and MouseLeft needs the bolt rifle
        // in hand. The other cases fire once beforehand, so that a reload with R finds a magazine
        // that is not full.
        if (busyWith is EKey.D1 or EKey.MouseLeft) Tap(busyWith == EKey.D1 ? EKey.X : EKey.D2, thenSeconds: 1.5);
        else Tap(EKey.MouseLeft, thenSeconds: 0.5);

        var wall = busyWith == EKey.None ? Box(new(0, 2, 1.2f), new(4, 4, 1)) : null;
        if (wall == null) Input.FeedKey(busyWith, isDown: true);
        // E alone stays down while he clicks, so its hindrance lasts until the key is let go after
        // the first check.
        if (busyWith != EKey.E) Input.FeedKey(busyWith, isDown: false);
        GameWorld.Run(seconds: 0.1);
        // Slot indexes start at zero: the bolt rifle that D2 takes out is at index 1, the rifle
        // from Armed at index 0.
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(busyWith == EKey.MouseLeft ? 1 : 0)!;
        var rounds = gun.CurAmmo;
        Input.FeedKey(EKey.MouseLeft, isDown: true);
        GameWorld.Run(seconds: 0.1);
        // Proves that the press really came too early. Without this check, a gun that was ready at
        // once would pass the test without any waiting.
        Assert.Equal(rounds, gun.CurAmmo);

        wall?.Destroy();
        if (busyWith == EKey.E) Hold(busyWith, isDown: false);
        TestBattle.RunUntil(() => gun.CurAmmo == (busyWith == EKey.R ? 29 : rounds - 1), "the shot", seconds: 5);
    }

    /// <summary>With his bare hands, and with a bat that takes longer to land.</summary>
    [Theory, InlineData(EKey.X), InlineData(EKey.G)]
    public void A_blow_lands_before_the_gun_that_he_asks_for_right_after_it(EKey before)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Bat);
        GameWorld.Run(seconds: 0.5);
        Tap(before, thenSeconds: 1);
        // The trace starts after the fists or the bat have been taken out, so it holds hits from
        // the click that follows.
        var blows = new EventTrace().Of(Events.BE_HIT_WITH_MELEE);
        Tap(EKey.MouseLeft, thenSeconds: 0.02);
        // The key comes 0.02 s after the click, before the blow has landed. If the change of
        // weapon broke off the blow, the count would be 0; if the blow swallowed the key, the
        // rifle would not be in his hand.
        Tap(EKey.D1, thenSeconds: 1.5);
        Assert.Equal((1, $"{Skylark}"), (blows.Lines.Count, Held(hud)));
    }

    /// <summary>
    /// A first click shows that press and release together give one shot. Then the trigger goes
    /// down again and stays down while another key is pressed and released and the view turns. None
    /// of that may pass for the release of the trigger, so the list of shots still has its single
    /// entry.
    /// </summary>
    [Theory, InlineData(EKey.R), InlineData(EKey.Tab), InlineData(EKey.E), InlineData(EKey.X)]
    public void A_gun_that_fires_on_the_release_fires_only_then(EKey key)
    {
        var shooter = new Shooter();
        // With this setting the held trigger makes him aim, which the check of IsAim confirms
        // before the other key comes, and the shot waits for the release.
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        shooter.Take(Shooter.BoltRifle, spareRounds: 5);
        shooter.Battle.Run(0.5);
        Tap(EKey.MouseLeft, thenSeconds: 3);
        Assert.Single(shooter.Shots);
        Hold(EKey.MouseLeft);
        shooter.Battle.Run(0.3);
        Assert.True(shooter.Actor.IsAim);
        Hold(key);
        Input.FeedLook(new(50, 0));
        shooter.Battle.Run(0.2);
        Hold(key, isDown: false);
        Assert.Single(shooter.Shots);
    }

    /// <summary>It is over before what he has reached for is in his hand.</summary>
    [Theory, InlineData(EKey.D1, 0.05), InlineData(EKey.D1, 0.3), InlineData(EKey.G, 0.05), InlineData(EKey.G, 0.3), InlineData(EKey.X, 0.1)]
    public void A_click_that_comes_too_early_counts_once(EKey key, double afterSeconds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        GameWorld.Run(seconds: 0.5);
        // The rifle must be away before D1 can take it out again; otherwise the click would find a
        // gun that is ready.
        if (key == EKey.D1) Tap(EKey.X, thenSeconds: 1.5);
        Tap(key, afterSeconds);
        Tap(EKey.MouseLeft);
        var states = new HashSet<AgentActionFactory.AgentState>();
        // The states are gathered all the while, since a blow can begin and end long before the
        // three seconds are over and the last state would not show it.
        Watch(seconds: 3, () => states.Add(hud.Actor.AgentState));
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        // One click has one effect. After D1 the rifle goes from 30 rounds to 29 and both grenades
        // stay; after G the rifle stays full and one of two grenades is gone; after X nothing is
        // used up, but an Attack state has been seen.
        Assert.Equal(key switch { EKey.D1 => (29, 2, false), EKey.G => (30, 1, false), _ => (30, 2, true) }, (gun.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag), states.Contains(AgentActionFactory.AgentState.Attack)));
    }

    /// <summary>Also in the very frame in which his fist is free.</summary>
    [Fact]
    public void A_click_for_a_blow_counts_whenever_he_lets_go()
    {
        // Number of release times tried, one frame apart. They must reach past the frame in which
        // the fists become free, or the case that matters is not covered.
        const int Moments = 30;
        var hud = new HudRig().Armed();
        var blows = new int[Moments];
        var moment = 0;
        // The handler reads moment when the blow comes, not when it is attached, so one
        // subscription sorts the blows of all rounds. A blow that came a round late would be
        // counted in the wrong place and spoil both counts.
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows[moment]++;
        for (; moment < Moments; moment++)
        {
            Tap(EKey.X, thenSeconds: 0.1);
            Input.FeedKey(EKey.MouseLeft, isDown: true);
            // The button is held for 1 frame in the first round and 30 in the last, so the release
            // moves across the end of the change to bare hands.
            GameWorld.RunFrames(1 + moment);
            Input.FeedKey(EKey.MouseLeft, isDown: false);
            GameWorld.Run(seconds: 1);
            // Takes the rifle out again, so that X has something to put away in the next round.
            Tap(EKey.D1, thenSeconds: 1);
        }
        Assert.All(blows, static count => Assert.Equal(1, count));
    }

    /// <summary>He clicks just before he has reloaded, or long before, or strikes twice. With another key he has changed his mind.</summary>
    [Theory]
    [InlineData(EKey.R, 1.8, 29, 0), InlineData(EKey.R, 0.5, 30, 0), InlineData(EKey.R, 1.8, 29, 0, EKey.B)]
    [InlineData(EKey.MouseLeft, 0.2, 29, 2), InlineData(EKey.MouseLeft, 0.2, 29, 1, EKey.D1)]
    public void A_click_in_the_middle_of_something_counts_when_his_hands_are_free(EKey key, double afterSeconds, int rounds, int blows, EKey then = EKey.None)
    {
        var hud = new HudRig().Armed();
        // Brings the rifle from 30 rounds to 29, which gives the reload something to do and is
        // also the count that the cases with fists must end with.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        if (key == EKey.MouseLeft) Tap(EKey.X, thenSeconds: 1);
        var struck = 0;
        // Attached after the opening shot and, for the cases with fists, after the rifle is away,
        // so that just the blows under test are counted.
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => struck++;
        Tap(key, afterSeconds);
        Tap(EKey.MouseLeft, thenSeconds: 0.05);
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 3);
        // A click 1.8 s into the reload waits for it: 30 rounds less one shot makes 29. After 0.5
        // s it is too early to be kept, and 30 remain. With bare hands the second click adds a
        // second blow, unless D1 follows it and takes its place, which leaves one.
        Assert.Equal((rounds, blows), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, struck));
    }

    /// <summary>
    /// He already holds the trigger when the empty shotgun comes back into his hand, and a reload
    /// begins. He lets go 0.9 s into it, before a shot was possible, and the press must still be
    /// worth one as soon as a round is in.
    /// </summary>
    [Fact]
    public void Whoever_lets_go_shortly_before_his_empty_gun_has_its_first_round_fires_that()
    {
        var (hud, gun) = WithRounds(Shooter.PumpShotgun, 0);
        Tap(EKey.X, thenSeconds: 1);
        Tap(EKey.D1, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload");
        GameWorld.Run(seconds: 0.9);
        Hold(EKey.MouseLeft, isDown: false);
        var hasFired = false;
        // Attached after the release, so a shot fired while the finger was still down does not
        // count as the one expected here.
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => hasFired = true;
        GameWorld.Run(seconds: 0.5);
        Assert.True(hasFired);
    }

    /// <summary>The second click comes just as the first one, which has waited for his free hand, begins its blow.</summary>
    [Fact]
    public void Two_quick_clicks_strike_twice_and_not_on_and_on()
    {
        var hud = new HudRig().Armed();
        var blows = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        // The second click comes 0, 1, 2 or 3 frames after the first blow has begun, because the
        // outcome could depend on the exact frame.
        for (var frames = 0; frames < 4; frames++)
        {
            Tap(EKey.X, thenSeconds: 0.1);
            Tap(EKey.MouseLeft, thenSeconds: 0);
            // Waits for the state itself instead of a fixed time, so that the frame offset is
            // counted from the true start of the blow.
            TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Attack, "the first blow", seconds: 2);
            GameWorld.RunFrames(frames);
            Tap(EKey.MouseLeft, thenSeconds: 3);
            // The blows add up over the rounds: 2, 4, 6 and 8. Three seconds have passed by then,
            // time enough for a blow too many to show. The frame offset stands on both sides so
            // that a failure names it.
            Assert.Equal((frames, 2 * (frames + 1)), (frames, blows));
            Tap(EKey.D1, thenSeconds: 1);
        }
    }

    /// <summary>In one frame, when frames are long, or while his finger still lies on the button before the next shot is due.</summary>
    [Theory, InlineData(1, 0), InlineData(2, 0.03)]
    public void A_shot_comes_before_the_weapon_that_he_asks_for_after_it(int clicks, double thenSeconds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D3, thenSeconds: 1);
        var pistol = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        if (clicks == 2) Tap(EKey.MouseLeft, thenSeconds: 0.1);
        // The button goes down and is not let go in this test, so the shot has to come from the
        // press, with D1 following in the same frame or 0.03 s later.
        Input.FeedKey(EKey.MouseLeft, isDown: true);
        GameWorld.Run(thenSeconds);
        Tap(EKey.D1, thenSeconds: 1);
        // The pistol starts with 7 rounds: one click leaves 6, two leave 5. The rifle must be in
        // his hand as well, so neither the last shot nor the key may get lost.
        Assert.Equal((7 - clicks, Skylark), (pistol.CurAmmo, hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId));
    }

    /// <summary>It comes with the gun, though a blow before it would not be over yet, and also if his finger is still down.</summary>
    [Theory, InlineData(EKey.D3, 0.25, true), InlineData(EKey.R, 0.25, true), InlineData(EKey.Q, 0.1, true), InlineData(EKey.D3, 0.07, false), InlineData(EKey.H, 0.1, false, true)]
    public void A_click_for_his_gun_comes_before_what_he_asks_for_next(EKey next, double afterSeconds, bool strikes, bool holds = false)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        // He must be wounded, or H would be refused and would not compete with the click at all.
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.X, thenSeconds: 1);
        if (strikes) Tap(EKey.MouseLeft, thenSeconds: 0.15);
        Tap(EKey.D1, thenSeconds: 0.07);
        Hold(EKey.MouseLeft);
        // The flag is passed on as the state of the button: false completes a click, true leaves
        // the finger down while the next key comes.
        Hold(EKey.MouseLeft, holds);
        GameWorld.Run(afterSeconds);
        Tap(next);
        if (!strikes && !holds) Tap(EKey.MouseLeft);
        // The rifle has to appear although the next key may already have asked for something else.
        TestBattle.RunUntil(() => Held(hud) == $"{Skylark}", "his rifle", seconds: 1);
        GameWorld.Run(seconds: 0.1);
        // The rifle starts with 30 rounds. 30 would mean that the click was lost, and fewer than
        // 28 that he fired on and on.
        Assert.InRange(hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, 28, 29);
    }

    /// <summary>Both within one frame.</summary>
    [Theory, InlineData(EKey.G, EKey.MouseLeft, 30, 0), InlineData(EKey.MouseLeft, EKey.G, 29, 1)]
    public void A_key_and_a_click_count_in_the_order_in_which_he_has_pressed_them(EKey first, EKey second, int rounds, int frags)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        // No time runs between the two presses, so their order in the array is all that tells them
        // apart.
        foreach (var key in (EKey[])[first, second]) Input.FeedKey(key, isDown: true);
        GameWorld.Run(seconds: 0.1);
        foreach (var key in (EKey[])[first, second]) Input.FeedKey(key, isDown: false);
        GameWorld.Run(seconds: 3);
        // With G first the click belongs to the grenade: 30 rounds and no grenade left. With the
        // click first the rifle fires, 29, and the grenade is merely taken in hand and still
        // counts as 1.
        Assert.Equal((rounds, frags), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>Within one frame, while his salvo lasts, and while he takes the gun out.</summary>
    [Theory, InlineData(EKey.None, 0, 1), InlineData(EKey.MouseLeft, 0.05, 4), InlineData(EKey.D1, 0.05, 1)]
    public void Whoever_fires_after_the_key_for_another_fire_mode_fires_in_that(EKey busyWith, double thenSeconds, int shots)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BurstRifle);
        GameWorld.Run(seconds: 1.5);
        // Stows the gun so that D1 has to draw it, and both B and the click fall into that time.
        if (busyWith == EKey.D1) Tap(EKey.X, thenSeconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        var rounds = gun.CurAmmo;
        if (busyWith != EKey.None) Tap(busyWith, thenSeconds);
        Tap(EKey.B, thenSeconds);
        Tap(EKey.MouseLeft, thenSeconds: 1.5);
        // In the middle case the first click gives a salvo of three and the click after B a single
        // shot, four in all. In the others there is just the single shot; a click taken in the old
        // mode would use up three rounds.
        Assert.Equal((shots, FireMode.single), (rounds - gun.CurAmmo, gun.CurFireType));
    }

    /// <summary>
    /// The finger goes down in the rifle's automatic mode and is never lifted. The change of mode
    /// has to end what that press can do, until he presses anew.
    /// </summary>
    [Fact]
    public void A_finger_that_has_fired_in_one_mode_fires_no_more_in_the_next()
    {
        var hud = new HudRig().Armed();
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.3);
        Tap(EKey.B, thenSeconds: 0);
        // Read after the change of mode, so the rounds fired before it do not matter.
        var rounds = hud.Rounds;
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(rounds, hud.Rounds);
    }

    /// <summary>It passes before he lets go, or while his gun is not ready yet. Before one that stays he fires no more.</summary>
    [Theory, InlineData(true, 0.1, 1), InlineData(false, 0.1, 1), InlineData(false, 2, 0)]
    public void A_shot_for_which_he_has_let_the_trigger_go_outlasts_a_wall_that_is_soon_gone(bool holds, double wallSeconds, int shots)
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        Tap(EKey.MouseLeft, thenSeconds: 0.8);
        // The next press must meet a gun that is ready, else the bolt and not the wall would hold
        // the shot back.
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the bolt", seconds: 3);
        var rounds = hud.Rounds;
        Input.FeedKey(EKey.MouseLeft, isDown: true);
        GameWorld.Run(holds ? 1 : 0.05);
        // In these cases he lets go before the wall stands. When he holds, he aims for a second
        // and the release further down comes with the wall already in front of him.
        if (!holds) Hold(EKey.MouseLeft, isDown: false);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        GameWorld.Run(seconds: 0.05);
        Input.FeedKey(EKey.MouseLeft, isDown: false);
        GameWorld.Run(wallSeconds);
        // Nothing may be fired into the wall, however the trigger was let go.
        Assert.Equal(rounds, hud.Rounds);
        wall.Destroy();
        GameWorld.Run(seconds: 1);
        // After 0.1 s of wall the shot is still owed and comes once the way is clear. After 2 s it
        // has lapsed, and the gun stays silent though the wall is gone.
        Assert.Equal(shots, rounds - hud.Rounds);
    }

    /// <summary>A post passes before the muzzle just then, for a few frames.</summary>
    [Theory, InlineData(EKey.D3, 0.25, 1), InlineData(EKey.MouseLeft, 0.05, 2)]
    public void A_click_that_waits_for_his_gun_outlasts_a_wall_that_is_soon_gone(EKey first, double thenSeconds, int shots)
    {
        const int Moments = 20, WallFrames = 4;
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 1.5);
        // The pistol is reloaded in all twenty rounds, so it needs spare rounds to last to the
        // end.
        hud.Battle.Give(hud.Player, hud.Actor.m_WeaponsManger!.GetActiveWeapon()!.GetAmmoId(), 60);
        var fired = new int[Moments];
        var moment = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired[moment]++;
        for (; moment < Moments; moment++)
        {
            // Puts the pistol away, so that D3 has to draw it while the click waits.
            if (first == EKey.D3) Tap(EKey.X, thenSeconds: 1);
            Tap(first, thenSeconds);
            Tap(EKey.MouseLeft, thenSeconds: 0);
            // The wall appears 0 to 19 frames after the click and stands for four, so in one round
            // or another it covers the moment at which the shot falls due.
            GameWorld.RunFrames(moment);
            var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
            GameWorld.RunFrames(WallFrames);
            wall.Destroy();
            GameWorld.Run(seconds: 1);
            // Fills the magazine again and leaves time for it, so that a round does not start with
            // what the last one used up.
            Tap(EKey.R, thenSeconds: 2.5);
        }
        Assert.All(fired, count => Assert.Equal(shots, count));
    }

    /// <summary>A second click right after the shot means the same shot. A later one counts until the gun is ready, and comes before what he asks for soon before that.</summary>
    [Theory]
    [InlineData(Osprey, 0.2, 1), InlineData(Osprey, 0.35, 2), InlineData(Osprey, 0.33, 2, EKey.None, true), InlineData(Osprey, 0.6, 2), InlineData(Osprey, 0.6, 2, EKey.R), InlineData(Osprey, 0.6, 1, EKey.D3), InlineData(Osprey, 1.3, 2, EKey.D3), InlineData(Osprey, 1.3, 2, EKey.H)]
    [InlineData(Shooter.PumpShotgun, 0.2, 1), InlineData(Shooter.PumpShotgun, 0.8, 2, EKey.H), InlineData(Shooter.PumpShotgun, 0.8, 2, EKey.D3), InlineData(Const.MGLId, 0.2, 1), InlineData(Const.MGLId, 0.33, 2), InlineData(Const.MGLId, 0.33, 2, EKey.R)]
    public void A_click_for_a_slow_gun_counts_until_that_is_ready(int weapon, double afterSeconds, int shots, EKey then = EKey.None, bool aims = false)
    {
        var hud = new HudRig();
        foreach (var thing in (int[])[weapon, Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        // A wound makes H a real request; a healthy man would be refused and the cases with H
        // would prove nothing.
        hud.Hurt(40);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Player.SyncNetComp.GenerateSelfItem(gun.GetAmmoId(), 5);
        var fired = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired++;
        if (aims) Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, afterSeconds);
        Tap(EKey.MouseLeft, thenSeconds: 0.05);
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 3);
        // With the Osprey a second click after 0.2 s belongs to the same shot, 1, and after 0.35 s
        // it asks for another, 2. D3 right after a click at 0.6 s replaces the waiting shot, so 1
        // remains, but at 1.3 s the gun is so nearly ready that the shot goes first, 2.
        Assert.Equal(shots, fired);
    }

    /// <summary>He raises it first, so that the second click comes before the shot. It still says that he wants no medicine.</summary>
    [Theory, InlineData(Const.MGLId), InlineData(Shooter.BoltRifle), InlineData(Shooter.PumpShotgun), InlineData(Const.MGLId, true)]
    public void A_double_click_for_a_slow_gun_gives_a_runner_one_shot_too(int weapon, bool heals = false)
    {
        var hud = new HudRig(new Playground().Battle);
        foreach (var thing in (int[])[weapon, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(40);
        GameWorld.Run(seconds: 1.5);
        var fired = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired++;
        Hold(EKey.W);
        // A sprinter has his gun lowered, so the first click must raise it and is still waiting
        // when the second arrives.
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        if (heals) Tap(EKey.H, thenSeconds: 0.05);
        Tap(EKey.MouseLeft, thenSeconds: 3);
        // One shot for both clicks. Where H came between them, the second click has also cancelled
        // the bandage: he is not using an item, and all 5 are still in the bag.
        Assert.Equal((1, false, 5), (fired, hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem, hud.Player.CharDataOwner.BagCount(Bandage)));
    }

    /// <summary>He would have to raise it again.</summary>
    [Fact]
    public void Nobody_sprints_off_before_the_shot_that_he_has_clicked_for()
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Const.MGLId);
        GameWorld.Run(seconds: 1.5);
        var shots = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => shots++;
        Hold(EKey.W);
        Tap(EKey.MouseLeft, thenSeconds: 0.4);
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        // Sprint is asked for while the second click still waits for the slow gun, with W already
        // down, so he would run at once if the shot did not hold him back.
        Hold(EKey.LeftShift);
        while (shots < 2)
        {
            // Checked before each frame up to the second shot, since even a short start of a
            // sprint would lower the gun.
            Assert.False(hud.Actor.Running);
            GameWorld.RunFrames(1);
        }
    }

    /// <summary>He is still taking another gun, so that the key for this one, or for none, waits.</summary>
    [Theory, InlineData(EKey.D1, EKey.H), InlineData(EKey.X, EKey.H), InlineData(EKey.D1, EKey.F)]
    public void A_key_that_waits_breaks_off_nothing_that_he_asks_for_after_it(EKey waiting, EKey then)
    {
        var (hud, enemy) = InDuo();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        // The other member of his team lies down beside him, so that F finds somebody to rescue.
        var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
        hud.Battle.Place(mate, hud.Player.Transform.Position + hud.Player.Transform.Right);
        Arena.Fell(mate, enemy);
        GameWorld.Run(seconds: 1);
        // The second key follows after 0.08 s, while the pistol is still on its way, and therefore
        // has to wait.
        foreach (var key in (EKey[])[EKey.D3, waiting]) Tap(key, thenSeconds: 0.08);
        Tap(then, thenSeconds: 2);
        Assert.Equal(then == EKey.H ? AgentActionFactory.AgentState.UseItem : AgentActionFactory.AgentState.Rescue, hud.Actor.AgentState);
        GameWorld.Run(seconds: 10);
        // The waiting key was put off and not forgotten: once the bandage or the rescue is over, X
        // has left his hands empty and D1 has brought the rifle.
        Assert.Equal(waiting == EKey.X ? "" : $"{Skylark}", Held(hud));
    }

    /// <summary>He is healthy, or his skill is not ready.</summary>
    [Theory, InlineData(EKey.G, EKey.H), InlineData(EKey.G, EKey.Q), InlineData(EKey.X, EKey.H), InlineData(EKey.X, EKey.Q)]
    public void What_he_is_refused_replaces_no_press_that_still_waits(EKey key, EKey refused)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        // The skill is cooling down, so Q is refused. H is refused because nobody has hurt him in
        // this test.
        SkillField.SkillOf(hud.Player).serverChangeSkillUseState(SkillExpressionUseStateType.CD_STATE);
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        Tap(key, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        Tap(refused);
        var states = new HashSet<AgentActionFactory.AgentState>();
        Watch(seconds: 1, () => states.Add(hud.Actor.AgentState));
        // The trigger is down, so the weapon he waited for shows itself by its state: a grenade is
        // held ready, and fists strike. If the refused key had taken the place of G or X, that
        // state would not appear.
        Assert.Contains(key == EKey.G ? AgentActionFactory.AgentState.Hold : AgentActionFactory.AgentState.Attack, states);
    }

    [Fact]
    public void Whoever_strikes_while_he_lies_reads_that_he_cannot()
    {
        var hud = new HudRig().Armed();
        foreach (var key in (EKey[])[EKey.X, EKey.Z]) Tap(key, thenSeconds: 1);
        // He rises, clicks twice and lies down again, 0.1 s apart. Those clicks fall into the
        // change of posture and must not bring up the message.
        foreach (var key in (EKey[])[EKey.Z, EKey.MouseLeft, EKey.MouseLeft, EKey.Z]) Tap(key, thenSeconds: 0.1);
        GameWorld.Run(seconds: 1);
        Assert.Null(FindView("FlowMsgView"));
        Tap(EKey.MouseLeft);
        Assert.True(HasRead());
        // Lets the first message disappear, so that the second check cannot find the old one.
        GameWorld.Run(seconds: 4);
        // Here the click comes before his fists are free. It has to wait, and the refusal must
        // still be shown when its turn comes.
        foreach (var key in (EKey[])[EKey.D1, EKey.X, EKey.MouseLeft]) Tap(key, thenSeconds: 0.05);
        GameWorld.Run(seconds: 2);
        Assert.True(HasRead());

        // The view exists only while a message is shown; a missing view, child or text gives null
        // here instead of an exception.
        static bool HasRead() => FindView("FlowMsgView")?.Find("text")?.Get<Text>()?.Value == LanguageUtil.GetDescTextByKey(298);
    }

    /// <summary>The next key comes before the pistol, or the grenade, is in his hand.</summary>
    [Theory, InlineData(EKey.D3, EKey.G), InlineData(EKey.G, EKey.H)]
    public void What_he_fires_with_is_what_he_has_reached_for_before_and_not_what_he_asks_for_next(EKey first, EKey next)
    {
        var hud = new HudRig().Armed();
        foreach (var (thing, count) in ((int, uint)[])[(Shooter.Pistol, 1), (Frag, 2), (Bandage, 1)]) hud.Battle.Give(hud.Player, thing, count);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        // Looks through the slots for the pistol, so the test does not depend on where it was put.
        // Empty slots give null and are passed over.
        var pistol = Enumerable.Range(0, 6).Select(hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex).First(static gun => gun?.ConfigId == Shooter.Pistol)!;
        var rounds = pistol.CurAmmo;
        Tap(first, thenSeconds: 0.05);
        Hold(EKey.MouseLeft);
        // Before H the click is complete. Before G the finger stays down and is lifted 0.6 s
        // later, so a grenade taken too soon would be thrown by that release.
        if (next == EKey.H) Hold(EKey.MouseLeft, isDown: false);
        Tap(next, thenSeconds: 0.6);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1.5);
        // After D3 the pistol has fired once and both grenades remain. After G the pistol is
        // untouched and one of two grenades has been thrown, although H came before it was in his
        // hand.
        Assert.Equal(first == EKey.D3 ? (rounds - 1, 2) : (rounds, 1), (pistol.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>He presses with another finger before he lifts the first.</summary>
    [Theory, InlineData(FireMode.single, 1), InlineData(FireMode.auto, 5)]
    public void A_second_finger_on_the_fire_button_fires_as_well(FireMode mode, int shots)
    {
        var hud = new HudRig().Armed();
        if (mode == FireMode.single) Tap(EKey.B);
        SwitchTouchControlsOn();
        var button = Vector2.Round(hud.PixelOf("ActionGroup/FireBtn"));
        Touch(0, button);
        GameWorld.Run(seconds: 0.3);
        Touch(1, button + new Vector2(10, 0));
        // Read once the second finger is down and before the first is lifted, so the rounds
        // counted next show whether the fire outlives the first finger.
        var rounds = hud.Rounds;
        Touch(0, button, isDown: false);
        GameWorld.Run(seconds: 0.45);
        // The extra shot in the range allows for where the frames fall. Fewer would mean that
        // lifting the first finger had ended the fire or that the second did not count.
        Assert.InRange(rounds - hud.Rounds, shots, shots + 1);
        Touch(1, button, isDown: false);
        rounds = hud.Rounds;
        GameWorld.Run(seconds: 0.5);
        // With both fingers gone the fire must stop, so the second touch may not leave the button
        // pressed.
        Assert.Equal(rounds, hud.Rounds);
    }

    [Theory, InlineData("rifle"), InlineData("frag"), InlineData("skill")]
    public void A_finger_that_stays_on_its_button_fires_and_throws_nothing_under_his_bag(string what)
    {
        var field = new SkillField(SkillField.Shoes);
        var hud = new HudRig(field.Battle).Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        if (what == "frag") Tap(EKey.G, thenSeconds: 1);
        SwitchTouchControlsOn();
        var button = Vector2.Round(hud.PixelOf(what == "skill" ? "ActionGroup/SkillBtn" : "ActionGroup/FireBtn"));
        Touch(0, button);
        GameWorld.Run(seconds: 1);
        Tap(EKey.Tab);
        Assert.NotNull(Dialog.Newest);
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        var rounds = gun.CurAmmo;
        // Shows that the touch has reached the game: the rifle fires under the finger, while
        // grenade and skill wait for the release and have cost no rounds.
        Assert.Equal(what == "rifle", rounds < 30);
        GameWorld.Run(seconds: 0.5);
        Touch(0, button, isDown: false);
        GameWorld.Run(seconds: 1.5);
        // The finger was lifted with the bag open. The rifle has not fired since, both grenades
        // are there, and the skill has created nothing.
        Assert.Equal((rounds, 2, 0), (gun.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag), SkillField.Entities.Count));
    }

    /// <summary>He presses its key while his last grenade leaves his hand, he swims or is down, or just after that. Only a click for his old gun lets that come first.</summary>
    [Theory]
    [InlineData("throws", "D3", Shooter.Pistol), InlineData("throws", "D3 G", Shooter.Pistol), InlineData("throws", "X"), InlineData("is down", "D3", Shooter.Pistol), InlineData("is down", "G", Smoke), InlineData("swims", "D3", Shooter.Pistol)]
    [InlineData("has swum", "X"), InlineData("has swum", "MouseLeft D3", Skylark, Shooter.Pistol), InlineData("has swum with a grenade", "G", Smoke), InlineData("has swum with a grenade", "G G", Smoke, Shooter.Bat)]
    public void What_he_asks_for_comes_in_place_of_what_he_would_get_back(string when, string keys, params int[] expected)
    {
        var (hud, _) = InDuo();
        var isThrowing = when == "throws";
        // For the throw he gets a single grenade, so his hand is empty afterwards and the game has
        // to choose what comes next.
        foreach (var thing in isThrowing ? (int[])[Shooter.Pistol, Frag] : [Shooter.Pistol, Smoke, Shooter.Bat]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        if (isThrowing || when.EndsWith("grenade")) Tap(EKey.G, thenSeconds: 1);
        if (isThrowing) Tap(EKey.MouseLeft, thenSeconds: 0.2);
        else if (when == "is down") hud.Player.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        else WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        if (!isThrowing) GameWorld.Run(seconds: 1);

        // In these cases he is on his feet again before he presses, whereas the others press first
        // and are released from their state afterwards.
        if (when.StartsWith("has swum")) WaterTriggerHandler.ChangeToStandState(hud.Actor);
        foreach (var key in keys.Split(' ')) Tap(Enum.Parse<EKey>(key));
        if (isThrowing) TestBattle.RunUntil(() => Held(hud) == "", "the throw");
        else if (when == "is down") hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        else if (when == "swims") WaterTriggerHandler.ChangeToStandState(hud.Actor);
        var held = new List<string>();
        Watch(seconds: 1.5, () => held.Add(Held(hud)));
        // Distinct keeps the order of first appearance, so the list tells what passed through his
        // hand: nothing at first, then the expected things. If his old weapon came back even
        // briefly before the one he asked for, it would stand in the list.
        Assert.Equal(["", .. expected.Select(static thing => $"{thing}")], held.Distinct());
    }

    /// <summary>He clicks while he reaches for it or in a somersault, or already holds the trigger when it comes into his hand.</summary>
    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, false)]
    public void A_gun_that_fires_when_the_trigger_is_let_go_loses_no_press_that_comes_too_early(bool isInSomersault, bool holds)
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Shooter.PumpShotgun);
        GameWorld.Run(seconds: 0.5);
        GameSettings.Instance.SwitchSetting.ShotGunPressFire = true;
        // After 0.1 s the shotgun is still being drawn. For the somersault it must be ready, so
        // that the jump is what delays the shot.
        Tap(EKey.D2, thenSeconds: isInSomersault ? 1 : 0.1);
        for (var i = 0; isInSomersault && i < 2; i++) Tap(EKey.Space, thenSeconds: 0.2);
        Assert.Equal(isInSomersault, hud.Actor.isSuperJumping);
        Hold(EKey.MouseLeft);
        // The gun arrives under a trigger that is already down, and the release a second later
        // must fire it.
        if (holds) GameWorld.Run(seconds: 1);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(4, hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(1)!.CurAmmo);
    }

    /// <summary>
    /// The wall stands behind his back, where it must not disturb the start of the arrow. The arrow
    /// has to get more than one unit ahead of him, and his health must not change, which rules out
    /// that it struck him.
    /// </summary>
    [Fact]
    public void An_archer_with_a_wall_close_behind_him_shoots_ahead()
    {
        var ground = new Playground();
        ground.Arm(Const.BowId);
        Box(new(0, 2, -1), new(20, 8, 0.4f));
        ground.Battle.Run(0.5);
        var health = ground.Battle.Player.CharDataOwner.currentHealth;
        Hold(EKey.MouseLeft);
        ground.Battle.Run(2);
        Hold(EKey.MouseLeft, isDown: false);
        ground.Battle.Run(0.1);
        var arrow = Assert.Single(NetworkServer.Objects.Select(static thing => thing.Get<Arrow>()).OfType<Arrow>());
        ground.Battle.Run(0.1);
        Assert.True(arrow.Transform.Position.Z > ground.Actor.Transform.Position.Z + 1);
        Assert.Equal(health, ground.Battle.Player.CharDataOwner.currentHealth);
    }

    /// <summary>He has clicked in vain while he reloads, and breaks off what he has asked for since.</summary>
    [Theory, InlineData(EKey.H, EKey.D1), InlineData(EKey.H, EKey.Space), InlineData(EKey.Q, EKey.X), InlineData(EKey.Q, EKey.D1)]
    public void A_click_from_before_his_bandage_or_skill_does_not_fire_when_he_breaks_that_off(EKey asked, EKey then)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        var rounds = hud.Rounds;
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.R, 0.15), (EKey.MouseLeft, 0.4), (asked, 0.15), (then, 2)]) Tap(key, seconds);
        // One shot has left 29 rounds. The reload may have been broken off, 29, or finished, 30; a
        // shot out of the unfilled magazine would leave 28.
        Assert.InRange(hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, rounds, 30);
    }

    [Theory, InlineData(Skylark), InlineData(Const.BowId)]
    public void A_weapon_without_rounds_answers_each_press_with_a_click(int weapon)
    {
        const int DryFire = 104;
        WithRounds(weapon, 0, spare: 0);
        for (var press = 0; press < 2; press++)
        {
            Input.FeedKey(EKey.MouseLeft, true);
            // Listens for a second with the button down, so the single sound also shows that a
            // held trigger does not repeat it. The second press proves that the sound comes again.
            var sounds = Ears.Starts(seconds: 1);
            Hold(EKey.MouseLeft, isDown: false);
            Assert.Single(sounds, static start => start.Sound == DryFire);
        }
    }

    /// <summary>The server has not answered the first click yet. With his finger down he draws the next arrow.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_double_click_with_his_bow_shoots_one_arrow(bool holds)
    {
        var hud = new HudRig();
        foreach (var (thing, count) in ((int, uint)[])[(Const.BowId, 1), (40100006, 5)]) hud.Battle.Give(hud.Player, thing, count);
        GameWorld.Run(seconds: 1.5);
        var finger = new KeyPointer(20);
        finger.Tap(hud["ActionGroup/FireBtn"]);
        finger.Press(hud["ActionGroup/FireBtn"]);
        GameWorld.RunFrames(2);
        if (!holds) finger.Release();
        var least = hud.Rounds;
        // Keeps the lowest count, because a new arrow on the string raises it again and the last
        // value would hide the shot.
        Watch(seconds: 2, () => least = Math.Min(least, hud.Rounds));
        Assert.Equal((0, holds ? AgentActionFactory.AgentState.Charge : AgentActionFactory.AgentState.Idle), (least, hud.Actor.AgentState));
    }

    /// <summary>Such a bow was found, and needs no reload between the two.</summary>
    [Fact]
    public void A_bow_with_two_arrows_shows_how_many_are_left_and_the_one_that_he_draws()
    {
        var (hud, _) = WithRounds(Const.BowId, 2);
        Tap(EKey.MouseLeft, thenSeconds: 2);
        Assert.Equal(AmmoTexts.Loaded(1), hud.Text("WeaponBG/Weapon1/Text"));
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        // The name is matched without its first letter, so that a capital or a small one will do.
        // The part must also be active, since a hidden arrow does not show that he draws one.
        Assert.Contains(hud.Actor.m_WeaponsManger!.WeaponRoot!.SceneObject.GetAllInChildren<Renderer>(), static part => part.SceneObject.ActiveInScene && part.SceneObject.Name.Contains("rrow"));
    }

    /// <summary>He clicks a second time while it flies, or presses for longer.</summary>
    [Theory, InlineData(0.05, 1), InlineData(0.6, 0)]
    public void A_double_click_leaves_the_second_arrow_on_his_bow(double seconds, int arrows)
    {
        var (hud, bow) = WithRounds(Const.BowId, 2);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        // Waits until the first arrow has left, so that the next press can only concern the second
        // one.
        TestBattle.RunUntil(() => bow.CurAmmo == 1, "the first arrow");
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.3);
        // Held for 0.05 s, the press counts as the rest of a double click and the arrow stays, 1.
        // Held for 0.6 s, it draws and shoots the arrow, 0.
        Assert.Equal(arrows, bow.CurAmmo);
    }

    /// <summary>He runs, and still raises it as he lets go. A post may pass before its muzzle just then.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_gun_that_comes_under_a_finger_which_is_soon_gone_does_not_fire_after_that(bool passesPost)
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 0.5);
        var start = hud.Player.Transform.Position;
        foreach (var key in (EKey[])[EKey.W, EKey.LeftShift, EKey.MouseLeft]) Hold(key);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D2, thenSeconds: 0);
        TestBattle.RunUntil(() => Held(hud) == $"{Shooter.BoltRifle}", "the next gun");
        var rounds = hud.Rounds;
        GameWorld.RunFrames(2);
        // He has been running, so the post is set by the distance covered since the start; at a
        // fixed place it would not be in front of him.
        var post = passesPost ? Box(hud.Player.Transform.Position - start + new Vector3(0, 2, 1.5f), new(4, 4, 1)) : null;
        GameWorld.RunFrames(5);
        // Makes sure that the post really blocks the muzzle as he lets go, or does not in the
        // other case.
        Assert.Equal(passesPost, hud.Actor.OnBarrier);
        Input.FeedKey(EKey.MouseLeft, isDown: false);
        GameWorld.RunFrames(3);
        post?.Destroy();
        GameWorld.Run(seconds: 1);
        // The finger came down for the rifle and is gone before the new gun was raised, so no shot
        // may follow, not even once the post has vanished.
        Assert.Equal(rounds, hud.Rounds);
    }

    /// <summary>He has held the button before a wall in vain, and let it go as he took his other gun.</summary>
    [Fact]
    public void A_gun_that_he_takes_back_does_not_fire_for_a_press_from_before_he_put_it_away()
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        Tap(EKey.D2, thenSeconds: 1);
        var rounds = hud.Rounds;
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        GameWorld.Run(seconds: 0.2);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.D1);
        GameWorld.Run(seconds: 0.05);
        // He lets go while the other gun is coming, so the Osprey never sees the release that
        // would have fired it.
        Hold(EKey.MouseLeft, isDown: false);
        Hold(EKey.D1, isDown: false);
        GameWorld.Run(seconds: 0.3);
        // The Osprey returns with the wall still standing. If the old press were remembered, it
        // would go off as soon as the wall is removed.
        Tap(EKey.D2, thenSeconds: 0.5);
        wall.Destroy();
        GameWorld.Run(seconds: 1);
        Assert.Equal((Osprey, rounds), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()!.ConfigId, hud.Rounds));
    }
}
