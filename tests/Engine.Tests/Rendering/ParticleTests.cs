/*
 * Checks particle systems and trails by running the game world for a set time and then reading
 * counts, places and sizes. NewSystem gives a system without chance in it, and each test changes
 * only the values it is about. The collision test also hangs a ParticleEars on the system's
 * object, which hears of the hits.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

public class ParticleTests
{
    /// <summary>
    /// With Rate 0, particles come only from a Burst or a rate the test sets. Life and speed have
    /// equal ends and Spread is 0, so every particle flies alike.
    /// </summary>
    static ParticleSystem NewSystem(string name = "sparks")
    {
        Quality.EffectsTier = 3;
        var system = new SceneObject(name).Add<ParticleSystem>();
        (system.Rate, system.Life, system.Speed, system.Spread) = (0, new(0.5f, 0.5f), new(2, 2), 0);
        return system;
    }

    [Fact]
    public void A_burst_flies_along_z_and_ends()
    {
        var system = NewSystem();
        (system.Burst, system.Loops) = (12, false);
        GameWorld.Run(0.25);
        Assert.Equal(12, system.Count);
        // Speed 2 for 0.25 s gives 0.5 at most; the lower bound leaves room for a burst that comes
        // a frame late.
        Assert.InRange(system.Particles[0].Position.Z, 0.4f, 0.5f);
        system.Stop();
        // The age is now about 0.75 s, past the life of 0.5 s.
        GameWorld.Run(0.5);
        Assert.Equal(0, system.Count);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.25f, 1.97f)]
    [InlineData(0.5f, 1.75f)]
    [InlineData(1, 0)]
    public void A_puff_swells_keeps_its_size_and_shrinks_late(float age, float size)
    {
        var system = NewSystem();
        (system.Swell, system.SizePower, system.EndSize) = (0.25f, 3, 0);
        // After the swelling, which fills the first quarter of life, the size is 2 * (1 - age^3):
        // at age 0.5 that is 2 * (1 - 0.125) = 1.75.
        Assert.Equal(size, system.SizeOf(new Particle { Size = 2, Age = age, Life = 1 }), tolerance: 0.01f);
    }

    [Theory, InlineData(0, 1), InlineData(15, 3), InlineData(30, 5), InlineData(300, 5)]
    public void A_streak_is_thin_before_the_eye_and_wide_afar(float metres, float width)
    {
        var system = NewSystem();
        system.FarSize = 5;
        // The width grows evenly from 1 at the eye to FarSize at 30 metres, then stays: at 15 it
        // is 1 + 4 * 15 / 30 = 3.
        Assert.Equal(width, system.WidthAt(metres), tolerance: 0.01f);
    }

    [Fact]
    public void Hiding_and_showing_restarts_it()
    {
        var system = NewSystem();
        (system.Burst, system.Loops) = (3, false);
        GameWorld.Run(2);
        Assert.False(system.IsPlaying);
        system.SceneObject.Active = false;
        system.SceneObject.Active = true;
        GameWorld.RunFrames(2);
        Assert.Equal(3, system.Count);
    }

    [Fact]
    public void It_emits_by_rate_up_to_its_most_at_its_own_speed()
    {
        var system = NewSystem();
        (system.Rate, system.Life, system.PlaybackSpeed) = (20, new(10, 10), 2);
        GameWorld.Run(1);
        // One second at double speed counts as two, so a rate of 20 gives about 40. A life of 10
        // lets none end during the test.
        Assert.InRange(system.Count, 38, 41);
        system.MaxParticles = 50;
        GameWorld.Run(2);
        Assert.Equal(50, system.Count);
    }

    [Fact]
    public void Particles_end_on_colliders_and_their_object_hears_of_it()
    {
        var wall = new SceneObject("wall") { Layer = ELayer.Terrain };
        wall.Transform.Position = new(0, 0, 1);
        wall.Add<BoxCollider>();
        var system = NewSystem();
        (system.Burst, system.Loops, system.Life) = (4, false, new(3, 3));
        var ears = system.Add<ParticleEars>();
        system.CollisionMask = 1 << (int)ELayer.Damageable;
        // In 0.6 s the particles fly 1.2, past the wall's centre at 1; with only Damageable in the
        // mask they go through unheard.
        GameWorld.Run(0.6);
        Assert.Equal((4, 0), (system.Count, ears.Heard.Count));
        system.Clear();
        system.CollisionMask = 1 << (int)ELayer.Terrain;
        system.Play();
        GameWorld.Run(0.6);
        Assert.Equal(0, system.Count);
        Assert.Equal([wall, wall, wall, wall], ears.Heard);

        // Whoever hears of the first may take away the others.
        ears.Heard.Clear();
        ears.Act = system.Clear;
        system.Play();
        GameWorld.Run(0.6);
        Assert.Equal([wall], ears.Heard);
    }

    [Fact]
    public void A_trail_forgets_old_steps()
    {
        var trail = new SceneObject("bullet").Add<TrailRenderer>();
        for (var i = 0; i < 60; i++)
        {
            trail.Transform.Position += Vector3.UnitX;
            GameWorld.RunFrames(1);
        }
        // The trail moves by 1 each frame, so its length and its number of points are nearly the
        // same.
        Assert.InRange(trail.Count, 17, 20);
        Assert.InRange(trail.Bounds.Size.X, 17, 20);
        GameWorld.Run(0.5);
        Assert.InRange(trail.Count, 0, 1);
    }
}
