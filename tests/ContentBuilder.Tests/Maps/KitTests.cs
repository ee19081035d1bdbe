using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class KitTests
{
    public static TheoryData<string> Buildings => [.. PiecesWith("Tour")];

    public static TheoryData<string, string> Stocked =>
        [.. ((string[])["Goods", "Box", "Food"]).SelectMany(static points => PiecesWith(points).Select(piece => (piece, points)))];

    [Theory, MemberData(nameof(Buildings))]
    public void A_figure_walks_through_every_door_and_up_every_stair(string building)
    {
        Place(building, "Tour");
        TestMap.Walk(TestMap.PlacesIn("Points"));
    }

    [Theory, MemberData(nameof(Stocked))]
    public void Goods_boxes_and_tables_have_a_floor_where_one_can_stand(string piece, string points)
    {
        Place(piece, points);
        var way = new List<Vector3>();
        foreach (var point in TestMap.PlacesIn("Points"))
        {
            Assert.True(Physics.Raycast(point + Vector3.UnitY * 0.1f, -Vector3.UnitY, out _, distance: 0.2f), $"{point} floats.");
            Assert.False(Physics.OverlapBox(point + Vector3.UnitY, new Vector3(0.35f, 0.8f, 0.35f), Quaternion.Identity), $"{point} has no room.");
            Assert.InRange(point.Length(), 0, 15);
            // Navigation keeps to the ground floor; the tour shows the way up.
            if (point.Y > 1) continue;
            Assert.True(Navigation.CalculatePath(new Vector3(30, 0, 30), point, Navigation.AllAreas, way));
            TestMap.Walk([.. way, point]);
        }
    }

    [Theory]
    [InlineData("House", 3.6f, 0.2f, -4.6f, -45, 1.1f)]
    [InlineData("Barn", 5.2f, 0.2f, -5.5f, -45, 1.1f)]
    [InlineData("House", 3.4f, 4.2f, 4.5f, 225, 0)]
    public void Nobody_is_caught_who_takes_the_stairs_at_a_slant(string building, float x, float y, float z, float degrees, float roundingReach)
    {
        new TestMap($"objects: [{{ use: Kit/{building}, position: [0, 0, 0] }}]").Load();
        var body = WalkingFigure.At(new Vector3(x, y + 0.05f, z));
        body.RoundingReach = roundingReach;
        var way = Vector3.Transform(Vector3.UnitZ * 6, Maths.Euler(0, degrees, 0));
        for (var i = 0; i < 180; i++) body.Move((way with { Y = -4 }) / 60);
        Assert.Equal(4, MathF.Abs(body.Transform.Position.Y - y), 0.3f);
    }

    [Theory]
    [InlineData("House", -1, 3.9f, 2.8f, -90)]
    [InlineData("House", -1.5f, 3.9f, -3, 180)]
    [InlineData("Storeys", 0, 3.9f, 2, 0)]
    [InlineData("Barn", 0, 3.9f, 7, 0)]
    public void One_jumps_out_of_the_upper_windows(string building, float x, float y, float z, float degrees)
    {
        const float Step = 1 / 60f, Speed = 4, Jump = 7, Gravity = 19.8f, Outside = 10.5f;
        new TestMap($"objects: [{{ use: Kit/{building}, position: [0, 0, 0] }}]").Load();
        var body = WalkingFigure.At(new Vector3(x, y + 0.35f, z));
        var way = Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, degrees, 0)) * Speed;
        var rise = 0f;
        for (var i = 0; i < 180; i++)
        {
            rise = body.IsGrounded ? Jump : rise - Gravity * Step;
            body.Move((way with { Y = rise }) * Step);
        }
        Assert.True(Vector3.Dot(body.Transform.Position, way) > Outside * Speed, $"Still at {body.Transform.Position}.");
    }

    /// <summary>The camera keeps off what is solid, and the picture leaves it out. Leaves and thin things are thinned out without that.</summary>
    [Fact]
    public void What_hides_a_player_is_solid()
    {
        const float Spacing = 60, MostSquareMetres = 3;
        string[] passable = ["Balloon", "Carousel", "Cloud", "Fir", "Sailboat", "Steamer", "StoneBridge", "StoreysFar"];
        string[] pieces = [.. Pieces.Except(passable)];
        Vector3 At(int i) => new(i * Spacing, 50, 0);
        new TestMap("objects:\n" + string.Join("\n", pieces.Select((piece, i) => $"  - {{ use: Kit/{piece}, position: [{At(i).X}, {At(i).Y}, 0] }}"))).Load();
        Assert.Equal([], pieces.Where((piece, i) => BareSquareMetres(piece, At(i)) > MostSquareMetres));
    }

    [Theory]
    [InlineData("Fence", 0.5f, true), InlineData("Fence", 0.75f, false), InlineData("Fence", 1, true)]
    [InlineData("Railing", 0.6f, true), InlineData("Railing", 0.85f, false), InlineData("Railing", 1.1f, true)]
    [InlineData("DryWall", 1.05f, true), InlineData("Stall", 1.3f, false)]
    public void A_shot_stops_at_a_rail_or_a_wall_and_passes_where_nothing_is_drawn(string piece, float height, bool stops)
    {
        new TestMap($"objects: [{{ use: Kit/{piece}, position: [0, 10, 0] }}]").Load();
        Assert.Equal(stops, Physics.Raycast(new Vector3(0.5f, 10 + height, -3), Vector3.UnitZ, distance: 6));
    }

    /// <summary>Many steer their wings for one. Eaves, smoke or sails may hang over up to half of it.</summary>
    [Theory]
    [InlineData("BellTower")]
    [InlineData("ChimneyTower")]
    [InlineData("LightTower")]
    [InlineData("MillTower")]
    [InlineData("Pagoda")]
    [InlineData("Silo")]
    [InlineData("Tent")]
    [InlineData("Turret")]
    [InlineData("WaterTower")]
    public void Who_lands_on_a_tower_stands_on_its_roof_and_not_in_it(string tower)
    {
        const float Reach = 4.8f, Step = 0.4f, Sky = 60, Knee = 0.6f;
        new TestMap($"objects: [{{ use: Kit/{tower}, position: [0, 0, 0] }}]").Load();
        var shown = new SceneObject("shown") { Layer = ELayer.Damageable };
        shown.Add<MeshCollider>().Mesh = Assets.Load<Mesh>($"{TestMap.KitFolder}/{tower}.model");
        var (spots, buried) = (0, 0);
        for (var x = -Reach; x <= Reach; x += Step)
        {
            for (var z = -Reach; z <= Reach; z += Step)
            {
                var drawn = Top(x, z, ELayer.Damageable);
                if (drawn > 0) spots++;
                if (drawn > Top(x, z, ELayer.Default) + Knee) buried++;
            }
        }
        Assert.InRange(buried, 0, spots / 2);

        static float Top(float x, float z, ELayer layer) =>
            Physics.Raycast(new Vector3(x, Sky, z), -Vector3.UnitY, out var top, Sky, 1 << (int)layer) ? top.Point.Y : 0;
    }

    /// <summary>It stops no camera, which would look at nothing but cloth or sand.</summary>
    [Theory]
    [InlineData("Parasol", 2.1f, 1.7f)]
    [InlineData("Stall", 2.1f, 1.7f)]
    [InlineData("Cart", 1.5f, 0)]
    public void Cloth_over_a_players_head_and_a_carts_heap_are_gone_where_the_camera_comes_to_them(string piece, float above, float pastPosts)
    {
        var mesh = Assets.Load<Mesh>($"{TestMap.KitFolder}/{piece}.model")!;
        var soft = mesh.Vertices.Zip(mesh.Colors).Where(corner => corner.First.Y > above && MathF.Abs(corner.First.X) > pastPosts);
        Assert.Equal([EGrain.Leaves], soft.Select(static corner => (EGrain)(byte.MaxValue - (corner.Second >> 24))).Distinct());
    }

    /// <summary>How much of a piece, between a player's hips and his head, is drawn but not solid: seen along x and along z.</summary>
    static float BareSquareMetres(string piece, Vector3 place)
    {
        const float Step = 0.3f, Hips = 0.9f, Head = 2.1f;
        var shown = new SceneObject("shown") { Layer = ELayer.Damageable };
        shown.Transform.Position = place;
        shown.Add<MeshCollider>().Mesh = Assets.Load<Mesh>($"{TestMap.KitFolder}/{piece}.model");
        var (min, max) = shown.Get<MeshCollider>()!.Mesh!.Bounds;
        var bare = 0;
        for (var y = Hips; y <= Head; y += Step)
        {
            for (var x = min.X + Step / 2; x < max.X; x += Step) Look(new Vector3(x, y, min.Z - 1), Vector3.UnitZ, max.Z - min.Z + 2);
            for (var z = min.Z + Step / 2; z < max.Z; z += Step) Look(new Vector3(min.X - 1, y, z), Vector3.UnitX, max.X - min.X + 2);
        }
        shown.DestroyNow();
        return bare * Step * Step;

        void Look(Vector3 from, Vector3 way, float metres)
        {
            var isDrawn = Physics.Raycast(place + from, way, out _, metres, 1 << (int)ELayer.Damageable);
            if (isDrawn && !Physics.Raycast(place + from, way, out _, metres, 1 << (int)ELayer.Default | 1 << (int)ELayer.Terrain)) bare++;
        }
    }

    static void Place(string piece, string points) => new TestMap($$"""
        objects: [{ use: Kit/{{piece}}, kind: Test, ground: [0.3, 0.4], rotation: [0, 33, 0] }]
        templates:
          BuiltIn/Points.prefab: { object: Points, children: [{ points: {{points}}, object: point }] }
        """).Load();

    static IEnumerable<string> Pieces =>
        Directory.GetFiles(Path.Combine(Repository.Content, TestMap.KitFolder), "*.model").Select(static file => Path.GetFileNameWithoutExtension(file)!);

    static IEnumerable<string> PiecesWith(string points) => Pieces.Where(piece =>
        File.ReadAllText(Path.Combine(Repository.Content, TestMap.KitFolder, piece + ".model")).Contains($"point: {points}", StringComparison.Ordinal));
}
