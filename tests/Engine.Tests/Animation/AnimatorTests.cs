using System.Numerics;

namespace Tavrin.Engine.Tests;

public class AnimatorTests
{
    readonly SceneObject figure = new("figure");
    readonly Transform arm;

    public AnimatorTests()
    {
        arm = new SceneObject("arm", new SceneObject("body", figure)).Transform;
        Time.FrameCap = 50;
    }

    /// <summary>Lifts the arm from 0 to a height over a second.</summary>
    static AnimationClip Lift(string name, float height, bool loops = false) => new()
    {
        Name = name,
        Loops = loops,
        Tracks = [new ClipTrack { Node = "body/arm", Position = new([0, 1], [Vector3.Zero, new(0, height, 0)]) }],
    };

    static AnimationClip Held(string name, float height) => new()
    {
        Name = name,
        Tracks = [new ClipTrack { Node = "body/arm", Position = new([0], [new(0, height, 0)]) }],
    };

    static AnimatorState State(string name, AnimationClip clip, params AnimatorTransition[] next) =>
        new() { Name = name, Motions = [new(clip)], Transitions = [.. next] };

    Animator Play(params AnimatorLayer[] layers)
    {
        var animator = figure.Add<Animator>();
        animator.Controller = new AnimatorController
        {
            Parameters = [new("Speed", EParameterType.Float), new("Wave", EParameterType.Trigger), new("Pace", EParameterType.Float, 1), new("Kind", EParameterType.Int)],
            Layers = [.. layers],
        };
        return animator;
    }

    [Fact]
    public void States_follow_parameters_and_end_on_time()
    {
        var idle = State("Idle", Lift("idle", 0, loops: true),
            new AnimatorTransition { To = "Wave", Duration = 0.2f, Conditions = [new("Wave", ECondition.If)] });
        var wave = State("Wave", Lift("wave", 2), new AnimatorTransition { To = "Idle", Duration = 0, ExitTime = 1 });
        wave.SpeedParameter = "Pace";
        var animator = Play(new AnimatorLayer { Name = "Base", States = [idle, wave] });
        GameWorld.Run(0.5);
        Assert.True(animator.CurrentState().Is("Base.Idle"));

        animator.SetFloat("Pace", 0.5f);
        animator.SetTrigger("Wave");
        GameWorld.RunFrames(1);
        Assert.True(animator.NextState().Is("Wave"));
        GameWorld.Run(1);
        Assert.True(animator.CurrentState().Is("Wave"));
        Assert.InRange(animator.NormalizedTime(), 0.49f, 0.51f);
        Assert.InRange(arm.LocalPosition.Y, 0.98f, 1.02f);
        GameWorld.Run(1.1);
        Assert.True(animator.CurrentState().Is("Idle"));
    }

    [Fact]
    public void A_figure_that_has_stood_for_days_still_moves()
    {
        var animator = Play(new AnimatorLayer { States = [State("Idle", Lift("idle", 1, loops: true))] });
        animator.Play("Idle", normalizedTime: 600_000);
        GameWorld.Run(0.5);
        Assert.Equal(0.5f, arm.LocalPosition.Y, 0.03f);
    }

    [Theory, InlineData("Speed", 1.5f, 3), InlineData("Kind", 2, 2)]
    public void A_float_blends_motions_all_the_time_and_a_whole_number_chooses_one_as_the_state_begins(string parameter, float later, float height)
    {
        var walk = State("Walk", Lift("still", 0));
        walk.Motions = [new(Lift("still", 0)), new(Lift("slow", 2), Vector3.UnitX), new(Lift("fast", 4), 2 * Vector3.UnitX)];
        walk.BlendX = parameter;
        var animator = Play(new AnimatorLayer { States = [walk] });
        animator.SetFloat(parameter, 1);
        GameWorld.RunFrames(1);
        animator.SetFloat(parameter, later);
        GameWorld.Run(1.2);
        Assert.Equal(height, arm.LocalPosition.Y, 0.001);
    }

