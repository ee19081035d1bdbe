/*
 * Tests the geometry helpers: random and evenly spread points on circles and squares,
 * intersections of lines with circles, the ground search for goods, matrices and the quadtree.
 * Random results are checked by bounds over many draws, the others against values worked out by
 * hand. The ground test places thin colliders with AddSlab and casts against them.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class GeometryTests
{
    [Fact]
    public void A_random_point_lies_in_the_circle_or_is_its_centre()
    {
        // The points have whole x values, here from 8 to 12. With 2000 draws both ends are
        // practically certain to appear.
        var points = Enumerable.Range(0, 2000).Select(_ => CircleUtils.PointOfRandomInCircle(new(10.5f, 0), 3)).ToHashSet();
        Assert.Equal((8, 12), (points.Min(p => p.X), points.Max(p => p.X)));
        Assert.All(points, p => Assert.True(Vector2.Distance(p, new(10.5f, 0)) <= 3 && p.X == MathF.Floor(p.X)));

        // No whole-numbered point lies within 0.1 of (0.5, 0.5), so the centre is returned and one
        // error is logged.
        Assert.Equal(new(0.5f, 0.5f), GeometricUtils.PointOfRandomInCircle(new(0.5f, 0.5f), 0.1f));
        Assert.Single(GameWorld.TakeErrors());
    }

    [Fact]
    public void Points_on_a_circle_and_a_square_lie_on_their_borders()
    {
        for (var i = 0; i < 200; i++)
        {
            Assert.Equal(2.5, GeometricUtils.PointOfRandomOnCircle(Vector2.Zero, 2.5f).Length(), 3);
            var p = GeometricUtils.GetOnRectPoint(10);
            Assert.True(p.X is 0 or 10 || p.Y is 0 or 10, p.ToString());
            Assert.InRange(Vector3.Distance(CircleUtils.GetRangeRadiousAnglePoint(Vector3.Zero, 2, 3, 0, 90), Vector3.Zero), 1.999f, 3.001f);
        }
        // Four points at radius 1 are 90 degrees apart, from +X towards +Z, and keep the height of
        // the centre.
        Vector3[] expected = [new(1, 5, 0), new(0, 5, 1), new(-1, 5, 0), new(0, 5, -1)];
        var points = CircleUtils.GetAverageAnglePoints(new(0, 5, 0), 4, 1, 0);
        Assert.All(points.Zip(expected), pair => Assert.True(Vector3.Distance(pair.First, pair.Second) < 1e-5f));
    }

    [Fact]
    public void Lines_meet_circles_once_twice_or_never()
    {
        // One root when the discriminant is 0 (4 - 4), none when it is negative (0 - 4), and two
        // with the larger first when it is positive.
        Assert.Equal([1], GeometricUtils.quadEquationGetX(1, -2, 1));
        Assert.Empty(GeometricUtils.quadEquationGetX(1, 0, 1));
        Assert.Equal([1, -1], GeometricUtils.quadEquationGetX(1, 0, -1));
        // The line is endless: (-1, 0) is returned although it lies outside the stretch from (0,
        // 0) to (2, 0).
        Assert.Equal([new(1, 0), new(-1, 0)], GeometricUtils.getInsertPointBetweenCircleAndLine(0, 0, 2, 0, 0, 0, 1));
        // Here the line is given by slope 0 and height 4. A line that misses, as in the next
        // check, yields two default points, not an empty result.
        Assert.Equal([new(3, 4), new(1, 4)], CircleUtils.GetOnCirclePoint(0, 4, 1, new(2, 4)));
        Assert.Equal([default, default], CircleUtils.GetOnCirclePoint(0, 9, 1, default));
    }

    /// <summary>
    /// With the water switched off, goods at 5 fall to the ground at 0. Goods at 2 and -3 lie below
    /// the water and are lifted to its surface at 3. From 20 a search of 10 reaches nothing, and
    /// the point keeps the height of the goods.
    /// </summary>
    [Theory]
    [InlineData(5, 3, true, 0)]
    [InlineData(2, 3, true, 3)]
    [InlineData(-3, 3, true, 3)]
    [InlineData(20, 3, false, 20)]
    public void Goods_lie_on_the_ground_or_on_the_water_above_it(float goods, float water, bool found, float surface)
    {
        AddSlab("ground", ELayer.Terrain, 0);
        AddSlab("water", ELayer.Water, water);
        // Lies above the water in another layer; an upward search must not take it for a surface.
        AddSlab("roof", ELayer.Default, 8);
        if (goods == 5) Scenes.FindObject("water")!.Active = false;

        Assert.Equal(found, PhysicsHelper.RaycastGoodsGround(new(0, goods, 0), out var point, 10));
        Assert.Equal(surface, point.Y, 3);
    }

    [Fact]
    public void A_matrix_keeps_place_and_size_when_it_turns()
    {
        var transform = new SceneObject("turned").Transform;
        transform.SetLocal(new(1, 2, 3), Maths.Euler(10, 20, 30), new(2, 2, 2));
        var matrix = transform.GetMatrix4x4();
        Assert.True(Vector3.Distance(new(10, 20, 30), matrix.GetRotationAngle()) < 0.01f);

        // Only the rotation may change. Unit Z turned by 90 degrees about Y points along +X, and
        // with size 2 and place (1, 2, 3) it ends at (3, 2, 3).
        matrix.SetRotationAngle(new(0, 90, 0));
        transform.SetMatrix4x4(matrix);

        Assert.Equal(new(1, 2, 3), transform.LocalPosition);
        Assert.True(Vector3.Distance(new(2, 2, 2), transform.LocalScale) < 1e-4f);
        Assert.True(Vector3.Distance(new(3, 2, 3), transform.TransformPoint(Vector3.UnitZ)) < 1e-4f);
    }

    [Fact]
    public void A_quadtree_finds_what_lies_around()
    {
        var tree = new Quadtree<string>(new Rect(0, 0, 8, 8));
        // "near" is half a unit away from the queried point (1, 1), "far" lies in the opposite
        // corner of the area.
        var (near, far) = (Tuple.Create("near", new Vector2(1.5f, 1)), Tuple.Create("far", new Vector2(7, 7)));
        tree.Insert(near);
        tree.Insert(far);
        Assert.Equal([near], Around());
        Assert.True(tree.Remove(near));
        // Removing the same tuple twice returns false the second time; the test also expects
        // something in the error log.
        Assert.False(tree.Remove(near));
        Assert.Empty(Around());
        Assert.NotEmpty(GameWorld.TakeErrors());

        List<Tuple<string, Vector2>> Around()
        {
            var found = new List<Tuple<string, Vector2>>();
            tree.GetAroundItems(found, Vector2.One);
            return found;
        }
    }

    static void AddSlab(string name, ELayer layer, float top)
    {
        var slab = new SceneObject(name) { Layer = layer }.Add<BoxCollider>();
        // The slab is 0.1 thick, so its centre sits 0.05 lower to bring the upper face exactly to
        // `top`.
        slab.Transform.Position = new(0, top - 0.05f, 0);
        slab.Size = new(10, 0.1f, 10);
    }
}
