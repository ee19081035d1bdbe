/*
 * Walks a CharacterController through small worlds of boxes and terrain and checks where it ends
 * up. Character makes one whose position is at its feet, and Walk calls Move in steps of 0.02
 * seconds with gravity, as no frames of the game are run here. The speed of falling stays in a
 * field between calls of Walk, so a test can also walk step by step and look after each. xUnit
 * makes a new instance for each test, which starts it at zero.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.Build;

namespace Tavrin.Engine.Tests;

public class CharacterTests
{
    const float step = 0.02f;
    float fall;

    static CharacterController Character(Vector3 feet)
    {
        var o = new SceneObject("character");
        o.Transform.Position = feet;
        // A centre at half the height puts the bottom of the capsule at the object's position.
        var character = o.Add<CharacterController>();
        (character.Center, character.Radius, character.Height) = (new(0, 0.9f, 0), 0.3f, 1.8f);
        return character;
    }

    /// <summary>Walks like a game does: with a speed over ground, and gravity that gathers while nothing carries.</summary>
    ECollisionSides Walk(CharacterController character, Vector3 speed, float seconds)
    {
        var sides = ECollisionSides.None;
        for (var i = 0; i < seconds / step; i++)
        {
            // On the ground no downward move is asked for, so staying on stairs and slopes on the
            // way down is up to Move itself. In the air the first step gives -0.196 m/s, the
            // second -0.392.
            fall = character.IsGrounded ? 0 : fall - 9.81f * step;
            // The Y of the given speed is replaced by the fall. Sides touched in any of the steps
            // are gathered.
            sides |= character.Move((speed with { Y = fall }) * step);
        }
        return sides;
    }

    static void Stairs(float rise, int count)
    {
        // Each step is a solid box from the ground up, 0.3 deep, the first with its front at z =
        // 2. The platform behind begins where the last step ends.
        for (var i = 0; i < count; i++) Box(new(0, rise * (i + 1) / 2, 2.15f + i * 0.3f), new(4, rise * (i + 1), 0.3f));
        Box(new(0, rise * count / 2, 2 + count * 0.3f + 5), new(4, rise * count, 10));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(9)]
    public void It_climbs_stairs_and_walks_down_again_without_leaving_them(float speed)
    {
        Ground<TerrainCollider>(20);
        Stairs(0.25f, 8);
        var character = Character(new(0, 0.1f, 0));
        Walk(character, default, 0.5f);
        Assert.True(character.IsGrounded);
        Assert.Equal(0, character.Transform.Position.Y, 0.03f);

        // Six metres at any speed: eight steps of 0.25 lead up to 2 metres, and the platform
        // begins at z = 4.4. At speed 9 one move covers 0.18 metres, more than half a step's
        // depth.
        Walk(character, new(0, 0, speed), 6 / speed);
        Near(new(0, 2, 6), character.Transform.Position, 0.3f);
        // One step per call, so that a single moment in the air is noticed.
        for (var i = 0; i < 6 / speed / step; i++)
        {
            Walk(character, new(0, 0, -speed), step);
            Assert.True(character.IsGrounded, $"in the air at {character.Transform.Position}");
        }
        Near(default, character.Transform.Position, 0.3f);
    }

    [Fact]
    public void A_step_that_is_too_high_stops_it()
    {
        Ground<TerrainCollider>(10);
        Stairs(0.35f, 1);
        var character = Character(new(0, 0.01f, 1));
        Assert.True(Walk(character, new(0, 0, 3), 2).HasFlag(ECollisionSides.Sides));
        // The front at z = 2 less the radius of 0.3 is 1.7. From there, with a larger StepOffset,
        // three metres lead to 4.7 on top.
        Near(new(0, 0, 1.7f), character.Transform.Position, 0.05f);
        character.StepOffset = 0.4f;
        Walk(character, new(0, 0, 3), 1);
        Near(new(0, 0.35f, 4.7f), character.Transform.Position, 0.2f);
    }

    [Theory]
    [InlineData(30, true, false)]
    [InlineData(44, true, true)]
    [InlineData(50, false, false)]
    [InlineData(60, false, true)]
    public void It_walks_up_slopes_to_its_limit(float degrees, bool climbs, bool onMesh)
    {
        var rise = MathF.Tan(degrees * Maths.ToRadians);
        // Here the terrain itself rises from z = 0; otherwise a tilted box lies through flat
        // ground.
        if (onMesh) Ground<TerrainCollider>(15, (_, z) => MathF.Max(0, z * rise));
        else
        {
            Ground<TerrainCollider>(15);
            Box(default, new(10, 0.2f, 60), euler: new(-degrees, 0, 0));
        }
        var character = Character(new(0.2f, 0.2f, -2));
        Walk(character, new(0, 0, 3), 2);
        var place = character.Transform.Position;
        if (climbs)
        {
            // From -2, two seconds at 3 m/s lead to 4, so the slope does not shorten the way over
            // ground. Standing must not slide, and a second back leads to 1.
            Assert.Equal(4, place.Z, 0.3f);
            Assert.Equal(place.Z * rise, place.Y, 0.5f);
            Walk(character, default, 1);
            Near(place, character.Transform.Position, 0.02f);
            Walk(character, new(0, 0, -3), 1);
            Assert.True(character.IsGrounded);
            Assert.Equal(1, character.Transform.Position.Z, 0.3f);
        }
        else
        {
            Assert.InRange(place.Z, -1, 0.3f);
            Assert.InRange(place.Y, -0.1f, 0.4f);
            // Dropped from a metre above a slope that is too steep, it has to slide down to the
            // flat ground.
            character.Transform.Position = new(0, 5 * rise + 1, 5);
            Walk(character, default, 3);
            Assert.InRange(character.Transform.Position.Y, -0.1f, 0.3f);
        }
    }

    [Fact]
    public void It_slides_along_walls_and_stops_in_corners()
    {
        Ground<TerrainCollider>(20);
        Box(new(5, 1, 5), new(1, 2, 20), euler: new(0, -45, 0));
        var character = Character(new(0, 0.01f, 0));
        Assert.True(Walk(character, new(4, 0, 0), 3).HasFlag(ECollisionSides.Sides));
        var place = character.Transform.Position;
        // The wall stands at 45 degrees and is met after about 8.9 of the 12 metres. Half of the
        // remaining 3.1 turns into movement along z, to about -1.6.
        Assert.True(place.Z < -1, $"{place}");
        Assert.Equal(0, place.Y, 0.03f);

        Box(new(-5, 1, 0), new(1, 2, 40));
        Box(new(0, 1, -15), new(20, 2, 1));
        character.Transform.Position = new(-2, 0.01f, -10);
        Walk(character, new(-5, 0, -5), 3);
        // The inner faces are at x = -4.5 and z = -14.5; the radius of 0.3 keeps it at -4.2 and
        // -14.2.
        Near(new(-4.2f, 0, -14.2f), character.Transform.Position, 0.05f);
    }

    /// <summary>
    /// To pass, its centre must get to halfWidth + 0.3. From x = 0.4 with a half width of 0.8 that
    /// is 0.7 aside, within a reach of 1; from the middle of a half width of 3 it is 3.3, which is
    /// too far.
    /// </summary>
    [Theory]
    [InlineData(0.4f, 0, 0.8f, true)]
    [InlineData(0.4f, 0.3f, 0.8f, true)]
    [InlineData(-0.3f, 0, 0.8f, true)]
    [InlineData(0.02f, 0, 0.3f, true)]
    [InlineData(0, 0, 3, false)]
    [InlineData(0.4f, 0, 0.8f, false, 0)]
    public void It_goes_round_the_end_of_what_blocks_it_where_that_is_in_reach(float x, float slant, float halfWidth, bool passes, float reach = 1)
    {
        Ground<TerrainCollider>(20);
        Box(new(0, 1, 3), new(2 * halfWidth, 2, 0.4f));
        var character = Character(new(x, 0.01f, 0));
        character.RoundingReach = reach;
        Walk(character, new(slant, 0, 5), 2);
        Assert.Equal(passes, character.Transform.Position.Z > 4);
    }

    [Fact]
    public void It_goes_round_what_stands_out_from_the_wall_along_which_it_runs()
    {
        Ground<TerrainCollider>(20);
        Box(new(-1, 1, 5), new(1, 2, 20));
        // Stands out 0.4 from the wall's face at x = -0.5. The character, pressed to the wall at x
        // = -0.2, must get to 0.2 against the direction it is pushed in.
        Box(new(-0.3f, 1, 3), new(0.4f, 2, 1));
        var character = Character(new(0, 0.01f, 0));
        character.RoundingReach = 1;
        Walk(character, new(-2, 0, 5), 2);
        Assert.True(character.Transform.Position.Z > 4);
    }

    [Theory]
    [InlineData(0, 2.4f, 4.77f, 3.44f, 0.46f, 1.34f)]
    [InlineData(1.1f, 0.4f, 4.78f, 3.54f, 0.45f, 0.81f)]
    public void Who_presses_into_a_corner_with_furniture_stands_still(float reach, float from, float x, float z, float width, float depth)
    {
        Ground<TerrainCollider>(20);
        Box(new(5.2f, 1.5f, 0), new(0.4f, 3, 20));
        Box(new(0, 1.5f, 5.2f), new(20, 3, 0.4f));
        // Both pieces, 0.87 and 0.65 high, are above the StepOffset of 0.5, so it cannot climb out
        // of the corner.
        Box(new(2.78f, 0.43f, 4.76f), new(2, 0.87f, 0.47f));
        Box(new(x, 0.33f, z), new(width, 0.65f, depth));
        var character = Character(new(from, 0.01f, 0));
        (character.Radius, character.StepOffset, character.RoundingReach) = (0.5f, 0.5f, reach);
        var way = new Vector3(3.89f, -4, 3.89f) / 60;
        for (var i = 0; i < 200; i++)
        {
            var place = character.Transform.Position;
            character.Move(way);
            // The first moves are for getting there; in the last 19 no single move may shift it by
            // a millimetre, which rules out trembling.
            if (i > 180) Near(place, character.Transform.Position);
        }
    }

    [Fact]
    public void It_climbs_on_beside_the_edge_of_a_ceiling()
    {
        Box(new(2, 0, 0), new(4, 0.2f, 40), euler: new(-30, 0, 0));
        Box(new(-2, 3, 5), new(4, 0.4f, 20));
        // At x = 0.15 with a radius of 0.3 it reaches 0.15 metres under the ceiling, which ends at
        // x = 0. On the ramp its head comes to the ceiling's height near z = 1.7, so it has to
        // give way to the side to get past 5.
        var character = Character(new(0.15f, 0.2f, 0));
        Walk(character, new(0, 0, 4), 2);
        Assert.True(character.Transform.Position.Z > 5, $"{character.Transform.Position}");
    }

    [Fact]
    public void It_jumps_against_a_ceiling_and_falls_off_a_ledge()
    {
        Box(new(0, -1, 0), new(4, 2, 4));
        Box(new(0, 3, 0), new(4, 1, 4));
        var character = Character(new(0, 0.01f, 0));
        Walk(character, default, 0.1f);
        Assert.Equal(ECollisionSides.None, character.Move(new(0, 0.3f, 0)));
        Assert.False(character.IsGrounded);
        Assert.Equal(ECollisionSides.Above, character.Move(new(0, 1, 0)));
        // The ceiling's underside at 2.5 less the height of 1.8 leaves 0.7, though 1.3 were asked
        // for.
        Assert.Equal(0.7f, character.Transform.Position.Y, 0.03f);
        Walk(character, default, 1);
        Assert.True(character.IsGrounded);
        Walk(character, new(4, 0, 0), 1.5f);
        Assert.False(character.IsGrounded);
        Assert.True(character.Transform.Position.Y < -2);
    }

    [Fact]
    public void Others_stop_it_unless_they_are_ignored_triggers_or_its_own()
    {
        Ground<TerrainCollider>(10);
        var character = Character(new(0, 0.01f, 0));
        new SceneObject("hand", character.SceneObject).Add<BoxCollider>().Size = new(1);
        Box(new(0, 1, 1), new(1, 2, 0.1f)).IsTrigger = true;
        var other = Character(new(0, 0.01f, 2));
        Walk(character, new(0, 0, 3), 1);
        // Neither the box on its own child nor the trigger stops it. The other one does, at 2 less
        // both radii.
        Assert.Equal(1.4f, character.Transform.Position.Z, 0.03f);
        // Whoever is pushed into is pushed out.
        other.Transform.Position = character.Transform.Position + new Vector3(0.2f, 0, 0);
        // A move of no length is enough to part them, to a distance of both radii. Once they
        // ignore each other it walks through: 1.4 + 3 = 4.4.
        character.Move(default);
        Assert.Equal(0.6f, Vector3.Distance(other.Transform.Position, character.Transform.Position), 0.02f);
        Physics.Ignore(character, other);
        Walk(character, new(0, 0, 3), 1);
        Assert.Equal(4.4f, character.Transform.Position.Z, 0.1f);
        character.Enabled = false;
        Assert.Equal(ECollisionSides.None, character.Move(Vector3.UnitX));
        Assert.Equal(4.4f, character.Transform.Position.Z, 0.1f);
    }

    [Theory]
    [InlineData(0, 12)]
    [InlineData(0.6f, 12)]
    [InlineData(0, 1)]
    public void What_sinks_on_it_pushes_it_aside_and_not_into_the_ground(float x, float speed)
    {
        Ground<TerrainCollider>(10);
        var character = Character(new(x, 0.01f, 0));
        character.SceneObject.Layer = ELayer.Damageable;
        var crate = Box(new(0, 3, 0), new(1.7f, 1.4f, 1.7f));
        while (crate.Transform.Position.Y > 0.7f)
        {
            // The last drop is cut short, so that the crate comes to rest on the ground with its
            // centre at half its height.
            crate.Transform.Position -= new Vector3(0, MathF.Min(speed * step, crate.Transform.Position.Y - 0.7f), 0);
            Walk(character, default, step);
            Assert.Equal(0, character.Transform.Position.Y, 0.05f);
        }
        // The mask holds only the character's layer, so neither crate nor ground can answer.
        Assert.False(Physics.OverlapBox(crate.Transform.Position, new(0.8f), Quaternion.Identity, 1 << (int)ELayer.Damageable));
    }

    [Fact]
    public void It_never_gets_into_or_below_rough_ground()
    {
        Ground<TerrainCollider>(25, (x, z) => MathF.Sin(x * 0.4f) * 1.2f + MathF.Cos(z * 0.5f) * 1.2f);
        for (var i = 0; i < 200; i++)
        {
            var size = new Vector3(Randoms.Range(0.2f, 3f), Randoms.Range(0.1f, 3f), Randoms.Range(0.2f, 3f));
            Box(new(Randoms.Range(-22f, 22f), Randoms.Range(-1f, 2.5f), Randoms.Range(-22f, 22f)), size, euler: new(Randoms.Range(0f, 40f), Randoms.Range(0f, 360f), 0));
        }
        var character = Character(default);
        // On a layer of its own, so that the overlap test below does not find the character
        // itself.
        character.SceneObject.Layer = ELayer.Damageable;
        for (var run = 0; run < 20; run++)
        {
            // Starts above the ground and the boxes. The fall is not set back between runs.
            character.Transform.Position = new(Randoms.Range(-15f, 15f), 8, Randoms.Range(-15f, 15f));
            var speed = Vector3.Transform(Vector3.UnitZ * Randoms.Range(1f, 9f), Maths.Euler(0, Randoms.Range(0f, 360f), 0));
            for (var i = 0; i < 100; i++)
            {
                Walk(character, speed, step);
                var feet = character.Transform.Position;
                // The ground ends at 25, and beyond it there is nothing to stand on.
                if (MathF.Abs(feet.X) > 24 || MathF.Abs(feet.Z) > 24) break;
                // From below, the ground's triangles would show their backs and the ray would
                // miss, so a hit means that ground or a box is beneath.
                Assert.True(Physics.Raycast(feet + Vector3.UnitY, -Vector3.UnitY), $"below the ground at {feet}");
                Assert.False(Physics.OverlapBox(feet + new Vector3(0, 0.9f, 0), new(0.15f, 0.6f, 0.15f), Quaternion.Identity, 1), $"inside something at {feet}");
            }
        }
    }
}
