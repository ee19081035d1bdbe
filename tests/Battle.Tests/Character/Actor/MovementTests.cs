using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.Actor;

public sealed class MovementTests
{
    [Fact]
    public void Speeds_are_those_of_the_table_for_each_pose_and_direction()
    {
        var ground = new Playground();
        (EventName? Button, float Run, float Ahead, float Aside, float Back)[] poses =
        [
            (null, 6, 4, 3.6f, 3),
            (Events.SquatAction, 3.6f, 2.4f, 2.2f, 2),
            (Events.ProneAction, 1.2f, 0.9f, 0.8f, 0.7f),
        ];
        foreach (var pose in poses)
        {
            if (pose.Button != null) ground.Press(pose.Button);
            AssertNear(Vector3.UnitZ * pose.Run, WayInASecond(ground, 0, 1, run: true));
            AssertNear(Vector3.UnitZ * pose.Ahead, WayInASecond(ground, 0, 1));
            AssertNear(Vector3.Normalize(new Vector3(1, 0, 1)) * pose.Ahead, WayInASecond(ground, 1, 1));
            AssertNear(-Vector3.UnitX * pose.Aside, WayInASecond(ground, -1, 0));
            AssertNear(-Vector3.UnitZ * pose.Back, WayInASecond(ground, 0, -1));
        }
    }

    [Fact]
    public void Nobody_leaves_the_sea()
    {
        var battle = TestBattle.Survival().Begin();
        battle.Run(seconds: 1.5);
        var raft = new SceneObject("raft").Add<BoxCollider>();
        raft.Size = new(40, 1, 40);
        raft.Transform.Position = new(1695, 79.5f, 800);
        battle.Place(battle.Player, new(1695, 80, 800), yaw: 90);
        HudRig.Hold(EKey.W);
        battle.Run(seconds: 3);
        Assert.Equal(1700, battle.Player.Transform.Position.X, 0.1);
    }

    [Theory, InlineData(Shooter.Bat, 6), InlineData(Shooter.Rifle, 5.64f)]
    public void The_weapon_in_hand_and_whatever_else_slows_him_take_their_shares(int weaponId, float pace)
    {
        var ground = new Playground();
        ground.Arm(weaponId);
        AssertNear(Vector3.UnitZ * pace, WayInASecond(ground, 0, 1, run: true));
        ground.Battle.Player.CharDataOwner.SpeedReduceFactor = 0.4f;
        AssertNear(Vector3.UnitZ * (pace - 6 * 0.4f), WayInASecond(ground, 0, 1, run: true));
    }

    [Theory, InlineData(20), InlineData(60), InlineData(144)]
    public void A_jump_and_a_double_jump_reach_the_same_heights_at_any_frame_rate(int framesASecond)
    {
        var ground = new Playground(framesASecond: framesASecond);
        var floor = ground.Feet.Y;
        var jump = JumpConfig.Read();
        var (first, second) = (Rise(jump.FirstSpeed, jump.FirstGravity), Rise(jump.SecondSpeed, jump.SecondGravity));
        var highest = 0f;
        void Measure() => highest = MathF.Max(highest, ground.Feet.Y - floor);
        static float Rise(float speed, float gravity) => speed * speed / -gravity / 2;

        EventCenter.fire(Events.JumpAction);
        EventCenter.fire(Events.JumpAction);
        Watch(1.2, Measure);
        Assert.Equal(first, highest, tolerance: 0.02f);

        ground.Press(Events.JumpAction, thenSeconds: jump.FirstSpeed / -jump.FirstGravity);
        ground.Press(Events.JumpAction, thenSeconds: 0.2);
        EventCenter.fire(Events.JumpAction);
        Watch(1.5, Measure);
        Assert.Equal(first + second, highest, tolerance: 0.03f);
        Assert.True(ground.Actor.IsGrounded);
        Assert.Equal(0, ground.Feet.Y, tolerance: 0.02);
    }

    [Theory, InlineData(60), InlineData(144)]
    public void Body_and_camera_advance_evenly_although_input_comes_fifty_times_a_second(int framesASecond)
    {
        var ground = new Playground(framesASecond: framesASecond);
        ground.Steer(1, 1, run: true);
        ground.Battle.Run(0.1);
        var (feet, eye) = (ground.Feet, ground.Eye);
        Watch(0.5, () =>
        {
            Assert.Equal(6 * Time.Delta, Vector3.Distance(feet, ground.Feet), tolerance: 0.001);
            Assert.Equal(6 * Time.Delta, Vector3.Distance(eye, ground.Eye), tolerance: 0.001);
            (feet, eye) = (ground.Feet, ground.Eye);
        });
    }

