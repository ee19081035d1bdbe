/*
 * Tests camera and movement rigs that stand beside the player's own. One test hands a bot to the
 * player's connection and steers it by its own controller, while the player's controls go to him
 * alone. The other feeds the camera values of a watched actor into a second rig and expects both
 * cameras to agree.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Content;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.Control;

/// <summary>The rigs that a client has besides its player's.</summary>
public sealed class OtherRigTests
{
    [Fact]
    public void A_bot_that_runs_here_walks_by_its_own_rig_and_hears_none_of_the_players_controls()
    {
        var battle = TestBattle.Survival();
        var bot = battle.AddBot("bot");
        var ground = new Playground(battle.Begin());
        battle.Place(bot, InWorld(new Vector3(5, 0.02f, 0)));
        // The owner is assigned before IsLocalAI is set and the rig is taken, with time in between
        // for the change to arrive.
        bot.Identity.AssignOwner(battle.Player.PlayedBy!);
        battle.Run(0.2);
        bot.Actor.IsLocalAI = true;
        var rig = bot.Actor.playerController!;

        ground.Press(Events.SquatAction);
        Watch(1, () => rig.OnJoystickMove(Vector2.UnitY, isRun: true));
        // It started at z = 0, so it has run 6 m in one second.
        AssertNear(InWorld(new Vector3(5, 0, 6)), bot.Transform.Position, metres: 0.15f);
        AssertNear(Vector3.Zero, ground.Feet);
        // The player's squat must not reach the bot, nor may its camera run beside his.
        Assert.Equal((eActorState.Stand, false), (bot.Actor.PoseState, rig.m_FpCamera!.IsRunning));
    }

    [Fact]
    public void A_watched_player_reports_his_camera_and_a_spectators_rig_replays_it()
    {
        var ground = new Playground();
        var actor = ground.Actor;
        var rig = ResHelper.LoadGameObject(BATTLE_RES_PATH.PLAYER_CONTROLLER)!.Get<CharaController>()!;
        rig.Init(isWatch: true);
        actor.OnAttach(rig.Transform);
        rig.AttachToTargetActorForWatch(actor);
        ground.Battle.Player.CharData.watchedPlayerList.Add(1);

        // Both the look and the free view are turned away from rest, or a rig that replayed
        // nothing could pass.
        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(40, 60));
        EventCenter.fire(Events.HUD_FREE_DRAY_EVENT, new Vector2(70, 0));
        // The actor's values are handed straight to the spectator's rig again and again, as they
        // change while the view turns.
        Watch(1.5, () => rig.m_CamControl!.SetWatchCameraPars(
            actor.cameraLocalPosition, actor.cameraLocalRotation, actor.freeViewRotation, actor.renderAble, actor.renderAlpha));
        AssertNear(ground.Camera.Transform.Position, rig.CameraNode!.Position);
        AssertNear(ground.Camera.Transform.Forward, rig.CameraNode.Forward, metres: 0.01f);
    }
}