    [Fact]
    public void Where_a_float_leaps_its_motions_glide()
    {
        var pose = State("Pose", Held("low", 0));
        pose.Motions.Add(new(Held("high", 10), Vector3.UnitX));
        pose.BlendX = "Speed";
        var animator = Play(new AnimatorLayer { States = [pose] });
        GameWorld.RunFrames(1);
        animator.SetFloat("Speed", 1);
        GameWorld.RunFrames(1);
        Assert.InRange(arm.LocalPosition.Y, 0.1f, 2);
        GameWorld.Run(0.2);
        Assert.Equal(10, arm.LocalPosition.Y);
    }

    [Fact]
    public void An_upper_layer_moves_only_its_own_nodes_and_by_its_weight()
    {
        var lower = Lift("lower", 1);
        lower.Tracks.Add(new ClipTrack { Node = "body", Position = new([0], [Vector3.UnitX]) });
        var upper = Lift("upper", 3);
        upper.Tracks.Add(new ClipTrack { Node = "body", Position = new([0], [Vector3.UnitZ]) });
        var animator = Play(
            new AnimatorLayer { Name = "Base", States = [State("A", lower)] },
            new AnimatorLayer { Name = "Upper", Mask = ["body/arm"], States = [new AnimatorState { Name = "Empty" }, State("Wave", upper)] });
        animator.Play("Upper.Wave", 1, normalizedTime: 1);
        animator.SetLayerWeight(1, 0.5f);
        GameWorld.Run(1.1);
        Assert.Equal(2, arm.LocalPosition.Y, 0.001);
        Assert.Equal(Vector3.UnitX, arm.Parent!.LocalPosition);
    }

    [Fact]
    public void A_slot_plays_another_clip_and_a_cross_fade_blends_out_of_a_running_one()
    {
        var animator = Play(new AnimatorLayer { States = [State("Idle", Lift("idle", 0)), State("Show", Lift("show", 1))] });
        animator.SetClip("show", Lift("dance", 8));
        animator.CrossFade("Show", 10);
        GameWorld.Run(1);
        animator.CrossFade("Show", 0.5f, normalizedTime: 0.5f);
        GameWorld.Run(1);
        Assert.Equal(8, arm.LocalPosition.Y, 0.001);
        Assert.Equal("dance", animator.GetClip("show")!.Name);
        // The next clip in the slot blends out of the last one.
        animator.SetClip("show", Held("bow", 0));
        animator.CrossFade("Show", 0.5f);
        GameWorld.RunFrames(1);
        Assert.Equal(8, arm.LocalPosition.Y, 0.5);
    }

    [Fact]
    public void A_new_cross_fade_goes_on_from_the_pose_of_the_running_one()
    {
        var animator = Play(new AnimatorLayer { States = [State("Low", Lift("low", 0)), State("High", Held("high", 10)), State("Middle", Held("middle", 5))] });
        GameWorld.RunFrames(1);
        animator.CrossFade("High", 1);
        GameWorld.Run(0.5);
        var height = arm.LocalPosition.Y;
        Assert.InRange(height, 4, 6);
        animator.CrossFade("Low", 1);
        GameWorld.RunFrames(1);
        Assert.True(animator.CurrentState().Is("High") && animator.NextState().Is("Low"));
        Assert.Equal(height, arm.LocalPosition.Y, 0.5);
        // The same state can blend out of itself, and many in a row leave nothing behind.
        for (var i = 0; i < 9; i++) animator.CrossFade("Middle", 0.5f);
        GameWorld.Run(0.6);
        Assert.Equal((5, 0), (arm.LocalPosition.Y, animator.NextState().FullHash));
    }

    [Fact]
    public void Ends_are_told_and_a_failing_behaviour_stops_nothing()
    {
        StateBehaviour.Register<Failing>();
        var state = State("Once", Lift("once", 1), new AnimatorTransition { To = "Once", ExitTime = 3 });
        state.Behaviours = [nameof(Failing)];
        var animator = Play(new AnimatorLayer { States = [state] });
        var ended = new List<string>();
        animator.Finished += clip =>
        {
            ended.Add(clip.Name);
            animator.Play("Once");
        };
        GameWorld.Run(2.5);
        Assert.Equal(["once", "once"], ended);
        Assert.InRange(arm.LocalPosition.Y, 0.4f, 0.6f);
        Assert.Equal(3, GameWorld.TakeErrors().Count(static e => e.Contains("on purpose")));
    }

