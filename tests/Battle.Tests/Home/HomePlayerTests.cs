/*
 * Drives the home's player by keys, HUD events and direct placement, and checks his movement,
 * jumps, build offers, camera and figure. Each test but the one on the config row makes a HomeRig
 * first, feeds the input, runs game time so that it takes effect, and then measures. Expected
 * values are computed from the same jump config and sensitivity settings the player uses where
 * those apply, so tuning them does not break the tests.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Settings;

namespace Tavrin.Battle.Tests;

public sealed class HomePlayerTests
{
    const int RunSound = 5, WalkSound = 9, SecondJumpSound = 29;

    [Theory]
    [InlineData(EKey.W, 0, 5)]
    [InlineData(EKey.S, 0, -2)]
    [InlineData(EKey.D, 2, 0)]
    [InlineData(EKey.A, -2, 0)]
    public void He_runs_ahead_and_walks_to_the_side_and_back(EKey key, float east, float north)
    {
        var body = new HomeRig().Player.Transform;
        HudRig.Hold(key);
        // A tenth of a second passes before the start is noted, so getting up to speed does not
        // lower the measured average.
        GameWorld.Run(0.1);
        var start = body.Position;
        GameWorld.Run(0.4);

        // Displacement over time gives the mean velocity: 2 metres ahead in 0.4 seconds is 5 a
        // second, with an error of up to 0.25 allowed.
        Assert.InRange(Vector3.Distance((body.Position - start) / 0.4f, new(east, 0, north)), 0, 0.25);
        var steps = Ears.Starts(1.8).FindAll(static start => start.Sound is RunSound or WalkSound);
        // The mean gap is the span divided by the number of gaps, one fewer than the steps: four
        // steps from 0 to 0.9 seconds are 0.3 apart.
        Assert.Equal(key == EKey.W ? 0.3 : 0.38, (steps[^1].Time - steps[0].Time) / (steps.Count - 1), 0.02);
    }

    [Theory]
    [InlineData(0.05, 1)]
    [InlineData(0.2, 2)]
    public void A_second_press_jumps_again_unless_it_comes_too_soon_and_a_third_never(double pause, int jumps)
    {
        var player = new HomeRig().Player;
        EventCenter.fire(Events.JumpAction);
        GameWorld.Run(pause);
        EventCenter.fire(Events.JumpAction);
        Assert.Equal((jumps, jumps == 2), (player.curJumpCount, player.isSuperJump));
        Assert.Equal(jumps == 2, Ears.InUse.Contains(SecondJumpSound));
        GameWorld.Run(0.15);
        // The third press is sent only where the second counted; the height limit below would
        // expose an extra jump.
        if (jumps == 2) EventCenter.fire(Events.JumpAction);

        var top = 0f;
        // The highest point is updated at each check. Requiring it to be above zero keeps the wait
        // from ending while he still stands on the ground before take-off.
        TestBattle.RunUntil(() => (top = MathF.Max(top, player.Transform.Position.Y)) > 0 && player.IsGround, "the landing");
        // The second begins before the first has reached its height.
        var jump = JumpConfig.Read();
        // Height of a throw, v² / 2g, with the sign turned because gravity is negative: speed 6
        // and gravity -18 would give 36 / 18 / 2 = 1.
        var rise = jump.FirstSpeed * jump.FirstSpeed / -jump.FirstGravity / 2;
        // One jump must reach 0.85 to 1 times that rise, two jumps 1.4 to 2 times, plus 0.02 for
        // rounding in steps.
        Assert.InRange(top, rise * (jumps == 1 ? 0.85f : 1.4f), rise * jumps + 0.02f);
        Assert.Equal(0, player.curJumpCount);
    }

    [Theory, InlineData(20), InlineData(60), InlineData(120)]
    public void He_jumps_as_high_and_his_figure_turns_as_fast_at_any_frame_rate(int framesASecond)
    {
        var player = new HomeRig().Player;
        Time.FrameCap = framesASecond;
        // He settles before the floor is read, since the top is measured from it.
        GameWorld.Run(0.2);
        var (floor, top, jump) = (player.Transform.Position.Y, 0f, HomeJumpConfig.Read());
        EventCenter.fire(Events.JumpAction);
        Playground.Watch(1.2, () => top = MathF.Max(top, player.Transform.Position.Y - floor));
        Assert.Equal(jump.jumpOneStartSpeed * jump.jumpOneStartSpeed / -jump.jumpOneUpPower / 2, top, tolerance: 0.03f);

        Input.FeedKey(EKey.W, true);
        Input.FeedKey(EKey.D, true);
        GameWorld.Run(0.2);
        // The 0.2 seconds are 4, 12 or 24 frames, yet the turn must come to 42 degrees in each
        // case; a turn by a fixed share per frame would not.
        Assert.Equal(42, Maths.DeltaAngle(0, player.Transform.Find("avatarRoot")!.LocalEuler.Y), tolerance: 2f);
    }

    [Fact]
    public void A_short_row_leaves_the_jump_as_it_is()
    {
        // The override goes in before the lobby opens. The row has two parts and one is no number,
        // so the whole default is kept and the 9 is not taken over.
        ConfigOverrides.Add("BattleConfig.41.Para=9|high");
        TestBattle.OpenLobby();
        Assert.Equal(HomeJumpConfig.Default, HomeJumpConfig.Read());
    }

    [Fact]
    public void Who_falls_out_of_the_world_is_back_at_the_start()
    {
        var home = new HomeRig();
        home.Stand(new(5, -9, 5));
        GameWorld.Run(1);
        Assert.InRange(Vector3.Distance(home.Design.bornNode!.Position, home.Player.Transform.Position), 0, 0.1);
    }

    [Fact]
    public void A_builder_is_offered_the_slot_in_reach_and_in_sight()
    {
        var home = new HomeRig();
        home.Put(HomeRig.Bench, HomeRig.Furnace);
        (int, EHomeLandQuickType, int)? offer = null;
        EventCenter.register(Events.HOMELAND_UPDATE_QUICK_BUILD, (slot, kind, suite) => offer = (slot, kind, suite));
        // Outside build mode no offer is fired, even after he has moved.
        Assert.Null(OfferAt(-6, -2));

        home.Manager.ChangeHomeType(EHomeLandType.BuildMode);
        // The slot's reach ends between these two spots, a tenth of a metre apart. A suite of -1
        // means the slot is empty; a slot of -1 means nothing is offered.
        Assert.Equal((HomeRig.Garden, EHomeLandQuickType.build, -1), OfferAt(-6, -3.9f));
        Assert.Equal((-1, EHomeLandQuickType.build, -1), OfferAt(-6, -4));
        Assert.Equal((HomeRig.Bench, EHomeLandQuickType.fusion, HomeRig.Furnace), OfferAt(7, -1));
        // The wall of the hut is between him and the bedroom.
        Assert.Equal((-1, EHomeLandQuickType.build, -1), OfferAt(-4.6f, 8));

        (int, EHomeLandQuickType, int)? OfferAt(float x, float z)
        {
            // Returns the last offer heard, so a missing event would leave the previous one
            // standing. Neighbouring expectations therefore differ, which makes a stale offer
            // fail.
            home.Stand(new(x, 0, z));
            HomeRig.Nudge();
            return offer;
        }
    }

    [Fact]
    public void A_swipe_turns_further_and_the_tilt_stops_at_its_limit()
    {
        var player = new HomeRig().Player;
        var settings = GameSettings.Instance.SensitivitySetting;
        foreach (var pixels in new[] { 60, 70 }) EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(pixels, 0));
        // The second swipe counts 1.9 times: 60 + 133 = 193 pixels, then scaled by both
        // sensitivities.
        Assert.Equal((60 + 70 * 1.9f) * settings.GetSensitivity() * settings.DragSensitivityX, player.Transform.LocalEuler.Y, 0.01);

        foreach (var (pixels, pitch) in new[] { (-9000, 60), (9000, -60) })
        {
            EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(0, pixels));
            // The angle from straight up less 90 is the tilt: 0 when level, positive when looking
            // down.
            Assert.Equal(pitch, Maths.Angle(player.cameraNode.Forward, Vector3.UnitY) - 90, 0.01);
        }
    }

    [Fact]
    public void Looking_around_leaves_the_body_as_it_is_and_swings_back()
    {
        var player = new HomeRig().Player;
        var view = player.fpCamera!.Transform;
        var ahead = view.Euler;
        // It has a speed of its own.
        GameSettings.Instance.SensitivitySetting.Normal_Sens.Current = 0.1f;
        HudRig.Hold(EKey.E);
        Input.FeedLook(new(500, 2000));
        GameWorld.Run(0.5);
        // Only the heading moves, by 40 degrees; the 2000 fed vertically must leave the tilt
        // unchanged.
        Assert.Equal(0, Vector3.Distance(ahead + 40 * Vector3.UnitY, view.Euler), 0.01);
        Assert.Equal(0, player.Transform.LocalEuler.Y);

        HudRig.Hold(EKey.E, isDown: false);
        GameWorld.Run(1.6);
        Assert.Equal(0, Vector3.Distance(ahead, view.Euler), 0.01);
    }

    [Fact]
    public void He_waves_until_he_walks()
    {
        const int Wave = 80101001;
        var body = new HomeRig().Player.SceneObject.Find("avatarRoot")!.Get<Animator>()!;
        // The tap has to come first, because the wave's button is looked up in the view of
        // motions.
        HudRig.Tap(EKey.J);
        HudRig.FindView($"BattleMotionShowView/box/{Wave}")!.Get<Button>()!.Click();
        TestBattle.RunUntil(() => body.IsInState("Hello"), "the wave", seconds: 2);
        GameWorld.Run(0.5);

        var hand = body.Transform.FindBelow("Bip001 R Hand")!;
        var (height, leap) = (hand.Position.Y, 0f);
        HudRig.Hold(EKey.W);
        // The right side is evaluated before either variable is assigned, so the difference is
        // taken against the height at the previous check. The largest such step is kept.
        Playground.Watch(0.4, () => (height, leap) = (hand.Position.Y, MathF.Max(leap, MathF.Abs(hand.Position.Y - height))));
        Assert.False(body.IsInState("Hello"));
        // The lower bound proves that the hand moved at all, the upper one that it blended into
        // the walk without a jump.
        Assert.InRange(leap, 0.01f, 0.4f);
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(1.1, 0.43)]
    public void The_camera_stays_before_a_wall_and_the_figure_fades_near_it(float wallMetres, float alpha)
    {
        var player = new HomeRig().Player;
        var wall = new SceneObject("wall").Add<BoxCollider>();
        wall.Size = new(10, 10, 1);
        // The box is 1 deep, so its centre lies half a metre beyond the wanted distance and its
        // near face exactly at wallMetres behind him.
        wall.Transform.Position = player.Transform.Position - Vector3.UnitZ * (wallMetres + 0.5f);
        GameWorld.Run(1);

        // The camera keeps 0.2 from the wall: 1.8 behind him for a wall at 2, and 0.9 for one at
        // 1.1.
        Assert.Equal(wallMetres - 0.2f, player.Transform.Position.Z - player.cameraNode.Position.Z, 0.01);
        Assert.Equal(alpha, player.avatar!.curAlpha, 0.03);

        // Brings the near face to 0.4 behind him from either start: a wall at 2 moves by 1.6. That
        // close, the whole figure is hidden, and it returns once the wall is gone.
        wall.Transform.Position += Vector3.UnitZ * (wallMetres - 0.4f);
        GameWorld.Run(1);
        Assert.DoesNotContain(player.SceneObject.GetAllInChildren<Renderer>(), static part => part.Enabled);
        wall.SceneObject.DestroyNow();
        GameWorld.Run(1);
        Assert.Contains(player.SceneObject.GetAllInChildren<Renderer>(), static part => part.Enabled);
    }

    [Fact]
    public void The_lamp_in_the_hut_does_not_come_between_him_and_the_camera()
    {
        var home = new HomeRig();
        var (player, house) = (home.Player, home.Design.baseSuiteData!.suiteMode!.Transform);
        player.Transform.Position = house.TransformPoint(new(-2.17f, 0.25f, 4.12f));
        player.Turnaround(225);
        var settings = GameSettings.Instance.SensitivitySetting;
        // Dividing by both sensitivities cancels the scaling applied to a swipe, so the view tilts
        // by 8.7 degrees whatever the settings are.
        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(0, -8.7f / settings.GetSensitivity() / settings.DragSensitivityY));
        GameWorld.Run(1);

        var head = player.Transform.Position + Vector3.UnitY * player.CurrentHeight;
        // A camera pulled in closer than 1.5 to the head would mean something had blocked it. The
        // upper limit is the distance to a fixed point of the house, converted to world space like
        // the head.
        Assert.InRange(Vector3.Distance(head, player.cameraNode.Position), 1.5f, Vector3.Distance(head, house.TransformPoint(new(0, 3.05f, 7))));
    }
}
