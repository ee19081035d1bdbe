/*
 * Runs the home's building, door and show code against a HomeRig and checks what ends up in the
 * scene, the pool and the sound list. A test changes the layout, hands it to the manager, then
 * lets game time pass, because models arrive and shows advance only while the world runs. Results
 * are read back from the design's slots, the idle pools, the sounds in use and the poses of door
 * and player.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using static Tavrin.Battle.Tests.HomeRig;

namespace Tavrin.Battle.Tests;

public sealed class HomeDesignTests
{
    const int RadioSound = 500, BuildSound = 159, FireworksSound = 162;

    /// <summary>
    /// xUnit constructs the class anew for every test case, so no case sees suites or poses left in
    /// another's rig.
    /// </summary>
    readonly HomeRig home = new();

    bool IsShowing => home.Manager.SceneObject.Find("AnimCamera")!.Active;

    SceneObject House => home.Design.baseSuiteData!.suiteMode!;

    /// <summary>
    /// The angle is unsigned: 0 is shut and about 90 is open, whichever way the leaf swings.
    /// </summary>
    float DoorDegrees => Maths.Angle(Quaternion.Identity, House.Transform.Find("door/damen_right")!.LocalRotation);

    void Build(int slot, int suite, Action then, bool isBuildOver = false)
    {
        // The layout must hold the suite before BuildSuite is called, since the manager is given
        // that layout to build from.
        home.Layout.RefreshSuite(slot, suite);
        home.Manager.BuildSuite(home.Layout, slot, suite, isBuildOver, then);
    }

    [Fact]
    public void A_refresh_replaces_only_what_has_changed()
    {
        var bench = home.Put(Bench, Sawbench)!;
        var radio = home.Put(Garden, Radio)!;
        Assert.Contains(RadioSound, Ears.InUse);

        home.Layout.RefreshSuite(Garden, Table);
        home.Manager.RefreshAllSuite(home.Layout, needResetPlayer: false, null);
        // Compares references, so a bench rebuilt from the same config would still fail.
        Assert.Same(bench, home.Design.GetIndexSuite(Bench)!.suiteMode);
        Assert.Equal(Vector3.One, bench.Transform.LocalScale);
        Assert.True(Pool.IsIdle(radio));
        Assert.DoesNotContain(RadioSound, Ears.InUse);
    }

    [Fact]
    public void A_model_that_arrives_for_a_suite_that_has_gone_goes_to_the_pool()
    {
        // No frame runs between the three refreshes, so the first table is still on its way when
        // its slot is emptied and asked for a table again. Two tables then arrive: one must go
        // idle, the other must stand in the slot.
        foreach (var suite in new[] { Table, 0, Table })
        {
            home.Layout.RefreshSuite(Garden, suite);
            home.Manager.RefreshAllSuite(home.Layout, needResetPlayer: false, null);
        }
        TestBattle.RunUntil(() => Idle("WoodenTable") == 1 && home.Design.GetIndexSuite(Garden)!.suiteMode != null, "both tables");
        // A single child shows that the late table was not hung under the slot beside the wanted
        // one.
        Assert.Equal(1, home.Design.GetIndexNode(Garden)!.ChildCount);

        Build(Bench, Furnace, () => Assert.Fail("It was never built."));
        // The exit comes before the furnace's model does, so the model must go to the pool and the
        // callback must never run.
        home.Manager.OnExitHomeLand();
        TestBattle.RunUntil(() => Idle("Furnace") == 1, "the furnace");
        GameWorld.Run(4);
        // The table that stood in the garden has joined the idle one, making two, and the hut was
        // handed back too.
        Assert.Equal((2, 1), (Idle("WoodenTable"), Idle("LakeHut")));

        // A model without a pool yet counts as zero idle.
        static int Idle(string model) => Pool.GetPoolBySign(PoolHelper.sign + HomeDesign.fixDesignPath(model))?.Count ?? 0;
    }

    [Fact]
    public void A_build_with_nothing_to_show_is_over_at_once()
    {
        var completions = 0;
        var table = home.Put(Garden, Table);
        // The same suite already stands there, so the callback comes without a frame being run and
        // the table stays the same object.
        Build(Garden, Table, () => completions++);
        Assert.Same(table, home.Design.GetIndexSuite(Garden)!.suiteMode);
        Build(Bedroom, 999, () => completions++);

        Assert.Equal(2, completions);
        // Suite 999 has no row, which logs two errors in this order, the missing id and then the
        // bad model path, yet its callback still runs.
        Assert.Collection(GameWorld.TakeErrors(), static line => Assert.Contains("HomeItem表中没有对应的id", line), static line => Assert.Contains("家具模型路径错误", line));
    }

    [Fact]
    public void The_last_build_ends_with_fireworks_the_door_and_the_player_at_the_start()
    {
        // Stays null until the callback stores the game time, so it serves both as a flag and as
        // the end of the measured span.
        double? overAt = null;
        var radio = home.Put(Garden, Radio)!;
        Build(Garden, Table, () => overAt = Time.Now, isBuildOver: true);
        Assert.True(Pool.IsIdle(radio));
        var toSlot = home.Design.GetIndexNode(Garden)!.Position - home.Player.Transform.Position;
        Assert.InRange(toSlot.Length(), 2, 5);
        // Height is dropped from the direction, so only the heading towards the slot is compared.
        Assert.InRange(Maths.Angle(toSlot with { Y = 0 }, home.Player.Transform.Forward), 0, 0.1);
        TestBattle.RunUntil(() => home.Design.GetIndexSuite(Garden)!.inBuildAnim, "the dust");
        // Timed from the start of the build animation, so the wait for the model does not count
        // towards the 20 to 40 seconds.
        var start = Time.Now;
        Assert.Contains(BuildSound, Ears.InUse);

        TestBattle.RunUntil(() => Ears.InUse.Contains(FireworksSound), "the fireworks");
        Assert.False(home.Player.SceneObject.Active);
        // With the player hidden the listener sits one unit above the origin; after the show it is
        // one unit above the player again.
        Assert.Equal(Vector3.UnitY, AudioListener.Current?.Transform.Position);
        TestBattle.RunUntil(() => DoorDegrees > 89, "the door");
        TestBattle.RunUntil(() => overAt != null, "the end");

        Assert.InRange(overAt!.Value - start, 20, 40);
        Assert.Equal((false, 0, true), (IsShowing, DoorDegrees, home.Player.SceneObject.Active));
        Assert.Equal(-4, home.Player.Transform.Position.Z, 0.01);
        Assert.Equal(home.Player.Transform.Position + Vector3.UnitY, AudioListener.Current?.Transform.Position);
        Assert.DoesNotContain(FireworksSound, Ears.InUse);
    }

    [Theory]
    [InlineData("door", "damen_right")]
    [InlineData("jiayuan_jianzhu", "doorRight")]
    public void Both_leaves_of_a_door_open_and_shut_under_either_of_their_names(string frame, string rightLeaf)
    {
        var door = House.Find("door")!;
        var left = door.Find("damen_left")!;
        var right = door.Find("damen_right")!;
        // The leaves are fetched before the renaming. DoorDegrees looks them up by the first pair
        // of names, so the angles are read from the held objects instead.
        door.Name = frame;
        right.Name = rightLeaf;

        // The second time it is shut while it still swings.
        foreach (var seconds in new[] { 1.1, 0.3 })
        {
            home.Manager.openDoor();
            GameWorld.Run(seconds);
            // After 1.1 seconds the leaf must be fully open, at 89.9 to 90.1 degrees; after 0.3
            // any angle from 1 up will do, as it is still swinging.
            Assert.InRange(Yaw(right), seconds > 1 ? 89.9 : 1, 90.1);
            Assert.Equal(-Yaw(right), Yaw(left), 0.1);
            home.Manager.CloseDoor();
            GameWorld.Run(1);
            Assert.Equal((0, 0), (Yaw(left), Yaw(right)));
        }

        // The signed difference from zero lets a leaf at 270 degrees read as -90, so the two
        // leaves can be compared as mirror images.
        static float Yaw(SceneObject leaf) => Maths.DeltaAngle(0, leaf.Transform.LocalEuler.Y);
    }

    [Fact]
    public void An_animated_door_is_played_in_place_of_the_leaves()
    {
        var door = new SceneObject("Door_Open", new SceneObject("jianzhu", House)).Add<Animator>();
        door.Controller = new AnimatorController { Layers = [new AnimatorLayer { States = [new() { Name = "empty" }, new() { Name = "Take 001" }] }] };
        home.Manager.playFirstEnterEffect();

        TestBattle.RunUntil(() => door.IsInState("Take 001"), "the door to open");
        GameWorld.Run(1);
        // The animator has the door to itself: the plain leaf must not have turned at all.
        Assert.Equal(0, DoorDegrees);
        TestBattle.RunUntil(() => !IsShowing, "the end");
        GameWorld.RunFrames(1);
        Assert.True(door.IsInState("empty"));
    }

    [Theory]
    [InlineData(new float[] { 1, 2, 3 }, 2)]
    [InlineData(new float[] { 1, 2 }, 0)]
    public void An_effect_lies_at_its_offset_or_without_three_numbers_at_the_foot_of_its_bench(float[] offset, float height)
    {
        // The row is changed before the furnace is put, so the effect is placed from the new
        // offset. With {1, 2, 3} the height is the middle number, 2; with two numbers it falls
        // back to 0.
        Configs.WorkBench[Furnace].NEffectOffset = offset;
        var furnace = home.Put(Bench, Furnace)!;
        TestBattle.RunUntil(() => furnace.Find("fx_furnace_smoke") != null, "the smoke");
        Assert.Equal(height, furnace.Find("fx_furnace_smoke")!.Transform.LocalPosition.Y);
    }

    [Fact]
    public void After_the_exit_no_step_of_a_show_runs()
    {
        home.Manager.playBuildOverEffect(() => Assert.Fail("The show went on."));
        GameWorld.Run(21);
        // Tracing begins 21 seconds into the show, so only events fired from here on count; eight
        // more seconds after the exit must bring none.
        var controls = new EventTrace().Of(Events.HOMElAND_ENABLE_MAIN_VIEW);
        home.Manager.OnExitHomeLand();
        GameWorld.Run(8);

        Assert.Empty(controls.Lines);
        Assert.False(home.Player.IsAlive());
        Assert.DoesNotContain(FireworksSound, Ears.InUse);
    }

    [Fact]
    public void Another_blueprint_takes_all_away_and_is_shown_off()
    {
        var table = home.Put(Garden, Table)!;
        // Both ids share one row, so nothing but the changed DesignID can cause the clearing and
        // the show.
        Configs.BluePrint[2] = Configs.BluePrint[1];
        home.Manager.RefreshAllSuite(new HomeLandDataModel { DesignID = 2 }, needResetPlayer: false, null);

        Assert.True(Pool.IsIdle(table));
        Assert.Empty(home.Design.nodeTrDict);
        Assert.NotNull(home.Design.bornNode);
        Assert.True(IsShowing);
    }
}