    [Theory]
    [InlineData("steps", 60), InlineData("steps", 144), InlineData("steps", 20)]
    [InlineData("ramp", 60), InlineData("ramp", 144), InlineData("ramp", 20)]
    [InlineData("steep", 60)]
    public void A_runner_goes_up_and_down_without_stopping_or_leaving_the_ground(string way, int framesASecond)
    {
        const float Height = 2;
        var ground = new Playground(framesASecond: framesASecond);
        var length = way == "steep" ? 2 : 3.5f;
        Box(new Vector3(0, Height / 2, 3 + length + 2), new Vector3(4, Height, 4));
        if (way == "steps")
        {
            for (var step = 0; step < 8; step++) Box(new Vector3(0, (step + 0.5f) * Height / 8, 3 + step * length / 8 + 2), new Vector3(4, Height / 8, 4));
        }
        else
        {
            var pitch = new Vector3(-MathF.Atan2(Height, length) * Maths.ToDegrees, 0, 0);
            var below = Vector3.Transform(-Vector3.UnitY / 2, Maths.Euler(pitch));
            Box(new Vector3(0, Height / 2, 3 + length / 2) + below, new Vector3(4, 1, new Vector2(Height, length).Length()), pitch);
        }

        RunUntil(ground, yaw: 0, () => ground.Feet.Z > 4 + length);
        Assert.Equal(Height, ground.Feet.Y, tolerance: 0.03);
        RunUntil(ground, yaw: 180, () => ground.Feet.Z < 1);
        AssertNear(ground.Feet with { X = 0, Y = 0 }, ground.Feet);
    }

    [Theory, InlineData(20), InlineData(60), InlineData(144)]
    public void Whoever_walks_off_a_ledge_falls_on_without_hanging_in_the_air(int framesASecond)
    {
        var ground = new Playground(framesASecond: framesASecond);
        Box(new Vector3(0, 2, 0), new Vector3(4, 4, 2));
        ground.Place(Vector3.UnitY * 4);
        ground.Steer(0, 1);
        TestBattle.RunUntil(() => ground.Feet.Y < 3.6f, "the edge", seconds: 1);
        while (ground.Feet.Y > 1)
        {
            var before = ground.Feet.Y;
            GameWorld.RunFrames(1);
            Assert.InRange((before - ground.Feet.Y) / Time.Delta, 3.9, 13);
        }
    }

    [Fact]
    public void A_jump_ends_on_what_it_lands_on()
    {
        var ground = new Playground();
        Box(new Vector3(0, 0.55f, 4), new Vector3(4, 1.1f, 5));
        ground.Steer(0, 1);
        ground.Press(Events.JumpAction, thenSeconds: 0.2);
        TestBattle.RunUntil(() => ground.Actor.IsGrounded, "the landing", seconds: 1);
        Assert.False(ground.Actor.IsJumping);
        Assert.Equal(1.1, ground.Feet.Y, tolerance: 0.02);
    }

    [Fact]
    public void A_door_frame_lets_a_body_slide_in_and_a_corner_holds_it_still()
    {
        var ground = new Playground();
        Box(new Vector3(-3, 2, 3), new Vector3(4, 4, 0.4f));
        Box(new Vector3(3, 2, 3), new Vector3(4, 4, 0.4f));
        Box(new Vector3(0, 2, 8), new Vector3(10, 4, 0.4f));
        Box(new Vector3(3, 2, 6), new Vector3(0.4f, 4, 6));
        ground.Place(new Vector3(0.8f, 0, 0));

        ground.Steer(0, 1);
        ground.Battle.Run(1.5);
        Assert.True(ground.Feet.Z > 4, $"Caught at {ground.Feet}.");

        ground.Steer(1, 1, run: true);
        ground.Battle.Run(2);
        var corner = ground.Feet;
        AssertNear(new Vector3(2.3f, 0, 7.3f), corner);
        Watch(0.5, () => AssertNear(corner, ground.Feet, metres: 0.001f));
    }

