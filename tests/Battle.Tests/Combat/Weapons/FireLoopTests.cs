/*
 * Tests the trigger from press to shot: pace, bursts, remembered clicks, fire on release, bolt,
 * reload, spread, recoil and what a shot leaves behind. Most tests build a Shooter with table
 * settings that make the timing plain, take a gun, press and release, run the battle, and then
 * compare the logged shot times with the rounds or the state of the actor. Time passes only while
 * the battle or its frames are run, so the lengths of these runs are part of what is tested. Some
 * tests feed mouse and keys in place of the trigger events, to cover the input as well.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;

namespace Tavrin.Battle.Tests;

public class FireLoopTests
{
    [Theory, InlineData(30), InlineData(60), InlineData(144)]
    public void An_automatic_gun_keeps_its_rate_at_any_frame_rate(int framesPerSecond)
    {
        // At 30 frames a second, 0.07 seconds is no whole number of frames, so a gun that counted
        // anew from the frame of each shot would slow down to 0.1. In 3 seconds about 43 shots
        // fall, which the magazine of 100 outlasts. A last shot that is one frame late shifts the
        // mean over 42 gaps by about 0.0008, still within the tolerance.
        var shooter = new Shooter("Weapon.10105005.FireRate=0.07", "Weapon.10105005.Magzine=100");
        var gun = shooter.Take(Shooter.Submachine);
        Time.FrameCap = framesPerSecond;
        shooter.Fire(seconds: 3);
        // Gives the server time to count the last shots before its rounds are compared.
        shooter.Battle.Run(0.2);
        Assert.Equal(0.07, (shooter.Shots[^1] - shooter.Shots[0]) / (shooter.Shots.Count - 1), 0.001);
        Assert.Equal(100 - shooter.Shots.Count, shooter.RoundsOnServer(gun));
    }

    [Theory, InlineData(30), InlineData(60), InlineData(144)]
    public void Recovery_is_the_same_at_any_frame_rate(int framesPerSecond)
    {
        var shooter = new Shooter("Weapon.10101001.ShotFireDecRate=0.9", "Weapon.10101001.ShotFireDec=0");
        shooter.Take(Shooter.Rifle);
        Time.FrameCap = framesPerSecond;
        shooter.Press();
        TestBattle.RunUntil(() => shooter.Shots.Count == 10, "ten shots");
        shooter.Release();
        // A sixth of a second is ten steps of 1/60, and the expected value is ten shots times 0.9
        // to the tenth, about 3.49. The decay thus has to follow the time and not the number of
        // frames, which would be 5 at 30 and 24 at 144.
        shooter.Battle.Run(1 / 6.0);
        Assert.Equal(10 * MathF.Pow(0.9f, 10), shooter.Gun.ShotFire, 0.01f);
    }

    [Theory]
    [InlineData(Shooter.MarksmanRifle, 30, 1), InlineData(Shooter.BurstRifle, 30, 3), InlineData(Shooter.BurstRifle, 2, 2)]
    [InlineData(Shooter.PumpShotgun, 5, 1), InlineData(Shooter.Rifle, 4, 4)]
    public void A_held_trigger_fires_what_the_mode_and_the_magazine_allow(int weaponId, int rounds, int shots)
    {
        // No spare rounds are given, so no reload can hide a miscount. The burst rifle with 2
        // rounds stops its burst of three at 2, and the automatic rifle with 4 rounds ends at 0
        // though the trigger is still held.
        var shooter = new Shooter($"Weapon.{weaponId}.Magzine={rounds}");
        var gun = shooter.Take(weaponId);
        shooter.Fire(seconds: 2);
        Assert.Equal(shots, shooter.Shots.Count);
        Assert.Equal(rounds - shots, shooter.RoundsOnServer(gun));
    }

    [Fact]
    public void A_burst_runs_out_after_a_tap_and_single_fire_takes_its_pace()
    {
        var shooter = new Shooter("Weapon.10101003.FireInterval=0.1");
        shooter.Take(Shooter.BurstRifle);
        // The trigger is let go long before the second shot is due at 0.1, so the other two shots
        // come without it.
        shooter.Fire(seconds: 0.02);
        shooter.Battle.Run(1);
        Assert.Equal([0, 0.1, 0.2], shooter.Shots.Select(time => Math.Round(time - shooter.Shots[0], 1)));

        shooter.Gun.SwitchFireMode(FireMode.single);
        // In single fire the rate becomes the burst's interval. The way back to burst has to leave
        // that interval as it was.
        Assert.Equal(0.1f, shooter.Gun.WeaponData.FireRate);
        shooter.Gun.SwitchFireMode(FireMode.burst);
        Assert.Equal(0.1f, shooter.Gun.WeaponData.FireInterval);
    }

    [Theory, InlineData("changes"), InlineData("puts it away"), InlineData("dies")]
    public void A_switch_or_a_death_drops_the_rest_of_a_burst(string how)
    {
        // After the first shot the next of the burst is due at 0.6 seconds. The switch, the
        // putting away or the death comes at 0.05, and the 2 seconds that follow would show both
        // missing shots.
        var shooter = new Shooter("Weapon.10101003.FireInterval=0.6", "Weapon.10101003.FireRate=2");
        var other = shooter.Take(Shooter.Rifle);
        shooter.Take(Shooter.BurstRifle);
        shooter.Fire(seconds: 0.05);
        if (how == "dies") shooter.Player.CharDataOwner.Suicide();
        else if (how == "changes") shooter.SwitchTo(other);
        else shooter.Weapons.GetOffCurWeapon_Req();
        shooter.Battle.Run(2);
        Assert.Single(shooter.Shots);
        // A burst that was still pending could also keep him from sprinting, so this checks that
        // nothing of it is left. A dead player is left out.
        if (how != "dies") Assert.True(shooter.Gun.CanSprint());
    }

    [Fact]
    public void A_sprinter_needs_a_moment_at_every_press()
    {
        var shooter = new Shooter();
        shooter.Take(Shooter.MarksmanRifle);
        for (var press = 1; press <= 2; press++)
        {
            // He is set running again before each press, as the delay has to come every time and
            // not just once. The press lasts 0.05 seconds and the shot falls 0.25 to 0.3 after it
            // began, so it comes after the release.
            shooter.Actor.Move(0, 1, isRun: true);
            var pressed = Time.Now;
            shooter.Fire(seconds: 0.05);
            shooter.Battle.Run(1.5);
            Assert.Equal(press, shooter.Shots.Count);
            Assert.InRange(shooter.Shots[^1] - pressed, 0.25, 0.3);
        }
    }

    [Theory]
    [InlineData(Shooter.Pistol, 2, 0.28), InlineData(Shooter.MarksmanRifle, 2, 0.26), InlineData(Shooter.Rifle, 2, 0.1), InlineData(Shooter.BurstRifle, 6, 0.46), InlineData(Const.MGLId, 1, 0)]
    [InlineData(Shooter.Pistol, 2, 0.28, EKey.R), InlineData(Shooter.Pistol, 2, 0.28, EKey.E)]
    public void A_click_shortly_before_the_next_shot_is_due_gives_it_then(int weaponId, int shots, double expectedSeconds, EKey then = EKey.None)
    {
        var shooter = new Shooter();
        shooter.Take(weaponId, spareRounds: 5);
        // Both clicks are over before the second shot is due, so the gun has to remember the
        // second one. The key that may follow, with a turn of the view after E, must not cancel
        // it.
        for (var click = 0; click < 2; click++)
        {
            HudRig.Hold(EKey.MouseLeft);
            HudRig.Hold(EKey.MouseLeft, isDown: false);
        }
        if (then != EKey.None) HudRig.Hold(then);
        if (then == EKey.E) Input.FeedLook(new Vector2(50, 0));
        shooter.Battle.Run(4);
        Assert.Equal(shots, shooter.Shots.Count);
        // The middle index is the first shot of the second click: 1 of 2 shots, or 3 of the 6 in
        // two bursts. With a single shot there is no gap, and the expected time is not used.
        if (shots > 1) Assert.Equal(expectedSeconds, shooter.Shots[shots / 2] - shooter.Shots[0], tolerance: 0.02);
    }

    [Fact]
    public void A_click_whose_gun_is_gone_before_its_shot_strikes_nobody()
    {
        var shooter = new Shooter();
        var gun = shooter.Take(Shooter.Pistol, spareRounds: 5);
        for (var click = 0; click < 2; click++)
        {
            HudRig.Hold(EKey.MouseLeft);
            HudRig.Hold(EKey.MouseLeft, isDown: false);
        }
        // The gun goes while the second click is still waiting. That click must not turn into a
        // blow with whatever is in hand then, so the watch counts the moments in the Attack state,
        // and even one fails the test.
        shooter.Player.SyncNetComp.Cmd_DropEquipment(gun.EqpItemType, gun.NetId);
        var strikes = 0;
        Playground.Watch(seconds: 3, () => strikes += shooter.Actor.AgentState == AgentActionFactory.AgentState.Attack ? 1 : 0);
        Assert.Equal(0, strikes);
    }

    [Fact]
    public void With_fire_on_release_a_press_only_aims()
    {
        var shooter = new Shooter();
        // With this setting true, the press opens the sights of the bolt rifle and the release
        // shoots.
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        shooter.Take(Shooter.BoltRifle);
        // A release with no press before it must not shoot; the empty list further down covers
        // this too.
        shooter.Release();
        shooter.Battle.Run(0.1);
        shooter.Press();
        shooter.Battle.Run(0.5);
        Assert.True(shooter.Actor.IsAim);
        Assert.Empty(shooter.Shots);

        shooter.Release();
        shooter.Battle.Run(0.1);
        Assert.False(shooter.Actor.IsAim);
        Assert.Single(shooter.Shots);
    }

    /// <summary>He presses again just before he works the bolt, or reloads in place of that.</summary>
    [Theory, InlineData(0.1, 1), InlineData(3, 2), InlineData(0.1, 1, true)]
    public void With_fire_on_release_a_second_press_fires_if_it_outlasts_the_bolt(double heldSeconds, int shots, bool reloads = false)
    {
        var shooter = new Shooter();
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        shooter.Take(Shooter.BoltRifle, spareRounds: 5);
        // The first press and release fire a shot, after which the bolt has to be worked. A second
        // press of 0.1 seconds ends before that is done and gives nothing, while one of 3 seconds
        // outlasts it, and its release fires the second shot.
        foreach (var seconds in new[] { 0.1, heldSeconds })
        {
            shooter.Press();
            shooter.Battle.Run(seconds);
            shooter.Release();
            shooter.Battle.Run(0.1);
        }
        if (reloads) EventCenter.targetFire(shooter.Actor, Events.ACTION_RELOAD);
        shooter.Battle.Run(3);
        Assert.Equal(shots, shooter.Shots.Count);
    }

    [Fact]
    public void With_fire_on_release_only_the_sights_that_the_press_opened_close_and_they_do_without_a_shot_too()
    {
        var shooter = new Shooter();
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        shooter.Take(Shooter.BoltRifle, spareRounds: 5);
        shooter.Press();
        shooter.Battle.Run(0.5);
        Assert.True(shooter.Actor.IsAim);
        // The wall is 1 thick and centred at 1.2, so its near face stands 0.7 before him. So close
        // to it the release gives no shot, but the sights that the press opened must still close.
        var wall = Shooter.AddWall(new(0, 2, 1.2f), new(4, 4, 1));
        shooter.Battle.Run(0.2);
        shooter.Release();
        shooter.Battle.Run(0.6);
        Assert.Equal((false, 0), (shooter.Actor.IsAim, shooter.Shots.Count));

        wall.SceneObject.DestroyNow();
        shooter.Battle.Run(0.5);
        // Now the right button opens the sights, so they have to outlast the shot and close only
        // when that button is let go.
        shooter.Aim();
        shooter.Fire(seconds: 0.3);
        shooter.Battle.Run(3);
        Assert.Equal((true, 1), (shooter.Actor.IsAim, shooter.Shots.Count));
        Input.FeedKey(EKey.MouseRight, isDown: false);
        shooter.Battle.Run(0.5);
        Assert.False(shooter.Actor.IsAim);
    }

    [Fact]
    public void A_jump_spreads_the_shots_until_he_has_landed()
    {
        var shooter = new Shooter();
        shooter.Take(Shooter.Rifle);
        var spread = new List<float>();
        // The first pass notes the spread at rest, then jumps and runs 0.3 seconds. The second
        // notes it in mid-air and runs 2 more, enough to land, after which the spread must be back
        // at the first value.
        foreach (var seconds in new[] { 0.3, 2 })
        {
            spread.Add(shooter.Gun.curAcc);
            if (spread.Count == 1) EventCenter.fire(Events.JumpAction);
            shooter.Battle.Run(seconds);
        }
        Assert.True(spread[1] > spread[0] * 1.2f, $"{spread[0]}° {spread[1]}°");
        Assert.Equal(spread[0], shooter.Gun.curAcc, tolerance: 0.01f);
    }

    [Theory, InlineData(true, ESubStateType.Normal), InlineData(false, ESubStateType.ManualReload)]
    public void A_sniper_works_the_bolt_at_once_or_when_he_lets_go_if_he_aims(bool aims, ESubStateType whileHeld)
    {
        var shooter = new Shooter();
        shooter.Take(Shooter.BoltRifle);
        if (aims) shooter.Aim();
        shooter.Press();
        shooter.Battle.Run(0.6);
        // After 0.6 seconds with the trigger held, the one who aims has not begun with the bolt
        // and the other is at work on it. After the release both are.
        Assert.Equal(whileHeld, shooter.Player.StateComp.CurSubStateType);
        shooter.Release();
        shooter.Battle.Run(0.1);
        Assert.Equal(ESubStateType.ManualReload, shooter.Player.StateComp.CurSubStateType);
    }

    [Theory, InlineData(Shooter.Rifle), InlineData(Shooter.PumpShotgun), InlineData(Shooter.BoltRifle), InlineData(Const.MGLId)]
    public void An_emptied_gun_reloads_by_itself(int weaponId)
    {
        var shooter = new Shooter($"Weapon.{weaponId}.Magzine=2");
        var gun = shooter.Take(weaponId, spareRounds: 5);
        // The magazine is still full here, so a reload is refused although there are spare rounds.
        // After one shot of the two it is allowed, but does not start by itself.
        Assert.False(shooter.Weapons.CanReload());
        shooter.Fire(seconds: 0.05);
        shooter.Battle.Run(2.5);
        Assert.True(shooter.Weapons.CanReload());

        shooter.Fire(seconds: 0.05);
        Assert.Equal(0, gun.CurAmmo);
        // No reload key is pressed: the empty magazine alone must start it, and 6 seconds leave
        // time to fill both rounds and come to rest.
        shooter.Battle.Run(6);
        Assert.Equal((2, AgentActionFactory.AgentState.Idle), (gun.CurAmmo, shooter.Actor.AgentState));
    }

    [Theory, InlineData(Shooter.Rifle), InlineData(Shooter.PumpShotgun), InlineData(Shooter.BoltRifle)]
    public void A_switch_ends_a_reload_and_leaves_the_gun_on_the_back(int weaponId)
    {
        var shooter = new Shooter($"Weapon.{weaponId}.Magzine=1");
        // The pistol is taken first, so that the gun under test is the one in hand. Its only round
        // is fired, and the reload is under way when the switch comes.
        var pistol = shooter.Take(Shooter.Pistol);
        var gun = shooter.Take(weaponId, spareRounds: 5);
        shooter.Fire(seconds: 0.1);
        Assert.Equal(AgentActionFactory.AgentState.Reload, shooter.Actor.AgentState);
        shooter.SwitchTo(pistol);
        // Runs on for long enough that a reload which had survived the switch would show up as
        // rounds on the server.
        shooter.Battle.Run(6);
        Assert.Equal((0, AgentActionFactory.AgentState.Idle), (shooter.RoundsOnServer(gun), shooter.Actor.AgentState));
        Assert.Same(shooter.Weapons.WeaponBackLeft, gun.transform!.Parent);
    }

    [Theory, InlineData(Shooter.Rifle), InlineData(Shooter.PumpShotgun), InlineData(Shooter.BoltRifle)]
    public void A_death_ends_a_reload_with_no_round_loaded(int weaponId)
    {
        var shooter = new Shooter($"Weapon.{weaponId}.Magzine=1");
        var gun = shooter.Take(weaponId, spareRounds: 5);
        // The record is fetched while he lives, so the check after his death does not depend on
        // what his slots hold then.
        var record = shooter.Player.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!;
        shooter.Fire(seconds: 0.1);
        Assert.Equal(AgentActionFactory.AgentState.Reload, shooter.Actor.AgentState);
        shooter.Player.CharDataOwner.Suicide();
        shooter.Battle.Run(6);
        Assert.Equal((0, EStateType.Died, AgentActionFactory.AgentState.Idle), (record.Bullet, shooter.Player.StateComp.CurStateType, shooter.Actor.AgentState));
    }

    [Fact]
    public void A_slow_gun_waits_for_its_own_last_shot_and_not_for_that_of_another()
    {
        var shooter = new Shooter("Weapon.10103001.FireRate=3");
        var slow = shooter.Take(Shooter.BoltRifle);
        var other = shooter.Take(Shooter.Pistol);
        // The slow gun fires about 0.6 seconds into the loop, and its second turn comes at about
        // 1.8. Only 1.2 of its 3 seconds have passed, so the count stays at 3. Its first shot came
        // soon after the pistol's, which shows that it does not wait for another gun.
        foreach (var (gun, shots) in new[] { (other, 1), (slow, 2), (other, 3), (slow, 3) })
        {
            if (!gun.isActive) shooter.SwitchTo(gun);
            shooter.Gun.StartFire();
            shooter.Battle.Run(0.1);
            shooter.Gun.StopFire();
            Assert.Equal(shots, shooter.Shots.Count);
        }
    }

    [Fact]
    public void A_gun_keeps_the_pace_of_its_mode_when_it_is_drawn_again()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        var burst = shooter.Take(Shooter.BurstRifle);
        shooter.Gun.SwitchFireMode(FireMode.single);
        // The mode is set on the weapon itself as well as on the firing logic, so that it can be
        // taken up again, with its pace, after the rifle was in hand.
        burst.SetCurFireMode(FireMode.single);
        var pace = shooter.Gun.WeaponData.FireRate;

        shooter.SwitchTo(rifle);
        shooter.SwitchTo(burst);
        Assert.Equal((FireMode.single, pace), (shooter.Gun.fireMode, shooter.Gun.WeaponData.FireRate));
    }

    /// <summary>The setting "fire on press" is off: the press opens the sights, and the release shoots.</summary>
    [Fact]
    public void A_sniper_who_fires_on_the_release_still_aims_at_that_moment()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.BoltRifle, spareRounds: 5);
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        List<(bool IsAim, float Spread)> shots = [];
        // Aim and spread are noted within the shot, as the sights are closed again by the time the
        // battle has run on.
        shooter.Gun.evtOnFire += () => shots.Add((shooter.Actor.IsAim, shooter.Gun.curAcc));

        shooter.Press();
        shooter.Battle.Run(1);
        Assert.True(shooter.Actor.IsAim);
        shooter.Release();
        shooter.Battle.Run(0.3);
        var (isAim, spread) = Assert.Single(shots);
        Assert.True(isAim);
        Assert.InRange(spread, 0, rifle.Row.ScopeAccRange_Max);
        Assert.False(shooter.Actor.IsAim);
    }

    [Fact]
    public void A_trigger_that_is_held_over_a_change_of_weapon_fires_nothing_later()
    {
        var shooter = new Shooter();
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        var rifle = shooter.Take(Shooter.Rifle);
        var sniper = shooter.Take(Shooter.BoltRifle);
        // The press belongs to the sniper rifle, and its release comes with the other rifle in
        // hand. The second release, back on the sniper rifle, would shoot if the old press were
        // still remembered.
        shooter.Press();
        shooter.Battle.Run(0.5);
        shooter.SwitchTo(rifle);
        shooter.Release();
        shooter.SwitchTo(sniper);
        shooter.Release();
        shooter.Battle.Run(1);
        Assert.Empty(shooter.Shots);
    }

    [Fact]
    public void Every_shot_goes_to_where_its_own_frame_looks()
    {
        // Without recoil only the fed look input turns the camera, so a difference from the shot's
        // rotation can only come from the order of steps in the frame.
        var shooter = new Shooter("Weapon.10105005.FireRate=0.05", "Weapon.10105005.RecoilRateYaw=0", "Weapon.10105005.RecoilRatePitch=0");
        shooter.Take(Shooter.Submachine);
        var camera = shooter.Actor.playerController!.m_FpCamera!.Transform;
        Quaternion? aimed = null;
        shooter.Gun.evtOnFire += () => aimed = shooter.Gun.FireRotation;
        shooter.Press();
        for (var frame = 0; frame < 60; frame++)
        {
            Input.FeedLook(new Vector2(20, 5));
            GameWorld.RunFrames(1);
            if (aimed is { } aim) Assert.InRange(Maths.Angle(aim, camera.Rotation), 0, 0.05f);
            // Cleared after the comparison, so that a frame without a shot is not measured against
            // an old one. The count below makes sure that there were enough shots to compare.
            aimed = null;
        }
        Assert.InRange(shooter.Shots.Count, 15, 25);
    }

    [Fact]
    public void Rounds_that_he_walks_over_go_into_his_empty_gun_at_once()
    {
        var field = new Field($"Weapon.{Shooter.Rifle}.Magzine=1");
        GameSettings.Instance.PickupSetting.AutoPickupOn = true;
        field.Battle.Give(field.Player, Shooter.Rifle);
        field.Battle.Run(1.5);
        // This click fires the only round. He has no spare ones, so the gun stays empty until some
        // are laid at his feet, and then it must load with no key pressed.
        HudRig.Tap(EKey.MouseLeft, thenSeconds: 1);
        var gun = field.Player.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        Assert.Equal(0, gun.CurAmmo);
        Items.Goods.Lay(Items.Goods.RifleAmmo, field.Player.Transform.Position, count: 10);
        TestBattle.RunUntil(() => gun.CurAmmo == 1, "the reload", seconds: 6);
    }

    [Fact]
    public void Through_a_scope_an_automatic_gun_keeps_its_target_in_the_picture()
    {
        var shooter = new Shooter();
        shooter.Take(Shooter.Rifle);
        shooter.Aim();
        var iron = Kick();
        // The sights are closed before the scope is given and then opened anew, so the second kick
        // is measured through it.
        Input.FeedKey(EKey.MouseRight, isDown: false);
        shooter.Battle.Run(1);
        shooter.Battle.Give(shooter.Player, Shooter.Scope4x);
        shooter.Battle.Run(0.5);
        shooter.Aim();
        // In a picture that is four times as large, it jumps twice as far at most.
        Assert.InRange(4 * Kick() / iron, 1, 2);

        // Returns how far the camera rises at most during 0.35 seconds of fire, from where it
        // stood just before. The wait at the start lets the sights settle, and the one at the end
        // lets the recoil die down before the next measurement.
        float Kick()
        {
            var (rig, highest) = (shooter.Actor.playerController!, 0f);
            shooter.Battle.Run(0.5);
            var angle = rig.CameraAngle;
            shooter.Press();
            Playground.Watch(0.35, () => highest = MathF.Max(highest, rig.CameraAngle - angle));
            shooter.Release();
            shooter.Battle.Run(1);
            return highest;
        }
    }

    [Fact]
    public void Its_shells_are_heard_where_they_drop()
    {
        var shooter = new Shooter();
        shooter.Take(Shooter.Rifle);
        List<Vector3> dropped = [];
        EventCenter.register(Events.MSG_PARTICLE_COLLISION, (_, _, point) => dropped.Add(point));
        shooter.Fire(seconds: 0.05);
        TestBattle.RunUntil(() => dropped.Count > 0, "the shell to drop", seconds: 1.5);
        // The point must be at the height of his feet, so a shell that struck something higher up
        // would fail. The few frames after this give the sound time to start.
        Assert.Equal(shooter.Position.Y, dropped[0].Y, 0.1f);
        Assert.InRange(Vector3.Distance(shooter.Position, dropped[0]), 0.1f, 3);
        GameWorld.RunFrames(3);
        Assert.Contains("shell", string.Join(' ', Scenes.FindComponents<AudioSource>().Select(source => source.Clip?.Name)));
    }

    [Theory, InlineData(60, true), InlineData(6, false)]
    public void A_shot_draws_a_tracer_to_where_it_strikes_unless_that_is_near(float metres, bool isDrawn)
    {
        var shooter = new Shooter();
        shooter.Take(Shooter.Rifle);
        // The wall is large enough that the kick of the gun cannot carry the shot past it.
        Shooter.AddWall(new(0, 10, metres), new(60, 30, 1));
        // The second round shows that a tracer is drawn anew after the first has gone, and that it
        // too is cleared away within 2 seconds.
        for (var shot = 0; shot < 2; shot++)
        {
            shooter.Press();
            GameWorld.RunFrames(3);
            shooter.Release();
            Assert.Equal(isDrawn, Scenes.FindComponents<Bullet>().Count > 0);
            shooter.Battle.Run(2);
            Assert.Empty(Scenes.FindComponents<Bullet>());
        }
    }
}
