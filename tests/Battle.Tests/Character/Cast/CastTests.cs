using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Cast;

/// <summary>The shipped figure, its clips and its controller, against what the code expects of them.</summary>
public sealed class CastTests
{
    const string Folder = "Assets/GameAssets/Character/";
    const float FrameSeconds = 0.02f;

    readonly SceneObject figure = Assets.Load<SceneObject>("BuiltIn/ServerOnly/Prefabs/avatarCollider.prefab")!.Instantiate();
    readonly Animator animator;

    public CastTests()
    {
        figure.KeepAcrossScenes();
        animator = figure.Add<Animator>();
        animator.Controller = Assets.Load<AnimatorController>(Folder + "Cast/Figure.controller");
    }

    Transform Bone(string name) => figure.Transform.FindBelow(name)!;

    /// <summary>Sets parameters, "Speed=4 IsRun=1", and lets the blends end.</summary>
    void Set(string parameters)
    {
        foreach (var parts in parameters.Split(' ').Select(static p => p.Split('='))) animator.SetFloat(parts[0], float.Parse(parts[1]));
        for (var frame = 0; frame < 50; frame++) animator.Update(FrameSeconds);
    }

    [Theory]
    [InlineData("Speed=4", "Move_Jog")]
    [InlineData("Speed=6 IsRun=1", "Run1")]
    [InlineData("poseState=1 Speed=2", "Squat_Move")]
    [InlineData("poseState=1 Rescuing=1", "Rescue")]
    [InlineData("poseState=2 IsFall=1", "Prone_Idle")]
    [InlineData("poseState=2 ProneArms=1", "Prone_Fire")]
    [InlineData("poseState=2 ProneArms=2 Speed=1", "Prone_Move")]
    [InlineData("poseState=3 Speed=3 SuperJump=1", "Swimming")]
    [InlineData("poseState=4 Speed=1", "Weak_Move")]
    [InlineData("IsJump=1 Speed=4", "Jump")]
    [InlineData("IsFall=1", "Fall")]
    [InlineData("IsFall=1 SuperJump=1 SuperJumpFloat=1", "SuperJump_Back")]
    [InlineData("IsOnMount=1 IsFall=1", "Mount")]
    [InlineData("Died=1 poseState=4 IsOnMount=1", "Base Layer.Dead")]
    public void The_legs_settle_in_one_state_and_come_back_to_standing(string parameters, string state)
    {
        Set(parameters);
        Assert.True(animator.CurrentState().Is(Animator.Hash(state)));
        Assert.Equal(default, animator.NextState());
        Set(string.Join(' ', parameters.Split(' ').Select(static p => p.Split('=')[0] + "=0")));
        Assert.True(animator.IsInState("Move_Idle") && animator.IsInState("Empty", layer: 1));
    }

    [Theory]
    [InlineData("IsRun=1", 0, 6)]
    [InlineData("moveZ=1", 0, 4)]
    [InlineData("moveZ=-1", 0, -3)]
    [InlineData("moveX=1", 3.6f, 0)]
    [InlineData("moveX=-1 poseState=1", -2.2f, 0)]
    [InlineData("moveZ=1 poseState=1", 0, 2.4f)]
    [InlineData("IsRun=1 poseState=1", 0, 3.6f)]
    [InlineData("moveZ=1 poseState=2", 0, 0.9f, 0.6f, 0.25f)]
    [InlineData("moveZ=-1 poseState=2", 0, -0.7f, 0.6f, 0.25f)]
    [InlineData("moveX=1 poseState=2 weaponTypeFloat=6", 0.8f, 0, 0.6f, 0.25f)]
    [InlineData("moveX=-1 poseState=2", -0.8f, 0, 0.6f, 0.25f)]
    [InlineData("IsRun=1 poseState=2", 0, 1.2f, 0.6f, 0.2f)]
    [InlineData("moveZ=1 poseState=4", 0, 0.8f, 0.1f, 0.3f)]
    [InlineData("moveZ=-1 poseState=4", 0, -0.8f, 0.1f, 0.3f)]
    [InlineData("moveX=1 poseState=4", 0.8f, 0, 0.1f, 0.2f)]
    [InlineData("moveX=-1 poseState=4", -0.8f, 0, 0.1f, 0.2f)]
    public void A_foot_on_the_ground_stays_where_it_is_at_the_gaits_speed(string parameters, float x, float z, float landsAt = 0.03f, float seconds = 0.06f)
    {
        Set($"Speed=1 {parameters}");
        var foot = Bone("Bip001 L Foot");
        animator.Play("", normalizedTime: landsAt);
        animator.Update(0);
        var landed = foot.Position;
        animator.Update(seconds);
        var slip = ((foot.Position - landed) with { Y = 0 }) / seconds + new Vector3(x, 0, z);
        Assert.True(slip.Length() < 0.15f * new Vector2(x, z).Length(), $"It slips by {slip} m a second.");
        Assert.InRange(foot.Position.Y, 0.1f, 0.18f);
    }

