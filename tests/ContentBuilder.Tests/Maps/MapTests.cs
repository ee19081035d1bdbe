using System.Numerics;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.ContentBuilder.Tests;

public class MapTests
{
    const string River = "dig: { through: [[-60, 0], [60, 0]], width: 6, height: -0.7, blend: 3 }";
    const string Water = "water: [{ object: river, rect: [-64, -64, 64, 64], level: -0.2 }]";

    [Fact]
    public void The_same_seed_gives_the_same_bytes_and_another_seed_other_trees()
    {
        var first = Build(seed: 1);
        Assert.Equal(first, Build(seed: 1));
        Assert.NotEqual(first["BuiltIn/Scenes/TestColliders.scene"], Build(seed: 2)["BuiltIn/Scenes/TestColliders.scene"]);

        static Dictionary<string, byte[]> Build(int seed)
        {
            var map = new TestMap("objects: [scatter: { use: [Fir, Rock], count: 30, clumps: 20 }]\ncover: [{ use: Grass, count: 9 }]", "noise: { size: 30, height: 4 }", seed);
            Assert.Equal("", map.Errors);
            return map.Folder.Results();
        }
    }

    [Theory]
    [InlineData("{ use: Kit/Hut, kind: A, ground: [0, 0] }, { use: Kit/Hut, kind: B, ground: [5, 5] }", "", "A at (0, 0) overlaps B at (5, 5).")]
    [InlineData("{ use: Kit/Hut, kind: A, ground: [5, 0] }", "road: { through: [[0, -30], [0, 30]], width: 6 }", "A at (5, 0) stands on a road.")]
    [InlineData("{ use: Kit/Hut, kind: A, ground: [0, 0] }", "hill: { at: [0, 0], radius: 12, height: 6 }", "A at (0, 0) floats.")]
    [InlineData("{ use: Kit/Hut, kind: A, position: [0, -1, 0] }", "", "A at (0, 0) is sunk into the ground.")]
    [InlineData("{ use: Kit/Palace, ground: [0, 0] }", "", "There is no 'Assets/GameAssets/Maps/Kit/Palace.model'.")]
    [InlineData("scatter: { use: Barn, count: 9, at: [0, 0], radius: 5 }", "", "There is room for only 1 of these.")]
    [InlineData("{ object: a, ground: [0, 0], colour: red }", "", "There is no 'colour' here.")]
    public void A_fault_is_named_with_its_line_and_place(string objects, string shape, string error) =>
        Assert.StartsWith("Maps/Test.map(4) " + error, new TestMap($"objects: [{objects}]", shape).Errors);

    [Theory]
    [InlineData("Farm.Barn", 0, "Farm.Barn at (0, 0) is of no kind that 'stock' lists.")]
    [InlineData("Farm.Hut", 30, "Farm.Hut at (30, 0) lies outside the hot zone of its kind.")]
    [InlineData("Field.Cart", 0, "Field.Cart at (0, 0) lies in a hot zone, and 'stock' lists no Farm.Cart.")]
    public void A_building_that_would_be_stocked_wrongly_is_refused(string kind, int x, string error) => Assert.StartsWith("Maps/Test.map(4) " + error, new TestMap($$"""
        objects: [{ use: {{kind.Split('.')[1]}}, kind: {{kind}}, ground: [{{x}}, 0] }]
        stock:
          Farm: { class: A, pieces: [Hut], hotZone: { at: [0, 0], radius: 20 } }
          Field: { class: A, pieces: [Cart] }
        """).Errors);

    [Fact]
    public void Verbs_put_things_on_the_ground_and_into_the_settings()
    {
        new TestMap("""
            objects:
              - { use: Kit/Hut, kind: Farm.Hut, ground: [20, 20], rotation: [0, 90, 0] }
            stock: { Farm: { class: B, pieces: [Hut] } }
            templates:
              BuiltIn/Born.prefab:
                object: Born
                children:
                  - turned: [{ object: a, ground: [20, 22], lift: 2 }]
                  - mirrored: [{ object: b, ground: [-5, 7] }]
                  - row: { use: { object: c }, through: [[0, 0], [0, 6]], every: 3 }
                  - grid: { use: { object: d }, from: [1, 1], count: [1, 2], step: [0, 5], height: 9 }
            """, "flat: { at: [20, 20], radius: 9, height: 3 }").Load();

        Vector3[] expected = [new(20, 5, 22), new(-20, 2, -22), new(-5, 0, 7), new(5, 0, 7), new(0, 0, 1.5f), new(0, 0, 4.5f), new(1, 9, 1), new(1, 9, 6)];
        Assert.Equal(expected, TestMap.PlacesIn("Born"));
        var hut = Assert.Single(Assets.LoadBuiltIn<BuildingGroupSetting>(App.RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING_BUILDINGS)!.BuildingSettings);
        Assert.Equal(("Farm.Hut", new Vector3(20, 3, 20), 90), (hut.Name, hut.Position, MathF.Round(hut.Rotation.Y)));
    }

