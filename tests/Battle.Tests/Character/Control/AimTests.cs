/*
 * Plays a client's aiming through Playground and checks where camera and gun end up. Each test
 * arms the player first, then aims, disturbs the aim by a jump, a step, a shot, a crawl or a wall,
 * and lets time run before it looks. While he aims, the gun hangs on the rig's m_WpNode and not
 * under the WeaponRoot, and the checks use that parent to tell the two holds apart. A held aim
 * that was interrupted has to come back without a new call to Aim, which is why several tests
 * release it only at the end or not at all.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.Control;

public sealed class AimTests
{
    /// <summary>
    /// Compared exactly, so whatever ends the aim must restore the field of view in full and not
    /// merely approach it.
    /// </summary>
    const float UsualFieldOfView = 55.348385f;

    [Fact]
    public void Aiming_looks_from_the_eyes_along_the_gun_until_a_jump_ends_it()
    {
        var ground = new Playground();
        var gun = ground.Arm(Rifle);

        ground.Aim();
        AssertNear(new Vector3(0.18f, 1.52f, 0), ground.Eye);
        Assert.True(ground.Battle.Player.CharDataOwner.IsAim);
        Assert.False(ground.Actor.clientAvatarRenderable);
        Assert.True(ground.Rig.m_WeaponCam!.IsRunning);
        Assert.Equal(ground.Rig.m_WpNode, gun.transform!.Parent);

        // The jump ends the aim while its button is still held; the release that follows must not
        // bring it back.
        EventCenter.fire(Events.JumpAction);
        Assert.False(ground.Actor.IsAim);
        ground.Aim(isHeld: false);
        // Gives the camera time to travel back behind him before its place is compared.
        ground.Battle.Run(1);
        AssertNear(Vector3.UnitY * 1.4f + Behind, ground.Eye);
        Assert.False(ground.Battle.Player.CharDataOwner.IsAim);
        Assert.True(ground.Actor.clientAvatarRenderable);
        Assert.False(ground.Rig.m_WeaponCam.IsRunning);
        Assert.Equal(ground.Actor.m_WeaponsManger!.WeaponRoot, gun.transform.Parent);
        Assert.Equal(UsualFieldOfView, ground.Rig.m_FpCamera!.FieldOfView);
    }

    [Fact]
    public void The_aimed_gun_sways_only_while_he_walks()
    {
        var ground = new Playground();
        var gun = ground.Arm(Rifle);
        ground.Aim();
        var animator = gun.m_Animator!;
        // Once under way, and once with the first step.
        foreach (var sway in (Func<StateInfo>[])[() => animator.CurrentState(), () => animator.NextState()])
        {
            ground.Steer(0, 1);
            // CurrentState fits once the sway is playing, NextState already while the animator
            // blends towards it. The second round therefore stops him in the middle of the blend.
            TestBattle.RunUntil(() => AnimHelper.IsWeaponWalkAnim(sway()), "the sway", seconds: 1);
            ground.Stop();
            // Time to blend back; the gun must then rest in its aim, whichever way the sway was
            // cut off.
            ground.Battle.Run(0.5);
            Assert.True(AnimHelper.IsWeaponAimAnim(animator.CurrentState()));
            Assert.False(AnimHelper.IsWeaponWalkAnim(animator.CurrentState()));
        }
    }

    [Fact]
    public void Whoever_aims_looks_nowhere_else()
    {
        var ground = new Playground();
        ground.Arm(Rifle);
        foreach (var aims in (bool[])[true, false])
        {
            ground.Aim(aims);
            HudRig.Hold(EKey.E);
            Input.FeedLook(new(500, 0));
            ground.Battle.Run(0.1);
            // The same key and the same look are fed both times, so the aim alone decides whether
            // he views freely.
            Assert.Equal(!aims, ground.Camera.IsFreeViewing());
            // Released, or the second round would begin with the key already down.
            HudRig.Hold(EKey.E, isDown: false);
        }
    }

    [Fact]
    public void A_sniper_zooms_by_his_scope_and_aims_again_once_he_has_worked_the_bolt()
    {
        const int Sniper = 10103001, SniperAmmo = 40100003, Scope2x = 20102003;
        var ground = new Playground();
        var gun = ground.Arm(Sniper, SniperAmmo, Scope2x);
        ground.Aim();
        Assert.Equal(29.39, ground.Rig.m_FpCamera!.FieldOfView, tolerance: 0.01);

        EventCenter.targetFire(ground.Actor, Events.ACTION_START_FIRE);
        ground.Battle.Run(0.1);
        EventCenter.targetFire(ground.Actor, Events.ACTION_STOP_FIRE);
        // To work the bolt the gun passes to WeaponLeftRoot, and this moment is awaited because
        // the aim is down just then.
        TestBattle.RunUntil(() => gun.transform!.Parent == ground.Actor.m_WeaponsManger!.WeaponLeftRoot, "the bolt", seconds: 2);
        Assert.Equal((false, UsualFieldOfView), (ground.Actor.IsAim, ground.Rig.m_FpCamera.FieldOfView));

        // Nobody calls Aim again here: the aim that is still held has to return by itself.
        ground.Battle.Run(1.5);
        Assert.Equal((true, AgentActionFactory.AgentState.Idle), (ground.Actor.IsAim, ground.Actor.AgentState));
        Assert.Equal(ground.Rig.m_WpNode, gun.transform!.Parent);
    }

    [Fact]
    public void Crawling_takes_the_aim_down_and_stopping_brings_it_back()
    {
        var ground = new Playground();
        ground.Arm(Rifle);
        ground.Press(Events.ProneAction, thenSeconds: 1);
        ground.Aim();

        ground.Steer(0, 1);
        ground.Battle.Run(0.2);
        Assert.False(ground.Actor.IsAim);
        ground.Stop();
        // A single frame has to be enough once he stops.
        GameWorld.RunFrames(1);
        Assert.True(ground.Actor.IsAim);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_gun_that_met_a_wall_is_back_in_its_hold_afterwards(bool meetsItAiming)
    {
        var ground = new Playground();
        var model = ground.Arm(Rifle).transform!;
        // Taken before aim and wall can move the gun, as the measure for the end.
        var hold = (Place: model.LocalPosition, Turn: model.LocalRotation);
        if (meetsItAiming) ground.Aim();

        // Centred at 1.2 m and 1 m thick, the wall begins 0.7 m ahead of him, close enough for the
        // gun to meet it.
        var wall = Box(new Vector3(0, 2, 1.2f), new Vector3(4, 4, 1));
        ground.Battle.Run(0.2);
        Assert.True(ground.Battle.Player.CharDataOwner.OnBarrier);
        // The aim is let go while the wall still stands, so the gun has two reasons to be out of
        // its hold. Without aiming, the check makes sure that the wall has moved it at all, or the
        // last comparison would prove nothing.
        if (meetsItAiming) ground.Aim(isHeld: false);
        else Assert.True(hold.Place != model.LocalPosition && hold.Turn != model.LocalRotation);

        wall.Destroy();
        ground.Battle.Run(0.2);
        Assert.False(ground.Battle.Player.CharDataOwner.OnBarrier);
        Assert.Equal(hold, (model.LocalPosition, model.LocalRotation));
    }

    [Fact]
    public void A_scope_that_a_wall_has_darkened_is_bright_the_next_time()
    {
        const int Scope2x = 20102003;
        var ground = new Playground();
        ground.Arm(Rifle, Scope2x);
        var picture = ground.Rig.m_Scope!.ScopeCam;
        ground.Aim();
        Assert.True(picture.IsRunning);
        var wall = Box(new Vector3(0, 2, 1.2f), new Vector3(4, 4, 1));
        ground.Battle.Run(0.2);
        Assert.False(picture.IsRunning);
        // Let go before the wall disappears, so it is the next aim that has to switch the picture
        // on again.
        ground.Aim(isHeld: false);
        wall.Destroy();
        ground.Battle.Run(0.2);
        ground.Aim();
        Assert.True(picture.IsRunning);
    }

    [Fact]
    public void Whoever_goes_on_aiming_past_a_wall_sees_gun_and_sights_again_and_shoots()
    {
        var ground = new Playground();
        var gun = ground.Arm(Rifle);
        // The second round shows that the first has left nothing behind.
        for (var time = 0; time < 2; time++)
        {
            ground.Aim();
            // Read while he aims, as the value that must be back once the wall is gone.
            var fieldOfView = ground.Rig.m_FpCamera!.FieldOfView;
            var wall = Box(new Vector3(0, 2, 1.2f), new Vector3(4, 4, 1));
            ground.Battle.Run(0.2);
            Assert.False(gun.WeaponActivate());
            wall.Destroy();
            ground.Battle.Run(0.5);
            // The aim was held throughout, so all four have to recover without any new input.
            Assert.Equal((true, true, ground.Rig.m_WpNode, fieldOfView), (ground.Actor.IsAim, gun.WeaponActivate(), gun.transform!.Parent, ground.Rig.m_FpCamera.FieldOfView));
            var rounds = gun.CurAmmo;
            HudRig.Tap(EKey.MouseLeft, thenSeconds: 0.3);
            // Exactly one round must leave the gun; seeing it again is not enough if it no longer
            // fires.
            Assert.Equal(rounds - 1, gun.CurAmmo);
            ground.Aim(isHeld: false);
            Assert.Equal((ground.Actor.m_WeaponsManger!.WeaponRoot, true), (gun.transform.Parent, gun.WeaponActivate()));
        }
    }
}