    /// <summary>His crosshair is 0.7 m to his right.</summary>
    [Theory]
    [InlineData(true, -1.1f, 0, true)]
    [InlineData(true, -1.65f, 0, true)]
    [InlineData(true, -1.1f, -15, true)]
    [InlineData(true, -1.25f, -20, true)]
    [InlineData(true, -1.9f, 0, false)]
    [InlineData(false, -1.1f, 0, false)]
    public void Who_walks_goes_into_a_door_under_his_crosshair_and_stays_behind_the_end_of_a_wall(bool isDoor, float x, float yaw, bool passes)
    {
        var ground = new Playground();
        Box(new Vector3(-5, 2, 3), new Vector3(8, 4, 0.4f));
        if (isDoor) Box(new Vector3(5, 2, 3), new Vector3(8, 4, 0.4f));
        ground.Place(new Vector3(x, 0, 2));
        ground.Actor.Transform.Euler = new Vector3(0, yaw, 0);
        ground.Steer(0, 1);
        ground.Battle.Run(1.5);
        Assert.Equal(passes, ground.Feet.Z > 3.5f);
    }

    [Fact]
    public void Pose_buttons_toggle_and_a_jump_or_a_fall_stands_the_character_up()
    {
        var ground = new Playground();
        var poses = Record(Events.MSG_ACTION_CHANGE_POSE);

        ground.Press(Events.SquatAction, thenSeconds: 0.1);
        ground.Actor.ChangePoseState(eActorState.Prone);
        ground.Battle.Run(0.4);
        Assert.Equal((1.6f, 1.1f), (ground.Actor.Controller!.Height, ground.Actor.m_AttachNode!.LocalPosition.Y));
        ground.Press(Events.SquatAction);
        ground.Press(Events.ProneAction);
        Assert.Equal(eActorState.Prone, ground.Actor.Server_PoseState);
        ground.Press(Events.JumpAction, thenSeconds: 0.3);
        Assert.False(ground.Actor.IsJumping);
        ground.Press(Events.JumpAction, thenSeconds: 0.2);
        ground.Actor.ChangePoseState(eActorState.Squat);
        ground.Battle.Run(1);
        ground.Press(Events.SquatAction);
        ground.Floor.Transform.Position -= Vector3.UnitY * 3;
        ground.Battle.Run(1);

        Assert.Equal([eActorState.Squat, eActorState.Stand, eActorState.Prone, eActorState.Stand, eActorState.Squat, eActorState.Stand], poses);
        Assert.Equal(-3, ground.Feet.Y, tolerance: 0.02);
    }

    [Theory, InlineData(1, 1 / 12.0), InlineData(3, 1 - 11 * 10 * 9 / 1728.0), InlineData(0.5, 1 / 24.0), InlineData(12, 1)]
    public void A_pose_change_takes_the_course_that_it_has_at_sixty_frames_a_second(float sixtieths, double done) =>
        Assert.Equal(done, PoseChange.Progress(sixtieths / 60), tolerance: 1e-4);

    [Theory]
    [InlineData(0.3f, eActorState.Squat, 2.4f, 3.6f)]
    [InlineData(0.8f, eActorState.Stand, 2.5f, 2.5f)]
    [InlineData(2.5f, eActorState.Swimming, 3, 3)]
    public void Water_lifts_a_lying_character_by_its_depth_and_sets_its_speeds(float depth, eActorState pose, float speed, float run)
    {
        var ground = new Playground();
        ground.Press(Events.ProneAction);
        Flood(depth);
        ground.Battle.Run(1);

        Assert.Equal(pose, ground.Actor.PoseState);
        Assert.Equal(MathF.Max(0, depth - 1.2f), ground.Feet.Y, tolerance: 0.02);
        AssertNear(Vector3.UnitZ * speed, WayInASecond(ground, 0, 1));
        AssertNear(Vector3.UnitZ * run, WayInASecond(ground, 0, 1, run: true));
    }

    [Theory, InlineData(0.15f, false), InlineData(0.5f, true)]
    public void A_swimmer_passes_beneath_a_jetty_that_leaves_room_for_his_head(float metresAbove, bool passes)
    {
        var ground = new Playground();
        Flood(3);
        Box(new Vector3(0, 3 + metresAbove + 0.5f, 6), new Vector3(10, 1, 4));
        ground.Battle.Run(1.5);
        ground.Steer(0, 1);
        ground.Battle.Run(3);
        Assert.Equal(passes, ground.Feet.Z > 5);
    }