    [Fact]
    public void Filling_leaves_no_gap_and_gives_each_piece_its_bot_point()
    {
        new TestMap("""
            objects: [fill: { use: [Fir, Stone], within: 12 }]
            logic:
              scene: Logic
              objects: [{ object: points, components: [LineRenderer], lists: { LineRenderer.Points: Bot } }]
            """).Load();
        var cover = Scenes.FindComponents<Collider>().Where(static collider => collider is not TerrainCollider).ToList();
        for (var i = 0; i < 500; i++)
        {
            var point = new Vector3(Randoms.Range(-40f, 40f), 0, Randoms.Range(-40f, 40f));
            Assert.InRange(cover.Min(collider => collider.Bounds.DistanceTo(point)), 0, 12);
        }
        Scenes.Load("Logic");
        Assert.Equal(cover.Count, Scenes.FindComponent<LineRenderer>()!.Points.Count);
    }

    [Fact]
    public void Hides_stand_upright_on_a_steep_hill_and_can_be_walked_into()
    {
        new TestMap("""
            objects: [fill: { use: { use: Hide, kind: Test }, within: 20, of: Goods, at: [0, 0], radius: 34, steeper: 20, uphill: true }]
            templates: { BuiltIn/Points.prefab: { object: Points, children: [{ points: Goods, object: point }] } }
            """, "hill: { at: [0, 0], radius: 60, height: 28 }").Load();
        var terraces = Scenes.FindComponents<BoxCollider>().Where(static box => box.SceneObject.Tag == ETag.Paving).ToList();
        Assert.NotEmpty(terraces);
        Assert.All(terraces, static terrace => Assert.InRange(terrace.Transform.Up.Y, 0.999f, 1.001f));
        var goods = TestMap.PlacesIn("Points");
        Assert.True(goods.Count >= 9);
        var way = new List<Vector3>();
        foreach (var place in goods)
        {
            Assert.True(Navigation.CalculatePath(new Vector3(0, 28, 0), place, Navigation.AllAreas, way) && Vector3.Distance(way[^1], place) < 1, $"No way leads to {place}.");
            TestMap.Walk(way);
        }
    }

    [Fact]
    public void The_warm_up_deck_is_on_clients_only_and_takes_its_navigation_along()
    {
        var map = new TestMap("objects: []\nwarmUp: [{ use: Kit/Deck, position: [0, 240, 0] }]");
        map.Load();
        Assert.Equal((false, false), HasDeck());
        map.Load(TestMap.ClientScene);
        Assert.Equal((true, true), HasDeck());
        ScenesBronObj.HideSceneBorn();
        GameWorld.RunFrames(1);
        Assert.Equal((false, false), HasDeck());

        static (bool Floor, bool Ways) HasDeck() =>
            (Physics.Raycast(new Vector3(3, 241, 3), -Vector3.UnitY, out _, distance: 2), Navigation.SamplePosition(new Vector3(3, 241, 3), out _, distance: 2));
    }

    [Fact]
    public void Water_is_waded_by_those_who_may_and_the_others_take_the_bridge()
    {
        new TestMap($"objects: [{{ use: Kit/Bridge, position: [25, 0, 0] }}]\n{Water}", River).Load();
        var way = new List<Vector3>();
        var (south, north) = (new Vector3(-20.5f, 0, -20), new Vector3(-10, 0, 20.2f));

        Assert.True(Navigation.CalculatePath(south, north, NavMeshAreaHelper.AllAreas, way));
        Assert.Equal([south, north], way);
        Assert.True(Navigation.CalculatePath(south, north, NavMeshAreaHelper.AnimalWalkingArea, way));
        Assert.Contains(way, static corner => corner.X > 22);
        TestMap.Walk(way);

        Assert.False(Navigation.SamplePosition(Vector3.Zero, out _, distance: 2, NavMeshAreaHelper.AnimalWalkingArea));
        Assert.True(Navigation.SamplePosition(Vector3.Zero, out var bank, distance: 8, NavMeshAreaHelper.AnimalWalkingArea));
        Assert.InRange(MathF.Abs(bank.Z), 4, 7);
    }

    [Fact]
    public void A_long_way_round_is_found_in_legs_that_join()
    {
        string[] walls = ["[[-40, -20], [28, -20]]", "[[40, 4], [-28, 4]]", "[[-40, 28], [28, 28]]"];
        new TestMap($"objects: [{string.Join(", ", walls.Select(static line => $"row: {{ use: Wall, through: {line}, every: 4 }}"))}]").Load();
        var way = new List<Vector3>();
        Assert.True(Navigation.CalculatePath(new Vector3(-30, 0, -30), new Vector3(-30, 0, 35), NavMeshAreaHelper.AllAreas, way));
        Assert.InRange(way.Zip(way.Skip(1), Vector3.Distance).Sum(), 230, 280);
        TestMap.Walk(way);
    }

    [Theory]
    [InlineData("row: { use: Wall, through: [[-9, 11], [9, 11], [9, 29], [-9, 29], [-9, 11]], every: 4 }", NavMeshAreaHelper.AllAreas)]
    [InlineData("", ~(1 << (int)ENaveMeshArea.Water))]
    public void There_is_no_way_through_walls_or_over_forbidden_water(string objects, int areas)
    {
        new TestMap($"objects: [{objects}]\n{Water}", River).Load();
        List<Vector3> way = [Vector3.One];
        Assert.False(Navigation.CalculatePath(new Vector3(0, 0, -20), new Vector3(0, 0, 20), areas, way));
        Assert.Empty(way);
    }
}
