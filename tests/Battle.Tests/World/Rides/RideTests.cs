/*
 * Tests what carries a player along: the roller coaster, the cableway and the Ferris wheel. Rides
 * start as they do in play, by placing the player on a track or pressing a key, or by sending the
 * boarding command for another player. Time then runs, and the tests compare positions, the
 * rider's state, the ride sound and the boards or tracks left among the network objects. Many
 * repeat a ride in a loop, because state left over from the first would show only in the second.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Skills;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public class RideTests
{
    const string Rides = "Assets/GameAssets/Env/BattleScene/";
    /// <summary>
    /// Turns degrees of view into the counts that Input.FeedLook takes: 45 degrees are 562.5
    /// counts.
    /// </summary>
    const float CountsPerDegree = 12.5f;
    /// <summary>
    /// Both the coaster and the cable play it, and it has to stop when the ride does.
    /// </summary>
    const int RideSound = 87;

    /// <summary>
    /// The pitch runs from 0 to 360, so 340 means 20 degrees uphill and 335 means 25. Up to 20
    /// degrees either way the speed is 13; beyond that it is 20 downhill and 6 uphill.
    /// </summary>
    [Theory, InlineData(15, 13), InlineData(20, 13), InlineData(25, 20), InlineData(340, 13), InlineData(335, 6)]
    public void The_board_is_fast_downhill_and_slow_uphill(float pitch, float speed) => Assert.Equal(speed, RideRules.BoardSpeed(pitch));

    /// <summary>
    /// Walks along each path in small steps and asks at each whether a box the size of a rider
    /// meets anything solid.
    /// </summary>
    [Fact]
    public void A_rider_touches_nothing_on_any_path_of_the_island()
    {
        const float Radius = 0.5f, Clearance = 0.2f;
        Scenes.Load("BirdIslandColliders");
        GameWorld.RunFrames(2);
        // Leaves out the layers of the rides themselves, since a rider is always close to his own
        // cable or rail.
        var others = ~LayerHelper.GetLayerMask(ELayer.Cableway, ELayer.RollerCoaster);
        var coaster = Assets.Load<SceneObject>(BATTLE_RES_NAME.RES_ROLLERCOASTER_SPLINE)!;
        // Each cable's path is a prefab with the same name as the cable's mesh. The number beside
        // it is the height of the feet relative to the path: a rider hangs 3.2 metres below a
        // cable but stands 0.15 above the coaster's line.
        var cables = Scenes.Active.Roots.SelectMany(root => root.SceneObject.GetAllInChildren<MeshCollider>()).Where(cable => cable.SceneObject.Layer == ELayer.Cableway)
            .Select(cable => (Assets.Load<SceneObject>($"{Rides}CablewaySpline/{cable.Mesh!.Name}.prefab")!, -3.2f)).ToArray();
        // Without cables the loop would pass having tested the coaster alone.
        Assert.NotEmpty(cables);

        foreach (var (template, feet) in cables.Append((coaster, 0.15f)))
        {
            var path = template.Instantiate().Get<Spline>()!;
            // Steps of 0.5 are shorter than the box is wide, so nothing slips through between two
            // of them.
            for (var metres = 0f; metres < path.Curve.Length; metres += Radius)
            {
                // The middle is 0.9 above the feet and the box reaches 0.9 up and down, so it
                // covers a rider from his feet to 1.8 metres.
                var middle = path.PointAt(metres / path.Curve.Length) + Vector3.UnitY * (feet + 0.9f);
                var touches = Physics.OverlapBox(middle, new Vector3(Radius + Clearance, 0.9f, Radius + Clearance), Quaternion.Identity, others, triggers: false);
                Assert.False(touches, $"{template.Name} touches something at {middle}");
            }
        }
    }

    /// <summary>
    /// The last value is the number of boards left among the network objects: one after he is
    /// downed, none after he dies.
    /// </summary>
    [Theory, InlineData(EStateType.FallDown, ESubStateType.Weak, 1), InlineData(EStateType.Died, ESubStateType.SurvivalDead, 0)]
    public void The_coaster_lets_go_of_the_downed_and_the_dead(EStateType state, ESubStateType subState, int boardsLeft)
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        battle.Begin().Run(seconds: 0.5);
        var me = battle.Player;
        var start = LayTrack();
        battle.Place(me, start, yaw: 90);
        battle.Run(seconds: 1);
        // Level speed is 13, so one second brings him 13 metres at most, and a little less with
        // the start.
        Assert.InRange(me.Transform.Position.X - start.X, 10, 13);
        // He can look around during the ride. The heading is read anew each time, so the second
        // turn adds to the first.
        for (var look = 0; look < 2; look++)
        {
            var heading = me.Transform.Euler.Y;
            Input.FeedLook(new(45 * CountsPerDegree, 0));
            battle.Run(seconds: 0.1);
            Assert.Equal(45, Maths.DeltaAngle(heading, me.Transform.Euler.Y), tolerance: 10);
        }

        Assert.Contains(RideSound, Ears.InUse);
        me.StateComp.ChangeCharState(state, subState);
        battle.Run(seconds: 0.5);
        Assert.DoesNotContain(RideSound, Ears.InUse);
        // Taken half a second after the change of state, when he should already have stopped.
        var stop = me.Transform.Position;
        battle.Run(seconds: 1);

        Assert.Equal(stop.X, me.Transform.Position.X, 0.1);
        // First beside the track and then on it again: in this state not even stepping onto it may
        // take him along.
        foreach (var place in (Vector3[])[start + Vector3.UnitZ * 20, start])
        {
            battle.Place(me, place, yaw: 90);
            battle.Run(seconds: 1);
            Assert.Equal(place.X, me.Transform.Position.X, 0.1);
        }
        Assert.Equal(boardsLeft, NetworkServer.Objects.Count(spawned => spawned.Get<Skateboard>() != null));
    }

    [Fact]
    public void Whoever_loses_his_line_on_the_coaster_stands_on_no_board_when_he_comes_back()
    {
        var battle = TestBattle.Survival();
        var rider = battle.AddPlayer("rider");
        battle.Begin();
        // Sent as a command, so he gets a board without there being a track.
        TestBattle.Command(rider.Get<SceneInteraction>()!, "CmdBoardingRoller", true);
        Assert.Single(NetworkServer.Objects, static spawned => spawned.Get<Skateboard>() != null);
        var guest = battle.GuestOf(rider);
        guest.Disconnect();
        // Joins with the old session, so that he comes back as the same rider and not as a new
        // player.
        new Guest(guest.Session).Join("rider");
        battle.Run(seconds: 0.2);
        Assert.DoesNotContain(NetworkServer.Objects, static spawned => spawned.Get<Skateboard>() != null);
    }

    [Fact]
    public void The_coaster_takes_one_along_either_way_each_time_that_he_steps_on_it()
    {
        var battle = TestBattle.Training();
        var (me, start) = (battle.Player, LayTrack());
        var hud = new HudRig(battle);
        // The ride hides these two in different ways, the stick by its alpha and the medicine by
        // its scale.
        var (stick, medicine) = (hud["DragArea/MoveArea"].Get<CanvasGroup>()!, hud["RecConsume/ConsumeBox"].Transform);
        // His facing decides the way: 90 looks along positive x and 270 against it. The third ride
        // repeats the first after a change of direction.
        foreach (var (yaw, way) in ((int, int)[])[(90, 1), (270, -1), (90, 1)])
        {
            battle.Place(me, start, yaw);
            battle.Run(seconds: 1);
            Assert.Equal((true, way, 0f, 0f), (me.Actor.IsOnRoller, MathF.Sign(me.Transform.Position.X - start.X), stick.Alpha, medicine.LocalScale.X));
            Assert.InRange(MathF.Abs(me.Transform.Position.X - start.X), 10, 13);

            var aside = start + Vector3.UnitZ * 20;
            // Being moved 20 metres aside has to end the ride and bring the controls back.
            battle.Place(me, aside);
            battle.Run(seconds: 1);
            Assert.False(me.Actor.IsOnRoller);
            Assert.Equal(aside.X, me.Transform.Position.X, tolerance: 0.1f);
            Assert.DoesNotContain(RideSound, Ears.InUse);
            Assert.Equal((1, 1), (stick.Alpha, medicine.LocalScale.X));
            // The others see no board under him any more.
            Assert.DoesNotContain(NetworkServer.Objects, static spawned => spawned.Get<Skateboard>() is { _isBoarding: true });
        }

        // It catches nobody who comes down through it on an egg.
        var mount = me.Get<MountInteraction>()!;
        // The egg that FlyEggTests rides too.
        mount.Mount(40404001);
        battle.Run(seconds: 0.5);
        // Moves the egg and not the player, by the offset that brings him 3 metres above the
        // track, so that he comes down through it as he gets off.
        mount.curMount!.Transform.Position += start + Vector3.UnitY * 3 - me.Transform.Position;
        EventCenter.fire(Events.CMD_GETOFF_MOUNT);
        // Checked throughout the second, since being on both at once might last only a moment.
        Playground.Watch(1, () => Assert.False(me.Actor is { IsOnMount: true, IsOnRoller: true }));
    }

    [Fact]
    public void A_jump_takes_one_off_the_coaster_as_a_line_says_and_one_can_step_on_it_again()
    {
        var battle = TestBattle.Training();
        var (me, start) = (battle.Player, LayTrack());
        var view = me.Actor.playerController!.m_CamControl!.Transform;
        // The first ride jumps at about the height of the start, the second only once he is 8
        // metres higher.
        for (var ride = 0; ride < 2; ride++)
        {
            // Goes aside first, so that the track sees him step on anew.
            battle.Place(me, start + Vector3.UnitZ * 20);
            battle.Place(me, start, yaw: 90);
            battle.Run(seconds: 0.5);
            Assert.True(me.Actor.IsOnRoller);
            Assert.Equal("Press Space to jump off", HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
            // Then also from where the track rises.
            TestBattle.RunUntil(() => me.Transform.Position.Y >= start.Y + ride * 8, "the climb", seconds: 30);
            // Kept to show that the jump does not tilt his view up or down.
            var ahead = view.Forward.Y;
            HudRig.Tap(EKey.Space, thenSeconds: 1.5);
            Assert.Equal(ahead, view.Forward.Y, tolerance: 0.05f);
            // Some press it twice.
            HudRig.Tap(EKey.Space, thenSeconds: 1.5);
            // Two seconds later he must be at exactly this place, neither sliding on nor caught
            // again.
            var place = me.Transform.Position;
            battle.Run(seconds: 2);
            Assert.Equal((false, place), (me.Actor.IsOnRoller, me.Transform.Position));
        }
    }

    /// <summary>
    /// The cable is about 276 metres long. After 12 seconds he has gone 150 to 190 of them, which
    /// leaves the downed enough of the next 10 seconds to reach the end, while the dead must not
    /// get there.
    /// </summary>
    [Theory, InlineData(EStateType.FallDown, ESubStateType.Weak), InlineData(EStateType.Died, ESubStateType.SurvivalDead)]
    public void A_cable_carries_the_downed_to_its_end_and_lets_go_of_the_dead(EStateType state, ESubStateType subState)
    {
        var (from, to) = (new Vector3(1345, 5, 1160), new Vector3(1185, 8, 935));
        var battle = TestBattle.Survival(teamSize: 2, onIsland: true);
        battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        battle.Begin().Run(seconds: 0.5);
        var me = battle.Player;
        // Just past the start of the cable, about a metre along it. Yaw 215 looks towards the
        // other end.
        battle.Place(me, Vector3.Lerp(from, to, 0.004f) + Vector3.UnitY * 0.3f, yaw: 215);
        battle.Run(seconds: 0.5);
        HudRig.Tap(EKey.F, thenSeconds: 12);
        Assert.InRange(Vector3.Distance(from, me.Transform.Position), 150, 190);
        Assert.Contains(RideSound, Ears.InUse);

        me.StateComp.ChangeCharState(state, subState);
        battle.Run(seconds: 10);

        var isDead = state == EStateType.Died;
        Assert.Equal(!isDead, Vector3.Distance(to, me.Transform.Position) < 2);
        Assert.DoesNotContain(RideSound, Ears.InUse);
        // The downed leaves one track object with nobody on it, the dead leaves none.
        Assert.Equal(isDead ? [] : [false], NetworkServer.Objects.Select(spawned => spawned.Get<Track>()).OfType<Track>().Select(track => track._isBoarding));
    }

    [Fact]
    public void One_rides_to_the_end_of_a_cable_and_back_again_or_jumps_off_and_a_portal_takes_one_from_it()
    {
        var (from, to) = (new Vector3(1345, 5, 1160), new Vector3(1185, 8, 935));
        var battle = TestBattle.Survival(onIsland: true);
        battle.AddPlayer("enemy");
        battle.Begin().Run(seconds: 0.5);
        var me = battle.Player;
        battle.Place(me, Vector3.Lerp(from, to, 0.004f) + Vector3.UnitY * 0.3f, yaw: 215);
        battle.Run(seconds: 0.5);
        // The second pass starts where the first ended and so covers the way back.
        foreach (var end in (Vector3[])[to, from])
        {
            // Some press it twice.
            HudRig.Tap(EKey.F, thenSeconds: 0.3);
            // A second press soon after boarding must not let him off.
            HudRig.Tap(EKey.F, thenSeconds: 1);
            Assert.True(me.Actor.IsOnCableway);
            // The key for crouching must do nothing while he hangs on the cable.
            HudRig.Tap(EKey.C);
            Assert.Equal(eActorState.Stand, me.Actor.PoseState);
            TestBattle.RunUntil(() => !me.Actor.IsOnCableway, "the end of the cable", seconds: 40);
            // Some press it to get off a moment after that.
            battle.Run(seconds: 0.3);
            // Nor may a late press at the end send him back along the cable, so he has to be
            // within 4 metres of that end.
            HudRig.Tap(EKey.F, thenSeconds: 1);
            Assert.InRange(Vector3.Distance(end, me.Transform.Position), 0, 4);
            // At the far end he still looks on, away from the cable.
            battle.Place(me, me.Transform.Position, yaw: 215);
            battle.Run(seconds: 0.5);
            // Squat and stand in turn show that the key works again after the ride.
            foreach (var pose in (eActorState[])[eActorState.Squat, eActorState.Stand])
            {
                HudRig.Tap(EKey.C, thenSeconds: 1);
                Assert.Equal(pose, me.Actor.PoseState);
            }
        }

        // Back at the first end, he boards, rides for 3 seconds, then jumps and has 2 seconds to
        // land.
        HudRig.Tap(EKey.F, thenSeconds: 3);
        HudRig.Tap(EKey.F, thenSeconds: 2);
        Assert.Equal((false, true), (me.Actor.IsOnCableway, me.Actor.IsGrounded));
        Assert.InRange(Vector3.Distance(from, me.Transform.Position), 20, 80);

        // Whoever jumps below it can take it too.
        battle.Place(me, Vector3.Lerp(from, to, 0.004f) + Vector3.UnitY * 2, yaw: 215);
        // Only a tenth of a second passes, so he presses the key while still in the air.
        battle.Run(seconds: 0.1);
        HudRig.Tap(EKey.F, thenSeconds: 3);
        Assert.True(me.Actor.IsOnCableway);
        SkillTransferHandler.Show(me.NetId, me.Transform.Position, target: to);
        // Waits out the whole transfer and a second more, so a cable that still held him would
        // have pulled him away from the target.
        battle.Run(SkillTransferHandler.Seconds + 1);
        Assert.False(me.Actor.IsOnCableway);
        Assert.InRange(Vector3.Distance(to, me.Transform.Position), 0, 4);
    }

    [Fact]
    public void Who_boards_a_cable_at_the_same_moment_as_two_others_hangs_behind_them()
    {
        var battle = TestBattle.Survival(onIsland: true);
        var others = new[] { battle.AddPlayer("ann"), battle.AddPlayer("bob") };
        battle.Begin().Run(seconds: 0.5);
        var me = battle.Player.Transform;
        battle.Place(battle.Player, new Vector3(1344.4f, 5.3f, 1159.1f), yaw: 215);
        battle.Run(seconds: 0.5);
        // The other two board by command just before his key press, so he is the third in line.
        foreach (var other in others) TestBattle.Command(other.Get<SceneInteraction>()!, "CmdBoardingTrack", true, "");
        var start = me.Position;
        HudRig.Tap(EKey.F, thenSeconds: 0.6);
        // At the cable's speed 0.6 seconds would carry him several metres, so at most one means
        // that he is still waiting for his turn.
        Assert.InRange(Vector3.Distance(start, me.Position), 0, 1);
        battle.Run(seconds: 1);
        Assert.InRange(Vector3.Distance(start, me.Position), 8, 20);
    }

    [Fact]
    public void A_cable_without_a_path_takes_nobody_along()
    {
        var battle = TestBattle.Survival();
        battle.AddPlayer("enemy");
        battle.Begin().Run(seconds: 0.5);
        var me = battle.Player;
        // Tells him of a cable under a name that has no path, as if he stood at it.
        me.Get<SceneInteraction>()!.CheckCableway(new SceneObject("cable").Transform, "none");

        for (var ride = 0; ride < 2; ride++)
        {
            EventCenter.fire(Events.GO_UP_CABLEWAY);
            battle.Run(seconds: 0.2);
            // Being able to go 5 metres aside and stay there shows that no ride holds him in
            // place.
            var aside = me.Transform.Position + Vector3.UnitX * 5;
            battle.Place(me, aside);
            battle.Run(seconds: 0.1);
            Assert.Equal(aside.X, me.Transform.Position.X, 0.01);
            EventCenter.fire(Events.GO_DOWN_CABLEWAY);
            battle.Run(seconds: 0.2);
            Assert.False(me.Actor.IsOnCableway);
        }
        // Passes on an empty list as well: it limits the errors to those about this cable and does
        // not demand one.
        Assert.All(GameWorld.TakeErrors(), static error => Assert.Contains("none", error));
    }

    [Fact]
    public void The_wheel_carries_its_carriages_round_and_keeps_them_level()
    {
        var battle = TestBattle.Training();
        var hub = new Vector3(100, 50, 100);
        var wheel = BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_FERRISWHEEL)!.Instantiate(hub, Quaternion.Identity);
        var degrees = wheel.Get<FerrisWheel>()!.rotSpeed;
        // The carriages are network objects of their own, so they can be looked up only after the
        // wheel is spawned.
        NetworkServer.Spawn(wheel);
        var carriages = NetworkServer.Objects.Where(spawned => spawned.Get<FerrisCarriage>() != null).Select(carriage => carriage.Transform).ToArray();
        // Measured from the hub, so that the angle between before and after is the turn itself.
        var before = Array.ConvertAll(carriages, carriage => carriage.Position - hub);

        battle.Run(seconds: 1);

        Assert.Equal(8, carriages.Length);
        Assert.All(carriages, (carriage, i) =>
        {
            // After one second the angle equals rotSpeed, which makes that degrees per second.
            Assert.Equal(degrees, Maths.Angle(before[i], carriage.Position - hub), 0.3);
            Assert.Equal(Vector3.UnitY, carriage.Up);
        });
    }

    [Fact]
    public void Who_stands_on_the_wheel_itself_is_carried_along_upright_and_can_step_off()
    {
        var battle = TestBattle.Training();
        var (me, hub) = (battle.Player, new Vector3(100, 50, 100));
        var camera = me.Actor.playerController!.m_CamControl!;
        NetworkServer.Spawn(BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_FERRISWHEEL)!.Instantiate(hub, Quaternion.Identity));
        for (var ride = 0; ride < 2; ride++)
        {
            // On the wheel's own frame, just above the hub, where the turning moves him only a
            // little.
            battle.Place(me, hub + Vector3.UnitY * 1.5f);
            // Lets him settle before his place is taken as the start.
            battle.Run(seconds: 0.5);
            var start = me.Transform.Position;
            battle.Run(seconds: 2);
            Assert.InRange(MathF.Abs(me.Transform.Position.X - start.X), 0.2f, 0.6f);
            Assert.Equal(0, Maths.Angle(Vector3.UnitY, me.Transform.Up), tolerance: 0.1f);
            Assert.False(camera.cameraSmoothSwitch);

            // Far from the wheel. If it still carried him, he would drift here and the distance
            // below would not be zero.
            battle.Place(me, Vector3.UnitY);
            battle.Run(seconds: 0.5);
            var below = me.Transform.Position;
            battle.Run(seconds: 1);
            Assert.Equal(0, Vector3.Distance(below, me.Transform.Position), tolerance: 0.01f);
            Assert.True(camera.cameraSmoothSwitch);
        }
    }

    /// <summary>
    /// East is the distance from the wheel's axis. At 0 he is above the wheel and must end on the
    /// ground; at 15 he is on the roof, and the wheel nearby must not bring him down from 32.
    /// </summary>
    [Theory, InlineData(0, 0), InlineData(15, 32)]
    public void One_who_loses_his_line_on_the_ferris_wheel_comes_down_and_one_beside_it_stays_on_his_roof(float east, float heightAfter)
    {
        var battle = TestBattle.Survival();
        var rider = battle.AddPlayer("rider");
        battle.Begin();
        var foot = battle.Player.Transform.Position with { Y = 0 } + Vector3.UnitX * 30;
        NetworkServer.Spawn(BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_FERRISWHEEL)!.Instantiate(foot + Vector3.UnitY * 19, Quaternion.Identity));
        var roof = new SceneObject("roof").Add<BoxCollider>();
        // Centred at 31.5, so its top is at the 32 metres where he is placed.
        roof.Transform.Position = foot + new Vector3(15, 31.5f, 0);
        battle.Place(rider, foot + new Vector3(east, 32, 0));

        // Nobody steers him from here on, so whatever brings him down has to happen without his
        // client.
        battle.GuestOf(rider).Disconnect();
        battle.Run(seconds: 2);

        Assert.Equal(heightAfter, rider.Transform.Position.Y, tolerance: 0.1f);
    }

    /// <summary>Gives a place on the coaster's track from which it runs level along x.</summary>
    static Vector3 LayTrack() => Assets.Load<SceneObject>(Rides + "RollerCoasterSpline/RollerCoaster.prefab")!
        .Instantiate(new Vector3(1140, 6, 600), Quaternion.Identity).Transform.TransformPoint(new Vector3(0, 0.4f, -70));
}
