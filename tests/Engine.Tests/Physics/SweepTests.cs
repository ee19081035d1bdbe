/*
 * Checks the physics queries that move or place a whole shape: sphere casts, box casts that
 * collect hits, and box overlaps. Scenes are static and no frame is run, so colliders must be
 * found as soon as they are created. Box takes full sizes, while the box queries take half
 * extents, which matters when working out the expected distances.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.Build;

namespace Tavrin.Engine.Tests;

public class SweepTests
{
    [Fact]
    public void A_sphere_stops_at_the_first_thing_that_it_touches()
    {
        var box = Box(new(0, 0, 10), new(2));
        Assert.True(Physics.SphereCast(default, 0.5f, Vector3.UnitZ, out var hit));
        // The front face is at z = 9 and the sphere's centre stops one radius before it, at 8.5.
        Assert.Equal(8.5f, hit.Distance, 1e-3f);
        Near(-Vector3.UnitZ, hit.Normal);
        Near(new(0, 0, 9), hit.Point);
        // Past the side, where a ray meets nothing, it touches the edge.
        Assert.False(Physics.Raycast(new(1.3f, 0, 0), Vector3.UnitZ));
        Assert.True(Physics.SphereCast(new(1.3f, 0, 0), 0.5f, Vector3.UnitZ, out hit));
        Near(new(1, 0, 9), hit.Point);
        // The centre passes the edge at x = 1 with 0.3 to spare, so it touches at sqrt(0.25 -
        // 0.09) = 0.4 before z = 9. That gives the distance 8.6 and the normal (0.3, -0.4) / 0.5.
        Near(new(0.6f, 0, -0.8f), hit.Normal);
        Assert.Equal(8.6f, hit.Distance, 1e-3f);
        Assert.False(Physics.SphereCast(new(1.6f, 0, 0), 0.5f, Vector3.UnitZ, out _));
        Assert.False(Physics.SphereCast(default, 0.5f, Vector3.UnitZ, out _, 8.4f));
        Assert.False(Physics.SphereCast(default, 0.5f, Vector3.UnitZ, out _, layers: 1 << (int)ELayer.Water));
        // What it touches at its start is passed over.
        var near = Box(default, new(1));
        // The near box begins at z = -0.5. From -0.9 the sphere reaches -0.4 and overlaps it; from
        // -1.1 it reaches only -0.6 and can still hit it.
        Assert.True(Physics.SphereCast(new(0, 0, -0.9f), 0.5f, Vector3.UnitZ, out hit));
        Assert.Same(box, hit.Collider);
        Assert.True(Physics.SphereCast(new(0, 0, -1.1f), 0.5f, Vector3.UnitZ, out hit));
        Assert.Same(near, hit.Collider);
    }

    [Fact]
    public void A_sphere_meets_ground_from_its_front_only()
    {
        Ground<TerrainCollider>(10);
        Assert.True(Physics.SphereCast(new(0.3f, 500, 0.7f), 0.35f, new(0, -1, 0), out var hit));
        Assert.Equal(499.65f, hit.Distance, 1e-3f);
        Near(Vector3.UnitY, hit.Normal);
        // Going up from below, the sphere meets the back of the ground.
        Assert.False(Physics.SphereCast(new(0, -5, 0), 0.35f, Vector3.UnitY, out _));
    }

    [Fact]
    public void A_moving_box_reports_everything_on_its_way_and_at_its_start()
    {
        var ride = Box(default, new(4), ELayer.FerrisWheel);
        var carriage = Box(new(300, 0.8f, 0), new(1), ELayer.Carriage, new(0, 45, 0));
        Box(new(200, 3, 0), new(1));
        Ground<MeshCollider>(5).Transform.Position = new(100, -0.1f, 0);
        var hits = new RayHit[5];
        // The ride, the ground and the carriage count. The box at x = 200 starts at height 2.5,
        // above the sweep's top of 0.5.
        Assert.Equal(3, Physics.BoxCastAll(default, new(0.5f), Quaternion.Identity, Vector3.UnitX, hits));
        Assert.Equal(0, hits.Single(h => h.Collider == ride).Distance);
        // Turned by 45 degrees, the carriage points a corner at the sweep, sqrt(0.5) from its
        // centre; the moving box's own half size takes off another 0.5.
        Assert.Equal(299.5f - MathF.Sqrt(0.5f), hits.Single(h => h.Collider == carriage).Distance, 1e-2f);
        Assert.Equal(1, Physics.BoxCastAll(default, new(0.5f), Quaternion.Identity, Vector3.UnitX, hits, layers: 1 << (int)ELayer.Carriage));
        Assert.Equal(1, Physics.BoxCastAll(default, new(0.5f), Quaternion.Identity, Vector3.UnitX, hits, 50));
    }

    [Theory]
    [InlineData(0, 1.3f, false)]
    [InlineData(45, 1.3f, true)]
    [InlineData(0, 0.9f, true)]
    public void A_box_overlaps_what_it_touches_in_its_turned_place(float yaw, float x, bool touches)
    {
        Box(default, new(1, 1, 4), ELayer.Carriage);
        var turn = Maths.Euler(0, yaw, 0);
        // The carriage ends at x = 0.5. Unturned at 1.3 the box begins at 0.6 and misses; turned
        // by 45 degrees it reaches 0.99 sideways and begins at 0.31.
        Assert.Equal(touches, Physics.OverlapBox(new(x, 0, 0), new(0.7f, 0.5f, 0.7f), turn, 1 << (int)ELayer.Carriage));
        Assert.False(Physics.OverlapBox(new(x, 0, 0), new(0.7f, 0.5f, 0.7f), turn, 1 << (int)ELayer.Cableway));
        Ground<MeshCollider>(3).Transform.Position = new(20, 0, 0);
        Assert.True(Physics.OverlapBox(new(20, 0.4f, 0), new(0.5f), turn));
        // The ground has no thickness: from 0.4 the box reaches down to -0.1, from 0.6 only to
        // 0.1.
        Assert.False(Physics.OverlapBox(new(20, 0.6f, 0), new(0.5f), turn));
    }
}
