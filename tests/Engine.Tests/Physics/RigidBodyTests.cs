/*
 * Exercises rigid bodies by letting the simulated world run for real steps and comparing where
 * they end up with hand-calculated motion. Tests build a scene, set velocities or impulses,
 * advance GameWorld, then read position and velocity back. ContactWitness sits on a body's object
 * and records its contacts, so a test can check both the motion and the collisions behind it.
 * Expected values carry tolerances because the motion is worked out in steps.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.Build;

namespace Tavrin.Engine.Tests;

public sealed class ContactWitness : Component
{
    public readonly List<Contact> Seen = [];
    public Action<Contact>? Act;

    protected override void OnContact(Contact contact)
    {
        // The contact is stored before Act runs, so it is on record even when Act destroys this
        // very object.
        Seen.Add(contact);
        Act?.Invoke(contact);
    }
}

public class RigidBodyTests
{
    static RigidBody Ball(Vector3 place, float radius = 0.25f, float bounciness = 0)
    {
        var ball = At<SphereCollider>(place);
        (ball.Radius, ball.Material) = (radius, new PhysicsMaterial { Bounciness = bounciness });
        return ball.Add<RigidBody>();
    }

    [Fact]
    public void An_impulse_moves_a_heavy_body_less()
    {
        var ball = Ball(default);
        ball.Mass = 4;
        // Velocity changes by impulse over mass, 8 / 4 = 2, and can be read at once, without a
        // step.
        ball.AddImpulse(new(8, 0, 0));
        Near(new(2, 0, 0), ball.Velocity);
    }

    [Fact]
    public void A_thrown_body_flies_its_arc()
    {
        var ball = Ball(new(0, 100, 0));
        ball.Velocity = new(3, 0, 0);
        ball.AddImpulse(new(0, 10, 0));
        GameWorld.Run(1);
        // With the default mass the impulse adds 10 upwards. After one second the height is 100 +
        // 10 - 4.905 = 105.095 and the upward speed 0.19.
        Near(new(3, 100 + 10 - 9.81f / 2, 0), ball.Transform.Position, 0.1f);
        Near(new(3, 10 - 9.81f, 0), ball.Velocity, 0.02f);

        ball.UseGravity = false;
        ball.Drag = 10;
        GameWorld.Run(2);
        Near(default, ball.Velocity, 0.01f);
        ball.Drag = 0;
        ball.AddAcceleration(new(0, 0, 50));
        // One call adds the speed of a single step: 50 * 0.02 s = 1.
        Near(new(0, 0, 1), ball.Velocity, 0.01f);
        ball.Freeze = EFreeze.All;
        // Gravity is back on, so only the freeze can hold the body in place.
        ball.UseGravity = true;
        var held = ball.Transform.Position;
        GameWorld.Run(1);
        Near(held, ball.Transform.Position);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_bounces_as_its_material_says_and_comes_to_rest(bool onMesh)
    {
        if (onMesh) Ground<TerrainCollider>(10);
        else Box(new(0, -1, 0), new(20, 2, 20));
        // The ball's underside starts 2 above the ground. It lands after about 0.64 s at sqrt(2 *
        // 9.81 * 2) = 6.26, and full bounciness brings it back to 2.25. A second landing would
        // come near 1.9 s, so the loop must end before that.
        var ball = Ball(new(0.2f, 2.25f, 0.3f), bounciness: 1);
        var witness = ball.Add<ContactWitness>();
        var top = 0f;
        for (var i = 0; i < 66; i++)
        {
            GameWorld.RunFrames(1);
            // Heights count only after the first contact, or the starting height would pass for
            // the rebound.
            if (witness.Seen.Count > 0) top = MathF.Max(top, ball.Transform.Position.Y);
        }
        Assert.Single(witness.Seen);
        Near(Vector3.UnitY, witness.Seen[0].Normal, 0.01f);
        Near(new(0.2f, 0, 0.3f), witness.Seen[0].Point, 0.15f);
        Assert.Equal(-6.3f, witness.Seen[0].RelativeVelocity.Y, 0.3f);
        Assert.Equal(2.25f, top, 0.25f);

        ball.SceneObject.Get<SphereCollider>()!.Material = null;
        GameWorld.Run(4);
        Assert.Equal(0.25f, ball.Transform.Position.Y, 0.02f);
        // Without the bouncy material the next landing is the last one: resting on the ground
        // reports no further contacts.
        Assert.Equal(2, witness.Seen.Count);
    }

    [Fact]
    public void A_box_settles_flat_and_falls_when_its_ground_goes()
    {
        var ground = Ground<MeshCollider>(10);
        var box = Box(new(0.1f, 2, 0.2f), new(1), euler: new(20, 30, 10));
        var crate = box.Add<RigidBody>();
        crate.Mass = 200;
        GameWorld.Run(5);
        // A crate of side 1 has its centre at 0.5 only when it lies flat; on an edge or corner it
        // would be higher.
        Assert.Equal(0.5f, crate.Transform.Position.Y, 0.03f);
        Near(default, crate.Velocity, 0.01f);
        // The crate is at rest by now, so losing its support has to set it moving again.
        ground.SceneObject.DestroyNow();
        GameWorld.Run(1);
        Assert.True(crate.Transform.Position.Y < -2);
    }

    [Fact]
    public void A_fast_small_body_stops_at_a_thin_wall()
    {
        Box(new(0, 0, 20), new(10, 10, 0.02f));
        Ground<MeshCollider>(5).Transform.SetPositionAndRotation(new(20, 0, 20), Maths.Euler(-90, 0, 0));
        foreach (var x in (ReadOnlySpan<float>)[0, 20])
        {
            var ball = Ball(new(x, 0, 0), 0.05f);
            (ball.UseGravity, ball.IsContinuous, ball.Velocity) = (false, true, new(0, 0, 300));
            GameWorld.Run(0.5);
            Assert.InRange(ball.Transform.Position.Z, 19, 20);
        }
    }

    [Fact]
    public void A_smooth_body_moves_evenly_between_steps()
    {
        Time.FrameCap = 120;
        var ball = Ball(default);
        (ball.IsSmooth, ball.UseGravity, ball.Velocity) = (true, false, new(0, 0, 12));
        GameWorld.RunFrames(6);
        for (var i = 0; i < 20; i++)
        {
            var z = ball.Transform.Position.Z;
            // Steering keeps the pace, and so does reading where it is.
            ball.Velocity = new(0, 0, 12);
            GameWorld.RunFrames(1);
            // At 120 frames a second, 12 / 120 = 0.1 per frame. Frames are shorter than physics
            // steps, so an unsmoothed body would stand still in some and jump in others.
            Assert.Equal(0.1f, ball.Transform.Position.Z - z, 0.002f);
        }
        // It stays where somebody puts it.
        ball.Velocity = default;
        ball.Transform.Position = new(0, 5, 0);
        GameWorld.RunFrames(5);
        Near(new(0, 5, 0), ball.Transform.Position, 0.01f);
    }

    [Fact]
    public void Ignored_and_kinematic_ones_are_left_alone()
    {
        var thrower = At<CapsuleCollider>(new(0, 0, 3));
        var ball = Ball(default);
        var witness = ball.Add<ContactWitness>();
        ball.UseGravity = false;
        Physics.Ignore(thrower, ball.Get<SphereCollider>()!);
        ball.Velocity = new(0, 0, 5);
        GameWorld.Run(1);
        // The capsule at z = 3 was in the way, so reaching 5 means the ball passed through it.
        Assert.Equal(5, ball.Transform.Position.Z, 0.15f);
        Physics.Ignore(thrower, ball.Get<SphereCollider>()!, false);
        ball.Velocity = new(0, 0, -5);
        GameWorld.Run(1);
        Assert.True(ball.Transform.Position.Z > 3.5f);
        // A single contact also proves that the ignored pass reported none.
        Assert.Same(thrower, Assert.Single(witness.Seen).Other);

        ball.IsKinematic = true;
        ball.Velocity = new(9);
        ball.Transform.Position = new(0, 7, 0);
        GameWorld.Run(0.5);
        Near(new(0, 7, 0), ball.Transform.Position);
        ball.IsKinematic = false;
        ball.UseGravity = true;
        GameWorld.Run(0.5);
        // Falling from 7 for half a second gives about 5.8. Had the velocity of 9 set while
        // kinematic survived, the ball would have risen instead.
        Assert.True(ball.Transform.Position.Y < 6.5f);
    }

    [Fact]
    public void Bodies_push_each_other_and_may_vanish_in_a_contact()
    {
        var target = Ball(new(0, 0, 3));
        var ball = Ball(default);
        target.UseGravity = ball.UseGravity = false;
        ball.Velocity = new(0, 0, 5);
        ball.Add<ContactWitness>().Act = _ => ball.SceneObject.DestroyNow();
        GameWorld.Run(1);
        Assert.True(ball.IsDestroyed);
        // Two equal masses share the speed of 5: the target gets 2.5 without any bounce and 5 with
        // a full one. The push must arrive although the ball is destroyed in its own callback.
        Assert.InRange(target.Velocity.Z, 2, 5.1f);
    }
}
