/*
 * Checks three rules of the test scenes' components: how a camera angle is limited, which shapes
 * turn red on touching and which clothes a random pick may return.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Tools;

namespace Tavrin.Battle.Tests.Tools;

/// <summary>The rules that the drive through the test scenes cannot see.</summary>
public sealed class TestComponentTests
{
    /// <summary>
    /// Wrapping comes first: -365 becomes -5 and lies within the limits, whereas clamping alone
    /// would give -70. An angle of 100 needs no wrapping and is cut to 70.
    /// </summary>
    [Theory]
    [InlineData(-365, -5)]
    [InlineData(365, 5)]
    [InlineData(100, 70)]
    public void An_angle_is_wrapped_before_it_is_clamped(float angle, float result) => Assert.Equal(result, CameraMoveTest.ClampAngle(angle, -70, 70));

    /// <summary>
    /// The partners form a ring: the box answers to the second box, the second box to the ball and
    /// the ball to the box. Of two shapes 0.9 apart only one therefore turns red.
    /// </summary>
    [Theory]
    [InlineData(0.9f, 9, true, false, false)]
    [InlineData(9, -0.9f, false, false, true)]
    [InlineData(9, 9.9f, false, true, false)]
    public void Each_shape_turns_red_at_its_own_partner(float secondBoxX, float ballX, bool isBoxRed, bool isSecondBoxRed, bool isBallRed)
    {
        var test = new SceneObject("test").Add<SkillTest>();
        SceneObject[] shapes = [test.box = Shape(0), test.box1 = Shape(secondBoxX), test.sphere = Shape(ballX)];
        GameWorld.RunFrames(1);
        Assert.Equal([isBoxRed, isSecondBoxRed, isBallRed], shapes.Select(static shape => shape.Get<MeshRenderer>()!.Material.Color == new Color(1, 0, 0)));

        static SceneObject Shape(float x)
        {
            var shape = new SceneObject("shape").Add<MeshRenderer>().SceneObject;
            shape.Transform.Position = Vector3.UnitX * x;
            return shape;
        }
    }

    [Fact]
    public void Random_clothes_are_never_a_suit_nor_the_last_of_several()
    {
        Dictionary<int, List<int>> idsByPart = new() { [0] = [1], [4] = [41, 42, 43], [10] = [101, 102] };
        // Fifty picks make it all but certain that both 41 and 42 turn up. Missing are 43, the
        // last of several, and the ids of part 10, the suits; a part's only item, 1, remains
        // allowed.
        Assert.Equal([1, 41, 42], Enumerable.Range(0, 50).SelectMany(_ => DynamicAvatarTest.PickClothes(idsByPart)).Distinct().Order());
    }
}
