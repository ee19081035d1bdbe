/*
 * Checks how reloading and working the bolt of a rifle or shotgun get along with clicks, aiming,
 * bandages, skills, pickups, weapon changes and walls. A test brings a gun to a known number of
 * rounds, starts a reload or shot, and sends the competing wish at a chosen moment. It then
 * compares rounds and AgentState, since a reload that was lost, repeated or broken off shows in
 * one of the two. Shots are also counted through the weapon logic's event where a refilled
 * magazine would hide them. An empty gun reloads without its key, and several tests use this by
 * holding the trigger until the Reload state appears.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    /// <summary>He presses again before he works the bolt, or to break off the bandage that has kept him from it: then he wants a shot.</summary>
    [Theory, InlineData(0.1, 1), InlineData(2.5, 2), InlineData(0.1, 2, true)]
    public void A_second_press_through_a_snipers_sights_fires_if_it_outlasts_the_bolt(double heldSeconds, int shots, bool heals = false)
    {
        // After the first shot a press of 0.1 seconds ends before the bolt is worked and fires
        // nothing more, giving 1. Held for 2.5 seconds it outlasts the bolt and gives 2. When it
        // breaks off a bandage, even the short press counts as a wish to shoot.
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        hud.Battle.Give(hud.Player, Bandage, 1);
        hud.Hurt(40);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        var rounds = gun.CurAmmo;
        Tap(EKey.MouseLeft, thenSeconds: 0.15);
        if (heals) Tap(EKey.H, thenSeconds: 0.25);
        Hold(EKey.MouseLeft);
        GameWorld.Run(heldSeconds);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 3);
        // The aim button is held from before the first shot, so the sights must be up again in all
        // rows.
        Assert.Equal((true, shots), (hud.Actor.IsAim, rounds - gun.CurAmmo));
    }

    /// <summary>An empty gun is reloaded in place of that.</summary>
    [Theory, InlineData(Shooter.BoltRifle, EKey.R, AgentActionFactory.AgentState.Reload), InlineData(Shooter.PumpShotgun, EKey.H, AgentActionFactory.AgentState.UseItem), InlineData(Shooter.PumpShotgun, EKey.H, AgentActionFactory.AgentState.UseItem, true)]
    public void What_he_asks_for_just_before_he_would_work_the_bolt_comes_in_place_of_it(int weapon, EKey key, AgentActionFactory.AgentState expected, bool isLastRound = false)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, weapon);
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Battle.Give(hud.Player, gun.GetAmmoId(), 5);
        // In the last row the next shot empties the gun, so the bandage has to win over a reload
        // and not over the bolt.
        if (isLastRound) gun.InitAmmo(1);
        Tap(EKey.MouseLeft);
        // Stops in the frame before the bolt is due. For a shot at 10.0, a delay of 0.5 and frames
        // of 0.02 seconds, that is the first frame at about 10.48 or later, so the key below
        // competes with the bolt in the very next frame.
        TestBattle.RunUntil(() => Time.Now + Time.Delta >= gun.LastShotTime + gun.Row.AdsOffDelay, "the last frame before the bolt", seconds: 1);
        Tap(key, thenSeconds: 0.3);
        Assert.Equal(expected, hud.Actor.AgentState);
    }

    /// <summary>A finger that has been down since before he loads does not end it.</summary>
    [Theory, InlineData(Shooter.PumpShotgun, false), InlineData(Shooter.PumpShotgun, true), InlineData(Shooter.BoltRifle, false), InlineData(Shooter.BoltRifle, true)]
    public void Whoever_clicks_while_he_loads_round_by_round_fires_at_once_and_loads_on_when_he_asks_for_it(int weapon, bool isHeldBefore)
    {
        // Starting with 3 rounds, the press leaves 2 and the first loaded round makes 3 again. A
        // fresh click then fires at once, back to 2, while a trigger held since before the reload
        // lets it run to the full 5.
        var (hud, gun) = WithRounds(weapon, 3);
        Hold(EKey.MouseLeft);
        if (!isHeldBefore) Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 2);
        Tap(EKey.R);
        TestBattle.RunUntil(() => gun.CurAmmo == 3, "the first round", seconds: 2);
        if (!isHeldBefore)
        {
            Tap(EKey.MouseLeft, thenSeconds: 0.1);
            Assert.Equal(2, gun.CurAmmo);
            GameWorld.Run(seconds: 2);
            // Two more seconds show that the loading does not resume by itself after the click; it
            // needs the key again.
            Assert.Equal((AgentActionFactory.AgentState.Idle, 2), (hud.Actor.AgentState, gun.CurAmmo));
            Tap(EKey.R);
        }
        GameWorld.Run(seconds: 4);
        // Compares the client's gun with the magazine in the player's own data, so a round counted
        // on one side only would show.
        Assert.Equal((5, 5), (gun.CurAmmo, hud.Player.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!.Bullet));
    }

    /// <summary>
    /// The trigger is held against a wall, which keeps the gun from firing, and the reload begins.
    /// When the wall goes, the held trigger must neither break the reload off nor fire: still 3
    /// rounds and still loading.
    /// </summary>
    [Fact]
    public void Whoever_reloads_because_he_cannot_fire_before_a_wall_loads_on_when_he_can()
    {
        var (hud, gun) = WithRounds(Shooter.PumpShotgun, 3);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        GameWorld.Run(seconds: 0.2);
        Hold(EKey.MouseLeft);
        Tap(EKey.R, thenSeconds: 0.2);
        wall.Destroy();
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((AgentActionFactory.AgentState.Reload, 3), (hud.Actor.AgentState, gun.CurAmmo));
    }

    [Fact]
    public void Whoever_gives_up_holding_fire_in_a_reload_shoots_no_more()
    {
        var (hud, gun) = WithRounds(Skylark, 10);
        hud.Battle.Give(hud.Player, gun.GetAmmoId(), 40);
        Tap(EKey.R, thenSeconds: 0.2);
        // Measures how long a reload lasts from 0.2 seconds after the key, to time the second one
        // by it.
        var start = Time.Now;
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the reload");
        var seconds = Time.Now - start;
        // Spends a round so that a second reload is possible.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.R, thenSeconds: 0.2);
        Hold(EKey.MouseLeft);
        // Lets go half a second before the end. If a reload takes 2.0 seconds, the measured time
        // is 1.8, and the trigger is released at 0.2 + 1.3 = 1.5. A full magazine afterwards shows
        // that the press was forgotten.
        GameWorld.Run(seconds - 0.5);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal((AgentActionFactory.AgentState.Idle, gun.Magazine), (hud.Actor.AgentState, gun.CurAmmo));
    }

    /// <summary>
    /// The first click spends the only round and the gun loads by itself. The press held since then
    /// must fire the first round as soon as it is in: 2 shots, and none left.
    /// </summary>
    [Fact]
    public void Whoever_presses_while_his_empty_gun_is_loaded_fires_its_first_round()
    {
        var (hud, gun) = WithRounds(Shooter.PumpShotgun, 1);
        var shots = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => shots++;
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => gun.CurAmmo == 1, "the first round", seconds: 2);
        GameWorld.Run(seconds: 0.1);
        Assert.Equal((2, 0), (shots, gun.CurAmmo));
    }

    /// <summary>He may have pressed the aim button only while he works the bolt, before the reload.</summary>
    [Theory, InlineData(Osprey), InlineData(Shooter.BoltRifle), InlineData(Shooter.BoltRifle, true)]
    public void A_sniper_who_still_wants_to_aim_after_his_reload_fires_its_first_shot_through_the_sights(int weapon, bool worksBolt = false)
    {
        var (hud, _) = WithRounds(weapon, 4);
        // Fired before the handler is added, so this shot does not appear in the list.
        if (worksBolt) Tap(EKey.MouseLeft, thenSeconds: 0.9);
        List<bool> aimed = [];
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => aimed.Add(hud.Actor.IsAim);
        Hold(EKey.MouseRight);
        if (worksBolt) GameWorld.Run(seconds: 0.2);
        Tap(EKey.R, thenSeconds: 0.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 4);
        // Requires exactly one shot, taken with the sights up. A shot fired before they rose would
        // add a false.
        Assert.Equal([true], aimed);
    }

    [Fact]
    public void Whoever_runs_and_clicks_just_before_his_reload_is_over_fires_right_after_it()
    {
        var (hud, gun) = WithRounds(Skylark, 20);
        foreach (var key in (EKey[])[EKey.W, EKey.LeftShift]) Hold(key);
        Tap(EKey.R, thenSeconds: 1.7);
        // Guards the timing: if the reload were already over, the click would be an ordinary shot
        // and prove nothing.
        Assert.Equal(AgentActionFactory.AgentState.Reload, hud.Actor.AgentState);
        Tap(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the reload to end");
        GameWorld.RunFrames(3);
        // The full magazine of 30 less the remembered shot, which has to leave within three frames
        // although he is running.
        Assert.Equal(29, gun.CurAmmo);
    }

    /// <summary>The server has let him reload long ago, and answers the second press with nothing.</summary>
    [Fact]
    public void Whoever_presses_the_key_again_just_before_his_reload_is_over_has_his_sights_right_after_it()
    {
        var (hud, _) = WithRounds(Skylark, 20);
        Tap(EKey.R, thenSeconds: 0.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 1.1);
        // Pressed 1.6 seconds after the first time, while that reload still runs. Waiting for an
        // answer to this press would hold the sights down, yet they must be up two frames after
        // the end.
        Tap(EKey.R);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the reload to end");
        GameWorld.RunFrames(2);
        Assert.True(hud.Actor.IsAim);
    }

    /// <summary>His bag is full, or he has two such guns already.</summary>
    [Theory, InlineData(Bandage), InlineData(Skylark)]
    public void Whoever_asks_for_what_he_cannot_have_reloads_on(int thing)
    {
        var hud = new HudRig().Armed();
        // In one row he gets a second rifle of the same kind, in the other his bag is stuffed;
        // either way the pickup below has to be refused.
        if (thing == Skylark) hud.Battle.Give(hud.Player, Skylark);
        else Items.Goods.Stuff(hud.Player, Bandage, 60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.R, thenSeconds: 0.3);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, thing).NetId, 1);
        GameWorld.Run(seconds: 0.3);
        // A refused pickup must not cost him the reload, so he is still loading 0.3 seconds later.
        Assert.Equal(AgentActionFactory.AgentState.Reload, hud.Actor.AgentState);
    }

    /// <summary>Somebody else may have been quicker, or he exchanges the gun on his back. If he fires or takes another in hand, he wants it no more.</summary>
    [Theory, InlineData(Skylark, Helmet, EKey.None, 30), InlineData(Skylark, Helmet, EKey.None, 30, true), InlineData(Shooter.PumpShotgun, Helmet, EKey.None, 5), InlineData(Skylark, Osprey, EKey.None, 30)]
    [InlineData(Skylark, Helmet, EKey.MouseLeft, 28), InlineData(Skylark, Helmet, EKey.D2, 29)]
    public void Whoever_picks_something_up_while_he_reloads_reloads_on(int weapon, int thing, EKey then, int rounds, bool isTooLate = false)
    {
        // A rifle starts at 29 and a shotgun at 2, and a resumed reload fills them to 30 and 5.
        // Firing gives the reload up and leaves 28, and changing the gun leaves 29.
        var (hud, gun) = WithRounds(weapon, weapon == Skylark ? 29 : 2);
        hud.Battle.Give(hud.Player, Items.Goods.Heron);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.R, thenSeconds: 0.3);
        var found = Arena.Lay(hud.Player, thing);
        if (thing == Osprey) EventCenter.targetFire(hud.Actor, Events.ACTION_TAKE_ON_WEAPON, CharEqpItemType.WeaponMain2, found.NetId, CharEqpItemType.None);
        else EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, found.NetId, 1);
        // Gives the item to another owner after he has asked for it, so the request comes too
        // late.
        if (isTooLate) found.ownerId = (int)hud.Player.NetId + 1;
        if (then != EKey.None) Tap(then, thenSeconds: 1);
        // Takes the first gun back in hand, because the last check wants the same gun active in
        // all rows.
        if (then == EKey.D2) Tap(EKey.D1);
        GameWorld.Run(seconds: 4);
        Assert.Equal((rounds, gun), (gun.CurAmmo, hud.Actor.m_WeaponsManger!.GetActiveWeapon()));
    }

    [Fact]
    public void A_click_during_the_bolt_outlasts_a_wall_that_is_still_there_for_a_moment_after_it()
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        // This click falls in the bolt of the first shot and is released at once, so only the
        // remembered wish can fire the second round.
        Tap(EKey.MouseLeft, thenSeconds: 0);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the bolt", seconds: 3);
        // The wall still blocks the shot when the bolt is done. The click must outlive that moment
        // and fire after the wall is gone.
        GameWorld.Run(seconds: 0.2);
        wall.Destroy();
        GameWorld.Run(seconds: 1);
        Assert.Equal(rounds - 2, hud.Rounds);
    }

    /// <summary>Nothing shows him that it is not ready.</summary>
    [Theory, InlineData(0.4, 0.17), InlineData(0.2, 0.1)]
    public void A_click_with_a_bolt_rifle_that_he_takes_back_soon_after_its_shot_fires_it(double firstSeconds, double lastSeconds)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        // The second click comes 0.4 + 0.2 + 0.17 = 0.77 seconds after the shot in one row and 0.2
        // + 0.2 + 0.1 = 0.5 in the other, with the rifle put away and taken back in between. It
        // has to fire once the rifle is ready.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, firstSeconds), (EKey.X, 0.2), (EKey.D1, lastSeconds), (EKey.MouseLeft, 2)]) Tap(key, seconds);
        Assert.Equal(rounds - 2, hud.Rounds);
    }

    /// <summary>He is just taking it when the bolt of the one before is due.</summary>
    [Theory, InlineData(0.01), InlineData(0.03)]
    public void A_gun_that_he_takes_after_an_aimed_shot_has_no_bolt_to_work(double afterSeconds)
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Osprey, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, afterSeconds);
        Tap(EKey.D3);
        // The watch starts only when the pistol is in his hand, so a bolt state seen after this
        // would belong to the wrong gun.
        TestBattle.RunUntil(() => Held(hud) == $"{Shooter.Pistol}", "his pistol");
        Watch(seconds: 0.5, () => Assert.NotEqual(AgentActionFactory.AgentState.ManualReload, hud.Actor.AgentState));
    }

    /// <summary>He has put it away and taken it back before it is ready.</summary>
    [Fact]
    public void Nobody_who_takes_another_gun_waits_long_for_his_bolt_rifle_first()
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Osprey, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        // He asks for the pistol 0.1 + 0.05 + 0.4 + 0.05 = 0.6 seconds after the shot, with a
        // click still waiting for the rifle. That click must not hold the change up: half a second
        // later he has the pistol.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, 0.1), (EKey.X, 0.05), (EKey.D1, 0.4), (EKey.MouseLeft, 0.05), (EKey.D3, 0.5)]) Tap(key, seconds);
        Assert.Equal($"{Shooter.Pistol}", Held(hud));
    }

    /// <summary>
    /// A skill or one of two medicines has taken the gun out of his hand when he asks for the
    /// reload. The wish has to be kept until the gun is back.
    /// </summary>
    [Theory, InlineData(SkillField.Shoes, 0), InlineData(0, Bandage), InlineData(0, MedicalCase)]
    public void A_reload_asked_for_while_something_else_has_put_his_gun_away_follows_it(int skill, int medicine)
    {
        var hud = new HudRig(skill == 0 ? null : new SkillField(skill).Battle).Armed();
        if (medicine != 0) hud.Battle.Give(hud.Player, medicine, 1);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(skill == 0 ? EKey.H : EKey.Q, thenSeconds: 0.5);
        // Guards the case: with the gun still in hand the key would start an ordinary reload.
        Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
        // Long enough for the rest of the medicine or skill and the reload after it.
        Tap(EKey.R, thenSeconds: 11);
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>He runs, and his gun has only begun to come up: to fire at a wall or at the magazine that he changes.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_shot_for_which_he_still_raises_his_gun_does_not_leave_into_a_wall_or_a_reload(bool isWall)
    {
        var hud = new HudRig().Armed();
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 1);
        var rounds = hud.Rounds;
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.1);
        // The wall is placed from where he stands now, since he has been running, and is 20 wide
        // so that he does not run past it.
        if (isWall) Box(hud.Actor.Transform.Position - InWorld(default) + new Vector3(0, 2, 1.2f), new(20, 4, 1));
        else EventCenter.targetFire(hud.Actor, Events.ACTION_RELOAD);
        // Counting starts once the wall or the reload is there, so 0 means that the raised gun did
        // not fire into either.
        var shots = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => shots++;
        GameWorld.Run(seconds: 0.4);
        Assert.Equal((29, 0), (rounds, shots));
    }

    /// <summary>He has pressed the key while he still took it out.</summary>
    [Fact]
    public void Nobody_reloads_a_full_gun_after_its_first_shot()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.X, thenSeconds: 1);
        // The reload key comes 0.07 seconds after the gun was asked for, when the magazine is full
        // and there is nothing to load.
        foreach (var key in (EKey[])[EKey.D1, EKey.R]) Tap(key, thenSeconds: 0.07);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 1);
        // After a second of firing at most 27 may be left. A reload begun after the first shot
        // would leave the count at 29 or 30, and the lower bound excludes an empty gun, which may
        // reload.
        Assert.InRange(hud.Rounds, 1, 27);
    }

    /// <summary>The magazine that he wants to fill is gone with him.</summary>
    [Fact]
    public void Nobody_reloads_after_his_rebirth_what_he_has_shot_before_his_death()
    {
        var hud = new HudRig(TestBattle.Against(mates: 0, enemies: 1).Begin());
        GameWorld.Run(seconds: 0.5);
        // Leaves a round missing, so that the reload key pressed while he is dead has something to
        // ask for.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Arena.Fell(hud.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        // From here the key is pressed about ten times a second until he is back, so the last
        // press falls just before his rebirth.
        TestBattle.RunUntil(() => hud.Actor.Died, "his death");
        while (hud.Actor.Died) Tap(EKey.R, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        Watch(seconds: 1, () => Assert.NotEqual(AgentActionFactory.AgentState.Reload, hud.Actor.AgentState));
    }

    /// <summary>He asks for it before the gun is in his hand, and until the server has answered nothing forbids them.</summary>
    [Theory, InlineData(EKey.R), InlineData(EKey.H), InlineData(EKey.G)]
    public void His_sights_do_not_flash_up_before_what_he_asks_for(EKey key)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Bandage, Frag]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        // Held for all passes, so the sights rise whenever nothing forbids them.
        Hold(EKey.MouseRight);
        // The four waits put the key at different points of taking the gun out. The wait after X
        // clears away what the last pass began, and the number in the message tells which pass
        // failed.
        foreach (var waitSeconds in (double[])[0.05, 0.15, 0.25, 0.3])
        {
            Tap(EKey.X, thenSeconds: 2.5);
            Tap(EKey.D1, waitSeconds);
            Tap(key);
            Watch(seconds: 0.5, () => Assert.False(hud.Actor.IsAim, $"{waitSeconds}"));
        }
    }

    /// <summary>The server hears of the reload while he already reaches for his back.</summary>
    [Fact]
    public void Whoever_puts_his_gun_away_loads_it_no_longer()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.X, thenSeconds: 0.1);
        // Sends the server the command itself, as if it had been on its way when he began to put
        // the gun away.
        TestBattle.Command(hud.Player.SyncNetComp, "Cmd_Reload", 2f, false, ReloadAnimType.Normal);
        GameWorld.Run(seconds: 0.1);
        // The late reload does begin. The point is that it ends by itself when the gun has left
        // his hand.
        Assert.Equal(AgentActionFactory.AgentState.Reload, hud.Actor.AgentState);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((AgentActionFactory.AgentState.Idle, ""), (hud.Actor.AgentState, Held(hud)));
    }

    /// <summary>It is a skill, or a bandage that he breaks off before the gun has left his hand.</summary>
    [Theory, InlineData(EKey.Q), InlineData(EKey.H, EKey.Space), InlineData(EKey.H, EKey.D1)]
    public void An_empty_gun_is_reloaded_after_what_has_broken_it_off(EKey key, EKey then = EKey.None)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        // Empties the gun until it reloads by itself; the skill or bandage then breaks that reload
        // off.
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload", seconds: 8);
        Hold(EKey.MouseLeft, isDown: false);
        Tap(key, thenSeconds: 0.15);
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 6);
        // He has not pressed the reload key at all, so the full magazine shows that the broken
        // reload came back unasked.
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>His bandage was refused, or was broken off before he heard that it had begun.</summary>
    [Fact]
    public void An_empty_gun_is_reloaded_after_a_bandage_that_never_began()
    {
        var hud = new HudRig().Armed();
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload", seconds: 8);
        Hold(EKey.MouseLeft, isDown: false);
        // Ends the reload by hand and then makes the actor expect a bandage that nobody starts.
        // The empty gun must still be loaded and not wait for it forever.
        hud.Actor.ActionCenter!.ShutDownCurrent();
        hud.Actor.ExpectAction(AgentActionFactory.AgentState.UseItem);
        GameWorld.Run(seconds: 6);
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>He may press the key of the gun that he already holds as well, or shoot on before it.</summary>
    [Theory, InlineData(EKey.None), InlineData(EKey.D1), InlineData(EKey.MouseLeft, 7)]
    public void A_reload_asked_for_while_he_works_the_bolt_follows_it(EKey then, int times = 1)
    {
        var stage = new CardStage();
        stage.Hold(CardStage.Sniper);
        var full = stage.Rounds;
        Tap(EKey.MouseLeft, thenSeconds: 0.4);
        // Guards the timing: the reload key has to fall while the bolt is being worked.
        Assert.Equal((full - 1, AgentActionFactory.AgentState.ManualReload), (stage.Rounds, stage.Player.Actor.AgentState));
        Tap(EKey.R);
        // The row with the click presses seven times over 3.5 seconds, which may cost more rounds
        // before the reload. The row without a key only waits.
        for (var i = 0; i < times; i++) Tap(then, thenSeconds: 0.5);
        GameWorld.Run(seconds: 8);
        Assert.Equal(full, stage.Rounds);
    }

    [Fact]
    public void A_gun_that_is_reloaded_before_a_wall_lies_in_the_hand_as_before()
    {
        var ground = new Playground();
        var gun = ground.Arm(Osprey, 40100003);
        // Remembers how the gun lies in the hand before the wall moves it.
        var hold = (gun.transform!.LocalPosition, gun.transform.LocalRotation);
        // The round is taken off on the client and on the server, so both agree that there is
        // something to reload.
        gun.UseAmmo();
        ground.Battle.Player.ItemNetComp.CallUseAmmo(gun.NetId);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        ground.Battle.Run(0.5);
        // Shows that the wall does shift the gun; otherwise the comparison at the end would prove
        // nothing.
        Assert.NotEqual(hold, (gun.transform.LocalPosition, gun.transform.LocalRotation));
        EventCenter.targetFire(ground.Actor, Events.ACTION_RELOAD);
        ground.Battle.Run(0.1);
        Assert.Equal(AgentActionFactory.AgentState.Reload, ground.Actor.AgentState);
        // The wall goes while he is loading, so the gun has to return to the stored position and
        // rotation after the reload, without the wall's shift.
        wall.Destroy();
        ground.Battle.Run(6);
        Assert.Equal((AgentActionFactory.AgentState.Idle, hold), (ground.Actor.AgentState, (gun.transform.LocalPosition, gun.transform.LocalRotation)));
    }

    /// <summary>He has clicked for his next shot while he works the bolt, or lies and would crawl on after the reload.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void An_energy_sword_that_he_cannot_draw_because_he_walks_costs_him_neither_his_shot_nor_his_reload(bool reloads)
    {
        var hud = new HudRig(new Playground().Battle);
        if (reloads) hud.Armed();
        else hud.Battle.Give(hud.Player, Osprey);
        // Lies where he stands, so that the key for using it has something in reach.
        GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, hud.Player.Transform.Position, Vector3.Zero, 0);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        Tap(EKey.MouseLeft, thenSeconds: 0.9);
        if (reloads) Tap(EKey.Z, thenSeconds: 1);
        if (reloads) Tap(EKey.R, thenSeconds: 0.3);
        // Walking is what makes the sword refuse him. In the reload row he lies, and the same key
        // makes him want to crawl on.
        Hold(EKey.W);
        if (!reloads) Tap(EKey.MouseLeft, thenSeconds: 0.05);
        Tap(EKey.F, thenSeconds: 0.05);
        // Makes sure that the refusal was shown, so the key really reached the sword.
        Assert.Equal(LanguageUtil.GetDescTextByKey(298), FindView("FlowMsgView")?.Find("text")?.Get<Text>()?.Value);
        GameWorld.Run(seconds: 3);
        // The reload row must end with a full magazine, the other with two rounds gone: the first
        // shot and the one clicked for during the bolt.
        Assert.Equal((rounds - (reloads ? 0 : 2), AgentActionFactory.AgentState.Idle), (hud.Rounds, hud.Actor.AgentState));
    }

    /// <summary>He had only just fired its last round before he began to load it.</summary>
    [Fact]
    public void A_click_ends_the_loading_of_a_gun_that_is_not_ready_yet()
    {
        var (hud, gun) = WithRounds(Shooter.BoltRifle, 4);
        var shots = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => shots++;
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        // The reload begins 0.1 seconds after the shot and the click comes 0.4 seconds later,
        // while the rifle may not fire yet. The click must end the loading and still give its
        // shot.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, 0.1), (EKey.R, 0.4), (EKey.MouseLeft, 3)]) Tap(key, seconds);
        Assert.Equal(2, shots);
    }

    /// <summary>He has shot it empty himself before he dropped it, and may break off a bandage to take it back.</summary>
    [Theory, InlineData(EKey.None), InlineData(EKey.H)]
    public void An_empty_gun_that_he_takes_from_the_ground_is_loaded(EKey before)
    {
        const int Sparrow = 10201001;
        var (hud, _) = WithRounds(Shooter.Pistol, 5);
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        var found = (ItemWeapon)Arena.Lay(hud.Player, Sparrow);
        // Makes the gun on the ground empty, so rounds in it at the end can only come from
        // loading.
        found.SyncCurAmmo = 0;
        GameWorld.Run(seconds: 1);
        // Without a key this is only a wait; with H a bandage is running when he picks the gun up.
        Tap(before, thenSeconds: 0.7);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, found.NetId, 1);
        GameWorld.Run(seconds: 3);
        // No reload key is pressed: picking up the empty gun has to bring it to his hand and load
        // it.
        Assert.Equal(($"{Sparrow}", true), (Held(hud), hud.Rounds > 0));
    }
}