    [Fact]
    public void Nobody_moves_the_nodes_of_an_unseen_figure()
    {
        var body = new SceneObject("body", figure).Add<MeshRenderer>();
        var animator = Play(new AnimatorLayer { States = [State("Up", Lift("up", 1))] });
        animator.AnimatesUnseen = false;
        Graphics.Device = new BlindDevice();
        try
        {
            GameWorld.Run(0.5);
            var height = arm.LocalPosition.Y;
            Assert.Equal(0.5, animator.NormalizedTime(), 0.01);
            Assert.InRange(height, 0, 0.1f);
            body.NoteDrawn();
            GameWorld.RunFrames(1);
            Assert.InRange(arm.LocalPosition.Y, 0.5f, 0.55f);
        }
        finally
        {
            Graphics.Device = null;
        }
    }

    [Fact]
    public void Nodes_go_by_path_or_by_name_alone_and_return_to_rest()
    {
        var clip = new AnimationClip { Name = "a", Tracks = [new ClipTrack { Node = "arm", Position = new([0], [Vector3.UnitY]) }] };
        var animator = Play(new AnimatorLayer { States = [State("Still", new AnimationClip()), State("Up", clip)] });
        animator.Play("Up");
        GameWorld.RunFrames(1);
        Assert.Equal(Vector3.UnitY, arm.LocalPosition);
        animator.Play("Still");
        GameWorld.RunFrames(1);
        Assert.Equal(Vector3.Zero, arm.LocalPosition);
    }

    [Fact]
    public void The_same_text_has_the_same_hash_in_every_process() =>
        Assert.Equal(unchecked((int)0xBF9CF968), Animator.Hash("foobar"));

    [Fact]
    public void Aiming_bends_the_chain_toward_the_target_and_takes_the_bend_back()
    {
        var head = new SceneObject("head", arm.SceneObject).Transform;
        head.LocalPosition = Vector3.UnitY;
        var aim = figure.Add<AimIk>();
        (aim.Bones, aim.Weights, aim.Aimed, aim.Axis) = ([arm, head], [0.5f, 0.9f], head, Vector3.UnitZ);
        aim.Target = new(5, 1, 5);
        GameWorld.RunFrames(3);
        Assert.True(Maths.Angle(head.Forward, aim.Target - head.Position) < 1);
        aim.Weight = 0;
        GameWorld.RunFrames(1);
        Assert.True(Maths.Angle(head.Forward, Vector3.UnitZ) < 0.1f);
    }

    [Fact]
    public void A_hand_reaches_its_goal_and_the_head_turns()
    {
        var elbow = new SceneObject("elbow", arm.SceneObject).Transform;
        elbow.LocalPosition = Vector3.UnitX;
        var hand = new SceneObject("hand", elbow.SceneObject).Transform;
        hand.LocalPosition = new(1, 0.1f, 0);
        var animator = Play(new AnimatorLayer { HasIk = true, States = [new AnimatorState { Name = "Empty" }] });
        animator.Rig = new AnimatorRig { Head = "body" };
        animator.Rig.Limbs[(int)ELimb.RightHand] = new("body/arm", "body/arm/elbow", "body/arm/elbow/hand");
        figure.Add<Grabber>();
        GameWorld.RunFrames(1);
        Assert.True(Vector3.Distance(hand.Position, Grabber.Goal) < 0.01f, hand.Position.ToString());
        // Half a look stays half, however long it lasts.
        GameWorld.RunFrames(20);
        Assert.Equal(30, Maths.Angle(arm.Parent!.Forward, Vector3.UnitZ), 0.5);
    }
}

public sealed class Grabber : Component
{
    public static readonly Vector3 Goal = new(0.8f, 0.9f, 0.3f);

    protected override void OnAnimatorIk(int layer)
    {
        Get<Animator>()!.SetGoal(ELimb.RightHand, Goal, Quaternion.Identity, 1, 0);
        Get<Animator>()!.SetLookAt(Vector3.Transform(new(0, 0, 100), Maths.Euler(0, 60, 0)), 0.5f);
    }
}

public sealed class Failing : StateBehaviour
{
    public override void OnEnter(Animator animator, int layer) => throw new InvalidOperationException("on purpose");
}
