/*
 * Runs scripted motions on bare scene objects, without a battle, and measures where they go and
 * where they end. A motion is added or started, the game world runs for a set time, and position,
 * scale or rotation are compared. Where only the extremes matter, a callback given to
 * Playground.Watch gathers them while time passes. The motions are also expected to clean up:
 * objects return to rest and the finished component is gone.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Motions;

public sealed class MotionTests
{
    /// <summary>
    /// In the last case the target is 10 ahead, but the wall's near face stands at 5.5 - 0.5 = 5.
    /// The thing stops just short of it, at 4.9, and comes down to the floor, whose top is at 0.
    /// </summary>
    [Theory]
    [InlineData(10, 0, false, 10, 0)]
    [InlineData(0, -1, false, 0, -1)]
    [InlineData(1, 5, false, 1, 5)]
    [InlineData(10, 0, true, 4.9f, 0)]
    public void A_thrown_thing_lands_on_its_target_or_drops_at_a_wall(float ahead, float up, bool hasWall, float endsAhead, float endsUp)
    {
        if (hasWall)
        {
            Playground.Box(new Vector3(0, 5, 5.5f), new Vector3(4, 10, 1));
            Playground.Box(new Vector3(0, -0.5f, 0), new Vector3(4, 1, 20));
        }
        var thing = new SceneObject("thing");
        var landings = 0;
        var motion = thing.Add<MotionParabola>();
        motion.ShowTrail = false;
        motion.Origin = thing.Transform.Position = Playground.InWorld(Vector3.Zero);
        motion.Destination = Playground.InWorld(new Vector3(0, up, ahead));
        // Counts instead of setting a flag, so that a landing reported twice fails too.
        motion.onComplete = _ => landings++;
        motion.Initilize();
        GameWorld.Run(seconds: 4);

        Playground.AssertNear(Playground.InWorld(new Vector3(0, endsUp, endsAhead)), thing.Transform.Position, metres: 0.1f);
        Assert.Equal(1, landings);
        Assert.Null(thing.Get<MotionParabola>());
    }

    [Fact]
    public void A_blast_jolts_the_view_to_all_sides_and_a_slip_only_lets_it_dip()
    {
        var camera = new SceneObject("camera");
        var (least, most) = Reach(ShakeType.CameraBoom);
        // The lowest values are negated so that one range serves both directions on the three
        // axes.
        Assert.All([-least.X, -least.Y, -least.Z, most.X, most.Y, most.Z], static metres => Assert.InRange(metres, 0.05f, 0.3f));

        (least, most) = Reach(ShakeType.CameraSlip);
        Assert.InRange(least.Y, -0.1f, -0.05f);
        Assert.Equal((Vector3.Zero, Vector3.Zero), (least with { Y = 0 }, most));

        (Vector3 Least, Vector3 Most) Reach(ShakeType type)
        {
            // Both extremes start at zero, the place of rest. An axis that moves to one side only
            // therefore keeps an exact zero on the other, which the slip check relies on.
            var reach = (Least: Vector3.Zero, Most: Vector3.Zero);
            camera.Shake(type);
            Playground.Watch(1.1, () => reach = (Vector3.Min(reach.Least, camera.Transform.LocalPosition), Vector3.Max(reach.Most, camera.Transform.LocalPosition)));
            return reach;
        }
    }

    [Fact]
    public void A_shake_that_begins_anew_still_ends_where_the_first_began()
    {
        var camera = new SceneObject("camera");
        camera.Transform.LocalPosition = Vector3.One;
        camera.Shake(ShakeType.CameraBoom);
        GameWorld.Run(seconds: 0.3);
        Assert.NotEqual(Vector3.One, camera.Transform.LocalPosition);

        // Starts while the camera is still displaced by the first shake. If the new shake took
        // that place for its rest, the camera would end beside Vector3.One.
        camera.Shake(ShakeType.CameraBoom);
        GameWorld.Run(seconds: 1.1);
        Assert.Equal(Vector3.One, camera.Transform.LocalPosition);
    }

    [Fact]
    public void A_peel_springs_up_beyond_its_size_and_later_flies_off_to_nothing()
    {
        var peel = new SceneObject("peel");
        var longest = 0f;
        peel.Shake(ShakeType.BananaPeel);
        Playground.Watch(0.4, () => longest = MathF.Max(longest, peel.Transform.LocalScale.Z));
        // The length overshoots to about 5.1 before the scale settles at 3, so the peak has to be
        // caught while time passes.
        Assert.Equal(5.1, longest, tolerance: 0.1);
        Assert.Equal(new Vector3(3), peel.Transform.LocalScale);

        peel.Slip(Vector3.UnitX * 2);
        var (facing, turned) = (peel.Transform.Rotation, 0f);
        Playground.Watch(0.6, () =>
        {
            // Adds up the small angles from one look to the next, since the angle between start
            // and end alone can't show full turns. 720 to 1440 degrees are two to four of them.
            turned += Maths.Angle(facing, peel.Transform.Rotation);
            facing = peel.Transform.Rotation;
        });
        Assert.InRange(turned, 720, 1440);
        Playground.AssertNear(new Vector3(1.5f, 2.6f, 0), peel.Transform.Position);
        Assert.Equal(Vector3.Zero, peel.Transform.LocalScale);
        Assert.Null(peel.Get<Motion>());
    }
}
