/*
 * Checks clips written as goals for feet, hands, head and weapon, which the build turns into
 * motion of the bones. Folder writes a simple skeleton, its rig, the shared poses and a clip that
 * uses them. Play then puts a fresh figure at one moment of the built clip, and the tests measure
 * where its bones are. Build must have succeeded before Play is called.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class ClipGoalTests
{
    const string Poses = """
        skeleton: Assets/bones.prefab
        rig: Assets/bones.rig
        fist: [0, -0.1, 0]
        holds: { gun: { position: [0, -0.2, 0.1], rotation: [80, 10, 0] } }
        poses:
          Stand: { leftFoot: { at: [0, 0.1, 0.2], turn: [0, 30, 0] }, head: [0, 0, 0] }
          Hold: { from: Stand, weapon: { at: [0.1, 1.2, 0.4] }, rightHand: { hold: gun }, leftHand: { grip: [0, 0, 0.1] } }
        """;

    static ContentFolder Folder(string clip)
    {
        // A limb hangs straight down with parts of 0.45 and 0.4, so it reaches 0.85 from its first
        // bone.
        static string Limb(string name, string at) =>
            $"{{ object: {name}1, position: {at}, children: [{{ object: {name}2, position: [0, -0.45, 0], children: [{{ object: {name}3, position: [0, -0.4, 0] }}] }}] }}";

        var folder = new ContentFolder();
        folder.Write("Assets/bones.prefab", $$"""
            object: figure
            children:
              - object: hips
                position: [0, 0.9, 0]
                children: [{{Limb("leg", "[0, 0, 0]")}}, {{Limb("left", "[-0.2, 0.4, 0]")}}, {{Limb("right", "[0.2, 0.4, 0]")}}, { object: top, rotation: [90, 0, 0] }]
            """);
        folder.Write("Assets/bones.rig", "{ head: top, leftFoot: [leg1, leg2, leg3], leftHand: [left1, left2, left3], rightHand: [right1, right2, right3] }");
        folder.Write("Assets/gun.poses", Poses);
        folder.Write("Assets/a.clip", "use: Assets/gun.poses\n" + clip);
        return folder;
    }

    /// <summary>The figure's bones by name, at a second of a built clip.</summary>
    static Func<string, Transform> Play(string clip, float seconds)
    {
        var figure = Assets.Load<SceneObject>("Assets/bones.prefab")!.Instantiate();
        var player = figure.Add<ClipPlayer>();
        player.Clips.Add(Assets.Load<AnimationClip>(clip)!);
        player.Play();
        // With no speed and a frame of no length the player stays at the moment set by At; the
        // frame is still needed to move the bones.
        player.Speed = 0;
        player.At = seconds;
        FrameLoop.RunFrame(0);
        return name => figure.Transform.FindBelow(name)!;
    }

    static void AssertNear(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.005f, $"{actual} is not {expected}");

    [Fact]
    public void Between_two_poses_the_foot_stays_planted_and_the_hands_stay_on_the_weapon()
    {
        // Halfway the hips are at (0.9 + 0.7) / 2 = 0.8 and turned, while the goal of the foot is
        // the same in both keys. The foot may not follow the hips, so the knee has to bend.
        var folder = Folder("keys: { 0: Hold, 1: { from: Hold, hips: { position: [0, 0.7, 0], rotation: [20, 40, 0] }, weapon: { at: [0.1, 1, 0.4], turn: [-40, 0, 0] } } }");
        Assert.Equal("", folder.Build().Errors);
        var bone = Play("Assets/a.clip", 0.5f);
        AssertNear(new(0, 0.8f, 0), bone("hips").Position);
        AssertNear(new(0, 0.1f, 0.2f), bone("leg3").Position);
        AssertNear(Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, 30, 0)), bone("leg3").Forward);
        Assert.True(bone("leg2").Position.Z > 0.2f, "The knee bends forward.");
        // The bone top rests at 90 degrees about X, which points its up along Z. A head goal of
        // zero keeps it there although the hips turn.
        AssertNear(Vector3.UnitZ, bone("top").Up);

        // A gun hung on the right hand just as holds.gun says shows where the weapon is: height
        // (1.2 + 1) / 2 = 1.1, and half of -40 degrees.
        var gun = new SceneObject("gun", bone("right3").SceneObject).Transform;
        gun.SetLocal(new(0, -0.2f, 0.1f), Maths.Euler(80, 10, 0), Vector3.One);
        AssertNear(new(0.1f, 1.1f, 0.4f), gun.Position);
        AssertNear(Vector3.Transform(Vector3.UnitZ, Maths.Euler(-20, 0, 0)), gun.Forward);
        // The fist, a point 0.1 below the left hand, must meet the grip, a point 0.1 along the
        // weapon.
        AssertNear(gun.TransformPoint(new(0, 0, 0.1f)), bone("left3").TransformPoint(new(0, -0.1f, 0)));
    }

    [Fact]
    public void A_clip_that_uses_another_changes_its_poses_and_its_length()
    {
        var folder = Folder("keys: { 0: Stand, 1: Step, 2: Stand }\nposes: { Step: Stand }");
        folder.Write("Assets/b.clip", "use: Assets/a.clip\nlength: 4\nposes: { Step: { from: Stand, leftFoot: [0, 0.4, 0] } }");
        Assert.Equal("", folder.Build().Errors);
        // The new length stretches the keys 0, 1, 2 to 0, 2, 4, so Step is reached at 2 s. Were
        // the times kept, this would be Stand, with the foot at 0.1.
        AssertNear(new(0, 0.4f, 0), Play("Assets/b.clip", 2)("leg3").Position);
    }

    /// <summary>
    /// In the first case the leg starts at 0.9 and the goal lies at -0.25, a distance of 1.15
    /// against a reach of 0.85: 0.30 too far. It names the head too, because poses of one clip must
    /// set the same goals, as the second case shows.
    /// </summary>
    [Theory]
    [InlineData("keys: { 0: Stand, 1: { leftFoot: [0, -0.25, 0], head: [0, 0, 0] } }", "The goal 'leftFoot' is 0.30 m out of reach at 1.00 s")]
    [InlineData("keys: { 0: Hold, 1: Stand }", "The other poses of this clip say where 'weapon' is")]
    [InlineData("keys: { 0: Stand, 1: Sit }", "There is no 'Sit' among the poses")]
    [InlineData("keys: { 0: Stand, 1: { from: Stand, hisp: [0, 0, 0] } }", "'Assets/bones.prefab' has no bone 'hisp'")]
    [InlineData("mirror: 0\nlength: 1\nnodes: { left1: { rotation: [0, 0, 0] } }", "There is nothing to mirror")]
    public void A_wrong_clip_is_an_error_at_its_line(string clip, string message) =>
        Assert.StartsWith($"Assets/a.clip(2) {message}", Folder(clip).Build().Errors);
}
