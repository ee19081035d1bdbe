/*
 * Checks what a player's pose, sights and free look do when keys for aiming, crouching, crawling,
 * jumping and looking around overlap. Some tests use a HudRig with the full interface, others a
 * Playground with ground and boxes to stand before. They press keys, let game time run and read
 * the actor's pose, aim flag, camera angle or rounds. Two kinds of check recur: a pose asked for
 * too early must follow as soon as it can, and sights that something lowers must not rise even for
 * a frame. The second kind needs a watch or an event counter, because a final state would not show
 * it.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Skills;
using Tavrin.Ui;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    /// <summary>
    /// The sign mirrors one test for looking up and looking down, and multiplying the measured
    /// angle by it lets both rows share a range.
    /// </summary>
    [Theory, InlineData(1), InlineData(-1)]
    public void Whoever_has_aimed_at_his_own_feet_or_straight_up_looks_where_he_likes_afterwards(int up)
    {
        var ground = new Playground();
        ground.Arm(Rifle);
        // A wide slab overhead gives his aim something to hit when he looks up, as the ground does
        // when he looks down.
        Box(new(0, 4, 0), new(80, 1, 80));
        ground.Aim();
        // Turns far beyond the steepest angle, so the camera ends at its limit between 70 and 81
        // degrees.
        Input.FeedLook(new(0, 2000 * up));
        ground.Battle.Run(0.3);
        var (steep, yaw) = (ground.Rig.CameraAngle, ground.Yaw);
        Assert.InRange(steep * up, 70, 81);
        ground.Aim(isHeld: false);
        Assert.Equal(steep, ground.Rig.CameraAngle, tolerance: 5);
        Assert.Equal(yaw, ground.Yaw, tolerance: 15);
        // Half the turn in the other direction must bring the view about level. That works only if
        // the excess beyond the limit was not kept: otherwise 2000 - 1000 would still leave it
        // steep.
        Input.FeedLook(new(0, -1000 * up));
        ground.Battle.Run(0.3);
        Assert.InRange(ground.Rig.CameraAngle, -10, 10);
    }

    [Fact]
    public void Whoever_stands_up_from_a_crawl_with_the_gun_up_aims_while_he_walks_and_keeps_his_body_with_a_grenade()
    {
        var ground = new Playground();
        ground.Arm(Rifle, Frag);
        ground.Press(Events.ProneAction, thenSeconds: 1);
        ground.Aim();
        // He keeps moving until Stop, so the later change of pose, the aim and the grenade all
        // happen on the move.
        ground.Steer(0, 1);
        ground.Battle.Run(0.2);
        // Crawling forbids the sights although the button is held.
        Assert.False(ground.Actor.IsAim);
        Hold(EKey.MouseRight, isDown: false);
        ground.Press(Events.ProneAction, thenSeconds: 1);
        ground.Aim();
        // The sights are raised and dropped at once, so the grenade comes while that change may
        // still be under way. His body must be drawn again afterwards.
        ground.Aim(isHeld: false);
        Tap(EKey.G, thenSeconds: 1.5);
        ground.Stop();
        ground.Battle.Run(0.3);
        Assert.Equal((CurWeaponType.Grenade, false, true), (ground.Actor.m_WeaponsManger!.CurWeaponType, ground.Actor.IsAim, ground.Actor.clientAvatarRenderable));
    }

    /// <summary>A finger's press is a switch: one while the sights are down for a moment says that they are to stay there.</summary>
    [Theory, InlineData("bolt", false), InlineData("bolt", true), InlineData("scope", false), InlineData("scope", true)]
    public void The_sights_stay_down_if_he_wants_them_no_more_while_something_else_keeps_them_down(string what, bool hasTouch)
    {
        const int Scope2x = 20102003, Scope4x = 20102004;
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        // Two scopes are needed so that choosing the next one really changes the sight, which
        // lowers it for a moment.
        foreach (var scope in new[] { Scope2x, Scope4x }) hud.Battle.Give(hud.Player, scope);
        GameWorld.Run(seconds: 1.5);
        if (hasTouch) SwitchTouchControlsOn();
        PressAim(isDown: true);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Actor.IsAim);

        if (what == "scope") hud.Panel<CtrlUI_MirrorInfo>().ChooseNext(1);
        else
        {
            // The shot is fired with the button on the screen in the mouse rows too. It makes him
            // work the bolt, and that takes the sights down.
            var finger = new KeyPointer(20);
            finger.Press(hud["ActionGroup/FireBtn"]);
            GameWorld.Run(seconds: 0.1);
            finger.Release();
        }
        TestBattle.RunUntil(() => !hud.Actor.IsAim, "the sights to go down", seconds: 3);
        // He gives up aiming while the sights are already down. By mouse this is a release, by
        // finger a second tap, which must be read as off and not as a new request to aim.
        PressAim(isDown: false);
        var hasAimed = false;
        // Collects over all the frames watched, since a single frame with raised sights is already
        // wrong.
        Watch(seconds: 2, () => hasAimed |= hud.Actor.IsAim);
        Assert.False(hasAimed);

        // By touch the argument has no effect: a call is one tap, so the first switches the aim on
        // and the second off.
        void PressAim(bool isDown)
        {
            if (!hasTouch) Hold(EKey.MouseRight, isDown);
            else new KeyPointer(20).Tap(hud["ActionGroup/AimBtn"]);
        }
    }

    /// <summary>
    /// Looking aside interrupts the draw while the button stays down. Once he looks ahead he must
    /// be charging again with the arrow unspent, and letting go must then shoot it.
    /// </summary>
    [Fact]
    public void Whoever_looks_aside_with_his_bow_drawn_draws_it_again()
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.E);
        GameWorld.Run(seconds: 0.3);
        Hold(EKey.E, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal((AgentActionFactory.AgentState.Charge, 1), (hud.Actor.AgentState, hud.Rounds));
        Hold(EKey.MouseLeft, isDown: false);
        Assert.Equal(0, hud.Rounds);
    }

    /// <summary>He takes a gun that he has emptied, or bandages himself in the middle of a reload, with the button held all the while.</summary>
    [Theory, InlineData(EKey.D1), InlineData(EKey.H)]
    public void The_sights_do_not_flash_up_before_what_lowers_them_has_begun(EKey key)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        // Empties the rifle until it reloads by itself. The row with H starts its bandage during
        // this reload, and the row with D1 leaves the rifle empty by taking the pistol.
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload", seconds: 8);
        Hold(EKey.MouseLeft, isDown: false);
        if (key == EKey.D1) Tap(EKey.D3, thenSeconds: 2);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        var raised = 0;
        // Counts from here on, when the pistol's sights may already be up. The one rise allowed is
        // the last, after the bandage or reload; a second would be the flash.
        EventCenter.register(Events.UpdateAimState, isAim => raised += isAim ? 1 : 0);
        Tap(key, thenSeconds: 12);
        Assert.Equal((true, 1), (hud.Actor.IsAim, raised));
    }

    /// <summary>
    /// Crawling keeps the sights down, and the reload stops the crawl for a while. That gap must
    /// not raise them although the button is held.
    /// </summary>
    [Fact]
    public void Whoever_crawls_with_the_aim_button_held_has_his_sights_only_after_the_reload()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.MouseLeft, thenSeconds: 1);
        Tap(EKey.Z, thenSeconds: 1.5);
        Hold(EKey.W);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Assert.False(hud.Actor.IsAim);
        var raised = 0;
        EventCenter.register(Events.UpdateAimState, isAim => raised += isAim ? 1 : 0);
        Tap(EKey.R, thenSeconds: 1);
        Assert.Equal((AgentActionFactory.AgentState.Reload, 0), (hud.Actor.AgentState, raised));
        Hold(EKey.W, isDown: false);
        TestBattle.RunUntil(() => hud.Actor.IsAim, "the sights", seconds: 4);
        // The wait above ends when the sights rise, so a full magazine here proves that the reload
        // was over before them.
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>The server still believes that he is down, or lies there.</summary>
    [Theory, InlineData(eActorState.Weak), InlineData(eActorState.Prone)]
    public void Whoever_has_just_stood_up_can_use_his_skill(eActorState before)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        // Sets the pose parameter back to the old pose at the very moment the skill is used, so
        // the check meets a pose that is out of date.
        EventCenter.register(Events.CLIENT_CONTROL_USE_ACTIVE, () => hud.Actor.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)before));
        Tap(EKey.Q, thenSeconds: 1);
        // Any state other than ready means that the skill was accepted and has begun.
        Assert.NotEqual(SkillExpressionUseStateType.CAN_USE_STATE, SkillField.StateOf(hud.Player).m_ClientCurUseStateType);
    }

    /// <summary>A jump ends it.</summary>
    [Fact]
    public void Whoever_only_stands_up_goes_on_healing_himself()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        foreach (var key in (EKey[])[EKey.C, EKey.H]) Tap(key, thenSeconds: 1);
        // From a crouch the first Space only stands him up, and the bandage goes on. The second,
        // pressed while he stands, is a jump and ends it.
        Tap(EKey.Space, thenSeconds: 0.6);
        Assert.Equal((AgentActionFactory.AgentState.UseItem, eActorState.Stand), (hud.Actor.AgentState, hud.Actor.PoseState));
        Tap(EKey.Space, thenSeconds: 0.3);
        Assert.NotEqual(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>After the first keys, the last one comes in the same frame, in the air or while he still crouches down.</summary>
    [Theory]
    [InlineData("Space", 0.3, EKey.C, eActorState.Squat), InlineData("Space", 0.3, EKey.Z, eActorState.Prone)]
    [InlineData("C", 0.05, EKey.C, eActorState.Stand), InlineData("C", 0.05, EKey.Z, eActorState.Prone), InlineData("C", 0.05, EKey.Space, eActorState.Stand)]
    [InlineData("C", 0, EKey.Space, eActorState.Stand), InlineData("Space", 0, EKey.C, eActorState.Squat), InlineData("C", 0, EKey.Z, eActorState.Prone)]
    public void A_pose_that_he_asks_for_too_early_is_taken_as_soon_as_he_can(string first, double thenSeconds, EKey key, eActorState expected)
    {
        // A wait of 0.3 seconds after Space puts the next key in the air, 0.05 after C puts it in
        // the middle of crouching, and 0 in the same frame. Space after C has to end in standing
        // on the ground, not in a jump.
        var hud = new HudRig(new Playground().Battle);
        Tap(Enum.Parse<EKey>(first), thenSeconds);
        Tap(key, thenSeconds: 1.2);
        Assert.Equal((expected, true), (hud.Actor.PoseState, hud.Actor.IsGrounded));
    }

    /// <summary>
    /// He cannot lie down with the bow that he is taking out, so the key for it ends in a crouch.
    /// The spent arrow shows that this pose lets him shoot.
    /// </summary>
    [Fact]
    public void Whoever_lies_down_as_he_takes_out_his_bow_crouches_and_can_shoot()
    {
        var ground = new Playground();
        ground.Arm(Skylark, Const.BowId);
        Tap(EKey.D2, thenSeconds: 0.25);
        Tap(EKey.Z, thenSeconds: 1.5);
        Assert.Equal(eActorState.Squat, ground.Actor.PoseState);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Assert.Equal(0, ground.Actor.m_WeaponsManger!.GetActiveWeapon()!.CurAmmo);
    }

    /// <summary>
    /// A press shortly before landing is remembered and becomes a new jump; one high in the air is
    /// forgotten. The early case runs first, and its 1.5 seconds of watching bring him back to the
    /// ground for the late one.
    /// </summary>
    [Fact]
    public void A_jump_just_before_the_landing_follows_it_and_an_earlier_one_does_not()
    {
        var hud = new HudRig(new Playground().Battle);
        foreach (var isLate in new[] { false, true })
        {
            Tap(EKey.Space, thenSeconds: 0.2);
            // Jumps again in the air. This must move the count past 1, since the early pass
            // expects not to see a 1 while it watches; a 1 then stands for a fresh jump from the
            // ground.
            Tap(EKey.Space, thenSeconds: 0.1);
            if (isLate) TestBattle.RunUntil(() => hud.Actor.VelocityY < 0 && hud.Actor.Transform.Position.Y < Playground.InWorld(new(0, 0.8f, 0)).Y, "the way down", seconds: 3);
            Tap(EKey.Space, thenSeconds: 0);
            var hasJumped = false;
            Watch(seconds: 1.5, () => hasJumped |= hud.Actor.curJumpCount == 1);
            Assert.Equal(isLate, hasJumped);
        }
    }

    [Fact]
    public void Whoever_falls_while_he_crouches_stands_for_the_server_too()
    {
        var ground = new Playground();
        ground.Press(Events.SquatAction);
        // Makes sure the server has taken note of the crouch, so that the false below is a real
        // change.
        Assert.True(ground.Battle.Player.CharDataOwner.IsOnSneak);
        ground.Place(Vector3.UnitY * 5);
        ground.Battle.Run(1);
        Assert.Equal((eActorState.Stand, false), (ground.Actor.PoseState, ground.Battle.Player.CharDataOwner.IsOnSneak));
    }

    /// <summary>He presses the key with his second click, or just after it, or while he still reaches for his gun.</summary>
    [Theory, InlineData(0), InlineData(0.05), InlineData(0.1, EKey.D3)]
    public void A_shot_that_is_due_when_he_begins_to_look_around_comes_first(double afterSeconds, EKey first = EKey.MouseLeft)
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Items.Goods.Raven);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        // In the row with D3 the gun is first put away, so the click comes while he still reaches
        // for it. That row has one shot to expect, the others two.
        if (first != EKey.MouseLeft) Tap(EKey.X, thenSeconds: 1);
        Tap(first, thenSeconds: 0.05);
        Tap(EKey.MouseLeft, afterSeconds);
        Hold(EKey.E);
        GameWorld.Run(seconds: 0.5);
        // The shot must not cost him the look around: the joystick has to be down as well once the
        // rounds are gone.
        Assert.Equal((rounds - (first == EKey.MouseLeft ? 2 : 1), true), (hud.Rounds, hud.Panel<CtrlUI_FreeSee>().FreeSeeJoystick.isDown));
    }

    /// <summary>
    /// While both keys are held the aim wins. Letting go of it must hand over to looking aside
    /// without a new press of E.
    /// </summary>
    [Fact]
    public void Whoever_holds_the_key_for_looking_around_while_he_aims_looks_around_after_it()
    {
        var hud = new HudRig().Armed();
        foreach (var key in (EKey[])[EKey.MouseRight, EKey.E]) Hold(key);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Actor.IsAim);
        Hold(EKey.MouseRight, isDown: false);
        Input.FeedLook(new(300, 0));
        GameWorld.Run(seconds: 0.1);
        Assert.Equal((false, true), (hud.Actor.IsAim, hud.Actor.playerController!.LooksAside));
    }

    /// <summary>He would raise his gun anew for each of them.</summary>
    [Fact]
    public void Whoever_crawls_with_the_key_for_running_down_has_a_shot_for_each_click()
    {
        const int Raven = 10201002;
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Raven);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.Z, thenSeconds: 1.5);
        // The run key has no use in a crawl, but it must not lower the gun between shots either.
        foreach (var key in (EKey[])[EKey.W, EKey.LeftShift]) Hold(key);
        GameWorld.Run(seconds: 1);
        var rounds = hud.Rounds;
        // Five clicks 0.3 to 0.35 seconds apart have to cost five rounds. The last wait gives the
        // final shot time to leave.
        foreach (var seconds in (double[])[0.35, 0.35, 0.3, 0.3, 1]) Tap(EKey.MouseLeft, seconds);
        Assert.Equal(rounds - 5, hud.Rounds);
    }

    /// <summary>
    /// Both waits put the key while the bow is still leaving his hand for the rifle. Unlike the
    /// case where the bow is being taken out, he must end up lying, not crouching.
    /// </summary>
    [Theory, InlineData(0.1), InlineData(0.25)]
    public void He_lies_down_as_soon_as_his_bow_is_put_away(double afterSeconds)
    {
        var ground = new Playground();
        ground.Arm(Const.BowId, Skylark);
        Tap(EKey.D2, afterSeconds);
        Tap(EKey.Z, thenSeconds: 1.5);
        Assert.Equal(eActorState.Prone, ground.Actor.PoseState);
    }
}
