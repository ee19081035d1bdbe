using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Actor;

public sealed class LifeTests
{
    [Fact]
    public void After_deaths_and_rebirths_everything_listens_once_and_the_body_obeys_again()
    {
        var ground = new Playground();
        var state = ground.Battle.Player.StateComp;
        ground.Arm(Playground.Rifle);
        var listeners = ListListeners(ground.Actor);

        for (var life = 0; life < 2; life++)
        {
            ground.Aim();
            state.ChangeCharState(EStateType.Died, ESubStateType.AgainstDead, false);
            ground.Press(Events.JumpAction, thenSeconds: 0.1);
            Assert.Equal((true, false, false), (ground.Actor.Died, ground.Actor.IsJumping, ground.Actor.IsAim));
            ground.Aim(isHeld: false);
            state.ChangeCharState(EStateType.Alive, ESubStateType.Invincible, false);
            TestBattle.RunUntil(() => state.CheckCurSubState(ESubStateType.Normal), "the protection to end");
        }

        Assert.Contains("JumpAction", listeners);
        Assert.Contains("ACTION_RELOAD", listeners);
        Assert.Equal(listeners, ListListeners(ground.Actor));
        ground.Place(Vector3.Zero);
        ground.Press(Events.SquatAction);
        Playground.AssertNear(Vector3.UnitY * 1.1f + Playground.Behind, ground.Eye);
    }

    [Fact]
    public void Nothing_of_a_character_listens_once_its_battle_is_left()
    {
        var battle = TestBattle.Training();
        battle.Leave();
        Assert.Empty(ListListeners());
    }

    [Fact]
    public void A_ray_meets_the_nearest_body_part_where_the_pose_has_put_it()
    {
        var ground = new Playground();
        string TagAt(float height) => ground.Actor.GetFirstHitBobyTag(Playground.InWorld(new Vector3(0, height, -5)), Vector3.UnitZ, out _);

        Assert.Equal([ETag.Head, ETag.Body, ""], [TagAt(1.55f), TagAt(1), TagAt(2.1f)]);
        ground.Actor.GetFirstHitBobyTag(Playground.InWorld(new Vector3(0, 5, 0)), -Vector3.UnitY, out var toHead);
        Assert.Equal(3.25, toHead, tolerance: 0.1);

        ground.Press(Events.ProneAction, thenSeconds: 1);
        Assert.Equal("", TagAt(1.2f));
        Assert.Equal(new Vector3(1, 1, 1.5f), ground.Actor.SkillBounds.scale);
    }

    [Fact]
    public void Every_character_is_announced_once_in_the_first_battle_and_in_one_whose_models_come_from_the_pool()
    {
        TestBattle.OpenLobby();
        for (var round = 0; round < 2; round++)
        {
            var created = new List<uint>();
            var listeners = new Subscriptions();
            listeners.Add(Events.CLIENT_CREATE_PLAYER_OVER, (netId, _) => created.Add(netId));
            var battle = TestBattle.Training();
            battle.Run(1);
            Assert.Equal([battle.Player.NetId], created);
            Assert.True(battle.Player.Actor.ClientHasLoadOver);
            listeners.Clear();
            battle.Leave();
        }
    }

    [Fact]
    public void Another_player_aims_where_his_client_says_unless_that_is_no_place()
    {
        var battle = TestBattle.Survival();
        var other = battle.AddPlayer("other");
        var aim = other.Get<NetworkIK>()!;
        var point = other.Transform.Position + new Vector3(0, 9, 5);

        TestBattle.Command(aim, "CmdClientToServerSync", new IkPayload(point, 1));
        TestBattle.Command(aim, "CmdClientToServerSync", new IkPayload(new Vector3(float.NaN), 1));
        battle.Run(1);
        var head = other.Actor.CharBone.GetBone(CharacterBonePartType.Head)!;
        Assert.InRange(Maths.Angle(head.Up, point - head.Position), 0, 10);
    }

    [Fact]
    public void A_runner_s_turn_is_passed_on_when_it_changes_and_now_and_then_for_those_who_missed_it()
    {
        var battle = TestBattle.Survival();
        var other = battle.AddPlayer("other");
        var right = Maths.Euler(0, 90, 0);

        Assert.Equal(0, ShownYawAfter(Quaternion.Identity, seconds: 0.1f), 1.0);
        Assert.InRange(ShownYawAfter(right, seconds: 0.1f), 20, 90);

        // So stands a figure that has just come into sight.
        other.Actor.TurnModelTo(other.Actor.AvatarRoot!.LocalRotation = Quaternion.Identity);
        Assert.Equal(0, ShownYawAfter(right, seconds: 0.5f), 1.0);
        Assert.Equal(90, ShownYawAfter(right, seconds: 1), 1.0);

        float ShownYawAfter(Quaternion turn, float seconds)
        {
            TestBattle.Command(other.SyncNetComp, "Cmd_IsMove", true, turn);
            battle.Run(seconds);
            return Maths.Angle(Quaternion.Identity, other.Actor.AvatarRoot!.LocalRotation);
        }
    }

    [Fact]
    public void A_figure_looks_where_its_camera_does_until_it_is_reset()
    {
        var ground = new Playground();
        var animator = ground.Actor.m_Animator!;
        animator.Controller!.Layers[0].HasIk = true;
        animator.Rebind();
        var look = animator.Add<AnimatorIK>();
        var head = ground.Actor.CharBone.GetBone(CharacterBonePartType.Head)!;
        var atRest = head.Rotation;
        var camera = new SceneObject("camera").Transform;
        camera.SetPositionAndRotation(head.Position, Maths.Euler(0, 50, 0));

        look.SetTarget(camera);
        ground.Battle.Run(0.5);
        Assert.Equal(50, Maths.Angle(atRest, head.Rotation), tolerance: 12.0);
        look.Reset();
        ground.Battle.Run(0.5);
        Assert.Equal(0, Maths.Angle(atRest, head.Rotation), tolerance: 12.0);
    }

    [Fact]
    public void The_better_piece_wins_its_part_and_of_two_as_good_the_first()
    {
        TestBattle.OpenLobby();
        var usual = new Outfit().Complete(sex: 1);
        var tops = Configs.Avatar.Values.Where(row => row.Part == (int)AvatarPartType.topCloth && !usual.Contains(row.ID));
        var (plain, fine) = (tops.MinBy(row => row.Quality)!.ID, tops.MaxBy(row => row.Quality)!.ID);

        Assert.Equal([fine], Extras(plain, fine));
        Assert.Equal([fine], Extras(fine, plain));
        Assert.Equal([fine], Extras(fine, fine, plain));

        IEnumerable<int> Extras(params int[] offers)
        {
            var outfit = new Outfit();
            foreach (var id in offers) outfit.Offer(id);
            return outfit.Complete(sex: 1).Except(usual);
        }
    }

    /// <summary>An event's name for each listener that an actor, its rig or its camera has on the bus, and on the actor if one is given.</summary>
    static List<string> ListListeners(CharacterActor? actor = null) =>
    [
        .. from entry in EventCenter.theRouter.Concat(actor?.Get<ObjectEventDispatcher>()!.theRouter.ToArray() ?? [])
           from handler in entry.Value
           let owner = handler.Method.DeclaringType!
           where owner.Namespace == typeof(CharacterActor).Namespace || owner == typeof(CameraController)
           orderby entry.Key
           select entry.Key,
    ];
}
