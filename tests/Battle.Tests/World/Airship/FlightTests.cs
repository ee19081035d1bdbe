/*
 * Plays survival battles that begin on an airship and checks boarding, jumping, gliding, following
 * a leader and landing. A test builds a battle through TestBattle, lets it run to a
 * ParachutingState with FlyUntil, acts on it, and then steps simulated time until the outcome can
 * be read. The local player is driven by keys and events, the others by commands sent in their
 * names through Request or TestBattle.Command. The battle's managers, input and events are reached
 * through statics, so traces and overrides have to be set up before the step they are meant to
 * catch.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public class FlightTests
{
    /// <summary>
    /// Given as the second argument of AddPlayer, it puts the newcomer in the local player's team.
    /// Without it he joins as a stranger.
    /// </summary>
    const string Ours = TestBattle.PlayerId;

    /// <summary>
    /// xUnit constructs the class anew for each test case, so both overrides are in place before a
    /// battle reads them. The second part of the Para row, 150, is the ship's speed: the test of
    /// the ship without speed sets the row again with 0 there.
    /// </summary>
    public FlightTests()
    {
        ConfigOverrides.Add("BattleModel.1001.PreBattleTime=2");
        ConfigOverrides.Add("BattleConfig.35.Para=120|150|90|100|60");
    }

    [Fact]
    public void A_player_jumps_only_inside_the_circle_steers_and_lands_once_with_his_controls_back()
    {
        var battle = TestBattle.SurvivalByAirship().FlyUntil(ParachutingState.Parachuting);
        var me = battle.Player;
        // Traces from before the first jump attempt and is compared as a whole at the end, so a
        // second landing, or one reported in the wrong order, fails the test.
        var trace = new EventTrace().Of(Events.SERVER_ON_PLAYER_GROUNDED).Of(Events.SYNC_LOCAL_PARADROP_TO_GROUND);
        // Fired before CanJumpPoint, so it must change nothing: he is still in the Airplane state
        // 0.1 s later.
        EventCenter.fire(Events.JUMP_PARADROP);
        battle.Run(seconds: 0.1);
        Assert.Equal(ESubStateType.Airplane, me.StateComp.CurSubStateType);

        battle.FlyUntil(ParachutingState.CanJumpPoint).Run(seconds: 1);
        Input.FeedKey(EKey.F, true);
        // W stays down through the whole flight and is let go only after the landing, where the
        // release serves as the last check.
        Input.FeedKey(EKey.W, true);
        battle.Run(seconds: 0.2);
        // Position and heading are values frozen 0.2 s into the jump, while camera is the live
        // controller, whose offsets are read again after the landing.
        var (start, heading, camera) = (me.Transform.Position, me.Transform.Forward, me.Actor.playerController!.m_CamControl!);
        Assert.Equal((ESubStateType.AirshipJump, 10, false), (me.StateComp.CurSubStateType, camera.distFromOrigin, me.Actor.clientAvatarRenderable));

        TestBattle.RunUntil(() => me.StateComp.CheckCurSubState(ESubStateType.AirshipOpen), "the wings to open");
        Assert.True(me.SceneObject.Find("Aerocraft")!.Get<ParachutingAerocraft>()!.isOpenWing);
        TestBattle.RunUntilLanded(me);
        // The dot product keeps only the metres flown along the heading he had at the jump.
        // Someone 100 m ahead and 20 m to the side counts as 100.
        Assert.InRange(Vector3.Dot(me.Transform.Position - start, heading), 70, 160);
        battle.Run(seconds: 0.05);
        // Landing ends the flight a little above the ground. After 0.05 s he is still falling, and
        // after 0.2 s in all he must stand within 0.1 m of height zero.
        Assert.True(me.Actor.IsFalling);
        battle.Run(seconds: 0.15);
        Assert.InRange(me.Transform.Position.Y, 0, 0.1);
        // Leaves time for a second landing event to turn up before the trace is compared.
        battle.Run(seconds: 1);

        Assert.Equal(["SYNC_LOCAL_PARADROP_TO_GROUND", $"SERVER_ON_PLAYER_GROUNDED {me.NetId}"], trace.Lines);
        Assert.Equal((EStateType.Alive, true, true), (me.StateComp.CurStateType, me.Actor.Controller!.Enabled, me.Actor.clientAvatarRenderable));
        Assert.Equal((CameraController.ThirdPerson, 0.1f), ((camera.distFromOrigin, camera.rightOffsetAmmount, camera.upOffsetAmmount), camera.m_FpCamera!.Near));
        Assert.Null(me.SceneObject.Find("Aerocraft"));

        // His keys steer no glider any more.
        var jets = new EventTrace().Of(Events.CLIENT_AIRSHIP_FIRE_STATE_CHANGE);
        // The trace opens after the landing, so jet changes from the flight are not in it. A
        // glider that still listened would answer this release with an event.
        Input.FeedKey(EKey.W, false);
        battle.Run(seconds: 0.1);
        Assert.Empty(jets.Lines);
    }

    /// <summary>
    /// Looking round with W held turns the glider, a mere glance with W does not, and neither does
    /// looking round while S brakes. The flag speaks of the flight only: after landing he faces the
    /// view in all three cases.
    /// </summary>
    [Theory, InlineData(false, EKey.W, true), InlineData(true, EKey.W, false), InlineData(false, EKey.S, false)]
    public void Under_open_wings_he_flies_where_he_looks_but_not_where_he_glances_or_when_he_brakes(bool glances, EKey key, bool turns)
    {
        var battle = TestBattle.SurvivalByAirship().FlyUntil(ParachutingState.CanJumpPoint);
        EventCenter.fire(Events.JUMP_PARADROP);
        TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurSubState(ESubStateType.AirshipOpen), "the wings to open");
        var (glider, view) = (battle.Player.Transform, battle.Player.Actor.playerController!.m_FpCamera!.Transform);
        var course = glider.Euler.Y;
        // Ten moves have to bring the view 60 to 180 degrees off the course. With less, a glider
        // that turned and one that kept its course could both pass within the tolerance of 1
        // degree.
        for (var i = 0; i < 10; i++) EventCenter.fire(glances ? Events.HUD_FREE_DRAY_EVENT : Events.HUD_FIRE_RIGHT_MOVE, new Vector2(glances ? 10 : 59, 0));
        battle.Run(seconds: 0.1);
        var goal = view.Euler.Y;
        Assert.InRange(Maths.DeltaAngle(course, goal), 60, 180);

        Input.FeedKey(key, true);
        battle.Run(seconds: 4);

        // The view must stay where it was put, even while the body turns beneath it.
        Assert.Equal(0, Maths.DeltaAngle(goal, view.Euler.Y), tolerance: 1);
        Assert.Equal(0, Maths.DeltaAngle(turns ? goal : course, glider.Euler.Y), tolerance: 1);

        // He lands facing where he looks.
        TestBattle.RunUntilLanded(battle.Player);
        battle.Run(seconds: 0.5);
        Assert.Equal(0, Maths.DeltaAngle(goal, view.Euler.Y), tolerance: 1);
        Assert.Equal(0, Maths.DeltaAngle(goal, glider.Euler.Y), tolerance: 1);
    }

    [Fact]
    public void A_glider_leans_and_flares_as_its_pilot_steers_and_nonsense_does_not_turn_it()
    {
        var battle = TestBattle.SurvivalByAirship().FlyUntil(ParachutingState.CanJumpPoint);
        EventCenter.fire(Events.JUMP_PARADROP);
        battle.Run(seconds: 0.3);
        var glider = battle.Player.SceneObject.Find("Aerocraft")!.Transform;
        // All rows share one flight of about four seconds. Each row releases its keys at the end,
        // and the lean of the row before must be gone within 0.9 s: the last one goes from -10
        // degrees on the right to 10 on the left.
        foreach (var (keys, isRushing, roll) in ((EKey[], bool, float)[])[([EKey.W], true, 0), ([EKey.S], false, 0), ([EKey.W, EKey.D], true, -10), ([EKey.W, EKey.A], true, 10)])
        {
            foreach (var key in keys) Input.FeedKey(key, true);
            battle.Run(seconds: 0.6);
            // Sends a rotation whose three parts are NaN in the middle of the manoeuvre. Had it
            // been taken over, the roll read 0.3 s later would be NaN and equal to nothing
            // expected.
            TestBattle.Command(Flight(battle.Player), "CmdOnDoLocalRotate", new Vector3(float.NaN), Vector3.Zero);
            battle.Run(seconds: 0.3);
            Assert.Equal(roll, Maths.DeltaAngle(0, glider.LocalEuler.Z), tolerance: 0.1f);
            // The air streaks past it as it rushes.
            Assert.Equal(isRushing, glider.SceneObject.GetAllInChildren<ParticleSystem>().Exists(static effect => effect.SceneObject.Name == "streaks"));
            foreach (var key in keys) Input.FeedKey(key, false);
        }
    }

    [Fact]
    public void Whoever_does_nothing_or_is_offline_is_thrown_out_and_lands()
    {
        var battle = TestBattle.SurvivalByAirship();
        var gone = battle.AddPlayer("gone");
        // Disconnecting ends only the guest's connection. His character stays in the battle, and
        // nobody is left to press jump for it.
        battle.FlyUntil(ParachutingState.CanJumpPoint).GuestOf(gone).Disconnect();

        foreach (var player in new[] { battle.Player, gone })
        {
            TestBattle.RunUntilLanded(player);
            Assert.Equal(EStateType.Alive, player.StateComp.CurStateType);
        }
        // Both leave at the same forced point, yet must not come down inside each other.
        Assert.InRange(Vector3.Distance(battle.Player.Transform.Position, gone.Transform.Position), 1, 3);

        // The last metres, whoever is there falls by himself.
        battle.Run(seconds: 1);
        // The ray starts 1 m above his position and points down, so a distance of 1 means that he
        // stands on the ground. Hanging half a metre up would give 1.5.
        Assert.True(Physics.Raycast(gone.Transform.Position + Vector3.UnitY, -Vector3.UnitY, out var ground, layers: LayerHelper.GetEnviromentLayerMask(), triggers: false));
        Assert.Equal(1, ground.Distance, tolerance: 0.1f);
        Assert.True(gone.Actor.m_Animator!.IsInState("Move_Idle"));
    }

    /// <summary>
    /// While jumping is free he gets the choice and is not yet flying. At the forced point there is
    /// no choice left and he is already out.
    /// </summary>
    [Theory, InlineData(ParachutingState.CanJumpPoint, true, false), InlineData(ParachutingState.ForceJumpPoint, false, true)]
    public void A_latecomer_may_jump_or_must(ParachutingState state, bool mayJump, bool isFlying)
    {
        var battle = TestBattle.SurvivalByAirship().FlyUntil(state);
        // Joining takes real time, in which the ship must not fly on.
        var ship = BattleHelper.GetNetManager<ParachutingManager>()!.parachutingAirship!.Transform;
        Tweens.Kill(ship);

        var late = battle.AddPlayer("late");

        // Either flag will do, since both mean that he has left the ship.
        Assert.Equal((mayJump, isFlying), (late.Get<ParachutingPlayerInteraction>()!.IsCanJump, Flight(late).IsFlying || Flight(late).IsToGround));
        // Heights are levelled on both sides, because only the spot below the ship has to agree.
        Assert.Equal(ship.Position with { Y = 0 }, late.Transform.Position with { Y = 0 });
    }

    /// <summary>
    /// Covers a route that is over and a battle that never had a ship. In both, IsToGround is set
    /// although he never flew, so the flag cannot be read as proof of a flight.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_comes_after_the_route_has_ended_or_when_there_was_none_starts_on_foot(bool hasShip)
    {
        var battle = hasShip ? TestBattle.SurvivalByAirship().FlyUntil(ParachutingState.Over) : TestBattle.Survival().Begin();

        var late = battle.AddPlayer("late");

        var start = BattleHelper.GetNetManager<MapManager>()!.StartPoint!.Position;
        Assert.Equal((EStateType.Alive, start, true), (late.StateComp.CurStateType, late.Transform.Position, Flight(late).IsToGround));
    }

    [Fact]
    public void One_who_is_taken_on_board_crouching_has_no_bag_motions_or_stick_until_he_lands()
    {
        var hud = new HudRig(TestBattle.SurvivalByAirship());
        hud.Actor.ChangePoseState(eActorState.Squat);
        HudRig.Tap(EKey.J);
        // Proves that the view was open before the flight. Otherwise finding none later would say
        // nothing.
        Assert.NotNull(HudRig.FindView("BattleMotionShowView"));

        hud.Battle.FlyUntil(ParachutingState.CanJumpPoint);
        // The stick is hidden through its alpha, so the landing has to put it back to 1.
        Assert.Equal(0, hud["DragArea/MoveArea"].Get<CanvasGroup>()!.Alpha);
        hud.Battle.FlyUntil(ParachutingState.ForceJumpPoint);
        Assert.False(hud.Shows("BagBtn"));
        Assert.Null(HudRig.FindView("BattleMotionShowView"));

        // As after a lost connection.
        EventCenter.fire(Events.SHOW_BATTLE_VIEW, EPlayMode.SurvivalMode, canIsTriggerLuaBoo: true);
        GameWorld.RunFrames(2);
        EventCenter.fire(Events.CLIENT_ON_START_GAME, false);
        Assert.False(hud.Shows("BagBtn") || hud.Shows("Amor"));
        TestBattle.RunUntilLanded(hud.Player);

        Assert.True(hud.Shows("BagBtn"));
        Assert.Equal(1, hud["DragArea/MoveArea"].Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void One_who_is_killed_high_in_the_air_is_left_with_the_view_of_the_ground()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        battle.AddPlayer("mate", Ours);
        battle.AddPlayer("enemy");
        battle.FlyUntil(ParachutingState.ForceJumpPoint);
        // A bare object registered as low terrain serves as a probe: it is destroyed when the view
        // changes to that of the ground, so its being gone shows that the change took place.
        var lowGround = new SceneObject("low ground");
        TerrainManager.RegisterLowTerrainObj(lowGround);
        var trace = new EventTrace().Of(Events.CLIENT_AIRSHIP_FIRE_STATE_CHANGE);

        battle.Player.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        battle.Run(seconds: 0.1);

        Assert.False(lowGround.IsAlive());
        // The jets are told once, and only once, that the flight is over.
        Assert.Equal(["CLIENT_AIRSHIP_FIRE_STATE_CHANGE Over"], trace.Lines);
    }

    [Theory, InlineData(EStateType.FallDown, ESubStateType.Weak), InlineData(EStateType.Died, ESubStateType.SurvivalDead)]
    public void Whoever_is_downed_or_killed_in_the_air_comes_to_rest_as_he_is(EStateType state, ESubStateType subState)
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var mate = battle.AddPlayer("mate", Ours);
        battle.AddPlayer("enemy");
        battle.FlyUntil(ParachutingState.CanJumpPoint);
        // The mate jumps by command and is struck before time moves on, so he goes through the
        // whole fall downed or dead.
        TestBattle.Command(mate.Get<ParachutingPlayerInteraction>()!, "CmdJump");
        mate.StateComp.ChangeCharState(state, subState);

        TestBattle.RunUntilLanded(mate);

        // An ordinary landing ends in Alive. This one must keep the state he fell with and still
        // end the flight.
        Assert.Equal((state, false), (mate.StateComp.CurStateType, Flight(mate).IsFlying));
    }

    [Fact]
    public void Followers_jump_open_and_land_with_their_leader_unless_they_leave_him()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 4);
        var (me, loyal, leaver, outsider) = (battle.Player, battle.AddPlayer("loyal", Ours), battle.AddPlayer("leaver", Ours), battle.AddPlayer("outsider", Ours));
        // To think better of it on board, even twice, must not spoil following and leaving in the air.
        Request(leaver, "CmdFollow", leaver.NetId, me.NetId);
        for (var i = 0; i < 2; i++) Request(leaver, "CmdCancelFollow", leaver.NetId, me.NetId);
        foreach (var mate in new[] { loyal, leaver }) Request(mate, "CmdFollow", mate.NetId, me.NetId);
        // The sender asks in another player's name. It must have no effect, so the outsider
        // follows nobody.
        Request(me, "CmdFollow", outsider.NetId, me.NetId);
        battle.FlyUntil(ParachutingState.CanJumpPoint);
        // The leader names someone who does not follow him, and this must not pull him off the
        // ship: below, the outsider is the only one not flying.
        Request(me, "CmdFollowsJump", new[] { outsider.NetId });

        EventCenter.fire(Events.JUMP_PARADROP);
        battle.Run(seconds: 1);
        Assert.Equal((true, true, false), (Flight(loyal).IsFlying, Flight(leaver).IsFlying, Flight(outsider).IsFlying));
        // Turns a fixed place in the leader's own axes, 3.5 m to the side and 5 m behind, into a
        // world position. The follower must keep to it within 0.1 m.
        Assert.Equal(0, Vector3.Distance(me.Transform.TransformPoint(new Vector3(-3.5f, 0, -5)), loyal.Transform.Position), 0.1);

        Request(leaver, "CmdCancelFollow", leaver.NetId, me.NetId);
        // With the stick pulled back the leaver comes down later than the others, so he is still
        // in the air when the leader lands.
        TestBattle.Command(Flight(leaver), "CmdRequestUpdateJoystick", 0f, -1f);
        TestBattle.RunUntil(() => me.StateComp.CheckCurSubState(ESubStateType.AirshipOpen), "the wings to open");
        // The leader's wings open those of his remaining follower in the same step, while the one
        // who left is still falling with his closed.
        Assert.Equal((ESubStateType.AirshipOpen, ESubStateType.AirshipJump), (loyal.StateComp.CurSubStateType, leaver.StateComp.CurSubStateType));
        TestBattle.RunUntilLanded(me);
        Assert.Equal((true, false), (Flight(loyal).IsToGround, Flight(leaver).IsToGround));
        // On the ground nobody follows any more.
        Assert.Equal(-1, ((TeamSurvivalModel)me.teamModel!).GetTeamMemberParachutingData(loyal.NetId)!.Target);
        TestBattle.RunUntilLanded(leaver);
    }

    [Fact]
    public void Who_leaves_his_leader_under_open_wings_sinks_no_faster_than_he()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var (me, mate) = (battle.Player, battle.AddPlayer("mate", Ours));
        battle.AddPlayer("enemy");
        Request(mate, "CmdFollow", mate.NetId, me.NetId);
        battle.FlyUntil(ParachutingState.CanJumpPoint);
        EventCenter.fire(Events.JUMP_PARADROP);
        // The condition also sends the leader's command at each check, so the test need not know
        // when opening is first allowed. The follower's wings must open through the leader's.
        TestBattle.RunUntil(() =>
        {
            TestBattle.Command(Flight(me), "CmdOpenParachute");
            return mate.StateComp.CheckCurSubState(ESubStateType.AirshipOpen);
        }, "both to open their wings");
        Request(mate, "CmdCancelFollow", mate.NetId, me.NetId);
        battle.Run(seconds: 1);
        // Mate minus leader: a negative difference would mean that the one who left sank faster.
        Assert.InRange(mate.Transform.Position.Y - me.Transform.Position.Y, 0, 5);
    }

    [Fact]
    public void A_follower_has_no_jump_button_and_flies_alone_when_his_leader_never_jumps()
    {
        // A bot as leader stays on board until the forced point, which is the case wanted here.
        var (battle, _) = FollowMate(isBot: true);
        var trace = new EventTrace().Of(Events.SWITCH_JUMP_PARACHUTING_CTRL);

        battle.FlyUntil(ParachutingState.ForceJumpPoint);
        TestBattle.RunUntilLanded(battle.Player);

        // Only switching the button on is forbidden. Entries that switch it off may occur.
        Assert.DoesNotContain("SWITCH_JUMP_PARACHUTING_CTRL True", trace.Lines);
        // A Target of -1 means that he follows nobody. It has to be so again once he is down.
        Assert.Equal(-1, ((TeamSurvivalModel)battle.Player.teamModel!).GetTeamMemberParachutingData(battle.Player.NetId)!.Target);
    }

    /// <summary>
    /// The branches below go by the ending of each text, so rewording a row can leave it without
    /// its mishap.
    /// </summary>
    [Theory, InlineData("he stops following"), InlineData("the leader dies"), InlineData("the leader's line breaks"), InlineData("the leader has been away since the warm-up")]
    public void A_follower_may_jump_by_himself_once(string mishap)
    {
        var (battle, leader) = FollowMate();
        var trace = new EventTrace().Of(Events.SWITCH_JUMP_PARACHUTING_CTRL);
        // This leader is gone before the flight starts, the others drop out only when jumping is
        // already free.
        if (mishap.EndsWith("warm-up")) battle.GuestOf(leader).Disconnect();
        battle.FlyUntil(ParachutingState.CanJumpPoint).Run(seconds: 0.1);
        if (mishap.EndsWith("dies")) leader.SyncNetComp.LeaveBattle();
        else if (mishap.EndsWith("breaks")) battle.GuestOf(leader).Disconnect();
        else if (mishap.EndsWith("following")) EventCenter.fire(Events.PARACHUTING_CANCEL_FOLLOW, leader.NetId);
        battle.Run(seconds: 0.1);
        // Only the last switch counts, whatever came before it. With no event at all the value is
        // null and the check fails.
        Assert.Equal("SWITCH_JUMP_PARACHUTING_CTRL True", trace.Lines.LastOrDefault());
    }

    [Fact]
    public void A_follower_who_lands_first_and_is_downed_stays_so_when_his_leader_lands()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var (me, mate) = (battle.Player, battle.AddPlayer("mate", Ours));
        battle.AddPlayer("enemy");
        Request(mate, "CmdFollow", mate.NetId, me.NetId);
        battle.FlyUntil(ParachutingState.ForceJumpPoint).Run(seconds: 0.2);
        // Puts a collider under the follower at a height of 90, so that he lands on it while the
        // leader flies on. The check after his landing makes sure of that order.
        new SceneObject("roof").Add<BoxCollider>().Transform.Position = mate.Transform.Position with { Y = 90 };
        TestBattle.RunUntilLanded(mate);
        Assert.True(Flight(me).IsFlying);

        mate.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        // A leader's landing also lands his followers. For one who is already down it must not run
        // again and raise him to Alive.
        TestBattle.RunUntilLanded(me);

        Assert.Equal(EStateType.FallDown, mate.StateComp.CurStateType);
    }

    [Theory, InlineData("dies"), InlineData("disconnects")]
    public void A_follower_lands_although_his_leader_in_the_air(string mishap)
    {
        var (battle, leader) = FollowMate();
        // Both have been thrown out and are half a second into the fall, so the follower loses his
        // leader while he is being carried along.
        battle.FlyUntil(ParachutingState.ForceJumpPoint).Run(seconds: 0.5);

        if (mishap == "dies") leader.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        else battle.GuestOf(leader).Disconnect();
        TestBattle.RunUntilLanded(battle.Player);
        battle.Run(seconds: 1);

        // The enabled controller matters as much as the state: without it he would be alive but
        // unable to move.
        Assert.Equal((EStateType.Alive, true), (battle.Player.StateComp.CurStateType, battle.Player.Actor.Controller!.Enabled));
    }

    [Fact]
    public void Others_jump_too_but_nobody_gets_near_them_and_soon_they_have_landed()
    {
        var battle = TestBattle.SurvivalByAirship();
        for (var i = 0; i < 4; i++) battle.AddBot($"bot{i}");
        battle.FlyUntil(ParachutingState.Parachuting).Run(seconds: 0.1);
        var others = BattleHelper.GetNetManager<ParachutingManager>()!.SceneObject.GetInChildren<Strangers>()!;
        TestBattle.RunUntil(() => others.InAir.Any(), "somebody to jump");

        EventCenter.fire(Events.JUMP_PARADROP);
        battle.Run(seconds: 1);
        // In the player's own axes a positive Z lies ahead of him, so whoever jumps first appears
        // where he can see him.
        Assert.All(others.InAir, place => Assert.True(battle.Player.Transform.InverseTransformPoint(place).Z > 0, "He cannot see them."));
        // Sets the player 1 m beside one of them. First() throws if nobody is in the air, so the
        // test cannot pass for want of strangers.
        battle.Player.Transform.Position = others.InAir.First() + Vector3.UnitX;
        battle.Run(seconds: 0.1);
        // The distance is checked at every poll, not just at the end. It is measured on the level,
        // so height does not help, and the wait ends when the whole display is destroyed.
        TestBattle.RunUntil(() =>
        {
            Assert.All(others.InAir, place => Assert.True(Maths.LevelDistance(place, battle.Player.Transform.Position) > 145));
            return !others.IsAlive();
        }, "all to land", seconds: 40);
    }

    [Fact]
    public void An_airship_without_speed_is_an_error_and_the_battle_begins_on_the_ground()
    {
        // Replaces the constructor's row with one whose speed is 0, and must come before the
        // battle is built.
        ConfigOverrides.Add("BattleConfig.35.Para=120|0|90|100|60");

        var battle = TestBattle.SurvivalByAirship();
        var seenFromAbove = new SceneObject("low ground");
        TerrainManager.RegisterLowTerrainObj(seenFromAbove);
        battle.FlyUntil(ParachutingState.None).Run(seconds: 0.1);

        // Exactly one error may be reported, not one for every frame or player.
        Assert.Contains("no speed", Assert.Single(GameWorld.TakeErrors()));
        Assert.Equal((EStateType.Alive, false), (battle.Player.StateComp.CurStateType, seenFromAbove.IsAlive()));
    }

    [Fact]
    public void Following_by_default_is_asked_for_again_by_a_client_that_comes_back_and_then_means_nothing()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var (me, mate) = (battle.Player, battle.AddPlayer("mate", Ours));
        Request(mate, "CmdDefaultFollow", mate.NetId);
        Request(mate, "CmdCancelFollow", mate.NetId, me.NetId);

        // A returning client repeats this request by itself. If it counted twice, it would undo
        // the player's own decision to stop following.
        Request(mate, "CmdDefaultFollow", mate.NetId);

        Assert.Equal(-1, ((TeamSurvivalModel)me.teamModel!).GetTeamMemberParachutingData(mate.NetId)!.Target);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_lead_can_be_taken_only_when_it_is_offered(bool isOffered)
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var (me, mate) = (battle.Player, battle.AddPlayer("mate", Ours));
        if (isOffered) Request(me, "CmdTransfer", me.NetId, mate.NetId);

        Request(mate, "CmdResponseTransfer", mate.NetId, me.NetId);

        // Taking the lead turns the old leader into a follower, so his Target becomes the mate.
        // Without an offer the answer is ignored and it stays -1.
        Assert.Equal(isOffered ? (int)mate.NetId : -1, ((TeamSurvivalModel)me.teamModel!).GetTeamMemberParachutingData(me.NetId)!.Target);
    }

    /// <summary>The player follows a mate, and an enemy is on board too.</summary>
    static (TestBattle Battle, CharacterNetCore Leader) FollowMate(bool isBot = false)
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var leader = isBot ? battle.AddBot("leader", Ours) : battle.AddPlayer("leader", Ours);
        battle.AddPlayer("enemy");
        // Goes through the event of the local interface, unlike Request, because here the local
        // player is the one who follows.
        EventCenter.fire(Events.PARACHUTING_FOLLOW, leader.NetId);
        return (battle, leader);
    }

    static AirshipInteraction Flight(CharacterNetCore player) => player.Get<AirshipInteraction>()!;

    /// <summary>
    /// The sender is kept apart from the ids in the arguments, so a test can also let one player
    /// ask in the name of another.
    /// </summary>
    static void Request(CharacterNetCore sender, string command, params object[] arguments) =>
        TestBattle.Command(sender.Get<ParachutingTeamInteraction>()!, command, arguments);
}
