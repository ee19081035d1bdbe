/*
 * Builds small controllers, clips and a rig from text, loads the results through Assets, and
 * checks the loaded data and what an Animator does with it. Folder supplies two clips and takes
 * the controller's text from the test, while the tests for mirroring and rigs write their own
 * sources. Build has to run before Assets.Load, because what is loaded is what the build wrote.
 */
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class AnimationTests
{
    static ContentFolder Folder(string controller)
    {
        var folder = new ContentFolder();
        // The node '.' is the animated object itself. Its position has no times, so no key tells
        // how long the clip is and the length is written out.
        folder.Write("Assets/idle.clip", "length: 2\nloops: true\nnodes: { .: { position: [0, 1, 0] } }");
        folder.Write("Assets/walk.clip", """
            loops: true
            nodes:
              spine/arm:
                rotation: { 0: [0, 0, 0], 0.5: [0, 90, 0], 1: [0, 0, 0] }
            """);
        folder.Write("Assets/a.controller", controller);
        return folder;
    }

    [Fact]
    public void A_built_controller_plays_its_clips()
    {
        var folder = Folder("""
            parameters: { Speed: 0.0, Pose: 0, IsHurt: false, Jump: trigger }
            layers:
              - layer: Base
                states:
                  - state: Idle
                    clip: Assets/idle.clip
                    to: [{ state: Move, when: [Speed > 0.5, not IsHurt], seconds: 0 }]
                  - state: Move
                    group: Ground
                    blend: Speed
                    clips: { Assets/idle.clip: 0, Assets/walk.clip: 1 }
                    speed: [2, Speed]
              - layer: Upper
                weight: 0.5
                mask: [spine]
                ik: true
                states: [{ state: Empty }]
                any: [{ state: Empty, after: 1 }]
            """);
        Assert.Equal("", folder.Build().Errors);
        var controller = Assets.Load<AnimatorController>("Assets/a.controller")!;
        // The written value decides the type: 0.0 is a Float, 0 an Int, false a Bool, and the word
        // trigger a Trigger.
        Assert.Equal([EParameterType.Float, EParameterType.Int, EParameterType.Bool, EParameterType.Trigger], controller.Parameters.Select(p => p.Type));
        var upper = controller.Layers[1];
        Assert.Equal((0.5f, "spine", true, 1f), (upper.Weight, upper.Mask[0], upper.HasIk, upper.AnyState[0].ExitTime!.Value));

        var figure = new SceneObject("figure");
        // The names must form the path spine/arm below the figure, as walk.clip finds its node by
        // that path.
        var arm = new SceneObject("arm", new SceneObject("spine", figure));
        var animator = figure.Add<Animator>();
        animator.Controller = controller;
        GameWorld.Run(0.1);
        Assert.True(animator.IsInState("Idle"));
        Assert.Equal(1, figure.Transform.LocalPosition.Y);
        animator.SetFloat("Speed", 1);
        // At Speed 1 the blend lies wholly on walk.clip, whose arm peaks at 90 degrees at 0.5 s.
        // Played at 2 times Speed, 0.25 s lead to about that peak; the range leaves room for the
        // frame that changes state.
        GameWorld.Run(0.25);
        Assert.True(animator.IsInState("Base.Ground.Move"));
        Assert.InRange(arm.Transform.LocalEuler.Y, 45, 90);
    }

    /// <summary>
    /// In these texts the state stands on the fourth line, and the error must name that line, not
    /// the start of the layer.
    /// </summary>
    [Theory]
    [InlineData("layers:\n  - layer: a\n    states:\n      - { state: b, clip: Assets/run.clip }", 4, "There is no 'Assets/run.clip'")]
    [InlineData("layers:\n  - layer: a\n    states:\n      - { state: b, to: [{ state: c, after: 1 }] }", 4, "Layer 'a' has no state 'c'")]
    [InlineData("layers:\n  - layer: a\n    states:\n      - { state: b, to: [{ state: b, when: Speed > 1 }] }", 4, "The controller has no parameter 'Speed'")]
    public void A_wrong_controller_is_an_error(string text, int line, string message) =>
        Assert.StartsWith($"Assets/a.controller({line}) {message}", Folder(text).Build().Errors);

    [Fact]
    public void One_leg_is_written_and_both_walk()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/walk.clip", """
            length: 1
            loops: true
            smooth: true
            mirror: 0.5
            nodes:
              B L Leg: { rotation: { 0: [-40, 10, 0], 0.5: [40, 10, 0] } }
            """);
        Assert.Equal("", folder.Build().Errors);
        var clip = Assets.Load<AnimationClip>("Assets/walk.clip")!;
        Assert.Equal(["B L Leg", "B R Leg"], clip.Tracks.Select(static t => t.Node));
        // The last assertion compares the turn over samples 0 to 3 with that over 6 to 9, so it
        // counts on evenly spaced samples and at least ten of them.
        var (left, right) = (clip.Tracks[0].Rotation, clip.Tracks[1].Rotation);
        Assert.Equal(left.Times, right.Times);
        Assert.True(Maths.Angle(left.Values[0], Maths.Euler(-40, 10, 0)) < 0.1f);
        // The right leg starts half a length later in the left leg's motion: the left key at 0.5
        // is (40, 10, 0), and mirroring turns the sign of Y, which gives (40, -10, 0).
        Assert.True(Maths.Angle(right.Values[0], Maths.Euler(40, -10, 0)) < 0.1f);
        // No key is written at 1 s; the loop closes because the first value is repeated at the
        // end.
        Assert.True(Maths.Angle(left.Values[0], left.Values[^1]) < 0.1f);
        // It turns round gently: near a key it is slower than half way.
        Assert.True(Maths.Angle(left.Values[0], left.Values[3]) < Maths.Angle(left.Values[6], left.Values[9]) * 0.7f);
    }

    [Fact]
    public void A_rig_names_its_nodes()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.rig", "head: spine/head\nrightFoot: [leg, leg/shin, leg/shin/foot]");
        Assert.Equal("", folder.Build().Errors);
        var rig = Assets.Load<AnimatorRig>("Assets/a.rig")!;
        Assert.Equal("spine/head", rig.Head);
        Assert.Equal(new RigLimb("leg", "leg/shin", "leg/shin/foot"), rig.Limbs[(int)ELimb.RightFoot]);
        Assert.Null(rig.Limbs[(int)ELimb.LeftFoot]);
    }
}
