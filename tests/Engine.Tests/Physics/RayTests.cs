/*
 * Casts rays at single shapes and at crowds of them and compares hits with distances worked out by
 * hand or by a plain search. Most tests place colliders with Build and ask Physics at once,
 * without running a frame, since queries must see changes immediately. They also settle the edge
 * cases: starting inside a shape, backs of triangles, layers, triggers and full buffers.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.Build;

namespace Tavrin.Engine.Tests;

public class RayTests
{
    [Theory]
    [InlineData(3.9f, false)]
    [InlineData(4.1f, true)]
    public void A_line_ends_at_its_end(float end, bool isHit)
    {
        // The near face is at z = 4, between the two ends tried.
        Box(new(0, 0, 5), new(2, 2, 2));
        Assert.Equal(isHit, Physics.LineTest(Vector3.UnitZ, new(0, 0, end)));
    }

    [Fact]
    public void A_ray_meets_each_shape_where_it_stands()
    {
        Box(new(0, 0, 5), new(2, 2, 2));
        Box(new(10, 0, 5), new(2, 2, 2), euler: new(0, 45, 0));
        At<SphereCollider>(new(20, 0, 5)).Radius = 1;
        var capsule = At<CapsuleCollider>(new(30, 0, 5));
        (capsule.Axis, capsule.Height) = (EAxis.Z, 4);
        At<CapsuleCollider>(new(40, 0, 5), euler: new(90, 0, 0)).Transform.LocalScale = new(2, 2, 2);
        Ground<TerrainCollider>(5).Transform.SetPositionAndRotation(new(50, 0, 5), Maths.Euler(-90, 0, 0));
        var hull = Ground<MeshCollider>(1, (x, z) => x == 0 && z == 0 ? 1 : 0);
        (hull.Convex, hull.Transform.Position) = (true, new(60, -0.5f, 5));

        // The shapes stand ten metres apart, so a ray meets just one. At 20.6 the sphere is hit
        // 0.6 off its middle: 5 - 0.8 = 4.2. At 60.2 the hull is a pyramid sunk by half its
        // height, and its front is met halfway up, at 4.5.
        foreach (var (x, distance, normal) in ((float, float, Vector3)[])[
            (0, 4, -Vector3.UnitZ),
            (10.5f, 5 - MathF.Sqrt(2) + 0.5f, Vector3.Normalize(new(1, 0, -1))),
            (20, 4, -Vector3.UnitZ),
            (20.6f, 4.2f, new(0.6f, 0, -0.8f)),
            (30, 3, -Vector3.UnitZ),
            (30.3f, 3.1f, new(0.6f, 0, -0.8f)),
            (40, 3, -Vector3.UnitZ),
            (50, 5, -Vector3.UnitZ),
            (60.2f, 4.5f, Vector3.Normalize(new(0, 1, -1)))])
        {
            // The direction has length 7, yet the distance is in metres.
            Assert.True(Physics.Raycast(new(x, 0, 0), Vector3.UnitZ * 7, out var hit), $"at {x}");
            Assert.Equal(distance, hit.Distance, 1e-4f);
            Near(normal, hit.Normal);
            Near(new(x, 0, distance), hit.Point);
            Assert.False(Physics.Raycast(new(x, 0, 0), Vector3.UnitZ, distance - 0.01f));
        }
        Assert.False(Physics.Raycast(new(5, 0, 0), Vector3.UnitZ));
        Assert.False(Physics.Raycast(default, Vector3.Zero));
    }

    [Theory]
    [InlineData(-5, 0, 1, 0, true, 4)]
    [InlineData(-5, 1.5f, 1, 0, false, 0)]
    [InlineData(-5, 0, -1, 0, false, 0)]
    [InlineData(0.5f, 0.5f, 0, 1, true, 0)]
    [InlineData(-3, -3, 2, 2, true, 1)]
    public void A_box_without_a_collider_is_met_too(float x, float y, float wayX, float wayY, bool isMet, float distance)
    {
        var box = Bounds.Around(default, new(2));
        Assert.Equal(isMet, box.Raycast(new(x, y, 0), new(wayX, wayY, 0), out var found));
        if (isMet) Assert.Equal(distance, found, 1e-5f);
    }

    [Fact]
    public void A_ray_passes_over_what_it_starts_in_and_over_the_back_of_triangles()
    {
        Box(default, new(2));
        At<SphereCollider>(default);
        At<CapsuleCollider>(default);
        var behind = Box(new(0, 0, 5), new(1));
        Assert.True(Physics.Raycast(default, Vector3.UnitZ, out var hit));
        Assert.Same(behind, hit.Collider);
        // From the surface as well.
        Assert.False(Physics.Raycast(new(0.9f, 1, 0.9f), -Vector3.UnitY));

        Ground<MeshCollider>(5).Transform.Position = new(50, 0, 0);
        Assert.True(Physics.LineTest(new(50, 1, 0), new(50, -1, 0)));
        Assert.False(Physics.LineTest(new(50, -1, 0), new(50, 1, 0)));
    }

    [Fact]
    public void Layers_and_triggers_count_as_the_caller_says()
    {
        var water = Box(default, new(10, 0.01f, 10), ELayer.Water);
        water.IsTrigger = true;
        const int waterOnly = 1 << (int)ELayer.Water;
        Assert.True(Physics.Raycast(new(0, 5, 0), -Vector3.UnitY));
        Assert.True(Physics.Raycast(new(0, -5, 0), Vector3.UnitY, out var hit, 100, waterOnly));
        Near(-Vector3.UnitY, hit.Normal);
        Assert.Equal(0.005f, hit.Collider.Bounds.Max.Y, 1e-5f);
        Assert.False(Physics.Raycast(new(0, 5, 0), -Vector3.UnitY, 100, waterOnly, triggers: false));
        Assert.False(Physics.Raycast(new(0, 5, 0), -Vector3.UnitY, 100, ~waterOnly));

        // This layer is left out unless the caller asks for it, as with AllLayers.
        water.SceneObject.Layer = ELayer.IgonreRaycast;
        Assert.False(Physics.Raycast(new(0, 5, 0), -Vector3.UnitY));
        Assert.True(Physics.Raycast(new(0, 5, 0), -Vector3.UnitY, 100, Physics.AllLayers));
    }

    [Fact]
    public void All_hits_fill_the_callers_buffer_and_no_more()
    {
        for (var i = 1; i <= 5; i++) Box(new(0, 0, i * 3), new(1));
        // Many triangles of one mesh are one hit.
        Ground<MeshCollider>(5, (x, _) => MathF.Abs(x % 2)).Transform.SetPositionAndRotation(new(0, 0, 20), Maths.Euler(-80, 0, 0));
        var hits = new RayHit[8];
        // Filled with other values first, so that the empty entry after the six hits must have
        // been written by the query.
        Array.Fill(hits, new RayHit(null!, Vector3.One, default, 1));
        Assert.Equal(6, Physics.RaycastAll(new(0.1f, 0, 0), new(0, 0.02f, 1), hits));
        Assert.Equal(6, hits[..6].Select(h => h.Collider).Distinct().Count());
        Assert.True(hits[6].IsEmpty && hits[6] == default);
        // A buffer that is too small gets the nearest hits, in no promised order, hence the
        // sorting.
        Assert.Equal(2, Physics.RaycastAll(default, Vector3.UnitZ, hits.AsSpan(0, 2)));
        Assert.Equal([2.5f, 5.5f], hits[..2].Select(h => h.Distance).Order());
        Assert.Equal(1, Physics.RaycastAll(default, Vector3.UnitZ, hits, 4));
    }

    [Fact]
    public void Queries_see_every_change_at_once()
    {
        var parent = new SceneObject("parent");
        var box = Box(new(0, 0, 5), new(1));
        box.SceneObject.SetParent(parent);
        // Null stands for no hit.
        void Sees(float? distance)
        {
            Assert.Equal(distance != null, Physics.Raycast(default, Vector3.UnitZ, out var hit));
            if (distance != null) Assert.Equal(distance.Value, hit.Distance, 1e-4f);
        }
        Sees(4.5f);
        parent.Transform.Position = new(0, 0, 10);
        Sees(14.5f);
        Near(new(0, 0, 15), box.Bounds.Center);
        // The box is now at 15, and half of 4 brings its face to 13.
        box.Size = new(4);
        Sees(13);
        box.Enabled = false;
        Sees(null);
        // A disabled collider still tells its bounds.
        Near(new(4), box.Bounds.Size);
        box.Enabled = true;
        parent.Active = false;
        Sees(null);
        parent.Active = true;
        Sees(13);
        var copy = box.SceneObject.Instantiate(new(0, 0, 5), Quaternion.Identity);
        Sees(3);
        copy.DestroyNow();
        Sees(13);
        // A scale of zero must give no hit beside the collapsed box.
        parent.Transform.LocalScale = default;
        Assert.False(Physics.Raycast(new(0.5f, 0, 0), Vector3.UnitZ));
    }

    [Fact]
    public void No_ray_slips_through_the_edges_of_a_mesh()
    {
        var ground = Ground<TerrainCollider>(20, (x, z) => (x * 7 + z * 3) % 5 * 0.2f);
        // Far from the origin and turned, so that rounding weighs more.
        ground.Transform.SetPositionAndRotation(new(1000, 50, 700), Maths.Euler(3, 33, 7));
        // Half-metre steps put rays right on corners, edges and the middles of cells, where a gap
        // between triangles would show.
        for (var x = -19f; x < 19.5f; x += 0.5f)
            for (var z = -19f; z < 19.5f; z += 0.5f)
                Assert.True(Physics.Raycast(ground.Transform.TransformPoint(new(x, 100, z)), -ground.Transform.Up), $"{x} {z}");
    }

    [Fact]
    public void The_nearest_of_many_is_found_while_they_come_go_and_move()
    {
        var balls = new List<SphereCollider>();
        Vector3 Somewhere() => new(Randoms.Range(-50f, 50f), Randoms.Range(-50f, 50f), Randoms.Range(-50f, 50f));
        for (var round = 0; round < 40; round++)
        {
            for (var i = 0; i < 40; i++)
            {
                var ball = At<SphereCollider>(Somewhere());
                ball.Radius = Randoms.Range(0.5f, 3f);
                balls.Add(ball);
            }
            // Some balls move and some go while 40 come, so the crowd grows by 37 a round.
            for (var i = 0; i < 10; i++) balls[Randoms.Range(0, balls.Count)].Transform.Position = Somewhere();
            for (var i = 0; i < 3; i++)
            {
                var gone = Randoms.Range(0, balls.Count);
                balls[gone].SceneObject.DestroyNow();
                balls.RemoveAt(gone);
            }
            GameWorld.RunFrames(30);
            for (var i = 0; i < 50; i++)
            {
                var (from, way) = (Somewhere(), Randoms.OnSphere());
                // The plain search over all balls gives the true answer. Only distances are
                // compared.
                var nearest = balls.Min(b => Distance(b, from, way));
                Assert.Equal(nearest < float.PositiveInfinity, Physics.Raycast(from, way, out var hit));
                if (!hit.IsEmpty) Assert.Equal(nearest, hit.Distance, 1e-3f);
            }
        }

        static float Distance(SphereCollider ball, Vector3 from, Vector3 way)
        {
            // With way of length 1, ahead is how far along the ray the ball's middle lies, and
            // square is what the radius leaves after the offset to the side. For radius 1, 5 ahead
            // and 0.6 aside: 5 - sqrt(1 - 0.36) = 4.2. Infinity stands for a ball that is behind,
            // missed or around the start.
            var middle = ball.Transform.Position - from;
            var ahead = Vector3.Dot(middle, way);
            var square = ball.Radius * ball.Radius - (middle - way * ahead).LengthSquared();
            return ahead > 0 && square > 0 && middle.Length() > ball.Radius ? ahead - MathF.Sqrt(square) : float.PositiveInfinity;
        }
    }
}