    [Fact]
    public void A_plunge_ends_a_bandage()
    {
        var ground = new Playground();
        var hud = new HudRig(ground.Battle);
        ground.Battle.Give(ground.Battle.Player, HudRig.Bandage);
        ground.Battle.Player.CharDataOwner.SetCurrentHealth(10);
        HudRig.Tap(EKey.H, thenSeconds: 1);
        Assert.True(hud.Shows("TimeBox"));
        Flood(3);
        ground.Battle.Run(0.3);
        Assert.Equal((eActorState.Swimming, false), (ground.Actor.PoseState, hud.Shows("TimeBox")));
    }

    [Fact]
    public void A_plunge_splashes_and_the_gun_is_away_until_the_swimmer_is_out()
    {
        var ground = new Playground();
        var weapons = ground.Actor.m_WeaponsManger!;
        var gun = ground.Arm(Rifle);
        ground.Actor.Transform.Position = InWorld(Vector3.UnitY * 5);
        var water = Flood(3);
        TestBattle.RunUntil(() => ground.Actor.PoseState == eActorState.Swimming, "the water", seconds: 2);
        ground.Battle.Run(0.5);
        Assert.Contains(ground.Actor.Transform.Children, child => child.Name.Contains("fx_water_drop"));

        ground.Battle.Run(1);
        Assert.Null(weapons.GetActiveWeapon());
        water.Destroy();
        ground.Battle.Run(2);
        Assert.Equal((eActorState.Stand, gun), (ground.Actor.PoseState, weapons.GetActiveWeapon()));
    }

    [Fact]
    public void Whoever_jumps_with_a_charged_sword_swims_at_once_when_water_catches_him()
    {
        var ground = new Playground();
        ground.Arm(Const.EnergySwordId);
        Input.FeedKey(EKey.MouseLeft, true);
        ground.Battle.Run(1);
        Assert.Equal(AgentActionFactory.AgentState.Charge, ground.Actor.AgentState);
        ground.Press(Events.JumpAction, thenSeconds: 0.1);
        Assert.True(ground.Actor.IsJumping);

        Flood(3);
        ground.Battle.Run(0.1);
        Assert.Equal((eActorState.Swimming, false), (ground.Actor.PoseState, ground.Actor.IsJumping));
        ground.Battle.Run(1);
        Assert.Equal((AgentActionFactory.AgentState.Idle, 0), (ground.Actor.AgentState, ground.Battle.Player.CharDataOwner.SpeedReduceFactor));
    }

    [Fact]
    public void Pushes_move_the_body_and_give_it_back()
    {
        var ground = new Playground();
        ground.Actor.AddForceMotion(new ForceMotion(-Vector3.UnitZ, 0.6f));
        ground.Battle.Run(1);
        AssertNear(-Vector3.UnitZ, ground.Feet);

        ground.Place(Vector3.Zero);
        var blast = ground.Actor.Add<MotionBlast>();
        var isOver = false;
        blast.ActorController = ground.Actor.Controller;
        blast.onFinishHandler = () => isOver = true;
        ground.Actor.AgentState = AgentActionFactory.AgentState.Repelled;
        blast.AddForce(new Vector3(3, 4, 0));
        blast.Initilize();
        ground.Steer(0, 1);
        ground.Battle.Run(1);
        // 0.4 s in the air, slowing from 3 to 1 m/s, and a slide of 2 cm.
        AssertNear(new Vector3(0.82f, 0, 0), ground.Feet);
        Assert.True(isOver);
    }

    static Vector3 WayInASecond(Playground ground, float right, float ahead, bool run = false)
    {
        ground.Steer(right, ahead, run);
        ground.Battle.Run(0.1);
        var (from, start) = (ground.Feet, Time.Now);
        ground.Battle.Run(1);
        ground.Stop();
        return (ground.Feet - from) / (float)(Time.Now - start);
    }

    static void RunUntil(Playground ground, float yaw, Func<bool> isThere)
    {
        ground.Actor.Transform.Euler = new Vector3(0, yaw, 0);
        ground.Steer(0, 1, run: true);
        ground.Battle.Run(0.1);
        while (!isThere())
        {
            var before = ground.Feet;
            GameWorld.RunFrames(1);
            Assert.True(Vector3.Dot(ground.Feet - before, ground.Actor.Transform.Forward) > 2 * Time.Delta, $"Caught at {ground.Feet}.");
            Assert.False(ground.Actor.IsFalling, $"Falls at {ground.Feet}.");
        }
        ground.Stop();
    }
}
