/*
 * Checks the angle and step helpers in Maths with one small case for each direction.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

public class MathsTests
{
    [Theory]
    [InlineData(1, 90)]
    [InlineData(-1, -90)]
    public void An_angle_to_the_right_is_positive_as_a_yaw_is(float x, float degrees) =>
        Assert.Equal(degrees, Maths.SignedAngle(Vector3.UnitZ, new(x, 0, 0), Vector3.UnitY), 0.01f);

    [Theory]
    [InlineData(350, 10, 20)]
    [InlineData(10, 350, -20)]
    [InlineData(0, 750, 30)]
    public void Between_two_angles_lies_the_short_way(float from, float to, float degrees) => Assert.Equal(degrees, Maths.DeltaAngle(from, to), 0.01f);

    [Theory]
    [InlineData(9, 7)]
    [InlineData(1, 3)]
    [InlineData(4, 4)]
    public void A_step_goes_toward_its_goal_and_not_past_it(float goal, float reached) => Assert.Equal(reached, Maths.MoveTowards(5, goal, step: 2));
}
