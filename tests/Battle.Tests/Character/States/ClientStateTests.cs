/*
 * Checks what the client side makes of a player's state: animation speed, the balloon over
 * somebody who is down, pose, collider, view and control. Most tests change the state through
 * StateComp, run the battle long enough for the client to follow, and then look at the actor or
 * the camera rig. The parachuting test instead builds its state object by hand and calls enter,
 * change and exit in that order.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.States;

public sealed class ClientStateTests
{
    /// <summary>
    /// The result is a playback speed for a reload of 2 seconds: at 1.5 the clip covers 3 seconds
    /// of animation in that time. Null means that no speed is set for this pair of type and clip
    /// kind.
    /// </summary>
    [Theory]
    [InlineData(ReloadAnimType.Normal, 0, 1.5f)]
    [InlineData(ReloadAnimType.Normal, 98, 2f)]
    [InlineData(ReloadAnimType.Normal, 86, null)]
    [InlineData(ReloadAnimType.Quick, 5, 1f)]
    [InlineData(ReloadAnimType.Quick, 3, 0.9f)]
    [InlineData(ReloadAnimType.Single, 0, null)]
    public void A_reload_clip_is_fitted_to_the_time_of_the_reload(ReloadAnimType type, int clipKind, float? speed) =>
        Assert.Equal(speed, ReloadClips.Speed(type, clipKind, seconds: 2));

    [Fact]
    public void Somebody_who_is_down_crawls_under_one_balloon_through_a_failed_rescue()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var ground = new Playground(battle.Begin());
        var state = battle.Player.StateComp;
        int Balloons() => ground.Actor.SceneObject.GetAllInChildren<FloatUpright>().Count;

        // Weak and Rescued take turns, as when a rescue breaks off and is tried again. Each change
        // must keep the one balloon, neither adding another nor losing it, and the feet must stay
        // in place.
        foreach (var subState in new[] { ESubStateType.Weak, ESubStateType.Rescued, ESubStateType.Weak, ESubStateType.Rescued })
        {
            state.ChangeCharState(EStateType.FallDown, subState, false);
            battle.Run(0.4);
            Assert.Equal((1, eActorState.Weak), (Balloons(), ground.Actor.Server_PoseState));
            Playground.AssertNear(Vector3.Zero, ground.Feet);
            // The crosshair is free of it.
            Assert.True(ground.Actor.SceneObject.GetInChildren<FloatUpright>()!.Get<MeshRenderer>()!.Bounds.Max.Y < ground.Rig.m_FpCamera!.Transform.Position.Y - 0.2f);
        }

        state.ChangeCharState(EStateType.Alive, ESubStateType.Normal, true);
        battle.Run(0.1);
        // Looked at early, while he is still getting up, because a collider that changes size
        // could push him off his spot for a moment.
        Playground.AssertNear(Vector3.Zero, ground.Feet);
        battle.Run(0.5);
        Assert.Equal((0, eActorState.Stand), (Balloons(), ground.Actor.Server_PoseState));
        // The centre is half the height, so the capsule stands with its bottom at the feet again.
        Assert.Equal((new Vector3(0, 0.9f, 0), 1.8f, 0.5f), (ground.Actor.Controller!.Center, ground.Actor.Controller.Height, ground.Actor.Controller.Radius));
    }

    [Fact]
    public void Whoever_goes_down_where_he_wades_is_on_all_fours_until_he_is_helped_up()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var actor = new Playground(battle.Begin()).Actor;
        // 0.7 is shallow enough to wade, which the check below confirms before he goes down.
        Playground.Flood(0.7f);
        battle.Run(0.5);
        Assert.True(actor.WalkOnShoalWater);
        foreach (var (state, subState, pose) in new[] { (EStateType.FallDown, ESubStateType.Weak, eActorState.Weak), (EStateType.Alive, ESubStateType.Normal, eActorState.Stand) })
        {
            battle.Player.StateComp.ChangeCharState(state, subState, true);
            battle.Run(0.5);
            // The local pose and the one known to the server have to agree, both when he goes down
            // and when he is up again.
            Assert.Equal((pose, pose), (actor.PoseState, actor.Server_PoseState));
        }
    }

    [Fact]
    public void The_balloon_of_a_mate_shows_from_afar_and_leaves_the_crosshair_of_who_helps_him_free()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var ground = new Playground(battle.Begin());
        mate.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        var eye = ground.Rig.m_FpCamera!.Transform;
        // Puts the mate at this distance, gives the balloon half a second to settle, and returns
        // how far its top is above the local player's eye. A negative result is below the
        // crosshair.
        float TopAt(float metres)
        {
            battle.Place(mate, Playground.InWorld(Vector3.UnitZ * metres));
            battle.Run(0.5);
            return mate.Actor.SceneObject.GetInChildren<FloatUpright>()!.Get<MeshRenderer>()!.Bounds.Max.Y - eye.Position.Y;
        }

        var (near, far) = (TopAt(1.5f), TopAt(20));
        // At 1.5 the top must be more than 0.1 below the eye, and at 20 at least 0.5 higher than
        // that. Both numbers are printed on failure, since the condition alone doesn't tell which
        // part broke.
        Assert.True(near < -0.1f && far > near + 0.5f, $"{near}, {far}");
    }

    [Theory, InlineData(ESubStateType.AirshipJump), InlineData(ESubStateType.AirshipOpen)]
    public void Boarding_takes_stick_and_view_and_any_way_off_the_airship_gives_them_back(ESubStateType wayOff)
    {
        var ground = new Playground();
        // This state is not registered with the player, so only the calls made here drive it.
        // SetData comes first, because it hands over the player that the state acts on.
        var flight = new ClientStateParachuting();
        flight.SetData(ground.Battle.Player, EStateType.ParachutingState);
        // Listening starts before boarding, so the list must hold exactly one switch off and one
        // switch on at the end.
        var stick = Playground.Record(Events.SWITCH_JOYSTICK_CTRL);

        flight.onEnterState(EStateType.Ready);
        flight.ChangeSubState(ESubStateType.Airplane, false);
        Assert.Equal((true, false), (ground.Rig.IsFreezeView, ground.Actor.clientAvatarRenderable));
        flight.ChangeSubState(wayOff, false);
        // Either way off unfreezes the view, but only the open airship lets it look around freely.
        Assert.Equal((false, wayOff == ESubStateType.AirshipOpen), (ground.Rig.IsFreezeView, ground.Rig.IsFreeView));
        // Leaving the airship is not enough to give the position back to the client. That happens
        // only on the exit from the whole parachuting state.
        Assert.False(ground.Actor.Get<NetworkTransform>()!.ClientAuthority);

        flight.onExitState(EStateType.Alive, true);
        Assert.Equal([false, true], stick);
        Assert.False(ground.Rig.IsFreeView);
        Assert.True(ground.Actor.Get<NetworkTransform>()!.ClientAuthority);
    }
}