    [Theory]
    [InlineData(10101001, 0, "Empty")]
    [InlineData(10103001, 2, "Empty")]
    [InlineData(10201002, 6, "Empty")]
    [InlineData(10101001, 0, "Prone_Idle")]
    [InlineData(10103001, 2, "ManualReload")]
    public void A_gun_that_the_code_hangs_on_a_hand_points_ahead(int weaponId, int animation, string state)
    {
        TestBattle.OpenLobby();
        var isProne = state == "Prone_Idle";
        animator.SetLayerWeight(1, isProne ? 0 : 1);
        Set($"weaponTypeFloat={animation} ReloadType=1 poseState={(isProne ? 2 : 0)}");
        var isInLeftHand = state == "ManualReload";
        var gun = new SceneObject("gun", Bone(isInLeftHand ? "Bip001 L Hand" : "Bip001 R Hand").SceneObject).Transform;
        if (isInLeftHand) gun.SetTransformReverse(weaponId);
        else gun.SetTransform(weaponId);
        animator.Play(state, isProne ? 0 : 1);
        animator.Update(0);
        Assert.InRange(Maths.Angle(-gun.Right, Vector3.UnitZ), 0, 2);
        Assert.InRange(Maths.Angle(gun.Up, Vector3.UnitY), 0, 2);
    }

    [Theory, InlineData("Fire", "Prone_Fire"), InlineData("Reload_Normal", "Prone_Busy")]
    public void A_figure_that_lies_shows_what_its_arms_do(string upperState, string shownState)
    {
        var battle = TestBattle.Training();
        var actor = battle.Player.Actor;
        battle.Give(battle.Player, 10101001);
        battle.Run(2);
        actor.PlayAnimation(upperState, AnimHelper.UpperLayer);
        actor.ChangePoseState(eActorState.Prone);
        battle.Run(0.05);
        Assert.True(actor.CharBone.GetBone(CharacterBonePartType.Head)!.Position.Y > actor.Transform.Position.Y + 1, "He has dropped at once.");
        battle.Run(1);
        actor.PlayAnimation(upperState, AnimHelper.UpperLayer);
        TestBattle.RunUntil(() => actor.m_Animator!.IsInState(shownState), shownState, seconds: 1);
        TestBattle.RunUntil(() => actor.m_Animator!.IsInState("Prone_Idle"), "his arms to rest", seconds: 5);
    }

    [Theory, InlineData(0, -50, 50), InlineData(0, 30, 0), InlineData(86, -22, 0), InlineData(-86, 0, 0)]
    public void The_bag_swings_out_only_under_a_chest_that_leans_back_over_the_hips(float pelvisPitch, float chestPitch, float swing)
    {
        animator.Enabled = false;
        Bone("Bip001 Pelvis").LocalRotation = Maths.Euler(pelvisPitch, 0, 0);
        Bone("Bip001 Spine1").LocalRotation = Maths.Euler(chestPitch, 0, 0);
        GameWorld.RunFrames(2);
        Assert.Equal(swing, Maths.DeltaAngle(0, Maths.ToEuler(Bone("bag").LocalRotation).X), 0.1f);
    }

    [Fact]
    public void The_hit_boxes_cover_the_body_in_every_clip()
    {
        const float slack = 0.06f;
        var boxes = figure.GetAllInChildren<BoxCollider>();
        var garments = ((string[])["Body", "WorkJacket", "ClothGloves", "WorkTrousers", "CanvasShoes"]).Select(static name => Assets.Load<Mesh>($"{Folder}Models/{name}.model")!);
        var skin = garments.SelectMany(mesh => mesh.Vertices.Select((vertex, i) => (Bone: Bone(mesh.BoneNames[mesh.Bones[i]]), Vertex: vertex))).Distinct().ToList();
        foreach (var path in Assets.Source.List(Folder + "Animations"))
        {
            animator.SetClip("Idle", Assets.Load<AnimationClip>(path));
            foreach (var share in (float[])[0.2f, 0.45f, 0.7f])
            {
                animator.Play("Move_Idle", normalizedTime: share);
                animator.Update(0);
                var (bone, gap) = skin.Select(point => (point.Bone.Name, Gap: boxes.Min(box => Outside(box, point.Bone.TransformPoint(point.Vertex))))).MaxBy(static p => p.Gap);
                Assert.True(gap < slack, $"In {path}, {bone} is {gap:0.00} m outside of every box.");
            }
        }

        static float Outside(BoxCollider box, Vector3 point) =>
            Vector3.Max(Vector3.Abs(box.Transform.InverseTransformPoint(point) - box.Center) - box.Size / 2, Vector3.Zero).Length();
    }

    [Fact]
    public void Every_garment_and_motion_of_the_tables_is_made()
    {
        TestBattle.OpenLobby();
        var garments = Configs.Avatar.Values.SelectMany(static row => new[]
        {
            row.Part == (int)AvatarPartType.suit ? $"{Folder}suitItems/{row.ModelID}/{row.ModelID}.prefab" : $"{Folder}looseItems/avatar_{row.ModelID}.prefab",
            $"Assets/GameAssets/UI/Texture/GUI/avatarIcon/{row.Photo}.png",
        });
        IEnumerable<string> clips =
        [
            .. Configs.Weapon.Values.SelectMany(static row => row.DisplayShow.Append(row.DisplayIdle)),
            .. Configs.MeleeWeapon.Values.SelectMany(static row => row.DisplayShow.Append(row.DisplayIdle)),
            .. Configs.Expression_Action.Values.Select(static row => row.ActRes),
            .. Configs.Library_Action.Values.Select(static row => row.ActRes),
            .. Configs.ActiveSkill.Values.Select(static row => row.ActionStage1),
        ];
        var built = new LooseFolder(Folders.Content);
        Assert.All(garments.Concat(clips.Select(static name => $"{Folder}Animations/{name}.clip")), path => Assert.True(built.Has(path), path));
    }
}
